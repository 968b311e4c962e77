/*
 * Shows a hand over board cells and hides it again. The Launch methods choose the cells and an
 * animator trigger and pass them to ShowHand, which first ends whatever the hand was doing;
 * LaunchWayHelperHand then adds a looping movement. A touch on the hand, found through the
 * tutorial camera, leads to AutoStopHelperHand, which may start BringHandBack to show the hand
 * again after a delay.
 */
#include "tutorials/board/TutorialHandController.h"

#include "board/AbstractBoardPiece.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Animator.h"
#include "platform/animate/TweenSequence.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/touch/Box.h"
#include "platform/touch/Contacts.h"
#include "platform/touch/Touch.h"
#include "tutorials/board/TutorialBoardController.h"

namespace qv {

void TutorialHandHelperConfig::Describe(ClassDescription& is) {
  using Config = TutorialHandHelperConfig;
  is.Field("helperHand", &Config::helperHand);
  is.Field("distanceHandFromCamera", &Config::distanceHandFromCamera);
  is.Field("handUpAnimTriggerName", &Config::handUpAnimTriggerName);
  is.Field("handDownAnimTriggerName", &Config::handDownAnimTriggerName);
  is.Field("handLeftAnimTriggerName", &Config::handLeftAnimTriggerName);
  is.Field("handRightAnimTriggerName", &Config::handRightAnimTriggerName);
  is.Field("handSingleAnimTriggerName", &Config::handSingleAnimTriggerName);
  is.Field("handShowAnimTriggerName", &Config::handShowAnimTriggerName);
  is.Field("autoStartTime", &Config::autoStartTime);
}

void TutorialHandController::Describe(ClassDescription& is) {
  is.Named("TutorialHandController");
  is.Field("handStopAfterTouch", &TutorialHandController::handStopAfterTouch);
}

void TutorialHandController::WhenCreated() {
  // With the collider off, the Pick below can't hit the hand, so touching it doesn't hide it.
  if (auto* collider = Object().Find<Box>()) collider->SetEnabled(handStopAfterTouch);
  GetWorld().Get<Touch>().onDown.Subscribe(this, [this](const FingerRecord& finger) {
    TutorialBoardController* board = TutorialBoardController::Current();
    if (!board || !board->tutorialsCamera) return;
    // Touches are normally tested with the board's camera, which doesn't draw the hand. Use the camera that
    // draws it.
    const Camera& camera = *board->tutorialsCamera;
    const auto hit =
        GetWorld().Get<Contacts>().Pick(camera.RayThrough(finger->start), camera.farthest, camera.layers);
    if (hit && &hit.box->Object() == &Object()) board->AutoStopHelperHand();
  });
}

// ---- The hand of TutorialBoardController ----

void TutorialBoardController::LaunchMatchHelperHand(const TutorialBoardConfig& config) {
  if (!InitializeBoard(config)) return;
  const TutorialHandHelperConfig& hand = handHelperConfig;
  // Indexed by the number behind GetMatchDirection's result, so the order has to fit that type: 2,
  // for example, selects handRightAnimTriggerName. A result above 4 would read past the array.
  const std::string triggers[] = {"", hand.handUpAnimTriggerName, hand.handRightAnimTriggerName,
                                  hand.handDownAnimTriggerName, hand.handLeftAnimTriggerName};
  const TutorialTileToMove& move = *config.tutorialTileToMove;
  ShowHand({move, move.Goal()}, triggers[static_cast<int>(GetMatchDirection(config))]);
}

void TutorialBoardController::LaunchSingleHelperHand(const TutorialTileLayerInfo& position) {
  ShowHand({position}, handHelperConfig.handSingleAnimTriggerName);
}

void TutorialBoardController::LaunchWayHelperHand(const TutorialCells& positions, float stepSpeed) {
  if (positions.size() < 2) return;
  // This has to come before handSequence is set, because ShowHand calls StopHelperHand, which
  // kills that sequence.
  ShowHand(positions, handHelperConfig.handShowAnimTriggerName);
  const Ref<SceneObject> hand = handHelperConfig.helperHand;
  if (!hand || !hand->Find<Animator>()) return;

  TweenSequence travel(*hand);
  // ShowHand has already put the hand on the first cell, so three positions give two moves.
  for (std::size_t i = 1; i < positions.size(); ++i)
    travel.Append(MoveTo(*hand, HandPositionOver(positions[i]), stepSpeed));
  handSequence = travel.Loop();
}

vec3 TutorialBoardController::HandPositionOver(const TutorialTileLayerInfo& cell) const {
  const AbstractBoardPiece* piece = PieceOf(cell);
  const Camera* camera =
      Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->gameCamera.Get() : nullptr;
  // A cell without a piece yields 0 for x and y. With the camera at z -10 and the default distance
  // of 5, the hand is at z -5; without a camera, it is at 5.
  return {piece ? vec2(piece->Place().Position()) : vec2(0),
          (camera ? camera->Place().Position().z : 0) + handHelperConfig.distanceHandFromCamera};
}

void TutorialBoardController::ShowHand(const TutorialCells& way, const std::string& trigger) {
  const Ref<SceneObject> hand = handHelperConfig.helperHand;
  if (!hand) return;
  // Ends a movement or a pending return from an earlier launch, which would otherwise interfere
  // with the new hand.
  StopHelperHand();
  hand->SetActive(true);
  // There must be at least one cell, which all three Launch methods ensure.
  hand->Place().SetPosition(HandPositionOver(way.front()));
  if (auto* animator = hand->Find<Animator>(); animator && !trigger.empty()) animator->Trigger(trigger);
  if (auto* shown = hand->Find<TutorialHandController>()) {
    shown->way.clear();
    for (const TutorialTileLayerInfo& cell : way) shown->way.push_back(HandPositionOver(cell));
  }
}

void TutorialBoardController::StopHelperHand() {
  if (handHelperConfig.helperHand) handHelperConfig.helperHand->SetActive(false);
  handSequence.Kill();
  autoStarHandCor.Stop();
}

void TutorialBoardController::AutoStopHelperHand() {
  // A hand that is already hidden is left alone, so further calls don't restart the delay.
  if (!handHelperConfig.helperHand || !handHelperConfig.helperHand->IsActive()) return;
  handHelperConfig.helperHand->SetActive(false);
  if (handHelperConfig.autoStartTime > 0) autoStarHandCor = Start(BringHandBack());
}

Routine TutorialBoardController::BringHandBack() {
  co_await Seconds(handHelperConfig.autoStartTime);
  // The config is read after the wait, so the hand follows the one that is current then, and stays
  // hidden if there is none.
  if (const auto config = currentTutorialBoardConfig) LaunchMatchHelperHand(*config);
}

}  // namespace qv
