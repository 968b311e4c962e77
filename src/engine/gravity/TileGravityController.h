#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;
class Match3BoardPiece;
class Match3Configuration;

// Makes its tile fall, one piece at a time. The tile reserves the next piece, moves there, is assigned to it
// at its centre, and continues or stops. FallRules decides where it falls; GravityStepsController decides
// when and in which order tiles act.
//
// To keep a tile in place, take a lock on TileAbility::FALL. A tile that is already falling still reaches its
// next piece.
class TileGravityController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a resting tile starts to fall from this piece, or a falling one continues from the piece that
  // it has just reached.
  inline static Event<AbstractBoardPiece&, AbstractTile&> OnTileStartedLeavingBoardPiece;
  // Raised when a tile enters the board from outside.
  inline static Event<AbstractTile&> OnTileComingIn;
  // Raised when a newly spawned tile has reached its first piece.
  inline static Event<AbstractBoardPiece&, AbstractTile&> OnTileLandedOnFirstPiece;
  // Raised when a tile has come to rest, which starts its bounce and its sound.
  inline static Event<AbstractTile&> OnCompletedFall;

  void WhenCreated() override;
  void WhenDestroyed() override;

  // Makes the tile fall into firstPiece from outside the board. A mask hides the tile until it has almost
  // reached the piece. Pass true for firstTrip if the tile has just been created.
  void FallIntoBoard(Match3BoardPiece& firstPiece, bool firstTrip);

  // Whether the tile has started to fall and has not stopped yet.
  bool IsFalling() const { return state == State::FALLING; }
  // Whether the tile is at rest above free space. It will fall soon unless something holds it.
  bool IsAboveFreeSpace() const;
  float FallingSpeed() const { return fallingSpeed; }
  // The piece to which the tile is falling, or null.
  Match3BoardPiece* GetDestinationPiece() const;

  // ---- The steps of a frame; all tiles finish one before any tile starts the next ----
  // Makes a resting tile start to fall if it can.
  void PassiveGravityStartMoving();
  // Moves a falling tile.
  void ActiveGravityMove(const Match3Configuration& tuning);
  // Assigns the tile to its destination if it has reached it, and continues or stops the fall.
  void ActiveGravityArrive();

 private:
  enum class State { RESTING, STARTING, FALLING, ARRIVED };

  void StartMoveTo(Match3BoardPiece& piece, State newState);
  void PlaceOnItsWay();
  void AssignToDestination();
  void Stop();
  void GiveUp();
  void ReleaseDestination();
  TileGravityController* Leader() const;
  bool IsFirstTimeThisFrame(std::uint64_t& lastFrame) const;

  Ref<AbstractTile> tile;
  Ref<Match3BoardPiece> curPiece;
  Ref<Match3BoardPiece> destinationPiece;
  State state = State::RESTING;
  bool isComingIn = false;
  bool isFirstTrip = false;
  float fallingSpeed = 0;

  // The current step: its direction, its length and the remaining distance, which is negative once the tile
  // has passed the centre of the piece.
  vec2 direction{0, 0};
  float stepLength = 0;
  float remainingDistance = 0;

  std::uint64_t movedInFrame = 0;
  std::uint64_t arrivedInFrame = 0;
};

}  // namespace qv
