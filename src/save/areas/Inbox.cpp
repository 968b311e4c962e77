/*
 * Each reward function finds the location's entry first and then searches that entry's list by
 * name, so an unknown location behaves like an empty list when checking or removing, while adding
 * a reward creates the location.
 */
#include "save/areas/Inbox.h"

namespace qv::SaveGame::Areas {

using Slots::InboxSlot;

std::vector<std::string> Inbox::GetAllLocations() const {
  std::vector<std::string> locations;
  for (const InboxSlot& slot : Record()) locations.push_back(slot.location);
  return locations;
}

void Inbox::NewLocation(const std::string& location) {
  if (!ExistLocation(location)) Record().push_back({location, {}});
}

void Inbox::RemoveLocation(const std::string& location) {
  RemoveFirst(Record(), location, &InboxSlot::location);
}

// The pointer leads into the record's vector, so adding or removing a location can invalidate it.
InboxSlot* Inbox::GetLocation(const std::string& location) const {
  return FirstWith(Record(), &InboxSlot::location, location);
}

std::vector<Reward>* Inbox::GetRewardsFromLocation(const std::string& location) const {
  InboxSlot* slot = GetLocation(location);
  return slot ? &slot->rewards : nullptr;
}

bool Inbox::ExistReward(const std::string& location, const std::string& name) const {
  const auto* rewards = GetRewardsFromLocation(location);
  return rewards && FirstWith(*rewards, &Reward::name, name);
}

void Inbox::AddReward(const std::string& location, Reward reward) {
  // Creating the location first guarantees that the lookup on the next line does not return null.
  NewLocation(location);
  std::vector<Reward>& waiting = *GetRewardsFromLocation(location);
  if (!ExistReward(location, reward.name)) return waiting.push_back(std::move(reward));
  // Adding in long long keeps two large quantities from overflowing before Saturated narrows the
  // sum. With 2 waiting and 3 added, the quantity becomes 5.
  for (Reward& each : waiting)
    if (each.name == reward.name) each.quantity = Saturated(0LL + each.quantity + reward.quantity);
}

void Inbox::RemoveReward(const std::string& location, const std::string& name) {
  if (auto* rewards = GetRewardsFromLocation(location)) RemoveFirst(*rewards, name, &Reward::name);
}

}  // namespace qv::SaveGame::Areas
