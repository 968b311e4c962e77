#pragma once

#include <vector>

#include "characters/lists/AbstractAction.h"
#include "platform/animate/Tween.h"

namespace qv {

// The actions that show the noted cells: the character goes there or turns to them, or an effect marks them.

class BoardEffect;

struct MoveCharacterActionData : AbstractActionData {
  enum class MoveType { TimeBased, SpeedBased };

  static void Describe(ClassDescription& is);
  void SetReadingDefaults() override;

  MoveType moveType = MoveType::SpeedBased;
  float moveSpeed = 10;         // seconds, or units a second
  float normalizedTime = 1;     // the next action begins this far along the way
  float middlePointHeight = 0;  // how far it rises from the board for each cell of the way
};
const EnumNames& NamesOf(MoveCharacterActionData::MoveType);

// Carries the character to the noted cell, or off the board if there is none. The player waits meanwhile.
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
  float speed = 10;  // tens of degrees a second
  int UpAxis = 2;    // only carried along
};

// Turns the character until its top points at a noted cell.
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

// Shows an effect on a noted cell; or, once, on every cell of the path, where it lasts as long as the action.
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
