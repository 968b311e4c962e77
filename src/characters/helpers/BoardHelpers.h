#pragma once

#include <vector>

#include "board/TileLock.h"
#include "characters/helpers/AbstractBaseBehaviourHelper.h"
#include "data/levels/characters/CharacterSerializers.h"

// The helpers that change the board's shape, and the one that sets another character back.

namespace qv {

class Match3BoardPiece;
class TileSpawnerBehavior;

// A piece that is out of play, with its tile.
struct ToReEnableBoardPiece {
  Ref<Match3BoardPiece> piece;
  int maxTurnsDisabled = 0;
  TileLock frozen;
  Ref<TileSpawnerBehavior> movedSpawner;  // does the work of its own meanwhile
  int currentTurnsDisabled = 0;

  void PassTurn() { ++currentTurnsDisabled; }
  bool HasToReEnable() const { return currentTurnsDisabled >= maxTurnsDisabled; }
};

// Takes the target's cell out of the board, for good or for some moves. New tiles that came in there come in
// at the next cell for as long.
class RemovePieceAtBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  bool areTempDisables = false;
  int turnsToReEnablePieces = 0;

  void WhenCreated() override;

  void RemovePieceFromBoard(AbstractBoardPiece& targetPiece);
  // The copy on the next piece; null if there is no such piece, or it has a spawner of its own.
  static TileSpawnerBehavior* MoveSpawnerToItsNewBoardPiece(const Match3BoardPiece& pieceToRemove);

 private:
  void HandleOnStableBoard();

  std::vector<ToReEnableBoardPiece> toReEnablePieces;
};

// Wakes the sleeping cells of its board, one zone each time. With the last one its character is done.
class ExpandBoardBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  std::string expandAudioEvent;
  std::vector<FilterInZone> zonesToExpand;  // set by the level; those that are left

  void WhenCreated() override;
  void InitComponent(const AbstractCharacterSerializer& jsonData) override;

  void ExpandBoardArea();

 private:
  void CloseExpandablePieces();
};

// Empties the counter of another character, and takes back the turn that it has booked.
class ResetTagetUICountBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  Ref<BaseBehaviour> targetBehaviour;

  void WhenCreated() override;

  void ResetTargetCharactersUI();
};

}  // namespace qv
