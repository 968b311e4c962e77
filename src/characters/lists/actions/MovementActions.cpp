/*
 * Turns cells stored in the character's list into movement, rotation and effects. A move begins in
 * the first update after entry and runs as a routine around a tween, a turn is a routine that
 * starts on entry and stops on exit, and effects are created during entry itself. All three raise
 * the finish even without a usable cell, so that the list isn't left waiting.
 */
#include "characters/lists/actions/MovementActions.h"

#include "board/BoardLookUps.h"
#include "characters/lists/BoardArea.h"
#include "characters/lists/Character.h"
#include "characters/lists/CharacterAnimator.h"
#include "characters/lists/actions/PlacementActions.h"
#include "core/LevelHolds.h"
#include "core/objects/Hierarchy.h"
#include "effects/accessories/BoardEffect.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

constexpr float WALKS_IN_FROM = 95;  // x position far to the right
constexpr float LEAVES_BY = 10;      // distance that the character moves towards the player

}  // namespace

// ---- Moving ----

const EnumNames& NamesOf(MoveCharacterActionData::MoveType) {
  static const EnumNames names{"TimeBased", "SpeedBased"};
  return names;
}

void MoveCharacterActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("MoveCharacterAction");
  is.Field("moveType", &MoveCharacterActionData::moveType);
  is.Field("moveSpeed", &MoveCharacterActionData::moveSpeed);
  is.Field("normalizedTime", &MoveCharacterActionData::normalizedTime);
  is.Field("middlePointHeight", &MoveCharacterActionData::middlePointHeight);
}

void MoveCharacterActionData::SetReadingDefaults() {
  moveType = MoveType::TimeBased;
  moveSpeed = 0;
}

void MoveCharacterAction::Describe(ClassDescription& is) { is.Named("MoveCharacterAction"); }

// Puts the whole character on its model's layer. CharacterAnchor picks the camera by that layer,
// so the goal only fits a character that this camera shows.
void MoveCharacterAction::InitComponent() {
  AbstractAction::InitComponent();
  SetLayerRecursively(MyCharacter().Object(), Model().Object().layer);
}

// Arms OnUpdate for a single run. The flag starts as true, so updates before the first entry do
// nothing.
void MoveCharacterAction::OnEnter() {
  AbstractAction::OnEnter();
  moving = false;
}

void MoveCharacterAction::OnUpdate() {
  if (std::exchange(moving, true)) return;
  // The goal of the last pass is the start of this one. In the first pass there is none, so the
  // list's previous cell is used. With a last goal of (2, 3), a stored (4, 3) moves the character
  // two columns, while (2, 3) again means that it has already arrived.
  vec2 oldBoardPos = std::exchange(currentBoardPos, List().GetTemporalData(boardPieceKey, NO_CELL));
  if (oldBoardPos == NO_CELL) oldBoardPos = List().GetTemporalData(prevBoardPieceKey, NO_CELL);
  if (oldBoardPos == currentBoardPos) return Arrive();
  Start(currentBoardPos == NO_CELL ? LeaveBoard() : Move(oldBoardPos, currentBoardPos));
}

Routine MoveCharacterAction::Move(vec2 fromBoardPos, vec2 toBoardPos) {
  Transform& body = MyCharacter().Place();
  const vec3 goal = CharacterAnchor(Model(), toBoardPos);
  if (fromBoardPos == NO_CELL) {
    // Equal cells make the distance in cells 0, so a character that comes in from the side follows
    // a path without an arc.
    fromBoardPos = toBoardPos;
    body.SetPosition({WALKS_IN_FROM, goal.y, goal.z});
  }
  const float way = glm::distance(body.Position(), goal);
  // Also keeps the division by `way` below from dividing by almost 0.
  if (way < 0.01f) co_return Arrive();
  vec3 middle = (body.Position() + goal) / 2.0f;
  // Smaller z is nearer to the player. From (1, 2) to (4, 2) with a height of 0.5, the middle
  // point rises by 3 * 0.5 = 1.5. A negative height counts as 0.
  middle.z -= glm::distance(fromBoardPos, toBoardPos) * std::max(data.middlePointHeight, 0.0f);

  // Both holds are locals of the routine, so they last until the tween has ended, even if the
  // finish was raised earlier.
  const Hold noSwaps(LevelHolds::tileInput, this), noLoss = HoldLoseTest(this);
  const bool isSpeed = data.moveType == MoveCharacterActionData::MoveType::SpeedBased && data.moveSpeed > 0;
  // The tween belongs to the character, not to this action. Otherwise, the character would stop in mid-air
  // when the level is won or lost.
  Tween trip = MoveAlong(MyCharacter().Object(), {middle, goal},
                         isSpeed ? AtSpeed(data.moveSpeed) : data.moveSpeed, PathKind::STRAIGHT);
  trip.Ease(Easing::IN_OUT_SINE);
  if (data.normalizedTime == 1) co_await trip;
  // Progress is 1 minus the square of the remaining share of the straight distance. With a `way`
  // of 10 and a normalizedTime of 0.75, the loop ends when 5 units are left, because 1 - 0.5 * 0.5
  // = 0.75.
  while (trip.IsPlaying() &&
         1 - std::pow(glm::distance(body.Position(), goal) / way, 2.0f) < data.normalizedTime)
    co_await NextFrame();
  Arrive();
  co_await trip;
}

// Reads moveSpeed as units per second for either moveType: at 5, the 10 units take 2 seconds.
Routine MoveCharacterAction::LeaveBoard() {
  SceneObject& body = MyCharacter().Object();
  const TweenTime time = data.moveSpeed > 0 ? AtSpeed(data.moveSpeed) : 0.0f;
  co_await MoveTo(body, body.Place().Position() - vec3(0, 0, LEAVES_BY), time);
  RaiseOnFinishAction();
}

void MoveCharacterAction::Arrive() {
  RaiseOnFinishAction();
  Match3Manager::Instance()->logic->TryCheckStableBoard();
}

// ---- Turning ----

void LookAtCharacterToBoardPieceActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("LookAtCharacterToBoardPieceAction");
  is.Field("boardPieceKey", &LookAtCharacterToBoardPieceActionData::boardPieceKey);
  is.Field("speed", &LookAtCharacterToBoardPieceActionData::speed);
  is.Field("UpAxis", &LookAtCharacterToBoardPieceActionData::UpAxis);
}

void LookAtCharacterToBoardPieceAction::Describe(ClassDescription& is) {
  is.Named("LookAtCharacterToBoardPieceAction");
}

void LookAtCharacterToBoardPieceAction::OnEnter() {
  AbstractAction::OnEnter();
  turning = Start(Rotate());
}

Routine LookAtCharacterToBoardPieceAction::Rotate() {
  const std::string key = GetKeyString(data.boardPieceKey);
  const vec2 cell = List().GetTemporalData(key, NO_CELL);
  SceneObject& body = MyCharacter().Object();
  // A speed of 10 gives 100 degrees per second, so a half turn takes 1.8 seconds.
  const TweenTime time = data.speed > 0 ? AtSpeed(data.speed * 10) : 0.0f;
  // The lookup without a default tells a key that holds nothing from one that holds NO_CELL. Each
  // failed check leaves the angles alone and still reaches the finish below.
  if (!List().GetTemporalData(key).has_value())
    LogError("LookAtCharacterToBoardPieceAction - Can not rotate temporal data is empty");
  else if (cell == NO_CELL)
    LogNote("LookAtCharacterToBoardPieceAction - Can not rotate temporal data not valid");
  else if (!GetBoardPiece(static_cast<int>(cell.y), static_cast<int>(cell.x)))
    LogNote("LookAtCharacterToBoardPieceAction - Can not rotate invalid boardPiece");
  else
    co_await RotateTo(body, AnglesFacing(body, cell), time);
  RaiseOnFinishAction();
}

// ---- Effects ----

const EnumNames& NamesOf(DisplayEffectActionData::DisplayType) {
  static const EnumNames names{"boardPosition", "boardPath", "screen"};
  return names;
}

void DisplayEffectActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("DisplayEffectAction");
  is.Field("effectPrefabName", &DisplayEffectActionData::effectPrefabName);
  is.Field("boardPieceKey", &DisplayEffectActionData::boardPieceKey);
  is.Field("displayType", &DisplayEffectActionData::displayType);
}

void DisplayEffectAction::Describe(ClassDescription& is) { is.Named("DisplayEffectAction"); }

void DisplayEffectAction::InitComponent() {
  AbstractAction::InitComponent();
  Match3Logic::OnNextBoardLoaded.Subscribe(this, [this](int) {
    if (effectsInPath.empty()) return;
    ClearPath();
    CreateOnPath();
  });
}

void DisplayEffectAction::OnEnter() {
  using enum DisplayEffectActionData::DisplayType;
  AbstractAction::OnEnter();
  if (data.displayType == boardPath && effectsInPath.empty()) CreateOnPath();
  // If no cell is stored, use the top-left one, so that a board-sized effect covers the board.
  if (data.displayType == boardPosition)
    CreateOn(List().GetTemporalData(GetKeyString(data.boardPieceKey), vec2(0, 0)));
  RaiseOnFinishAction();
}

// Cells that get no effect are stored as null. The list is then no longer empty, so later entries
// don't try again, but the next board does.
void DisplayEffectAction::CreateOnPath() {
  for (vec2 cell : List().GetTemporalData(boardPathKey, std::vector<vec2>()))
    effectsInPath.push_back(CreateOn(cell));
}

// Returns null if the size is NO_CELL, the cell has no board piece or the effect can't be created.
// Only CreateOnPath keeps the result, so ClearPath doesn't destroy an effect made for a single
// cell.
BoardEffect* DisplayEffectAction::CreateOn(vec2 cell) {
  const vec2 size = List().GetTemporalData(sizeOnBoardKey, vec2(1, 1));
  if (size == NO_CELL || !GetBoardPiece(static_cast<int>(cell.y), static_cast<int>(cell.x))) return nullptr;
  BoardEffect* effect = CharacterAnimator::InstantiateBoardEffect(data.effectPrefabName, true);
  if (effect) effect->SetOnBoard(cell, size, true);
  return effect;
}

void DisplayEffectAction::ClearPath() {
  for (const Ref<BoardEffect>& effect : std::exchange(effectsInPath, {}))
    if (effect) effect->Object().Destroy();
}

void DisplayEffectAction::DestroyComponent() {
  ClearPath();
  AbstractAction::DestroyComponent();
}

}  // namespace qv
