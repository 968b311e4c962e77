#pragma once

#include "save/areas/Area.h"

namespace qv::SaveGame::Areas {

// The power-ups that the player was ever given, each with the uses that are left.
class PowerUps : public Area<std::vector<Slots::PowerUpsSlot>> {
 public:
  using Area::Area;

  bool ExistsPowerUp(const std::string& name) const { return GetPowerUpSlot(name); }
  // Adds it without any uses. False if it is there already.
  bool AddPowerUp(const std::string& name);

  // These throw for one that is not there.
  void IncrementPowerUp(const std::string& name, int amount);
  void DecrementPowerUp(const std::string& name, int amount);
  void SetPowerUp(const std::string& name, int amount) { Existing(name).quantity = amount; }
  Slots::PowerUpsSlot GetPowerUp(const std::string& name) const { return Existing(name); }

  std::vector<Slots::PowerUpsSlot> GetAllPowerUps() const { return Record(); }
  // Null if it is not there.
  Slots::PowerUpsSlot* GetPowerUpSlot(const std::string& name) const;

 private:
  Slots::PowerUpsSlot& Existing(const std::string& name) const;
};

// What the player owns besides currencies and lives. The game goes through ItemController.
class Items : public Area<Slots::ItemsSlot> {
 public:
  explicit Items(const std::function<Slots::ItemsSlot&()>& reach)
      : Area(reach), powerUps([reach]() -> auto& { return reach().powerUps; }) {}

  // Sets how many keys the player has for a chapter.
  void AddKey(const std::string& chapter, int count) { MakeValueAt(Record().keys, chapter) = count; }
  int GetKey(const std::string& chapter) const;

  void AddConsumible(const std::string& name, int amount);
  // Never below 0.
  void RemoveConsumible(const std::string& name, int amount);
  int GetConsumibleQuantity(const std::string& name) const;

  PowerUps powerUps;
};

}  // namespace qv::SaveGame::Areas
