/*
 * Keeps power-ups, consumables and keys in the save, while infinite mode exists only in memory.
 * Names, boxes and values come from the active configuration. Most changes here don't save the
 * game, so the caller must. The number of keys isn't simply read: it is reconciled with the gates
 * that the player's progress has already passed.
 */
#include "economy/belongings/ItemController.h"

#include "app/PlayerSave.h"
#include "core/collections/ListExtensions.h"
#include "core/collections/Saturated.h"
#include "data/config/DataConf.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// Suffix for a planet's name. Under the resulting key, the save stores the level behind the last opened gate.
constexpr const char* LAST_GATE = " gate";

SaveGame::Areas::Items& SavedItems() { return PlayerSave::Card().items; }

// Throws for an unknown name, so a power-up must be created with NewPowerUp or SetPowerUp before
// its uses are read or incremented.
SaveGame::Areas::PowerUps& PowerUpsWith(const std::string& name) {
  if (!SavedItems().powerUps.ExistsPowerUp(name))
    throw std::invalid_argument("ItemController error: " + name + "doesn't exist");
  return SavedItems().powerUps;
}

}  // namespace

void ItemController::Describe(ClassDescription& is) { is.Named("ItemController"); }

void ItemController::WhenCreated() {
  // Infinite mode ends with each scene load, whatever the load mode.
  GetWorld().onSceneLoaded.Subscribe(this, [this](Scene&, LoadMode) { powerUpKeysInfiniteMode.clear(); });
}

bool ItemController::ExistsPowerUp(Name name) const { return SavedItems().powerUps.ExistsPowerUp(name); }

bool ItemController::NewPowerUp(Name name, int quantity) {
  if (ExistsPowerUp(name)) return false;
  SetPowerUp(name, quantity);
  return true;
}

void ItemController::SetPowerUp(Name key, int quantity) {
  SavedItems().powerUps.AddPowerUp(key);
  SavedItems().powerUps.SetPowerUp(key, quantity);
}

int ItemController::GetPowerUpUsesLeft(Name key) const {
  return PowerUpsWith(key).GetPowerUpSlot(key)->quantity;
}

void ItemController::IncrementUsesOfPowerUp(Name key, int ammount) {
  PowerUpsWith(key).IncrementPowerUp(key, ammount);
}

void ItemController::ActivatePowerUpInfiniteMode(Name key) {
  // Creates a missing power-up with 0 uses, so that later lookups of its name don't throw. Saves
  // only if an entry was added.
  if (NewPowerUp(key, 0)) PlayerSave::Save();
  powerUpKeysInfiniteMode.insert(key);
}

int ItemController::GetConsumibleQuantiy(Name key) const { return SavedItems().GetConsumibleQuantity(key); }
void ItemController::AddConsumible(Name key, int value) { SavedItems().AddConsumible(key, value); }
void ItemController::RemoveConsumible(Name key, int value) { SavedItems().RemoveConsumible(key, value); }

int ItemController::GetKeys(Name chapter) const {
  const auto& progress = PlayerSave::Card().progression;
  // Takes the larger of two marks: with level 6 as the farthest finished and a last gate at 9,
  // levelsOpen is 9 and places 0 to 8 are searched for gates.
  const int levelsOpen = std::max(progress.FarthestLevelFinished(chapter, SaveGame::MAIN_TRACK) + 1,
                                  SavedItems().GetKey(chapter + LAST_GATE));
  int gatesPassed = 0;
  for (int place = 0; place < levelsOpen; ++place) {
    const auto level = LevelDataController::GetMinimumInfoCoreMemory(GameLevels::Active(), chapter, place);
    // A place without level data counts as having no gate.
    gatesPassed += level && level->isBlocked;
  }
  // The saved count may lag behind the progress: with 1 saved key and 2 gates passed, the result
  // is 2.
  return std::max(SavedItems().GetKey(chapter), gatesPassed);
}
void ItemController::AddKey(Name chapter, int levelNumber) {
  // Replaces the count with one more than GetKeys returns, so 1 saved key and 2 passed gates give
  // 3. This must happen before the gate's level is stored, or GetKeys could already include the
  // new gate and count it twice.
  SavedItems().AddKey(chapter, Saturated(GetKeys(chapter) + 1LL));
  if (levelNumber > 0) SavedItems().AddKey(chapter + LAST_GATE, levelNumber);
}
// Resets only the saved values. GetKeys still counts the gates that lie within the finished
// levels.
void ItemController::ClearKeys(Name chapter) {
  SavedItems().AddKey(chapter, 0);
  SavedItems().AddKey(chapter + LAST_GATE, 0);
}

std::vector<std::string> ItemController::GetAllPowerUpsNames() const {
  std::vector<std::string> names;
  for (const BasicItemDataJson& powerUp : DataConf::active.items.powerUps) names.push_back(powerUp.name);
  return names;
}

// The result points into the active configuration, so the caller doesn't own it, and it is null if
// no box has this name.
const BoxesJson* ItemController::GetBox(Name name) const {
  return FirstWith(DataConf::active.items.boxes, &BoxesJson::name, name);
}

int ItemController::GetHardCoinsValueForAnItem(Name name) const {
  const ItemReward* item = FirstWith(DataConf::active.items.itemRewards, &ItemReward::name, name);
  return item ? item->valueInHardCoins : 0;
}

}  // namespace qv
