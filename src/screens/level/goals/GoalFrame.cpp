/*
 * Keeps the number on a goal's frame in step with the game, through three routes. A score frame
 * subtracts the score from its target, a frame without flying tiles reads its number from the
 * goal's text, and a frame with flying tiles counts arrivals from its own sender, then adopts the
 * pair's pending count once none are flying. An update that leaves 0 ends in Complete, which shows
 * the tick and starts the next step of a sequence. InitComponent must run first, because the
 * handlers rely on what it stores.
 */
#include "screens/level/goals/GoalFrame.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <numbers>

#include "audio/libraries/PlaceAudioLibraries.h"
#include "board/AbstractTile.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/goals/WinScore.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "rendering/labels/FloatingLabelManager.h"
#include "screens/level/hud/GameUiController.h"

namespace qv {

namespace {

// Returns how much is left according to a goal's text. "18" means 18 left, "1/3" means 1 out of 3 done.
int ParseRemaining(const std::string& text) {
  // Text that doesn't start with a number leaves both at 0, so the result is 0. "1/3" gives 3 - 1
  // = 2, and "5/3" gives 0 instead of -2.
  int first = 0, whole = 0;
  const bool isPart = std::sscanf(text.c_str(), "%d/%d", &first, &whole) == 2;
  return std::max(0, isPart ? whole - first : first);
}

}  // namespace

void GoalFrame::Describe(ClassDescription& is) {
  is.Named("GoalFrame");
  is.Field("label", &GoalFrame::label, is.FROM_TREE);
  is.Field("image", &GoalFrame::image);
  is.Field("tickComplete", &GoalFrame::tickComplete);
  is.Field("sendSpecificTileToUI", &GoalFrame::sendSpecificTileToUI, is.FROM_OBJECT);
  is.Field("goalUpdatedParticlesPrefab", &GoalFrame::goalUpdatedParticlesPrefab);
  is.Field("punch", &GoalFrame::punch);
  is.Field("tweenTime", &GoalFrame::tweenTime);
  is.Field("vibrato", &GoalFrame::vibrato);
  is.Field("elasticity", &GoalFrame::elasticity);
}

void GoalFrame::InitComponent(AbstractWinCondition& winCond, const Sprite* picture, const std::string& text,
                              bool usesSendSpecific, const DestroyTilesPair* pair, int place) {
  winCondition = winCond;
  tilePair = pair;
  // The order and the picture must be set before the sender is set up, which copies both.
  order = place;
  SetImage(picture);
  SetLabelText(text);
  const auto* score = dynamic_cast<const WinScore*>(&winCond);
  target = remaining = score ? score->targetScore : pair ? pair->Pending() : ParseRemaining(text);

  if (usesSendSpecific && pair)
    InitializeSendSpecificTile(*pair);
  else
    DesubscribeAndShutDownSpecificTileSender();
  // The event is shared by all goals, so the handler has to pick out its own.
  AbstractWinCondition::OnUpdateGoalInfo.Subscribe(&following,
                                                   std::bind_front(&GoalFrame::HandleOnUpdateGoalInfo, this));
  if (score) ScoreSystem::OnScoreUpdated.Subscribe(&following, [this] { HandleOnScoreUpdated(); });
  // Only ends the updates from the goal and the score. Tiles that are still flying after the win
  // are counted, since `receiving` stays active.
  Match3Logic::OnWinGame.Subscribe(this, [this] { following.EndAllOwned(); });
  OnGoalFrameReady(*this);
}

// ---- Display ----

void GoalFrame::SetImage(const Sprite* picture) {
  if (picture) image->sprite = picture;
}

void GoalFrame::SetLabelText(const std::string& text, bool showEffect, const std::string& decrementText) {
  // This compares with the old text, so the label may only change afterwards. Setting the same
  // text again plays no effects.
  if (showEffect && label->text != text)
    CatchAndLog("the effects of a goal's frame", [&] {
      SpawnDecrement(decrementText.empty() ? "-1" : decrementText);
      SpawnParticlesUiEffect();
      ScaleFrame();
    });
  label->text = text;
}

// Starts the animation unless it is already running. If it restarted with every tile, the frame would only
// twitch.
void GoalFrame::ScaleFrame() {
  if (jolt.IsPlaying()) return;
  // No animation is running at this point, so the current scale is the one to return to.
  const auto swing = [this, atRest = Place().LocalScale()](float fraction) {
    // With a vibrato of 10, fraction 0.05 gives sin(pi / 2) * 0.95 = 0.95 of the punch, and 0.15
    // gives -0.85, which is then multiplied by the elasticity. The factor 1 - fraction makes the
    // swings fade and ends them exactly at rest.
    const float wave =
        std::sin(fraction * static_cast<float>(vibrato) * std::numbers::pi_v<float>) * (1 - fraction);
    Place().SetLocalScale(atRest + punch * (wave < 0 ? wave * elasticity : wave));
  };
  jolt = Animate(*this, 0.0f, 1.0f, tweenTime, swing).Ease(LINEAR);
}

void GoalFrame::SpawnParticlesUiEffect() const {
  ShowOnBoard(goalUpdatedParticlesPrefab, ProjectOntoBoard(image->Object()), 2);
}

void GoalFrame::SpawnDecrement(const std::string& text) const {
  if (auto* labels = GetWorld().Find<QVFloatingLabelManager>()) labels->ManageDecrementLabel(text, Object());
}

void GoalFrame::Complete() {
  // Set first, so that listeners already see the frame as done and later updates from the goal are
  // ignored.
  hasReachedCero = true;
  DesubscribeAndShutDownSpecificTileSender();
  label->Object().SetActive(false);
  tickComplete->SetActive(true);
  AudioEventsBroadcaster::SendAudioEvent("UI_Goal_Reached");
  OnGoalCompleted(*this);
  ILevelInterface::OnGoalCompleted(Object());
  if (nextStep) nextStep->BeginStep();
}

// ---- Updates from the goal ----

bool GoalFrame::Counts(const AbstractTile& tile) const {
  // Needs a pair, so callers must make sure that there is one.
  return tilePair->Matches(tile.tileType, tile.tileColor);
}

void GoalFrame::HandleOnUpdateGoalInfo(AbstractWinCondition& goal, const std::string& text,
                                       const std::string& decrementText, AbstractTile* tile) {
  if (winCondition != &goal || hasReachedCero) return;
  OnGoalUpdated(*this);
  // If tiles fly to the frame, the number waits for their arrival. Otherwise, a frame with a pair
  // ignores updates that have no tile or one of another kind.
  if (usesSendSpecificTileToUi || (tilePair && !(tile && Counts(*tile)))) return;
  const int before = std::exchange(remaining, ParseRemaining(text));
  // If tiles grow back, the number rises again. In that case, show the increase.
  SetLabelText(text, true, remaining > before ? Format("+{}", remaining - before) : decrementText);
  if (remaining == 0) Complete();
}

void GoalFrame::HandleOnScoreUpdated() {
  if (hasReachedCero) return;
  // A target of 5000 and a score of 3200 leave 1800. A score above the target leaves 0.
  remaining = std::max(0, target - Match3Manager::Instance()->scoreSystem->Score());
  SetLabelText(ScoreSystem::FormatScore(remaining));
  if (remaining == 0) Complete();
}

// ---- Updates from arriving tiles ----

void GoalFrame::InitializeSendSpecificTile(const DestroyTilesPair& pair) {
  usesSendSpecificTileToUi = true;
  SendSpecificTileToUI& sender = *sendSpecificTileToUI;
  sender.specificSenderData.isByColor = pair.isByColor;
  sender.specificSenderData.specificColor = pair.tileColor;
  sender.specificSenderData.tileType = pair.tileType;
  sender.fakeTileSprite = image->sprite;
  sender.placeAmongGoals = order;
  sender.Enable();

  // Ends earlier subscriptions, so that a repeated call doesn't count each tile twice.
  receiving.EndAllOwned();
  SendSpecificTileToUI::OnSpecificTileLaunchedToUI.Subscribe(
      &receiving, std::bind_front(&GoalFrame::HandleOnSpecificTileLaunchedToUI, this));
  SendSpecificTileToUI::OnSpecificTileReachedUI.Subscribe(
      &receiving, std::bind_front(&GoalFrame::HandleOnSpecificTileReachedUI, this));
  Match3Logic::OnStableBoard.Subscribe(&receiving, [this] { CatchUpWithGoal(); });
}

void GoalFrame::DesubscribeAndShutDownSpecificTileSender() {
  receiving.EndAllOwned();
  sendSpecificTileToUI->Disable();
}

// Stops sending tiles once enough of them are on their way.
void GoalFrame::HandleOnSpecificTileLaunchedToUI(SendSpecificTileToUI& sender, AbstractTile& tile) {
  // With 3 left, the sender stops once 3 tiles are flying. The subscriptions stay, so these tiles
  // still count when they arrive, and CatchUpWithGoal can enable the sender again.
  if (sendSpecificTileToUI == &sender && Counts(tile) && sender.FakeTilesFlying() >= remaining)
    sender.Disable();
}

void GoalFrame::HandleOnSpecificTileReachedUI(SendSpecificTileToUI& sender, AbstractTile& tile) {
  if (sendSpecificTileToUI != &sender || !Counts(tile)) return;
  if (const GameUiController* hud = GameUiController::Current())
    hud->audioLibrary->ReproduceGoalReachedClip();
  // The goal only counts a destroyed tile once the effect that destroyed it has finished. Until then, the
  // frame must not reach 0. Tiles that are counted by type can grow back, so for them it must not fall below
  // the goal's own count.
  const int pending = tilePair->Pending();
  // With 5 left, a tile worth 3 and 4 pending, a frame by color goes to max(0, 2, 1) = 2, but a
  // frame by type only to max(0, 2, 4) = 4.
  const int left =
      std::max({0, remaining - tile.tileValue, tilePair->isByColor ? std::min(pending, 1) : pending});
  CountDownTo(left, Format("-{0}", tile.tileValue));
  // The board may have become stable while this tile was flying, when CatchUpWithGoal had to
  // return early. The last arrival therefore has to catch up itself.
  if (!hasReachedCero && Match3Manager::Instance()->logic->IsBoardStable()) CatchUpWithGoal();
}

// Adopts the goal's count once no more tiles are flying. Tiles may have been destroyed without flying to the
// frame, or may have grown back.
void GoalFrame::CatchUpWithGoal() {
  // Flying tiles will still lower the number when they arrive, so adopting the goal's count now
  // would count them twice.
  if (sendSpecificTileToUI->FakeTilesFlying() > 0) return;
  const int left = std::max(0, tilePair->Pending());
  if (left > 0) sendSpecificTileToUI->Enable();
  // If the frame shows 3 and the goal has 1 pending, the effect reads "-2". With 5 pending, it
  // reads "+2".
  if (left != remaining) CountDownTo(left, Format("{}{}", left > remaining ? "+" : "", left - remaining));
}

void GoalFrame::CountDownTo(int left, const std::string& decrementText) {
  // Stored before the event, so that listeners read the new number.
  remaining = left;
  OnGoalUpdated(*this);
  SetLabelText(ToText(remaining), true, decrementText);
  if (remaining == 0) Complete();
}

// ---- Sequences ----

void GoalFrame::WaitFor(GoalFrame& stepBefore) {
  // Call this after InitComponent, which may have enabled the sender that is shut down here.
  stepBefore.nextStep = this;
  DesubscribeAndShutDownSpecificTileSender();
  image->color.a = 0.45f;
}

void GoalFrame::BeginStep() {
  image->color.a = 1;
  InitializeSendSpecificTile(*tilePair);
  // Throws if the goal isn't sequential, so only frames of such goals may be chained with WaitFor.
  dynamic_cast<WinCollectTilesSequential&>(*winCondition).isWaiting = false;
  SetLabelText(ToText(remaining), true, "-?");
}

}  // namespace qv
