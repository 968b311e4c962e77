#pragma once

#include <vector>

#include "board/TileLock.h"
#include "characters/helpers/AbstractBaseBehaviourHelper.h"
#include "data/levels/characters/CharacterSerializers.h"

// Helpers that change the board's shape, and one that resets another character.

namespace qv {

class Match3BoardPiece;
class TileSpawnerBehavior;

// A disabled piece and its tile.
struct ToReEnableBoardPiece {
  Ref<Match3BoardPiece> piece;
  int maxTurnsDisabled = 0;
  TileLock frozen;
  Ref<TileSpawnerBehavior> movedSpawner;  // spawns tiles in place of the disabled piece
  int currentTurnsDisabled = 0;

  void PassTurn() { ++currentTurnsDisabled; }
  bool HasToReEnable() const { return currentTurnsDisabled >= maxTurnsDisabled; }
};

// Removes the target's cell from the board, permanently or for a number of moves. If the cell was a spawner,
// the next cell spawns the tiles instead.
class RemovePieceAtBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  bool areTempDisables = false;
  int turnsToReEnablePieces = 0;

  void WhenCreated() override;

  void RemovePieceFromBoard(AbstractBoardPiece& targetPiece);
  // Copies the piece's spawner to the next piece and returns the copy. Returns null if there is no next piece
  // or it has a spawner of its own.
  static TileSpawnerBehavior* MoveSpawnerToItsNewBoardPiece(const Match3BoardPiece& pieceToRemove);

 private:
  void HandleOnStableBoard();

  std::vector<ToReEnableBoardPiece> toReEnablePieces;
};

// Adds the sleeping cells (ExpandableBoardPiece) to the board, one zone at a time. After the last zone, the
// character stops acting.
class ExpandBoardBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  std::string expandAudioEvent;
  std::vector<FilterInZone> zonesToExpand;  // the remaining zones; set by the level

  void WhenCreated() override;
  void InitComponent(const AbstractCharacterSerializer& jsonData) override;

  void ExpandBoardArea();

 private:
  void CloseExpandablePieces();
};

// Resets the counter of another character and cancels its scheduled turns.
class ResetTagetUICountBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  Ref<BaseBehaviour> targetBehaviour;

  void WhenCreated() override;

  void ResetTargetCharactersUI();
};

}  // namespace qv
