#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;
class Match3BoardPiece;
class Match3Configuration;

// Makes its tile fall, one piece at a time: the tile reserves the next piece, moves there, is handed over to
// it in its middle, and goes on or stops. FallRules say where to; GravityStepsController says when and in
// which order the tiles act.
//
// Whoever wants a tile to stay takes a lock on TileAbility::FALL. A tile that is falling still comes to its
// next piece.
class TileGravityController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // A resting tile has set out from this piece, or a falling one goes on from the piece that it has just
  // reached.
  inline static Event<AbstractBoardPiece&, AbstractTile&> OnTileStartedLeavingBoardPiece;
  // A tile comes to the board from outside.
  inline static Event<AbstractTile&> OnTileComingIn;
  // A tile that a spawner has made has reached its first piece.
  inline static Event<AbstractBoardPiece&, AbstractTile&> OnTileLandedOnFirstPiece;
  // A tile has come to rest: the moment of its bounce and its sound.
  inline static Event<AbstractTile&> OnCompletedFall;

  void WhenCreated() override;
  void WhenDestroyed() override;

  // Lets a tile that stands beside the board, behind a spawner's mask, fall into this piece. It is the
  // first trip of one that has just been made.
  void ComeInto(Match3BoardPiece& firstPiece, bool firstTrip);

  // It has set out and not yet stopped.
  bool IsFalling() const { return state == State::FALLING; }
  // It rests over room: in a moment it will fall, unless somebody holds it.
  bool IsInTheAir() const;
  float FallingSpeed() const { return fallingSpeed; }
  // Where it is heading, or null.
  Match3BoardPiece* GetDestinationPiece() const;

  // ---- The steps of a frame; all tiles do each before any does the next ----
  // A resting tile starts if it can.
  void PassiveGravityStartMoving();
  // A falling tile moves on.
  void ActiveGravityMove(const Match3Configuration& tuning);
  // A tile that has reached its destination is handed over, and goes on or stops.
  void ActiveGravityArrive();

 private:
  enum class State { RESTING, STARTING, FALLING, ARRIVED };

  void SetOutFor(Match3BoardPiece& piece, State newState);
  void PlaceOnItsWay();
  void HandOver();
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

  // The present step: its direction, its length, and what is left of it; less than nothing once past the
  // middle.
  vec2 direction{0, 0};
  float stepLength = 0;
  float toGo = 0;

  std::uint64_t movedInFrame = 0;
  std::uint64_t arrivedInFrame = 0;
};

}  // namespace qv
