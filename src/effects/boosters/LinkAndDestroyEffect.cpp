/*
 * Runs a chain booster from the first touch to the last destroyed tile. InitAndLaunchEffect only
 * takes the input hold and subscribes to events; a finger then starts LogicChain, which collects
 * cells into chain, checks its length, holds the tiles, breaks them one at a time and destroys
 * them together. The lists chain and brokenTiles tell LetGo what it still has to undo. Events can
 * call Cancel between these steps, and both a cancelled and a normal end pass through FinishEffect
 * and LetGo.
 */
#include "effects/boosters/LinkAndDestroyEffect.h"

#include <algorithm>

#include "board/Match3BoardPiece.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/LevelHolds.h"
#include "core/objects/Hierarchy.h"
#include "effects/boosters/BoardTouch.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/flow/Match3Logic.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

void LinkAndDestroyEffect::Describe(ClassDescription& is) {
  using Effect = LinkAndDestroyEffect;
  is.Extends<QVDestroyEffect>();
  is.Named("LinkAndDestroyEffect");
  is.Field("minSelectedTiles", &Effect::minSelectedTiles);
  is.Field("maxSelectedTiles", &Effect::maxSelectedTiles);
  is.Field("canLinkThroughBlanks", &Effect::canLinkThroughBlanks);
  is.Field("specificTileType", &Effect::specificTileType);
  is.Field("selectedGraphicPrefab", &Effect::selectedGraphicPrefab);
  is.Field("destructorGraphicPrefab", &Effect::destructorGraphicPrefab);
  is.Field("linkGameObject", &Effect::linkGameObject);
  is.Field("linksPool", &Effect::linksPool);
  is.Field("destructorSoundAudioEvent", &Effect::destructorSoundAudioEvent);
  is.Field("linkSoundAudioEvent", &Effect::linkSoundAudioEvent);
  is.Field("delayBetweenDestructions", &Effect::delayBetweenDestructions);
  is.Field("linkFadeOutDuration", &Effect::linkFadeOutDuration);
  is.Field("selectScaleModifier", &Effect::selectScaleModifier);
  is.Field("selectScaleDuration", &Effect::selectScaleDuration);
  is.Field("selectScaleAnimationCurve", &Effect::selectScaleAnimationCurve);
  is.Field("vibrateTime", &Effect::vibrateTime);
  is.Field("shakeAmmount", &Effect::shakeAmmount);
}

void LinkAndDestroyEffect::WhenCreated() {
  // Listeners run before the base class's WhenCreated, so their changes to the settings are
  // already in place there.
  OnLinkAndDestroyEffectCreated(*this);
  QVDestroyEffect::WhenCreated();
}

void LinkAndDestroyEffect::InitAndLaunchEffect(AbstractTile* owner, const EffectParameters&) {
  ownerTile = owner;
  StandAt({0, 0, 0});
  noSwaps = Hold(LevelHolds::tileInput, this);
  TobrinInputManager::Instance()->FingerDown.Subscribe(this, &LinkAndDestroyEffect::HandleOnFingerDown);
  AbstractTile::OnBoardPieceWillChange.Subscribe(this, &LinkAndDestroyEffect::HandleOnBoardPieceWillChange);
  Match3Logic::OnTryToWinGame.Subscribe(this, &LinkAndDestroyEffect::Cancel);
  // The event's argument is ignored. A chain that is already being destroyed goes on.
  Match3Logic::OnPauseGame.Subscribe(this, [this](bool) {
    if (isDragging) Cancel();
  });
}

// ---- Input ----

// Only the first finger selects tiles.
void LinkAndDestroyEffect::HandleOnFingerDown(const FingerRecord& finger) {
  if (!IsMarkedForDestruction() && !logicChain.IsRunning() && BoardTouch::IsForBoard(*finger))
    logicChain = Start(LogicChain(finger));
}

void LinkAndDestroyEffect::ForceFingerDown(AbstractTile& fromTile) {
  const std::vector<FingerRecord> fingers = GetWorld().Get<Touch>().Fingers();
  if (fingers.empty() || logicChain.IsRunning()) return;
  // Picking first means that TileAdderWhileDragging finds a started chain and doesn't choose a
  // first cell under the finger.
  Pick(dynamic_cast<Match3BoardPiece*>(fromTile.BoardPiece()));
  logicChain = Start(LogicChain(fingers.front()));
}

void LinkAndDestroyEffect::HandleOnBoardPieceWillChange(AbstractTile& tile) {
  if (!dynamic_cast<BlockerTile*>(&tile) &&
      std::ranges::count(chain, Ref<AbstractTile>(tile), &Entry::tile) > 0)
    Cancel();
}

Routine LinkAndDestroyEffect::LogicChain(FingerRecord finger) {
  co_await TileAdderWhileDragging(finger);
  // A touch that selected nothing ends only this routine. The subscriptions and the input hold
  // remain, so the next finger can try again.
  if (chain.empty()) co_return;
  if (finger->isCancelled) co_return Cancel();
  EndDestroyEffectManualPart();
  if (std::ssize(chain) < minSelectedTiles || std::ssize(chain) > maxSelectedTiles) co_return Cancel();

  HoldChain();
  SendDestructor();
  co_await MarkAllAffectedTiles();
  DestroyAllAffectedTilesAndBlankPieces();
  RequestSFX(0);
  if (!hasHit) co_return Cancel();
  FinishEffect(true);
}

// ---- Destroying the chain ----

void LinkAndDestroyEffect::HoldChain() {
  if (isTutorial) SetLayerRecursively(Object(), Object().layer);
  DeselectAll();
  for (const Entry& entry : chain) {
    if (entry.piece) freeze.Close(*entry.piece);
    if (!entry.tile) continue;
    freeze.Lock(*entry.tile, {TileAbility::FALL, TileAbility::BE_MATCHED, TileAbility::BE_TARGETED});
    freeze.StartShaking(*entry.tile, vibrateTime, shakeAmmount);
    OnTileScalePunchDisable(*entry.tile);
  }
}

void LinkAndDestroyEffect::SendDestructor() {
  std::vector<vec3> way;
  for (const Entry& entry : chain)
    if (entry.piece) way.push_back(entry.piece->Place().Position());
  if (destructorGraphicPrefab && !way.empty()) {
    SceneObject& destructor = GetWorld().Instantiate(*destructorGraphicPrefab, &Object());
    destructor.Place().SetPosition(way.front());
    way.erase(way.begin());
    // Time the movement so that the destructor reaches the end just as the whole chain is destroyed.
    const float seconds = delayBetweenDestructions * static_cast<float>(chain.size());
    // The time counts all entries, as MarkAllAffectedTiles waits once for each: four cells at 0.25
    // take 1 second. With a single cell there is no way left to travel.
    if (!way.empty()) MoveAlong(destructor, way, seconds, PathKind::SMOOTH, 20).Ease(LINEAR);
  }
  AudioEventsBroadcaster::SendAudioEvent(destructorSoundAudioEvent);
  OnLaunchedDestructionAnimation(*this);
}

Routine LinkAndDestroyEffect::MarkAllAffectedTiles() {
  // Loops over a copy, because a cancellation can empty chain while this routine is suspended.
  // Cells without a tile also wait, which keeps the breaking in step with the destructor.
  for (const Entry& entry : std::vector(chain)) {
    if (entry.tile && entry.tile->BreakGem(false)) brokenTiles.push_back(entry.tile);
    co_await Seconds(delayBetweenDestructions);
  }
  co_await NextFrame();
}

void LinkAndDestroyEffect::DestroyAllAffectedTilesAndBlankPieces() {
  // The loop below destroys these tiles, so LetGo must not find them here and remove them as
  // leftovers.
  brokenTiles.clear();
  // Emptying chain before the loop keeps HandleOnBoardPieceWillChange from taking a tile destroyed
  // here for a lost one and cancelling the effect.
  for (const Entry& entry : std::exchange(chain, {})) {
    if (entry.tile) {
      OnBeforeDestroyTile(*entry.tile);
      DestroyTile(*entry.tile);
      OnAfterDestroyTile(*entry.tile);
    } else if (entry.piece && entry.piece->HasLayers()) {
      OnBeforeHitTile(nullptr);
      HitPiece(*entry.piece);
      OnAfterHitTile(nullptr);
    }
  }
}

// ---- Cancelling and finishing ----

void LinkAndDestroyEffect::Cancel() {
  if (IsMarkedForDestruction()) return;
  CancelDestroyEffect();
  FinishEffect(false);
}

void LinkAndDestroyEffect::FinishEffect(bool correctFinish) {
  LetGo(correctFinish);
  Finish();
}

// Cleans up without calling Finish, and reports that no chain was completed.
void LinkAndDestroyEffect::Abort() { LetGo(false); }

// Also removes the tiles that are already broken: they can't be restored, and the board would wait for them.
void LinkAndDestroyEffect::LetGo(bool correctFinish) {
  // Routines stop first, so that none of them goes on using the lists cleared below. A stopped
  // TileAdderWhileDragging can't reset isDragging any more, so that is done here.
  StopRoutines();
  isDragging = false;
  ResetTilesScales();
  // Finds the glows through the entries, so it has to come before chain is cleared.
  DeselectAll();
  chain.clear();
  for (const Ref<AbstractTile>& tile : std::exchange(brokenTiles, {}))
    if (tile && tile->IsBroken()) RemoveQuietly(*tile);
  noSwaps.Release();
  OnFinishLinkAndDestroy(correctFinish);
}

}  // namespace qv
