/*
 * Sends one target character per turn to a board cell or, once the cells are used up, off the
 * screen. LogicChain picks the target, MoveCharacter decides between MoveToCell and MoveOffScreen,
 * and the behaviour's FinalLogicChooser runs after the flight. Characters that have reached a cell
 * are listed in charactersOnBoard, and EachLateFrame places them anew in each frame. It must not
 * move a character that a tween is moving, so an entry exists only between flights.
 */
#include "characters/actors/MoveCharactersAroundBaseBehaviorActor.h"

#include "board/AbstractBoardPiece.h"
#include "board/BoardLookUps.h"
#include "engine/flow/BoardSpace.h"
#include "levelflow/QVGame.h"
#include "levelflow/counters/UICounterPanel.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Renderer.h"

namespace qv {

AbstractBoardPiece* GetPieceWithCoords(const PieceCoords& coords) {
  return ActiveBoardData() ? ActiveBoardData()->Find({coords.row, coords.col}) : nullptr;
}

vec3 GetFinalPosition(const PieceCoords& coords) {
  const AbstractBoardPiece* piece = GetPieceWithCoords(coords);
  if (!piece) throw std::out_of_range(Format("cell [{},{}] is outside the board", coords.row, coords.col));
  // The vertical offset changes sign and the horizontal one doesn't: offsets of 1 and 2 reach
  // CellOffset as -1 and 2.
  return piece->Place().Position() + CellOffset(-coords.verticalOffset, coords.horizontalOffset);
}

void MoveCharactersAroundBaseBehaviorActor::Describe(ClassDescription& is) {
  is.Extends<AbstractBaseBehaviourActor>();
  is.Named("MoveCharactersAroundBaseBehaviorActor");
  is.Field("canExileCharacters", &MoveCharactersAroundBaseBehaviorActor::canExileCharacters);
  is.Field("moveSpeed", &MoveCharactersAroundBaseBehaviorActor::moveSpeed);
  is.Field("animCurve", &MoveCharactersAroundBaseBehaviorActor::animCurve);
  is.Field("onCharacterMoved", &MoveCharactersAroundBaseBehaviorActor::onCharacterMoved);
}

void MoveCharactersAroundBaseBehaviorActor::InitComponent(const AbstractCharacterSerializer& jsonData, int) {
  if (!jsonData.moveCharactersAroundIsActive) return;
  moveCharacterToCoords = jsonData.charactersMoveCharactersAround.moveCharacterToCoords;
  totalMovements = static_cast<int>(moveCharacterToCoords.size());
}

Routine MoveCharactersAroundBaseBehaviorActor::LogicChain() {
  // With no positions left and no permission to exile, the step ends here and FinalLogicChooser
  // isn't called.
  if (moveCharacterToCoords.empty() && !canExileCharacters) co_return;
  const std::vector<Ref<SceneObject>> characterTargets = baseBehaviour->targetCharacters;
  if (!characterTargets.empty()) {
    // The index outlives the turn, and the list may be shorter by then. With two targets it runs
    // 0, 1, and the 2 that follows is set back to 0.
    if (currentTargetIndex >= characterTargets.size()) currentTargetIndex = 0;
    co_await MoveCharacter(characterTargets[currentTargetIndex]);
    ++currentTargetIndex;
  }
  baseBehaviour->FinalLogicChooser(onCharacterMoved);
}

Routine MoveCharactersAroundBaseBehaviorActor::MoveCharacter(Ref<SceneObject> character) {
  if (!character) co_return LogError("toMoveTranform es null");
  // Forget the old cell before the flight starts, or EachLateFrame would pull the character back
  // to it.
  std::erase_if(charactersOnBoard, [&](const Guest& guest) { return guest.character == character; });
  // Exiles are counted too, but totalMovements holds only the level's positions: with two
  // positions, the third move is reported as 3 of 2.
  OnMoveCharacterStarted(*character, ++countMovements, totalMovements);
  if (moveCharacterToCoords.empty()) {
    co_await MoveOffScreen(character);
  } else {
    co_await MoveToCell(character, moveCharacterToCoords.front());
    moveCharacterToCoords.erase(moveCharacterToCoords.begin());
  }
  if (character) OnMoveCharacterEnded(*character, countMovements, totalMovements);
}

Routine MoveCharactersAroundBaseBehaviorActor::MoveToCell(Ref<SceneObject> character, PieceCoords coords) {
  const vec3 place = GetFinalPosition(coords);
  const Ref<AbstractBoardPiece> piece = GetPieceWithCoords(coords);
  // GetFinalPosition has thrown if the cell has no piece, so `piece` isn't null here. Storing the
  // offset instead of the place lets EachLateFrame follow the piece.
  const Guest guest{character, piece, place - piece->Place().Position()};
  const vec3 destination = BoardToScenery(place, DepthInScenery(character->Place().Position()));
  co_await MoveTo(character, destination, SecondsInScenery(moveSpeed)).Ease(animCurve);
  charactersOnBoard.push_back(guest);
}

void MoveCharactersAroundBaseBehaviorActor::EachLateFrame() {
  for (const auto& [character, piece, offset] : charactersOnBoard)
    if (character && piece)
      character->Place().SetPosition(
          BoardToScenery(piece->Place().Position() + offset, DepthInScenery(character->Place().Position())));
}

Routine MoveCharactersAroundBaseBehaviorActor::MoveOffScreen(Ref<SceneObject> character) {
  if (auto* behaviour = character->FindInTree<BaseBehaviour>()) {
    behaviour->DisableBehaviour();
    if (behaviour->uiCounterPanel) behaviour->uiCounterPanel->FinishPanelUI();
  }
  co_await MoveTo(character, GetExitPoint(*character), SecondsInScenery(moveSpeed)).Ease(animCurve);
  // Hide the character, because a wider window would make it visible again.
  if (character)
    for (Renderer* part : character->FindAllInTree<Renderer>()) part->SetEnabled(false);
}

vec3 MoveCharactersAroundBaseBehaviorActor::GetExitPoint(const SceneObject& character) {
  const Camera& camera = *QVGame::Instance()->worldMiddleGroundCamera;
  const vec3 seen = camera.WorldToViewport(character.Place().Position());
  // The visible viewport runs from 0 to 1, so x ends 0.15 outside it. A character at (0.7, 0.2)
  // leaves for (1.15, 0.35), and one at exactly 0.5 goes left. Passing on seen.z keeps its depth.
  return camera.ViewportToWorld({seen.x > 0.5f ? 1.15f : -0.15f, seen.y > 0.5f ? 0.65f : 0.35f, seen.z});
}

}  // namespace qv
