/*
 * Keeps quantities by name and keys by chapter, with one main difference: a power-up has to be
 * added before its quantity can change, because Existing throws for unknown names, while a
 * consumable is added on first use and removing an unknown one does nothing.
 */
#include "save/areas/Items.h"

#include <stdexcept>

namespace qv::SaveGame::Areas {

using Slots::PowerUpsSlot;

bool PowerUps::AddPowerUp(const std::string& name) {
  if (ExistsPowerUp(name)) return false;
  Record().push_back({name, 0});
  return true;
}

// The leading 0LL makes the sum long long, so it cannot overflow int before Saturated narrows it.
void PowerUps::IncrementPowerUp(const std::string& name, int amount) {
  SetPowerUp(name, Saturated(0LL + Existing(name).quantity + amount));
}

void PowerUps::DecrementPowerUp(const std::string& name, int amount) {
  SetPowerUp(name, Saturated(0LL + Existing(name).quantity - amount));
}

// The pointer leads into the record's vector, so a later AddPowerUp can invalidate it.
PowerUpsSlot* PowerUps::GetPowerUpSlot(const std::string& name) const {
  return FirstWith(Record(), &PowerUpsSlot::name, name);
}

PowerUpsSlot& PowerUps::Existing(const std::string& name) const {
  PowerUpsSlot* slot = GetPowerUpSlot(name);
  if (!slot) throw std::invalid_argument("The power up doesn't exist! " + name);
  return *slot;
}

int Items::GetKey(const std::string& chapter) const {
  const int* count = ValueAt(Record().keys, chapter);
  return count ? *count : 0;
}

void Items::AddConsumible(const std::string& name, int amount) {
  std::vector<PowerUpsSlot>& held = Record().consumibles;
  if (!FirstWith(held, &PowerUpsSlot::name, name)) held.push_back({name, 0});
  for (PowerUpsSlot& slot : held)
    if (slot.name == name) slot.quantity = Saturated(0LL + slot.quantity + amount);
}

// Holding 3 and removing 5 leaves 0. The entry stays in the list with that quantity.
void Items::RemoveConsumible(const std::string& name, int amount) {
  for (PowerUpsSlot& slot : Record().consumibles)
    if (slot.name == name) slot.quantity = std::max(Saturated(0LL + slot.quantity - amount), 0);
}

int Items::GetConsumibleQuantity(const std::string& name) const {
  const PowerUpsSlot* slot = FirstWith(Record().consumibles, &PowerUpsSlot::name, name);
  return slot ? slot->quantity : 0;
}

}  // namespace qv::SaveGame::Areas
