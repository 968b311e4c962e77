#pragma once

#include "save/areas/Area.h"

namespace qv::SaveGame::Areas {

// Rewards that were earned and not yet handed out, by the location where that will happen. Whoever changes
// the inbox while walking through one of its lists walks through a copy.
class Inbox : public Area<std::vector<Slots::InboxSlot>> {
 public:
  using Area::Area;

  std::vector<std::string> GetAllLocations() const;
  bool ExistLocation(const std::string& location) const { return GetLocation(location); }
  void NewLocation(const std::string& location);
  void RemoveLocation(const std::string& location);

  // Null for a location that is not there.
  Slots::InboxSlot* GetLocation(const std::string& location) const;
  std::vector<Reward>* GetRewardsFromLocation(const std::string& location) const;
  std::vector<Reward>* GetRewardsSlotFromLocation(const std::string& location) const {
    return GetRewardsFromLocation(location);
  }

  bool ExistReward(const std::string& location, const std::string& name) const;
  // One of the same name that waits there already grows by its quantity.
  void AddReward(const std::string& location, Reward reward);
  void RemoveReward(const std::string& location, const std::string& name);
};

}  // namespace qv::SaveGame::Areas
