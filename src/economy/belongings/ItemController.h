#pragma once

#include <set>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

struct BoxesJson;

// So many uses of a power-up.
struct PowerUp {
  std::string name;
  int quantity = 0;
};

// The way to all that the player owns besides currencies and lives: power-ups, consumables and each chapter's
// keys. They live in the save, and whoever changes them saves.
class ItemController : public Component {
 public:
  using Name = const std::string&;
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  // There is nothing to prepare.
  void InitComponent() {}

  // ---- Power-ups ----

  // The player was given it at some time; until then its button is locked.
  bool ExistsPowerUp(Name name) const;
  // False if it exists already.
  bool NewPowerUp(Name name, int quantity);
  void SetPowerUp(Name key, int quantity);

  // These throw for one that does not exist.
  PowerUp GetPowerUp(Name name) const { return {name, GetPowerUpUsesLeft(name)}; }
  int GetPowerUpUsesLeft(Name key) const;
  bool CanUsePowerUp(Name key) const { return GetPowerUpUsesLeft(key) > 0 || IsInInfiniteMode(key); }
  void IncrementUsesOfPowerUp(Name key, int ammount);
  void ReduceUsesOfPowerUp(Name key) { IncrementUsesOfPowerUp(key, -1); }

  // Free to use until the next scene is loaded, as in a lesson. One that does not exist is added and saved.
  bool IsInInfiniteMode(Name key) const { return powerUpKeysInfiniteMode.contains(key); }
  void ActivatePowerUpInfiniteMode(Name key);
  void DeactivatePowerUpInfiniteMode(Name key) { powerUpKeysInfiniteMode.erase(key); }

  // ---- Consumables and keys ----

  int GetConsumibleQuantiy(Name key) const;
  void AddConsumible(Name key, int value);
  void RemoveConsumible(Name key, int value);

  // A chapter has one for each gate that was opened. A gate that is published later, on the way that the
  // player has gone by then, brings its key.
  int GetKeys(Name chapter) const;
  // The number is that of the level behind the gate that this key has opened.
  void AddKey(Name chapter, int levelNumber = 0);
  void ClearKeys(Name chapter);

  // ---- What the configuration says ----

  std::vector<std::string> GetAllPowerUpsNames() const;
  // Null for a chest that it does not know.
  const BoxesJson* GetBox(Name name) const;
  int GetHardCoinsValueForAnItem(Name name) const;

 private:
  std::set<std::string> powerUpKeysInfiniteMode;
};

}  // namespace qv
