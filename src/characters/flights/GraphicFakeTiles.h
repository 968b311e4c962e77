#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;

// A copy of a tile's image that a character moves in place of the real tile. The component is added to the
// object that CopyTile creates. When the copy has arrived, it can place a real tile on the board. Then its
// object is destroyed.
class AbstractGraphicFakeTile : public Component {
 public:
  // The second argument is the tile that was placed on the board, or null.
  inline static Event<AbstractGraphicFakeTile&, AbstractTile*> OnFakeTileEnded;

  Ref<AbstractBoardPiece> boardPiece;
  Ref<AbstractTile> myTileToSpawn;  // a template
  vec3 worldTargetPosition{0, 0, 0};
  bool waitForStableBoardToEnd = false;

  void WhenCreated() override;

  void LaunchGraphicFakeTile() { SetEnabled(true); }
  bool IsReadyToDeploy() const { return isReadyToDeploy; }
  // Destroys the copy and places the given tile, if any, on the piece. Deactivates the tile that was there
  // before.
  void DestroyCopyAndDeploy(const AbstractTile* tileToSpawn);

 protected:
  void SetReadyToDeploy();

 private:
  void HandleOnFinishStableBoardProccessing();

  bool isReadyToDeploy = false;
};

// A copy that flies straight to its target.
class FlyingGraphicFakeTile : public AbstractGraphicFakeTile {
 public:
  float placingSpeed = 0;  // units per second

  void EachFrame() override;
  void EndedTilePlacement();
};

// Flies to a piece and turns into a tile there.
class SpawnerGraphicFakeTile : public FlyingGraphicFakeTile {
 public:
  static void Describe(ClassDescription& is);
  void Initialize(AbstractTile* tileToSpawn, AbstractBoardPiece* piece, float speed, bool waitForStableBoard);
};

// Flies to the character that steals the tile.
class StealerGraphicFakeTile : public FlyingGraphicFakeTile {
 public:
  static void Describe(ClassDescription& is);
  void Initialize(vec3 targetPosition, float speed, bool waitForStableBoard);
};

// Moves with a tentacle and disappears with it.
class OktravexGraphicFakeTile : public AbstractGraphicFakeTile {
 public:
  static void Describe(ClassDescription& is);
  void SetAsEndedScale() { SetReadyToDeploy(); }
};

}  // namespace qv
