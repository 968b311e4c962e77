/*
 * Shows a counter panel and keeps its number in step with the tiles that reach it or the moves
 * that are made. InitComponent copies the settings, dresses and places the panel, and Appear then
 * fades it in and subscribes it to events. Handlers and setters change the number that Count()
 * selects, and UpdatePanelUI redraws the text and bar from it. A surplus waits in excessValue
 * until a later round takes it in. Blocking and leaving are routines, because copies that are
 * still flying have to land first.
 */
#include "levelflow/counters/UICounterPanel.h"

#include <algorithm>

#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Logic.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/QVGame.h"
#include "levelflow/counters/CounterPanelHost.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/CanvasGroup.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"

namespace qv {

namespace {

// Returns null for the interface's own camera, or if the level doesn't have the requested camera.
const Camera* CameraNamed(UICounterPanelData::OriginCamera origin) {
  using enum UICounterPanelData::OriginCamera;
  // If the instance doesn't exist, the function ends in null, and StandOver then uses the object's
  // world position without projecting it.
  if (origin == LayoutCamera && QVGame::IsInstanceValid())
    return QVGame::Instance()->worldMiddleGroundCamera.Get();
  if (origin == BoardCamera && Match3Manager::IsInstanceValid())
    return Match3Manager::Instance()->gameCamera.Get();
  return nullptr;
}

}  // namespace

void UICounterPanel::Describe(ClassDescription& is) {
  is.Named("UICounterPanel");
  is.Field("group", &UICounterPanel::group, ClassDescription::FROM_OBJECT);
  is.Field("frameBackground", &UICounterPanel::frameBackground);
  is.Field("characterIcon", &UICounterPanel::characterIcon);
  is.Field("gemIcon", &UICounterPanel::gemIcon);
  is.Field("score", &UICounterPanel::score);
  is.Field("bigScore", &UICounterPanel::bigScore);
  is.Field("bar", &UICounterPanel::bar);
  is.Field("progressBar", &UICounterPanel::progressBar);
  is.Field("noBarBackground", &UICounterPanel::noBarBackground);
  is.Field("withBarBackground", &UICounterPanel::withBarBackground);
  is.Field("withBarBackgroundRed", &UICounterPanel::withBarBackgroundRed);
  is.Field("blackAndWhiteMaterial", &UICounterPanel::blackAndWhiteMaterial);
  is.Field("withTurnCounterTransform", &UICounterPanel::withTurnCounterTransform);
  is.Field("sendSpecificTileToUI", &UICounterPanel::sendSpecificTileToUI, ClassDescription::FROM_OBJECT);
  is.Method("SpawnParticlesUiEffect", &UICounterPanel::SpawnParticlesUiEffect);
}

// ---- Appearing ----

void UICounterPanel::WhenCreated() { group->alpha = 0; }

// The settings are copied first, because Dress, StandOver and UpdatePanelUI read panelData.
void UICounterPanel::InitComponent(const UICounterPanelData& data) {
  panelData = data;
  // Otherwise Count() and Target() would use the turn fields instead of tilePair.
  if (panelData.isRepresentingPanel) panelData.isTurnPanel = false;
  Dress();
  if (!data.usesUIAnchors) {
    if (data.panelUiTransform) StandOver(*data.panelUiTransform);
  } else if (SceneObject* anchor =
                 CounterPanelHost::Current() ? CounterPanelHost::Current()->GetAnchorAvailable() : nullptr) {
    Object().SetParent(anchor, false);
  }
  UpdatePanelUI(true);
  isInit = true;
  // If the owner belongs to a later board, the moment at which the panel should appear may already have
  // passed, so show the panel at once.
  if (data.stageToAppear == ActionMoments::None || QVGame::Instance()->Logic->HasOccurred(data.stageToAppear))
    return Appear();

  Object().SetActive(false);
  // The panel can be destroyed or finished before this moment comes, so the action holds a Ref and
  // checks both. It returns true at once, so the level doesn't wait for the fade.
  QVGame::Instance()->Logic->AddActionSpecified(data.stageToAppear, [panel = Ref<UICounterPanel>(this)] {
    if (panel && !panel->isFinished) panel->Appear();
    return true;
  });
}

void UICounterPanel::Dress() {
  frameBackground->sprite = noBarBackground;
  characterIcon->sprite = panelData.characterIcon;
  characterIcon->Object().SetActive(panelData.characterIcon != nullptr);
  gemIcon->sprite = panelData.gemIcon;
  gemIcon->Object().SetActive(CountsTiles() && panelData.gemIcon);
  score->Object().SetActive(panelData.usesText && !panelData.isRepresentingPanel);
  bigScore->Object().SetActive(panelData.usesText && panelData.isRepresentingPanel);
  bar->Object().SetActive(panelData.usesBar);
  progressBar->Object().SetActive(panelData.usesBar);
  withTurnCounterTransform->SetActive(panelData.CountsTurns() && panelData.usesText);
  if (panelData.CountsTurns()) {
    // Only x is taken over, so the score keeps its own height.
    vec3 place = score->Place().LocalPosition();
    place.x = withTurnCounterTransform->Place().LocalPosition().x;
    score->Place().SetLocalPosition(place);
  }
  // Panels that count moves or represent a number stop here, so their sender is neither set up nor
  // enabled.
  if (!CountsTiles()) return;
  SpecificSenderData& wanted = sendSpecificTileToUI->specificSenderData;
  wanted.isByColor = panelData.tilePair.isByColor;
  wanted.specificColor = panelData.tilePair.tileColor;
  wanted.tileType = panelData.tilePair.tileType;
  sendSpecificTileToUI->fakeTileSprite = panelData.gemIcon;
  sendSpecificTileToUI->Enable();
}

void UICounterPanel::Appear() {
  Object().SetActive(true);
  // Moves a panel that follows an object to its place now, so that it doesn't start to fade in
  // somewhere else.
  EachLateFrame();
  FadeIn();
  if (!panelData.isRepresentingPanel) Listen();
}

void UICounterPanel::FadeIn() {
  // Stops a fade-out that may still be running, because two tweens would compete for the same
  // alpha.
  fade.Kill();
  group->alpha = 0;
  fade = FadeTo(group, 1, panelData.tintOrFadeTime);
}

void UICounterPanel::Listen() {
  Owner* shown = &WhileActive();
  if (CountsTiles()) {
    using Sender = SendSpecificTileToUI;
    // The sender events are shared by all senders, so each handler has to check that the tile
    // belongs to this panel's own sender.
    Sender::OnSpecificTileLaunchedToUI.Subscribe(shown, [this](Sender& sender, AbstractTile&) {
      if (sendSpecificTileToUI == &sender) HandleOnSpecificTileLaunchedToUI();
    });
    Sender::OnSpecificTileReachedUI.Subscribe(shown, [this](Sender& sender, AbstractTile& tile) {
      // Also count tiles that were still flying when the owner finished or the level was won.
      if (sendSpecificTileToUI == &sender && (sender.IsCaptingTiles() || isFinished))
        HandleOnSpecificTileReachedUI(tile);
    });
  } else {
    // Moves made while the turn count is blocked are skipped, not saved up for later.
    Match3TurnDirector::OnNewMove.Subscribe(shown, [this](AbstractTile&, AbstractTile*) {
      if (!isTurnsCounterBlocked) SetCurrentTurns(currentTurns + 1);
    });
  }
  // More than one of these events can reach the same panel. FinishPanelUI only reacts to the
  // first.
  for (Event<>* end : {&Match3Logic::OnFreeFall, &Match3Logic::OnWinGame, &Match3Logic::OnLoseGame})
    end->Subscribe(shown, [this] { FinishPanelUI(); });
}

void UICounterPanel::EachLateFrame() {
  if (panelData.UICounterFollowsTransform && panelData.trasnformToFollow)
    StandOver(*panelData.trasnformToFollow);
}

// Finds where the origin camera shows the object on the screen, and puts the panel at the same
// point in the view of the canvas's camera. The result is converted to the parent's space with z
// set to 0.
void UICounterPanel::StandOver(const SceneObject& object) {
  vec3 place = object.Place().Position();
  const auto* canvas = Object().FindInParents<Canvas>();
  if (const Camera* origin = canvas ? CameraNamed(panelData.originCamera) : nullptr)
    place = canvas->ViewedBy().ViewportToWorld(origin->WorldToViewport(place));
  const vec3 inParent(vec2(Object().Parent() ? Object().Parent()->Place().ToLocal(place) : place), 0);
  // Ignore tiny movements, because the canvas is rebuilt whenever something on it moves.
  if (glm::distance(inParent, Place().LocalPosition()) > 0.01f) Place().SetLocalPosition(inParent);
}

// ---- Counting ----

void UICounterPanel::CountUpTo(int count) {
  // With a target of 10, a count of 13 gives 10 and adds 3 to excessValue. A count of 8 is stored
  // as it is and leaves excessValue unchanged.
  Count() = std::min(count, Target());
  excessValue += count - Count();
}

void UICounterPanel::HandleOnSpecificTileLaunchedToUI() {
  // Stops collecting once the flying copies are enough to fill the panel, for example with 7
  // counted, 3 flying and a target of 10. The sender stays on until they have landed, because the
  // arrival handler ignores tiles of a disabled sender unless the panel is finished.
  if (Count() + sendSpecificTileToUI->FakeTilesFlying() >= Target()) DisableSpecificSender();
}

void UICounterPanel::HandleOnSpecificTileReachedUI(const AbstractTile& tile) {
  // Checked before the tile is added, so the tile that fills the panel still gets its floating
  // label, while later ones only add to the surplus.
  const bool wasFull = Count() >= Target();
  if (wasFull)
    ++excessValue;
  else
    Count() += tile.tileValue;
  UpdatePanelUI();
  // isDecrementing only changes the sign in the label. The count itself still goes up.
  if (!wasFull && Count() <= Target() && panelData.usesText)
    OnFloatingLabel(*this, Format("{}{}", panelData.isDecrementing ? "-" : "+", tile.tileValue));
}

void UICounterPanel::SetCurrentDestroyTiles(int count) {
  // A panel that counts moves only stores this number, since its display uses currentTurns.
  // Otherwise the surplus is added and cleared first: 9 with a surplus of 3 and a target of 10
  // gives 10, and 2 are carried over.
  if (panelData.CountsTurns())
    panelData.tilePair.current = count;
  else
    CountUpTo(count + std::exchange(excessValue, 0));
  UpdatePanelUI();
}

void UICounterPanel::SetCurrentTurns(int turns) {
  if (!panelData.CountsTurns()) return;
  CountUpTo(turns);
  UpdatePanelUI();
  // Listeners receive the limited count, which can be lower than the value passed in.
  OnUpdatedCurrentTurn(currentTurns);
}

void UICounterPanel::UnblockTurnCount() {
  // Takes in the surplus only if the count was blocked, so a repeated call changes nothing. The
  // display isn't refreshed here.
  if (std::exchange(isTurnsCounterBlocked, false)) CountUpTo(currentTurns + std::exchange(excessValue, 0));
}

void UICounterPanel::ResetUI() {
  // Also drops the surplus, so nothing is carried into the next round.
  Count() = excessValue = 0;
  UpdatePanelUI();
}

void UICounterPanel::UpdatePanelUI(bool isInitialization) {
  if (panelData.usesBar) {
    // Comparing first also avoids dividing by zero: 0 of 0 gives a full bar, and 3 of 4 gives
    // 0.75.
    const float fraction =
        Count() < Target() ? static_cast<float>(Count()) / static_cast<float>(Target()) : 1;
    barFillTween.Kill();
    if (isInitialization) bar->SetFillAmount(fraction);
    barFillTween = FillTo(bar, fraction, 0.25f).Ease(LINEAR);
  }
  Label& label = panelData.isRepresentingPanel ? *bigScore : *score;
  const std::string text =
      panelData.isRepresentingPanel ? ToText(Count()) : Format("{}/{}", Count(), Target());
  // The new text is stored before either condition is checked, so it is also set during
  // initialisation. Only a later change of the text bumps the label.
  if (std::exchange(label.text, text) == text || isInitialization) return;
  // Finishes the previous bump first, so that quick successive counts don't stack their scaling.
  bump.Complete();
  bump = PunchScale(label, vec3(0.3f), 0.3f);
}

// ---- Collecting tiles ----

void UICounterPanel::EnableSpecificSender() {
  if (CountsTiles() && IsActiveAndEnabled()) Start(SwitchSender(true));
}

void UICounterPanel::DisableSpecificSender() {
  if (IsActiveAndEnabled()) Start(SwitchSender(false));
}

Routine UICounterPanel::SwitchSender(bool on) {
  if (on) {
    co_await NextFrame();
    // The panel may have finished during the frame of waiting, and its sender must then stay off.
    if (!isFinished) sendSpecificTileToUI->Enable();
  } else {
    co_await WaitForFlights();
    sendSpecificTileToUI->Disable();
  }
}

Routine UICounterPanel::WaitForFlights() {
  while (sendSpecificTileToUI->FakeTilesFlying() > 0) co_await NextFrame();
}

// ---- Called by the panel's owner ----

void UICounterPanel::BlockUIPanel() {
  if (isFinished || isBlocked || !IsActiveAndEnabled()) return;
  // A second call while the routine is running is ignored, because Block would otherwise subtract
  // the target twice.
  if (!blocking.IsRunning()) blocking = Start(Block());
}

Routine UICounterPanel::Block() {
  co_await WaitForFlights();
  // Uses up one full round and keeps the rest: 10 of 10 with a surplus of 3 becomes 3, and 4 of 10
  // becomes 0. The display isn't refreshed, so the old number stays visible during the fade-out.
  if (CountsTiles()) CountUpTo(std::max(0, Count() - Target() + std::exchange(excessValue, 0)));
  sendSpecificTileToUI->Disable();
  fade.Kill();
  fade = FadeTo(group, 0, panelData.tintOrFadeTime);
  isBlocked = true;
}

void UICounterPanel::UnBlockUIPanel() {
  // A block that is still waiting for tiles also counts, because isBlocked is only set at its end.
  if (!isFinished && (isBlocked || blocking.IsRunning()) && IsActiveAndEnabled()) Start(Unblock());
}

Routine UICounterPanel::Unblock() {
  // The owner may finish before the last tile has arrived, so let the panel fade out first.
  if (blocking.IsRunning()) co_await blocking;
  UnblockTurnCount();
  // Moves anything above the target into the surplus, for example 12 of 10 becomes 10 and 2. This
  // comes before the redraw, so the panel fades in with the right number.
  CountUpTo(Count());
  UpdatePanelUI();
  FadeIn();
  isBlocked = false;
  co_await Seconds(panelData.tintOrFadeTime);
  // The panel may have been blocked again during the fade, and tiles must not be collected then.
  if (!isBlocked) EnableSpecificSender();
}

void UICounterPanel::HitPanelUI() {
  if (panelData.usesBar && IsActiveAndEnabled()) Start(FlashRed());
}

Routine UICounterPanel::FlashRed() {
  frameBackground->sprite = withBarBackgroundRed;
  co_await Seconds(0.3f);
  frameBackground->sprite = withBarBackground;
}

void UICounterPanel::SpawnParticlesUiEffect() {
  ShowOnBoard(panelData.goalUpdatedParticlesPrefab, ProjectOntoBoard(Object()));
}

void UICounterPanel::FinishPanelUI() {
  // Setting the flag also keeps a panel that is still waiting for its stageToAppear from
  // appearing. An inactive panel skips the exit and only turns its sender off.
  if (std::exchange(isFinished, true)) return;
  if (IsActiveAndEnabled())
    Start(Leave());
  else
    sendSpecificTileToUI->Disable();
}

Routine UICounterPanel::Leave() {
  // Panels that count no tiles have nothing to wait for and leave at once.
  if (CountsTiles()) {
    co_await NextFrame();  // the last tile may be sent later in this frame
    co_await WaitForFlights();
    co_await bump;  // give the player time to read the final number
  }
  sendSpecificTileToUI->Disable();
  switch (panelData.exitMode) {
    case UICounterPanelExitMode::InstantDisable:
      Object().SetActive(false);
      break;
    case UICounterPanelExitMode::FadeOut:
      fade.Kill();
      fade = FadeTo(group, 0, panelData.tintOrFadeTime);
      break;
    // The panel stays visible in this mode and only loses its bar.
    case UICounterPanelExitMode::StuckOnGrey:
      bar->Object().SetActive(false);
      progressBar->Object().SetActive(false);
      frameBackground->material = blackAndWhiteMaterial;
      break;
    case UICounterPanelExitMode::InstantDestroy:
      Object().Destroy();
      break;
  }
}

}  // namespace qv
