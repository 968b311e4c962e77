#pragma once

#include <vector>

#include "characters/lists/AbstractAction.h"
#include "platform/animate/Tween.h"

namespace qv {

// Actions that use the cells that earlier actions have stored in the character's list: they move or turn the
// character to a cell, or mark cells with an effect.

class BoardEffect;

struct MoveCharacterActionData : AbstractActionData {
  enum class MoveType { TimeBased, SpeedBased };

  static void Describe(ClassDescription& is);
  void SetReadingDefaults() override;

  MoveType moveType = MoveType::SpeedBased;
  float moveSpeed = 10;         // seconds or units per second, depending on moveType
  float normalizedTime = 1;     // the next action starts at this fraction of the path
  float middlePointHeight = 0;  // how far the path rises above the board, per cell of its length
};
const EnumNames& NamesOf(MoveCharacterActionData::MoveType);

// Moves the character to the cell that an earlier action has stored under boardPieceKey, or off the board if
// there is none. The player can't swap tiles while the character moves to a cell.
class MoveCharacterAction : public ActionWith<MoveCharacterActionData> {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  void OnEnter() override;
  void OnUpdate() override;

 private:
  Routine Move(vec2 fromBoardPos, vec2 toBoardPos);
  Routine LeaveBoard();
  void Arrive();

  vec2 currentBoardPos = NO_CELL;
  bool moving = true;
};

struct LookAtCharacterToBoardPieceActionData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void SetReadingDefaults() override { boardPieceKey = ActionKey::currentBoardPiece; }

  ActionKey boardPieceKey = ActionKey::nextBoardPiece;
  float speed = 10;  // in tens of degrees per second
  int UpAxis = 2;    // read and written, but not used
};

// Rotates the character until its top points at the cell stored under boardPieceKey.
class LookAtCharacterToBoardPieceAction : public ActionWith<LookAtCharacterToBoardPieceActionData> {
 public:
  static void Describe(ClassDescription& is);

  void OnEnter() override;
  void OnExit() override { turning.Stop(); }

 private:
  Routine Rotate();

  RoutineRef turning;
};

struct DisplayEffectActionData : AbstractActionData {
  enum class DisplayType { boardPosition, boardPath, screen };

  static void Describe(ClassDescription& is);

  std::string effectPrefabName;
  ActionKey boardPieceKey = ActionKey::currentBoardPiece;
  DisplayType displayType = DisplayType::boardPosition;
};
const EnumNames& NamesOf(DisplayEffectActionData::DisplayType);

// Shows an effect on the cell stored under boardPieceKey, or on all cells of the character's path. The
// effects on the path are created only once, and last as long as the action exists.
class DisplayEffectAction : public ActionWith<DisplayEffectActionData> {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  void OnEnter() override;
  void DestroyComponent() override;

 private:
  void CreateOnPath();
  void ClearPath();
  BoardEffect* CreateOn(vec2 cell);

  std::vector<Ref<BoardEffect>> effectsInPath;
};

}  // namespace qv
