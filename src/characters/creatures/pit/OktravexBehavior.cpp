/*
 * Drives a creature that catches one tile per action with a tentacle. LogicChain takes its holds,
 * OktravexCatch chooses a tile, and TentacleCatch passes it to the component on tentacleInstance;
 * LogicChain then waits until that object is gone. The tentacle reports its end through a static
 * event, which leads back to HandleOnTentacleEnded. Tiles that reach a counter make the creature
 * flinch, and Die starts a routine that ends by destroying the character. The two subclasses
 * supply the splashes, and the alternative one also tracks a head on the board through lastHead.
 */
#include "characters/creatures/pit/OktravexBehavior.h"

#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/behaviours/CharacterDestroyTilesCondition.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/creatures/pit/OktravexTentacleBehaviour.h"
#include "characters/creatures/pit/OktravexTile.h"
#include "characters/flights/Transient.h"
#include "core/LevelHolds.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "levelflow/counters/UICounterPanel.h"
#include "levelflow/shrinking/DynamicBoardController.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

// PitCreature is abstract, so no name is registered here; the subclasses do that and take over
// these fields through Extends.
void PitCreature::Describe(ClassDescription& is) {
  is.Extends<CreatureBehaviour>();
  is.Field("tentaclePrefab", &PitCreature::tentaclePrefab);
  is.Field("receiverTile", &PitCreature::receiverTile);
  is.Field("isByColor", &PitCreature::isByColor);
  is.Field("receiverColor", &PitCreature::receiverColor);
  is.Field("breakGreenTileParticlesPrefab", &PitCreature::breakGreenTileParticlesPrefab);
  is.Field("breakGreenTileParticlesSpawnPosition", &PitCreature::breakGreenTileParticlesSpawnPosition);
}

void PitCreature::InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) {
  CreatureBehaviour::InitComponent(jsonData, boardNumber);
  SendSpecificTileToUI::OnSpecificTileReachedUI.Subscribe(
      this, [this](SendSpecificTileToUI&, AbstractTile& tile) { HandleOnSpecificTileReachedUI(tile); });
  // The event is static, so a creature also hears about the tentacles of others. Without the
  // comparison, it would splash for catches that aren't its own.
  OktravexTentacleBehaviour::OnTentacleEnded.Subscribe(
      this, [this](AbstractBaseBehaviour& creature, OktravexTentacleBehaviour& tentacle) {
        if (&creature == this) HandleOnTentacleEnded(tentacle);
      });
}

// ---- Catching tiles ----

Routine PitCreature::LogicChain() {
  // This hold is a member and lasts until ExitActionState, while the next two are locals and end
  // with this routine.
  SetIsBlockingShuffle(true);
  Hold unstable(LevelHolds::unstableBoard, this);
  Hold noShrinking(DynamicBoardController::reductionBlock, this);
  Match3Manager::Instance()->logic->AskForStableBoard();
  DoAnimation();
  OktravexCatch();
  // If no tile could be caught, there is no tentacle and the wait ends at once.
  const Transient tentacle(tentacleInstance.Get());
  while (tentacle.object) co_await NextFrame();
}

// Dropping the reshuffle hold here, not in LogicChain, also covers an action that is left before
// its routine has finished.
void PitCreature::ExitActionState(FSM::FSMState* nextState) {
  SetIsBlockingShuffle(false);
  CreatureBehaviour::ExitActionState(nextState);
}

// Does nothing if the state is already as asked. Assigning an empty Hold drops the current one.
void PitCreature::SetIsBlockingShuffle(bool on) {
  if (on != IsBlockingShuffle()) noReshuffle = on ? Hold(LevelHolds::reshuffle, this) : Hold();
}

void PitCreature::OktravexCatch() {
  SelectCandidateTile();
  TentacleCatch(currentTile.Get());
}

// A tile without a piece is ignored, because CatchTile needs a cell to lock. A tentacle that still
// exists is used again.
void PitCreature::TentacleCatch(AbstractTile* tileToCatch) {
  if (!PieceOf(tileToCatch)) return;
  if (!tentacleInstance) SpawnTentacle();
  tentacleInstance->Find<OktravexTentacleBehaviour>()->CatchTile(*this, *tileToCatch);
}

// tentacleInstance must be set before the splash, because SplashAtTentacle dereferences it.
void PitCreature::SpawnTentacle() {
  tentacleInstance = GetWorld().Instantiate(*tentaclePrefab, EffectsPool());
  SpawnSplashParticles(true, false);
}

// A new tentacle reaches the tile only when CatchTile moves it, so its effect is played on the
// object. A dying one just lends its current position.
SceneObject* PitCreature::SplashAtTentacle(const Ref<SceneObject>& effect, bool isDiying) const {
  return isDiying ? ShowOnBoard(effect, tentacleInstance->Place().Position())
                  : PlayEffectOn(effect, *tentacleInstance);
}

// ---- Hits and death ----

void PitCreature::HandleOnSpecificTileReachedUI(const AbstractTile& tile) {
  // Colour mode ignores the type, and type mode ignores the colour. In type mode, an unset
  // receiverTile matches nothing.
  if (isByColor ? tile.tileColor == receiverColor : receiverTile && tile.tileType == receiverTile->tileType)
    Flinch();
}

// The hit reaction needs no set-up. The particles need a spawn position and are turned the same
// way as the character.
void PitCreature::Flinch() {
  characterBehaviour->Hit();
  if (!breakGreenTileParticlesSpawnPosition) return;
  const vec3 place = breakGreenTileParticlesSpawnPosition->Place().Position();
  if (SceneObject* effect = ShowOnBoard(breakGreenTileParticlesPrefab, place))
    effect->Place().SetRotation(characterBehaviour->Place().Rotation());
}

// The tile pair is read through characterBehaviour, so this must happen before OktravexDeathAnims
// destroys the character.
void PitCreature::Die() {
  CreatureBehaviour::Die();
  SendSpecificTileToUI::ShutDownSpecificTileSenderToUI(characterBehaviour->destroyTilesCondition->tilePair);
  Start(OktravexDeathAnims());
}

// Waits for deadAnimTime, which the subclass passes to the constructor (3.15 or 1.15 seconds),
// then splashes and destroys the whole character. The delay is a virtual routine, so a subclass
// can act at its start.
Routine PitCreature::OktravexDeathAnims() {
  co_await SpawnSplashParticlesDelayed(deadAnimTime, false);
  characterBehaviour->Object().Destroy();
}

Routine PitCreature::SpawnSplashParticlesDelayed(float delay, bool boardCamera) {
  co_await Seconds(delay);
  SpawnSplashParticles(boardCamera, false);
}

// ---- OktravexBehavior ----

void OktravexBehavior::Describe(ClassDescription& is) {
  is.Extends<PitCreature>();
  is.Named("OktravexBehavior");
  is.Field("splashParticlesBoardPrefab", &OktravexBehavior::splashParticlesBoardPrefab);
  is.Field("splashParticlesEnviromentPrefab", &OktravexBehavior::splashParticlesEnviromentPrefab);
  is.Field("enviromentSplashPosition", &OktravexBehavior::enviromentSplashPosition);
}

// isDiying matters only for the splash at the tentacle. The other splash is left out if
// enviromentSplashPosition isn't set.
void OktravexBehavior::SpawnSplashParticles(bool boardCamera, bool isDiying) {
  if (boardCamera)
    SplashAtTentacle(splashParticlesBoardPrefab, isDiying);
  else if (enviromentSplashPosition)
    ShowOnBoard(splashParticlesEnviromentPrefab, enviromentSplashPosition->Place().Position());
}

// ---- OktravexAlternativeBehavior ----

void OktravexAlternativeBehavior::Describe(ClassDescription& is) {
  is.Extends<PitCreature>();
  is.Named("OktravexAlternativeBehavior");
  is.Field("spawnOffSet", &OktravexAlternativeBehavior::spawnOffSet);
  is.Field("wavesParticlesPrefab", &OktravexAlternativeBehavior::wavesParticlesPrefab);
  is.Field("splashParticlesPrefab", &OktravexAlternativeBehavior::splashParticlesPrefab);
}

// The old head has to leave before the next catch, since lastHead can refer to only one. It leaves
// even if the chosen tile turns out to have no piece.
void OktravexAlternativeBehavior::OktravexCatch() {
  SelectCandidateTile();
  DestroyHead();
  TentacleCatch(currentTile.Get());
}

// The cell is still locked during this call, so no falling tile can take the head's place. The
// base class then splashes at the tentacle, which still exists too.
void OktravexAlternativeBehavior::HandleOnTentacleEnded(OktravexTentacleBehaviour& tentacle) {
  if (tentacle.CurrentBoardPiece()) SpawnHead(*tentacle.CurrentBoardPiece());
  PitCreature::HandleOnTentacleEnded(tentacle);
}

// An occupied cell stays as it is. If the spawned tile isn't an OktravexTile, lastHead becomes
// null and the later head methods do nothing.
void OktravexAlternativeBehavior::SpawnHead(const AbstractBoardPiece& piece) {
  if (piece.Tile()) return;
  lastHead = dynamic_cast<OktravexTile*>(
      piece.BoardRenderer()->SpawnSpecificTileAt(piece.BoardPosition(), TypeNamed("Oktravex"), 0));
}

// With life left, the head plays Exit and is destroyed after 0.5 seconds. At death it stays for 1
// second and gets no Exit, because SpawnSplashParticlesDelayed triggers Die instead. The splash
// reads the head's position, so it comes before the destruction.
void OktravexAlternativeBehavior::DestroyHead() {
  if (!lastHead) return;
  const bool isAlive = characterBehaviour->destroyTilesCondition->CurrentLife() > 0;
  if (isAlive) FireHeadTrigger("Exit");
  SpawnSplashParticles(false, true);
  lastHead->OktravexDestroy(isAlive ? 0.5f : 1);
}

void OktravexAlternativeBehavior::FireHeadTrigger(std::string_view trigger) const {
  if (auto* animator = lastHead ? lastHead->Object().FindInTree<Animator>() : nullptr)
    animator->Trigger(trigger);
}

void OktravexAlternativeBehavior::Flinch() {
  PitCreature::Flinch();
  if (uiCounterPanel) uiCounterPanel->HitPanelUI();
}

// With no life left, DestroyHead only schedules the removal for 1 second later, so the head is
// still there for the Die trigger that the base call leads to.
void OktravexAlternativeBehavior::Die() {
  DestroyHead();
  PitCreature::Die();
}

// The trigger must come before the wait: the wait takes 1.15 seconds, but the head's destruction
// begins after 1. If the head is gone by then, the final splash is skipped.
Routine OktravexAlternativeBehavior::SpawnSplashParticlesDelayed(float delay, bool boardCamera) {
  FireHeadTrigger("Die");
  co_await PitCreature::SpawnSplashParticlesDelayed(delay, boardCamera);
}

void OktravexAlternativeBehavior::SpawnSplashParticles(bool boardCamera, bool isDiying) {
  // Away from the tentacle, the effects appear at the head, so without a head there is no place
  // for them.
  if (!boardCamera && !lastHead) return;
  const auto play = [&](const Ref<SceneObject>& effect, vec3 offset) {
    SceneObject* copy =
        boardCamera ? SplashAtTentacle(effect, isDiying) : ShowOnBoard(effect, lastHead->Place().Position());
    if (copy) copy->Place().SetLocalPosition(copy->Place().LocalPosition() + offset);
  };
  // Only the splash of a new tentacle omits the x and y offset. With spawnOffSet {2, 3, 4}, the
  // waves then move by {0, 0, 4} and the splash by {0, 0, -1}; in the other cases, they move by
  // {2, 3, 4} and {2, 3, -1}.
  const vec2 aside = boardCamera && !isDiying ? vec2(0) : vec2(spawnOffSet);
  play(wavesParticlesPrefab, {aside, spawnOffSet.z});
  play(splashParticlesPrefab, {aside, -1});
}

}  // namespace qv
