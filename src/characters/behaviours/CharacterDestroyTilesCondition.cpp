/*
 * Keeps a character's life as a count of matching destroyed tiles. The character's OnEnable and
 * OnDisable events start and stop the counting, so a character on an idle board loses nothing. A
 * destroyed tile first passes TilesGoal::IsMatching, then a destroy-turn lock, and only then
 * reaches TileDestroyed, which lowers the life and checks for death. The displayed counter follows
 * separately: at once, or after the tile's flight if waitForAnimation is set.
 */
#include "characters/behaviours/CharacterDestroyTilesCondition.h"

#include <algorithm>

#include "characters/behaviours/CharacterBehaviour.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "levelflow/goals/TilesGoal.h"
#include "platform/describe/Describe.h"

namespace qv {

void CharacterDestroyTilesCondition::Describe(ClassDescription& is) {
  is.Named("CharacterDestroyTilesCondition");
  is.Field("tilePair", &CharacterDestroyTilesCondition::tilePair);
  is.Field("inmortal", &CharacterDestroyTilesCondition::inmortal);
  is.Field("waitForAnimation", &CharacterDestroyTilesCondition::waitForAnimation);
}

void CharacterDestroyTilesCondition::WhenCreated() {
  characterBehaviour = Object().Find<CharacterBehaviour>();
  // The event is shared by all characters, so the handler has to pick out its own.
  CharacterBehaviour::OnEnable.Subscribe(this, [this](CharacterBehaviour& character) {
    if (characterBehaviour == &character) Enable();
  });
  CharacterBehaviour::OnDisable.Subscribe(this, [this](CharacterBehaviour& character) {
    if (characterBehaviour == &character) Disable();
  });
}

float CharacterDestroyTilesCondition::CurrentLifePercentage() const {
  return tilePair.number > 0 ? static_cast<float>(tilePair.current) / static_cast<float>(tilePair.number) : 0;
}

void CharacterDestroyTilesCondition::Enable() {
  // Clearing first keeps a repeated Enable from subscribing twice, which would count each tile
  // twice.
  Disable();
  if (inmortal) return;
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&counting, [this](AbstractTile& tile) {
    if (!TilesGoal::IsMatching(tile, tilePair)) return;
    Match3Manager::Instance()->match3TurnDirector->LockDestroyTurn(this,
                                                                   [this, &tile] { TileDestroyed(tile); });
  });
  if (waitForAnimation)
    SendSpecificTileToUI::OnSpecificTileReachedUI.Subscribe(
        &awaitingFlights,
        [this](SendSpecificTileToUI&, AbstractTile& tile) { HandleOnSpecificTileReachedUI(tile); });
}

void CharacterDestroyTilesCondition::Disable() {
  counting.EndAllOwned();
  awaitingFlights.EndAllOwned();
  waitingTiles.clear();
}

void CharacterDestroyTilesCondition::TileDestroyed(AbstractTile& tile) {
  if (!isOperative) return;
  // A tile subtracts its own tileValue, so one tile can take more than one life.
  tilePair.current += tile.tileValue;
  CheckConditionAccomplished();
  if (waitForAnimation)
    waitingTiles.push_back(tile);
  else
    UpdateDestroyTileCondition(tile);
}

void CharacterDestroyTilesCondition::CheckConditionAccomplished() {
  if (CurrentLife() > 0) return;
  // Only the counting ends here. awaitingFlights stays subscribed, so tiles still in flight can
  // update the display after the death was triggered.
  counting.EndAllOwned();
  TriggerOnCharacterDeathNeeded();
}

void CharacterDestroyTilesCondition::HandleOnSpecificTileReachedUI(AbstractTile& tile) {
  // Flights of tiles that this condition never counted also arrive here. Finding the tile in
  // waitingTiles filters them out.
  if (std::erase(waitingTiles, Ref<AbstractTile>(tile)) > 0) UpdateDestroyTileCondition(tile);
}

// Reports a match as a single hit, once the last of its tiles has been counted.
void CharacterDestroyTilesCondition::UpdateDestroyTileCondition(AbstractTile& tile) {
  const Tiles& match = tile.matchedWithTiles;
  // The tile is added before the check, so the last tile of a match completes it. In a match of
  // three, the first two calls find a partner missing and leave the counter alone; the third finds
  // all three, removes them and reports one hit. An unmatched tile is reported by itself.
  tilesMatchedList.push_back(tile);
  const bool isWhole = std::all_of(match.begin(), match.end(), [this](const Ref<AbstractTile>& other) {
    return std::count(tilesMatchedList.begin(), tilesMatchedList.end(), other) > 0;
  });
  if (!tile.IsMatched() || isWhole) {
    std::erase(tilesMatchedList, Ref<AbstractTile>(tile));
    for (const Ref<AbstractTile>& other : match) std::erase(tilesMatchedList, other);
    characterBehaviour->UpdateTileCounter(CurrentLife(), false, 1);
  }
  OnConditionTilesDestroyed(tilePair);
}

}  // namespace qv
