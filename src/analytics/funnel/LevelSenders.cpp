/*
 * Holds the conditions under which level senders report their step. The base class calls
 * LevelPlayLogic when the sender's board becomes active, after ending the earlier subscriptions
 * and routines. The counting senders therefore start from zero each time, and a count doesn't
 * carry over to the next visit. Most subscriptions belong to awaited, which the base class clears
 * on leaving the level and SendOnce clears once the step is sent.
 */
#include "analytics/funnel/LevelSenders.h"

#include "board/AbstractTile.h"
#include "effects/boosters/LinkAndDestroyEffect.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/boosters/AbstractPowerUp.h"
#include "platform/describe/Describe.h"
#include "screens/level/popups/WinPopup.h"
#include "tutorials/items/CompositeItems.h"
#include "tutorials/manager/TutorialsManager.h"

namespace qv {

void LevelWinFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractLevelFTUEAnalyticsEventSender>();
  is.Named("LevelWinFTUEAnalyticsEventSender");
}

void LevelWinFTUEAnalyticsEventSender::LevelPlayLogic() { SendOnce(Match3Logic::OnWinGame); }

void BoardCompletedFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractLevelFTUEAnalyticsEventSender>();
  is.Named("BoardCompletedFTUEAnalyticsEventSender");
}

void BoardCompletedFTUEAnalyticsEventSender::LevelPlayLogic() { SendOnce(Match3Logic::OnEndBoard); }

void CollectLevelFTUEAnalyticsSender::Describe(ClassDescription& is) {
  is.Extends<AbstractLevelFTUEAnalyticsEventSender>();
  is.Named("CollectLevelFTUEAnalyticsSender");
  is.Field("times", &CollectLevelFTUEAnalyticsSender::times);
}

void CollectLevelFTUEAnalyticsSender::LevelPlayLogic() {
  currentTimes = 0;
  // The test also does the counting, so it must run once for each exit. With times at 2, the first
  // exit gives 1 and fails, the second passes. Counting starts at 1, so a value of 0 is never met.
  SendOnce(WinPanelWindowLogic::OnWinExit, [this] { return ++currentTimes == times; });
}

void PowerUpUsingFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractLevelFTUEAnalyticsEventSender>();
  is.Named("PowerUpUsingFTUEAnalyticsEventSender");
  is.Field("powerUpName", &PowerUpUsingFTUEAnalyticsEventSender::powerUpName);
  is.Field("powerUpUsingTimes", &PowerUpUsingFTUEAnalyticsEventSender::powerUpUsingTimes);
}

void PowerUpUsingFTUEAnalyticsEventSender::LevelPlayLogic() {
  currentPowerUpUsingTimes = 0;
  SendOnce(AbstractPowerUp::OnLaunchedPowerUp, [this](AbstractPowerUp& used) {
    // The key is compared first, so that other boosters don't raise the count. If two uses of A
    // are needed, the sequence A, B, A sends on the third booster.
    return used.powerUpKey == powerUpName && ++currentPowerUpUsingTimes == powerUpUsingTimes;
  });
}

void TileUsingFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractLevelFTUEAnalyticsEventSender>();
  is.Named("TileUsingFTUEAnalyticsEventSender");
  is.Field("tileType", &TileUsingFTUEAnalyticsEventSender::tileType);
  is.Field("tileTypeUsingTimes", &TileUsingFTUEAnalyticsEventSender::tileTypeUsingTimes);
}

void TileUsingFTUEAnalyticsEventSender::LevelPlayLogic() {
  currentTileUsingNumber = 0;
  // Equality and not "at least" keeps this to one report for each activation: with a target of 3,
  // the fourth tile gives 4 and sends nothing.
  const auto count = [this] {
    if (++currentTileUsingNumber == tileTypeUsingTimes) Send();
  };
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&awaited, [this, count](AbstractTile& tile) {
    // Used as a test for membership, so a type listed twice still counts a tile once. The tile is
    // not counted here but when the callback given to LockDestroyTurn runs.
    if (std::ranges::count(tileType, tile.tileType))
      Match3Manager::Instance()->match3TurnDirector->LockDestroyTurn(this, count);
  });
}

void MatchFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractLevelFTUEAnalyticsEventSender>();
  is.Named("MatchFTUEAnalyticsEventSender");
  is.Field("matchNumber", &MatchFTUEAnalyticsEventSender::matchNumber);
}

// The count is local to the routine, so it starts afresh when the base class stops the routine and
// calls this again.
void MatchFTUEAnalyticsEventSender::LevelPlayLogic() { Start(CountMatches()); }

Routine MatchFTUEAnalyticsEventSender::CountMatches() {
  const auto isAtRest = [] {
    // The manager may not exist while the routine waits, so check for it before using the
    // instance.
    return Match3Manager::IsInstanceValid() && Match3Manager::Instance()->logic->IsBoardStable();
  };
  // With matchNumber at 0, the loop doesn't run and nothing is sent.
  for (int count = 1; count <= matchNumber; ++count) {
    // Right after a match, the board could still pass as stable. The extra frame gives it time to
    // start moving, so that the next wait lasts until it has settled.
    co_await NextFrame();
    co_await Until(isAtRest);
    // Reached only with the board at rest, so cascades pass unheard. If a move causes one match
    // and two more in its cascade, the count rises by 1.
    co_await Match3Logic::OnDestroyMatch;
    if (count == matchNumber) Send();
  }
}

void BrivoPowerUpActivateFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractLevelFTUEAnalyticsEventSender>();
  is.Named("BrivoPowerUpActivateFTUEAnalyticsEventSender");
  is.Field("times", &BrivoPowerUpActivateFTUEAnalyticsEventSender::times);
}

void BrivoPowerUpActivateFTUEAnalyticsEventSender::LevelPlayLogic() {
  currentTime = 0;
  SendOnce(DestroyEffect::OnDestroyEffectFinished, [this](DestroyEffect& effect) {
    // The cast gives null for other kinds of effect, which ends the test before the count is
    // raised.
    return dynamic_cast<LinkAndDestroyEffect*>(&effect) && ++currentTime == times;
  });
}

void FinishLevelTutorialStepFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Extends<AbstractLevelFTUEAnalyticsEventSender>();
  is.Named("FinishLevelTutorialStepFTUEAnalyticsEventSender");
  is.Field("tutorialNumber", &FinishLevelTutorialStepFTUEAnalyticsEventSender::tutorialNumber);
  is.Field("stepNumber", &FinishLevelTutorialStepFTUEAnalyticsEventSender::stepNumber);
  is.Field("parentIndex", &FinishLevelTutorialStepFTUEAnalyticsEventSender::parentIndex);
}

void FinishLevelTutorialStepFTUEAnalyticsEventSender::LevelPlayLogic() {
  currentTutorialNumber = 0;
  // Subscribed directly, because SendOnce would send the step as soon as the tutorial starts.
  // awaited owns this subscription and the inner one, so both end together.
  TutorialsManager::OnPlayTutorialItem.Subscribe(&awaited, [this](AbstractTutorialItem&) {
    // Equality makes the inner subscription happen once. With tutorialNumber at 2, the first
    // tutorial is skipped, the second subscribes, and a third adds nothing.
    if (++currentTutorialNumber != tutorialNumber) return;
    SendOnce(SequentialTutorialItem::OnFinishStep, [this](const std::string&, int step, int parent) {
      // The step's number alone is not enough; the parent index has to match too. The text
      // argument is ignored.
      return step == stepNumber && parent == parentIndex;
    });
  });
}

}  // namespace qv
