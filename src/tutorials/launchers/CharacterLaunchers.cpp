/*
 * Turns events of characters and of the rival into requests for a tutorial item. Each launcher
 * subscribes when it is created and gives LaunchOn a test; the first event that passes ends the
 * subscriptions in untilLaunch and requests itemId. The two character launchers look up their
 * character by name at the time of the event, so an event without a current controller is ignored
 * and listening goes on.
 */
#include "tutorials/launchers/CharacterLaunchers.h"

#include "board/AbstractTile.h"
#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/counters/UICounterPanel.h"
#include "levelflow/versus/BattleMatcherController.h"
#include "platform/describe/Describe.h"
#include "tutorials/board/TutorialWorldRepresentationController.h"

namespace qv {

void OnCharacterBehavioursFinishedTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnCharacterBehavioursFinishedTutorialLauncher");
  is.Field("characterName", &OnCharacterBehavioursFinishedTutorialLauncher::characterName);
}

void OnCharacterBehavioursFinishedTutorialLauncher::WhenCreated() {
  LaunchOn(AbstractBaseBehaviour::OnActionFinished, [this](AbstractBaseBehaviour& behaviour) {
    const auto* cast = TutorialWorldRepresentationController::Current();
    return cast && std::ranges::count(cast->GetCharacterBehaviours(characterName), &behaviour);
  });
}

void OnCharacterReachedTurnLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnCharacterReachedTurnLauncher");
  is.Field("characteName", &OnCharacterReachedTurnLauncher::characteName);
  is.Field("turnNumber", &OnCharacterReachedTurnLauncher::turnNumber);
}

void OnCharacterReachedTurnLauncher::WhenCreated() {
  // The event's own number is ignored. The comparison is exact: with turnNumber 3, a count that
  // jumps from 2 to 4 doesn't fire.
  LaunchOn(UICounterPanel::OnUpdatedCurrentTurn, [this](int) {
    const auto* cast = TutorialWorldRepresentationController::Current();
    return cast && cast->GetCharacterCurrentTurns(characteName) == turnNumber;
  });
}

void OnEnemyDoMatchTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnEnemyDoMatchTutorialLauncher");
  is.Field("enemyMatchNumber", &OnEnemyDoMatchTutorialLauncher::enemyMatchNumber);
}

void OnEnemyDoMatchTutorialLauncher::WhenCreated() {
  BattleMatcherController::OnEnemyMoved.Subscribe(&untilLaunch,
                                                  [this](AbstractTile& tile) { lastEnemyTile = tile; });
  LaunchOn(Match3Logic::OnDestroyMatch, [this](const MatchesFinder::Group& match) {
    // The first match after a rival move uses up the stored tile, even if it doesn't contain that
    // tile, so later matches of a cascade aren't counted. With enemyMatchNumber 2, the first
    // counted match tests 1 >= 2 and the second 2 >= 2, which fires.
    const Ref<AbstractTile> moved = std::exchange(lastEnemyTile, nullptr);
    return moved && std::ranges::count(match, moved) && ++currentEnemyMatchNumber >= enemyMatchNumber;
  });
}

}  // namespace qv
