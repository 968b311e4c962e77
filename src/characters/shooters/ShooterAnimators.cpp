/*
 * Animates the attacks of shooting characters and tells their lists of actions when to go on. Each
 * AttackAnim looks up its target first and raises the finish at once if there is none, so the list
 * doesn't get stuck. Otherwise the finish follows the hit, which lets later actions apply the
 * effect at the right moment. The cargo ship and the Zask also hold the board from the attack on,
 * and their IdleAnim must run to release it unless the level ends first.
 */
#include "characters/shooters/ShooterAnimators.h"

#include "board/AbstractBoardPiece.h"
#include "board/BoardLookUps.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/lists/Character.h"
#include "characters/lists/actions/ChangeStateAction.h"
#include "characters/lists/actions/CollectTileAction.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/LevelHolds.h"
#include "core/log/Debug.h"
#include "core/objects/CameraOfLayer.h"
#include "core/objects/Hierarchy.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Animator.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// Returns the piece whose coordinates the character's actions have stored under this key, or null.
const AbstractBoardPiece* StoredPiece(CharacterAnimator& model, const std::string& key) {
  // The fallback (-1, -1) stands for a key that isn't stored. GetBoardPiece takes y first: a
  // stored cell (3, 5) is looked up as GetBoardPiece(5, 3).
  const vec2 cell = model.GetTemporalData(key, vec2(-1, -1));
  return GetBoardPiece(static_cast<int>(cell.y), static_cast<int>(cell.x));
}

// Starts a flight and waits until its callback is called.
Routine WaitForCallback(std::function<void(AnimHelper::Callback)> begin) {
  // The flag is shared because the callback may outlive this routine if the routine is stopped
  // early. If the callback is called within begin, the loop doesn't wait at all.
  const auto isOver = std::make_shared<bool>(false);
  begin([isOver] { *isOver = true; });
  while (!*isOver) co_await NextFrame();
}

Routine FireShot(ShootAnimHelper& gun, vec3 from, vec3 to, TweenTime time) {
  // The gun is captured by reference and must still exist when the routine starts. The other
  // values are copied.
  return WaitForCallback([&gun, from, to, time](AnimHelper::Callback done) {
    gun.DoShootAnim(from, to, std::move(done), time);
  });
}

Routine FlyOver(TravelAnimHelper& traveller, vec3 place) {
  return WaitForCallback(
      [&traveller, place](AnimHelper::Callback done) { traveller.DoTravelAnim(place, std::move(done)); });
}

}  // namespace

// ---- The robot ----

void TrainingBrivoAnimator::Describe(ClassDescription& is) {
  using Robot = TrainingBrivoAnimator;
  is.Extends<ShooterAnimator>();
  is.Named("TrainingBrivoAnimator");
  is.Field("tileKeyData", &Robot::tileKeyData);
  is.Field("delayToTargeting", &Robot::delayToTargeting);
  is.Field("delayToAttack", &Robot::delayToAttack);
  is.Field("idleMoveAudioEvent", &Robot::idleMoveAudioEvent);
  is.Field("alternativeSpawnTransform", &Robot::alternativeSpawnTransform);
  is.Method("AttackAnim", &Robot::AttackAnim);
  is.Method("IdleAnim", &Robot::IdleAnim);
}

void TrainingBrivoAnimator::AttackAnim() {
  const AbstractBoardPiece* piece = StoredPiece(*this, tileKeyData);
  if (!piece) return RaiseManualFinish();
  // The first attack has count 1, which is odd, and uses Shoot2 with the alternative muzzle; the
  // second uses Shoot1 with spawnTransform. The target is passed as a position, so the routine
  // doesn't need the piece to survive the delays.
  Start(Attack(piece->Place().Position(), ++shootCount % 2 == 1));
}

Routine TrainingBrivoAnimator::Attack(vec3 target, bool isOdd) {
  co_await Seconds(delayToTargeting);
  // The empty callback means that nothing waits for the marker; the delays alone set the pace.
  // With the defaults, the shot leaves 1 second after the attack starts.
  shootAnim.DoTargetAnim(target, {});
  Trigger(isOdd ? "Shoot2" : "Shoot1");
  co_await Seconds(delayToAttack);
  const vec3 muzzle = ToBoardPosition(isOdd ? *alternativeSpawnTransform : *spawnTransform);
  co_await FireShot(shootAnim, muzzle, target, SecondsOfFlight(target, shootAnim.shotAnimSpeed));
  // Raised after the shot has landed, so that the next actions don't affect the cell too early.
  RaiseManualFinish();
}

void TrainingBrivoAnimator::IdleAnim() {
  Debug::Log("IDLE ANIM!");
  AudioEventsBroadcaster::SendAudioEvent(idleMoveAudioEvent);
  RaiseManualFinish();
}

// ---- Holding the board ----

void BoardHoldingShooterAnimator::InitController(Character* owner) {
  ShooterAnimator::InitController(owner);
  // The list of actions ends with the level and never calls IdleAnim, so release the board here.
  for (Event<>* end : {&Match3Logic::OnEndBoard, &Match3Logic::OnWinGame, &Match3Logic::OnLoseGame})
    end->Subscribe(this, &BoardHoldingShooterAnimator::ReleaseBoard);
}

// Besides taking both holds, marks the board as unstable. ReleaseBoard has the logic check this
// again.
void BoardHoldingShooterAnimator::HoldBoard() {
  noSwaps = Hold(LevelHolds::tileInput, this);
  noReshuffle = Hold(LevelHolds::reshuffle, this);
  Match3Manager::Instance()->logic->SetIsBoardStable(false);
}

void BoardHoldingShooterAnimator::ReleaseBoard() {
  // IdleAnim can run without an attack before it, and the end of the level can follow a release.
  // In these cases there is nothing to release, and the stability check is skipped.
  if (!noSwaps.IsHolding()) return;
  noSwaps.Release();
  noReshuffle.Release();
  Match3Manager::Instance()->logic->TryCheckStableBoard();
}

// ---- The cargo ship ----

void QuintelarCorvathAnimator::Describe(ClassDescription& is) {
  using Ship = QuintelarCorvathAnimator;
  is.Extends<ShooterAnimator>();
  is.Named("QuintelarCorvathAnimator");
  is.Field("shootTrigger", &Ship::shootTrigger);
  is.Field("upsideAudioEvent", &Ship::upsideAudioEvent);
  is.Method("AttackAnim", &Ship::AttackAnim);
  is.Method("IdleAnim", &Ship::IdleAnim);
  is.Method("DoShot", &Ship::DoShot);
}

void QuintelarCorvathAnimator::InitController(Character* owner) {
  // Called before the null check, so the board is released at the end of the level even for a
  // model without an owner.
  BoardHoldingShooterAnimator::InitController(owner);
  if (!owner) return;
  changeAction = owner->Object().FindInTree<ChangeStateAction>();
  collectAction = owner->Object().FindInTree<CollectTileAction>();
}

// Searches all lists of actions in the world and returns the first match, or null.
CharacterActions* QuintelarCorvathAnimator::FoundCharacter(const std::string& characterName) const {
  for (CharacterActions* list : GetWorld().FindAll<CharacterActions>())
    if (list->CharacterName() == characterName) return list;
  return nullptr;
}

void QuintelarCorvathAnimator::AttackAnim() {
  const std::string changed = GetTemporalData(AbstractAction::changeStateKey, std::string());
  // The stored value starts with the character's name, up to the first hyphen: "Robot-2" gives
  // "Robot". Without a hyphen, find returns npos and substr keeps the whole text.
  CharacterActions* foe = changed.empty() ? nullptr : FoundCharacter(changed.substr(0, changed.find('-')));
  // Must come before HoldBoard, so that an attack without a foe leaves the board free.
  if (!foe) return RaiseManualFinish();
  HoldBoard();
  const CharacterAnimator& model = *foe->MyCharacter()->Animator();
  // Stored for DoShot, which the clip calls later, so it must be set before the trigger starts
  // that clip.
  destPos = ToBoardPosition(model.spawnTransform ? *model.spawnTransform : model.Object());
  AudioEventsBroadcaster::SendAudioEvent(upsideAudioEvent);
  Trigger(shootTrigger);
}

void QuintelarCorvathAnimator::DoShot() {
  constexpr float WAY_TO_FOE = 6;  // constant, so that the flight takes the same time in every window
  // Empty before an attack and after a hit, so a clip event at such a time fires nothing.
  if (!destPos) return;
  const auto hit = [this] {
    destPos.reset();
    RaiseManualFinish();
  };
  // The time is the constant way divided by the speed, whatever the real distance: a speed of 12
  // would give 6 / 12 = 0.5 seconds.
  shootAnim.DoShootAnim(ToBoardPosition(*spawnTransform), *destPos, hit,
                        WAY_TO_FOE / shootAnim.shotAnimSpeed);
}

void QuintelarCorvathAnimator::IdleAnim() {
  Debug::Log("QUINTELAR IDLE ANIM!!!");
  ReleaseBoard();
  // Either action may be absent from the list; then the counter stays as it is.
  if (changeAction && collectAction && !changeAction->HasPendingStates()) collectAction->HideUIPermanently();
}

// ---- The Zask ----

void ZaskFighterAnimator::Describe(ClassDescription& is) {
  using Zask = ZaskFighterAnimator;
  is.Extends<ShooterAnimator>();
  is.Named("ZaskFighterAnimator");
  is.Field("dieOnLastHit", &Zask::dieOnLastHit);
  is.Field("hitEffectTemplate", &Zask::hitEffectTemplate);
  is.Field("dieEffectTemplate", &Zask::dieEffectTemplate);
  is.Field("enterTrigger", &Zask::enterTrigger);
  is.Field("exitTrigger", &Zask::exitTrigger);
  is.Field("evadeTrigger", &Zask::evadeTrigger);
  is.Field("hitTrigger", &Zask::hitTrigger);
  is.Field("dieTrigger", &Zask::dieTrigger);
  is.Field("tileKeyData", &Zask::tileKeyData);
  is.Field("delayToAttack", &Zask::delayToAttack);
  is.Field("timeToEnterAfterAttack", &Zask::timeToEnterAfterAttack);
  is.Field("timeToEnableLockState", &Zask::timeToEnableLockState);
  is.Method("AttackAnim", &Zask::AttackAnim);
  is.Method("IdleAnim", &Zask::IdleAnim);
  is.Method("EvadeAnim", &Zask::EvadeAnim);
  is.Method("DestroyAnim", &Zask::DestroyAnim);
  is.Method("ForceFinish", &Zask::ForceFinish);
}

void ZaskFighterAnimator::AttackAnim() {
  // The routine also covers the return to the stage, so a new attack can't start while the Zask is
  // still coming back.
  if (attack.IsRunning()) return;
  // Locks even if no piece is found below. The lock then stays until IdleAnim has run its delay.
  LockCharacterChangeState(true);
  const AbstractBoardPiece* piece = StoredPiece(*this, tileKeyData);
  if (!piece) return RaiseManualFinish();
  attack = Start(Attack(piece->Place().Position()));
}

Routine ZaskFighterAnimator::Attack(vec3 target) {
  Trigger(exitTrigger);
  HoldBoard();
  // Gives the exit animation time to play before the puppet is hidden and the traveller takes
  // over.
  co_await Seconds(delayToAttack);
  ShowPuppet(false);
  shootAnim.DoTargetAnim(target, {});
  co_await FlyOver(travelAnim, target);
  const SceneObject* traveller = travelAnim.TravellerGO();
  // Fires from where the traveller has ended up, or from the target itself if there is no
  // traveller.
  const vec3 muzzle = traveller ? traveller->Place().Position() : target;
  co_await FireShot(shootAnim, muzzle, target, AtSpeed(shootAnim.shotAnimSpeed));
  // Raised before the Zask is back, so the list of actions goes on during the pause and the
  // entrance.
  RaiseManualFinish();
  co_await Seconds(timeToEnterAfterAttack);
  ShowPuppet(true);
  Trigger(enterTrigger);
  // Update at once, or the Zask would appear at its resting position for one frame.
  if (MyAnimator()) MyAnimator()->Update(Object().FrameTime());
}

void ZaskFighterAnimator::ShowPuppet(bool shown) {
  if (MyAnimator()) MyAnimator()->Object().SetActive(shown);
}

void ZaskFighterAnimator::IdleAnim() {
  // A repeated call doesn't restart the delay or add a second release.
  if (!release.IsRunning()) release = Start(ReleaseLater());
}

Routine ZaskFighterAnimator::ReleaseLater() {
  co_await Seconds(timeToEnableLockState);
  // Does nothing if the end of the level has already released the board, but the lock below is
  // still lifted.
  ReleaseBoard();
  LockCharacterChangeState(false);
}

void ZaskFighterAnimator::EvadeAnim() {
  // Raises no finish here; a clip can do that through ForceFinish. Unlike an attack, evading
  // doesn't hold the board.
  Trigger(evadeTrigger);
  LockCharacterChangeState(true);
}

void ZaskFighterAnimator::DestroyAnim() {
  Debug::Log("ZASK DESTROIY ANIM!!!!!!");
  SpawnExitEffect();
  LockCharacterChangeState(true);
}

void ZaskFighterAnimator::ForceFinish() {
  // Finishing doesn't unlock the state. ReleaseLater is the place that does, after IdleAnim.
  LockCharacterChangeState(true);
  RaiseManualFinish();
}

void ZaskFighterAnimator::LockCharacterChangeState(bool locked) {
  if (Actions()) Actions()->isChangeStateLock = locked;
}

void ZaskFighterAnimator::SpawnExitEffect() {
  constexpr float WAY_OUT = 6.25f, SPEED = 20;
  // The same flag picks the trigger, the sound and the particles, so the three must be changed
  // together.
  Trigger(dieOnLastHit ? dieTrigger : hitTrigger);
  AudioEventsBroadcaster::SendAudioEvent(dieOnLastHit ? explosionAudioEvent : destroyAudioEvent);
  if (SceneObject* particles =
          PlayEffectOn(dieOnLastHit ? dieEffectTemplate : hitEffectTemplate, *spawnTransform))
    SetLayerRecursively(*particles, Object().layer);

  // Moves the whole character if there is one, and otherwise just the model.
  SceneObject& craft = MyCharacter() ? MyCharacter()->Object() : Object();
  const vec3 place = craft.Place().Position();
  const Camera* camera = GetCameraLayer(craft.layer);
  // Viewport x runs from 0 at the left edge to 1 at the right, so the craft leaves by the nearer
  // side. At 0.7 it moves from x = 2 to 8.25. At exactly 0.5, or without a camera, it goes left.
  const bool isOnTheRight = camera && camera->WorldToViewport(place).x > 0.5f;
  MoveTo(craft, place + vec3(isOnTheRight ? WAY_OUT : -WAY_OUT, 0, 0), AtSpeed(SPEED));
}

}  // namespace qv
