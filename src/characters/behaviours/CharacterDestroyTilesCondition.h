#pragma once

#include <vector>

#include "data/levels/DestroyTilesPair.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class CharacterBehaviour;

// Base class of the conditions under which a character dies. Attached to the character's root.
class CharacterDeathCondition : public Component {
 public:
  // The argument is the character's root.
  inline static Event<SceneObject&> OnCharacterDeathNeeded;

  void TriggerOnCharacterDeathNeeded() { OnCharacterDeathNeeded(Object()); }
};

// A character's life, which is reduced by destroyed tiles of one colour or type while the character's board
// is being played.
class CharacterDestroyTilesCondition : public CharacterDeathCondition {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<const DestroyTilesPair&> OnConditionTilesDestroyed;

  // ---- Set by the level ----
  DestroyTilesPair tilePair;
  bool inmortal = false;
  // ---- Set by its template ----
  // If true, the displayed life only changes once the destroyed tile has flown to a counter. The actual life
  // is reduced immediately, so the character's death isn't delayed.
  bool waitForAnimation = false;

  bool isOperative = true;  // whether tiles reduce the life

  void WhenCreated() override;

  int CurrentLife() const { return tilePair.Pending(); }
  // Whether destroyed tiles can still kill the character: its board is being played and it has life left.
  bool CanBeLost() const { return !counting.OwnsNothing() && CurrentLife() > 0; }
  // Returns the fraction of the life that has been lost.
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
  Tiles waitingTiles;      // tiles flying to a counter
  Tiles tilesMatchedList;  // tiles of matches that haven't been reported yet
};

}  // namespace qv
