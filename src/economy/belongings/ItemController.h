#pragma once

#include <set>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

struct BoxesJson;

// A power-up and its remaining number of uses.
struct PowerUp {
  std::string name;
  int quantity = 0;
};

// Manages everything the player owns besides currencies and lives: power-ups (also called boosters),
// consumables and each planet's keys. Items are stored in the save; callers must save the game after changing
// them.
class ItemController : public Component {
 public:
  using Name = const std::string&;
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  // Nothing to initialise, because the items are stored in the save.
  void InitComponent() {}

  // ---- Power-ups ----

  // Returns whether the player has ever received this power-up. If not, its button is locked.
  bool ExistsPowerUp(Name name) const;
  // Adds a power-up. Returns false if it already exists.
  bool NewPowerUp(Name name, int quantity);
  void SetPowerUp(Name key, int quantity);

  // The following functions throw if the power-up doesn't exist.
  PowerUp GetPowerUp(Name name) const { return {name, GetPowerUpUsesLeft(name)}; }
  int GetPowerUpUsesLeft(Name key) const;
  bool CanUsePowerUp(Name key) const { return GetPowerUpUsesLeft(key) > 0 || IsInInfiniteMode(key); }
  void IncrementUsesOfPowerUp(Name key, int ammount);
  void ReduceUsesOfPowerUp(Name key) { IncrementUsesOfPowerUp(key, -1); }

  // In infinite mode, e.g. during a tutorial, a power-up is free to use until the next scene is loaded.
  // Activating the mode adds the power-up and saves if it doesn't exist yet.
  bool IsInInfiniteMode(Name key) const { return powerUpKeysInfiniteMode.contains(key); }
  void ActivatePowerUpInfiniteMode(Name key);
  void DeactivatePowerUpInfiniteMode(Name key) { powerUpKeysInfiniteMode.erase(key); }

  // ---- Consumables and keys ----

  int GetConsumibleQuantiy(Name key) const;
  void AddConsumible(Name key, int value);
  void RemoveConsumible(Name key, int value);

  // Returns the number of gates that the player has opened on the planet. If an update adds a gate that the
  // player has already passed, it counts as opened.
  int GetKeys(Name chapter) const;
  // Adds a key for an opened gate. levelNumber is the level behind that gate.
  void AddKey(Name chapter, int levelNumber = 0);
  void ClearKeys(Name chapter);

  // ---- Configuration ----

  std::vector<std::string> GetAllPowerUpsNames() const;
  // Returns the configuration of a chest, or null if there is no chest with this name.
  const BoxesJson* GetBox(Name name) const;
  int GetHardCoinsValueForAnItem(Name name) const;

 private:
  std::set<std::string> powerUpKeysInfiniteMode;
};

}  // namespace qv
