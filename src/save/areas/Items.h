#pragma once

#include "save/areas/Area.h"

namespace qv::SaveGame::Areas {

// All power-ups that the player has ever received, with the remaining quantities.
class PowerUps : public Area<std::vector<Slots::PowerUpsSlot>> {
 public:
  using Area::Area;

  bool ExistsPowerUp(const std::string& name) const { return GetPowerUpSlot(name); }
  // Adds a power-up with a quantity of 0. Returns false if it already exists.
  bool AddPowerUp(const std::string& name);

  // These functions throw if the power-up does not exist.
  void IncrementPowerUp(const std::string& name, int amount);
  void DecrementPowerUp(const std::string& name, int amount);
  void SetPowerUp(const std::string& name, int amount) { Existing(name).quantity = amount; }
  Slots::PowerUpsSlot GetPowerUp(const std::string& name) const { return Existing(name); }

  std::vector<Slots::PowerUpsSlot> GetAllPowerUps() const { return Record(); }
  // Returns null if the power-up does not exist.
  Slots::PowerUpsSlot* GetPowerUpSlot(const std::string& name) const;

 private:
  Slots::PowerUpsSlot& Existing(const std::string& name) const;
};

// The player's items, except for currencies and lives. Game code should use ItemController instead.
class Items : public Area<Slots::ItemsSlot> {
 public:
  explicit Items(const std::function<Slots::ItemsSlot&()>& reach)
      : Area(reach), powerUps([reach]() -> auto& { return reach().powerUps; }) {}

  // Sets the number of keys for a chapter. Despite its name, this function does not add to the existing
  // number.
  void AddKey(const std::string& chapter, int count) { MakeValueAt(Record().keys, chapter) = count; }
  int GetKey(const std::string& chapter) const;

  void AddConsumible(const std::string& name, int amount);
  // Reduces the quantity, but never below 0.
  void RemoveConsumible(const std::string& name, int amount);
  int GetConsumibleQuantity(const std::string& name) const;

  PowerUps powerUps;
};

}  // namespace qv::SaveGame::Areas
