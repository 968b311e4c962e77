/*
 * Ties a robot's animations and sounds to the course of the level. On creation it registers its
 * entrance as an action before the objective panel, and DoEnterJ6 and EndDoEnterJ6 together decide
 * when that action is over. Destroyed tiles of its colour trigger an animation and set
 * hasOperated, which the endless sound routine later reads and clears.
 */
#include "scene/press/WallPressJ6W3Behaviour.h"

#include "board/AbstractTile.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/Match3Logic.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/QVGame.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "scene/actors/Cues.h"

namespace qv {

void WallPressJ6W3Behaviour::Describe(ClassDescription& is) {
  using Self = WallPressJ6W3Behaviour;
  is.Named("WallPressJ6W3Behaviour");
  is.Field("myAnimator", &Self::myAnimator, is.FROM_OBJECT);
  is.Field("myTileColor", &Self::myTileColor);
  is.Field("secondsBetweenIdleSounds", &Self::secondsBetweenIdleSounds);
  is.Field("j6Idle", &Self::j6Idle);
  is.Field("j6Operating", &Self::j6Operating);
  is.Method("EndDoEnterJ6", &Self::EndDoEnterJ6);
}

void WallPressJ6W3Behaviour::WhenCreated() {
  if (QVGame::IsInstanceValid())
    QVGame::Instance()->Logic->AddActionSpecified(
        ActionMoments::BeforeObjectivePanel,
        [robot = Ref<WallPressJ6W3Behaviour>(this)] { return !robot || robot->DoEnterJ6(); });
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, [this](AbstractTile& tile) {
    if (tile.tileColor != myTileColor) return;
    hasOperated = true;
    FireTrigger(myAnimator, "Happy Hacking");
  });
  Match3Logic::OnWinGame.Subscribe(this, [this] { FireTrigger(myAnimator, "Very Happy"); });
  Start(PlayIdleSounds());
}

bool WallPressJ6W3Behaviour::DoEnterJ6() {
  // Only wait if an animation calls EndDoEnterJ6. Otherwise, the level would wait forever.
  isEntering = myAnimator && myAnimator->graph && myAnimator->graph->HasCall("EndDoEnterJ6");
  FireTrigger(myAnimator, "Enter");
  return !isEntering;
}

void WallPressJ6W3Behaviour::EndDoEnterJ6() {
  // Clearing the flag reports the end once per entrance, and ignores calls when nothing is
  // waiting.
  if (std::exchange(isEntering, false))
    QVGame::Instance()->Logic->FinishActionSpecified(ActionMoments::BeforeObjectivePanel);
}

Routine WallPressJ6W3Behaviour::PlayIdleSounds() {
  for (float lastTimeIdleSound = 0;;) {
    co_await Seconds(3.5f);
    const bool isHeard = std::ranges::any_of(j6Idle, AudioEventsBroadcaster::IsPlaying) ||
                         std::ranges::any_of(j6Operating, AudioEventsBroadcaster::IsPlaying);
    // The time is checked every 3.5 s, so gaps are multiples of that: with a setting of 5, about 7
    // s. A skipped check leaves hasOperated set for the next sound.
    if (isHeard || LevelTime() - lastTimeIdleSound <= secondsBetweenIdleSounds) continue;
    lastTimeIdleSound = LevelTime();
    PlayRandomSound(std::exchange(hasOperated, false) ? j6Operating : j6Idle);
  }
}

}  // namespace qv
