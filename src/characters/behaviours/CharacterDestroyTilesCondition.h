#pragma once

#include <vector>

#include "data/levels/DestroyTilesPair.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class CharacterBehaviour;

// Stands on a character's root and says when it must die.
class CharacterDeathCondition : public Component {
 public:
  // The character's root.
  inline static Event<SceneObject&> OnCharacterDeathNeeded;

  void TriggerOnCharacterDeathNeeded() { OnCharacterDeathNeeded(Object()); }
};

// A life that is counted in destroyed tiles of one colour or kind, while the character's board is played.
class CharacterDestroyTilesCondition : public CharacterDeathCondition {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<const DestroyTilesPair&> OnConditionTilesDestroyed;

  // ---- Set by the level ----
  DestroyTilesPair tilePair;
  bool inmortal = false;
  // ---- Set by its template ----
  // A lost life is told only once the tile has flown to a counter. The death does not wait for that.
  bool waitForAnimation = false;

  bool isOperative = true;  // tiles cost it life

  void WhenCreated() override;

  int CurrentLife() const { return tilePair.Pending(); }
  // Its board is played, and tiles can drive it away.
  bool CanBeLost() const { return !counting.OwnsNothing() && CurrentLife() > 0; }
  // The part of it that is lost.
  float CurrentLifePercentage() const;

 private:
  using Tiles = std::vector<Ref<AbstractTile>>;

  void Enable();
  void Disable();
  void TileDestroyed(AbstractTile& tile);
  void CheckConditionAccomplished();
  void HandleOnSpecificTileReachedUI(AbstractTile& tile);
  void UpdateDestroyTileCondition(AbstractTile& tile);

  Ref<CharacterBehaviour> characterBehaviour;
  Owner counting;
  Owner awaitingFlights;
  Tiles waitingTiles;      // on their way to a counter
  Tiles tilesMatchedList;  // of matches that have not been told yet
};

}  // namespace qv
