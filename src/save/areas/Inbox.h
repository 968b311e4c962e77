#pragma once

#include "save/areas/Area.h"

namespace qv::SaveGame::Areas {

// Rewards that the player has earned but not received yet, grouped by the location where they will be handed
// out. If the inbox may change while you iterate over one of its lists, iterate over a copy.
class Inbox : public Area<std::vector<Slots::InboxSlot>> {
 public:
  using Area::Area;

  std::vector<std::string> GetAllLocations() const;
  bool ExistLocation(const std::string& location) const { return GetLocation(location); }
  void NewLocation(const std::string& location);
  void RemoveLocation(const std::string& location);

  // These functions return null if the location does not exist.
  Slots::InboxSlot* GetLocation(const std::string& location) const;
  std::vector<Reward>* GetRewardsFromLocation(const std::string& location) const;
  std::vector<Reward>* GetRewardsSlotFromLocation(const std::string& location) const {
    return GetRewardsFromLocation(location);
  }

  bool ExistReward(const std::string& location, const std::string& name) const;
  // Adds a reward to a location. If one with the same name is already waiting there, increases its quantity
  // instead.
  void AddReward(const std::string& location, Reward reward);
  void RemoveReward(const std::string& location, const std::string& name);
};

}  // namespace qv::SaveGame::Areas
