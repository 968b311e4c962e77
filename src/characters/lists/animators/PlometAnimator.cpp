/*
 * Shows where the character stands and where it goes next, using platforms, a target marker and a
 * crack. The platforms are laid when the board's setup has finished, and the animation's methods
 * then move the effects as the character walks, jumps and lands. CurrentCell and NextCell drive
 * these moves, so the effects follow whatever cells are stored at that moment. Two routines,
 * marking and cracking, handle the timed parts, and each is stopped before it is started again.
 */
#include "characters/lists/animators/PlometAnimator.h"

#include "board/Match3BoardRenderer.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/log/Debug.h"
#include "effects/accessories/BoardEffect.h"
#include "engine/flow/Match3Logic.h"
#include "platform/animate/Animator.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

constexpr float LONGEST_SHORT_JUMP = 3;  // in cells
constexpr float LANDING_SECONDS = 1.5f;  // how long the crack and the marker stay at the landing place

}  // namespace

void PlometAnimator::Describe(ClassDescription& is) {
  is.Extends<CharacterAnimator>();
  is.Named("PlometAnimator");
  is.Field("jumpShortTrigger", &PlometAnimator::jumpShortTrigger);
  is.Field("jumpLongTrigger", &PlometAnimator::jumpLongTrigger);
  is.Field("walkTrigger", &PlometAnimator::walkTrigger);
  is.Field("jumpAudioKey", &PlometAnimator::jumpAudioKey);
  is.Field("landAudioKey", &PlometAnimator::landAudioKey);
  is.Field("plataformTemplateName", &PlometAnimator::plataformTemplateName);
  is.Field("targetEffetTemplateName", &PlometAnimator::targetEffetTemplateName);
  is.Field("crackEffectTemplateName", &PlometAnimator::crackEffectTemplateName);
  is.Field("targetEffetFastKey", &PlometAnimator::targetEffetFastKey);
  is.Field("timeToPlatformActive", &PlometAnimator::timeToPlatformActive);
  is.Method("CreatePlatforms", &PlometAnimator::CreatePlatforms);
  is.Method("WalkAnim", &PlometAnimator::WalkAnim);
  is.Method("JumpStartAnim", &PlometAnimator::JumpStartAnim);
  is.Method("JumpEndAnim", &PlometAnimator::JumpEndAnim);
  is.Method("IdleAnim", &PlometAnimator::IdleAnim);
  is.Method("UpdateCrackEffect", &PlometAnimator::UpdateCrackEffect);
}

void PlometAnimator::InitController(Character* owner) {
  CharacterAnimator::InitController(owner);
  // Both effects stay hidden until they are placed on a cell.
  targetEffect = InstantiateBoardEffect(targetEffetTemplateName, false);
  crackEffect = InstantiateBoardEffect(crackEffectTemplateName, false);
  Match3BoardRenderer::OnBoardFinishedSetup.Subscribe(this, [this](Match3BoardRenderer&) { LayPlatforms(); });
  // The marker was destroyed with the previous board, so create a new one.
  Match3Logic::OnNextBoardLoaded.Subscribe(this, [this](int) {
    if (!targetEffect) targetEffect = InstantiateBoardEffect(targetEffetTemplateName, false);
    ScheduleMarkerMove();
  });
}

void PlometAnimator::LayPlatforms() {
  // The exchange empties the member first, so the new platforms go into a fresh list. References
  // to platforms that are already gone are skipped.
  for (const Ref<BoardEffect>& old : std::exchange(platforms, {}))
    if (old) old->Object().Destroy();
  platformCurrent = platformNext = nullptr;
  for (vec2 cell : GetTemporalData(AbstractAction::boardPathKey, std::vector<vec2>())) {
    BoardEffect* platform = InstantiateBoardEffect(plataformTemplateName, true);
    // The template is the same for each cell, so give up after the first failure.
    if (!platform) return;
    platforms.push_back(platform);
    platform->SetOnBoard(cell, sizeOnBoard, true);
    // Remember the full scale before flattening the platform to zero width, as this is the size it
    // opens to.
    const vec3 open = platform->Place().LocalScale();
    platform->Place().SetLocalScale({0, open.y, open.z});
    ScaleTo(platform->Object(), open, timeToPlatformActive);
    Debug::Log(Format("PLATAFORMA CREADA!!! -> ({}, {})", cell.x, cell.y));
    // For a path A, B, C, D, A becomes the current platform and B the next. C and D stay where
    // they are laid, since UpdatePlatformEffects moves just these two.
    if (!platformCurrent)
      platformCurrent = platform;
    else if (!platformNext)
      platformNext = platform;
  }
}

// Until the first landing, the two platforms follow the stored cells. Later they move only if they
// are exactly swapped: with platforms at A and B, a character now at B and heading for A makes
// them trade places. If it heads for C instead, both stay.
void PlometAnimator::UpdatePlatformEffects() {
  if (!platformCurrent || !platformNext) return;
  const bool areCrossed =
      platformCurrent->BoardPos() == NextCell() && platformNext->BoardPos() == CurrentCell();
  if (!firstExecute && !areCrossed) return;
  platformCurrent->SetOnBoard(CurrentCell(), sizeOnBoard, true);
  platformNext->SetOnBoard(NextCell(), sizeOnBoard, true);
}

void PlometAnimator::CreatePlatforms() {
  for (const std::string& gait : {walkTrigger, jumpShortTrigger, jumpLongTrigger}) Switch(gait, false);
  UpdatePlatformEffects();
}

// Clears the jump switches as well, so that walking doesn't compete with a jump.
void PlometAnimator::WalkAnim() {
  Switch(walkTrigger, true);
  Switch(jumpShortTrigger, false);
  Switch(jumpLongTrigger, false);
}

void PlometAnimator::JumpStartAnim() {
  AudioEventsBroadcaster::SendAudioEvent(jumpAudioKey);
  // The distance is a straight line, and the limit itself still counts as short. Three columns
  // give 3, a short jump, while two columns and three rows give about 3.6, a long one.
  Trigger(glm::distance(CurrentCell(), NextCell()) > LONGEST_SHORT_JUMP ? jumpLongTrigger : jumpShortTrigger);
  // A pending MoveMarker would otherwise slow the marker down again in the middle of the jump.
  marking.Stop();
  if (targetEffect) targetEffect->SetOnBoard(NextCell(), sizeOnBoard, false);
  SetMarkerFast(true);
  UpdatePlatformEffects();
}

void PlometAnimator::JumpEndAnim() {
  Switch(walkTrigger, false);
  ScheduleMarkerMove();
  // From now on, UpdatePlatformEffects moves the platforms only when they are swapped.
  firstExecute = false;
}

// Restarts the wait, so that repeated calls lead to one move, timed from the latest call.
void PlometAnimator::ScheduleMarkerMove() {
  marking.Stop();
  marking = Start(MoveMarker());
}

void PlometAnimator::SetMarkerFast(bool isFast) {
  if (Animator* pulse = targetEffect ? targetEffect->Object().Find<Animator>() : nullptr)
    pulse->Set(targetEffetFastKey, isFast);
}

Routine PlometAnimator::MoveMarker() {
  co_await Seconds(LANDING_SECONDS);
  // The marker may have been destroyed during the wait. The next cell is also read after it, so a
  // cell stored in the meantime counts. Without a next cell the marker is hidden.
  if (!targetEffect) co_return;
  targetEffect->Object().SetActive(NextCell() != NO_CELL);
  targetEffect->SetOnBoard(NextCell(), sizeOnBoard, false);
  SetMarkerFast(false);
}

// Does nothing, not even play the sound, until a platform and the character both have a cell. A
// new landing cuts off the previous crack's timer, which could otherwise hide the new crack too
// early.
void PlometAnimator::UpdateCrackEffect() {
  if (!crackEffect || !platformCurrent || platformCurrent->BoardPos() == NO_CELL || CurrentCell() == NO_CELL)
    return;
  AudioEventsBroadcaster::SendAudioEvent(landAudioKey);
  cracking.Stop();
  cracking = Start(ShowCrack());
}

Routine PlometAnimator::ShowCrack() {
  // Hide the effect while it moves. A crack that is still showing from the last landing is thereby
  // switched off and on again. Without a stored size it covers one cell.
  crackEffect->Object().SetActive(false);
  crackEffect->SetOnBoard(CurrentCell(), GetTemporalData(ActionKey::boardSize, vec2(1, 1)), true);
  crackEffect->Object().SetActive(true);
  co_await Seconds(LANDING_SECONDS);
  if (crackEffect) crackEffect->Object().SetActive(false);
}

}  // namespace qv
