#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;

// A picture of a tile that a character moves about in place of the real one; it is added to what CopyTile
// makes. Once it has arrived it may put a real tile on the board, and then it goes with its object.
class AbstractGraphicFakeTile : public Component {
 public:
  // The tile that it has put on the board, if any.
  inline static Event<AbstractGraphicFakeTile&, AbstractTile*> OnFakeTileEnded;

  Ref<AbstractBoardPiece> boardPiece;
  Ref<AbstractTile> myTileToSpawn;  // a template
  vec3 worldTargetPosition{0, 0, 0};
  bool waitForStableBoardToEnd = false;

  void WhenCreated() override;

  void LaunchGraphicFakeTile() { SetEnabled(true); }
  bool IsReadyToDeploy() const { return isReadyToDeploy; }
  // A tile that stood on the piece is switched off.
  void DestroyCopyAndDeploy(const AbstractTile* tileToSpawn);

 protected:
  void SetReadyToDeploy();

 private:
  void HandleOnFinishStableBoardProccessing();

  bool isReadyToDeploy = false;
};

// One that flies straight to its target.
class FlyingGraphicFakeTile : public AbstractGraphicFakeTile {
 public:
  float placingSpeed = 0;  // units a second

  void EachFrame() override;
  void EndedTilePlacement();
};

// Flies to a piece and becomes a tile there.
class SpawnerGraphicFakeTile : public FlyingGraphicFakeTile {
 public:
  static void Describe(ClassDescription& is);
  void Initialize(AbstractTile* tileToSpawn, AbstractBoardPiece* piece, float speed, bool waitForStableBoard);
};

// Flies to a thief.
class StealerGraphicFakeTile : public FlyingGraphicFakeTile {
 public:
  static void Describe(ClassDescription& is);
  void Initialize(vec3 targetPosition, float speed, bool waitForStableBoard);
};

// Rides on a tentacle, and goes with it.
class OktravexGraphicFakeTile : public AbstractGraphicFakeTile {
 public:
  static void Describe(ClassDescription& is);
  void SetAsEndedScale() { SetReadyToDeploy(); }
};

}  // namespace qv
