/*
 * Runs the tweaks of a level, each as its own coroutine. Loading the scene only subscribes to
 * Match3Logic::OnLevelLoaded; the tweaks are checked against the BlackBoard when that event
 * arrives. RunGameTweak waits for QVGame and offers the tweak to TweakLevel. If that declines, it
 * waits for GameUiController and hands the tweak to TweakInterface, which ignores conditions it
 * doesn't know.
 */
#include "tutorials/ftue/GameFTUE.h"

#include "app/PlayerSave.h"
#include "data/BlackBoard.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/moves/PossibleMatchesController.h"
#include "levelflow/QVGame.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "levelflow/score/ScoreSystem.h"
#include "screens/level/goals/GoalArea.h"
#include "screens/level/hud/GameUiController.h"

namespace qv {

namespace {

// Applies a tweak that affects the level. Returns false if the tweak affects the interface instead.
bool TweakLevel(FTUEGameCondition condition, const TweakParameters& given, QVGame& game) {
  // A case handled here must return true. Otherwise, RunGameTweak goes on to wait for the
  // interface and passes the tweak to TweakInterface as well.
  switch (condition) {
    using enum FTUEGameCondition;
    case MultiplierBlockedToOne:
      // The cast gives null for any other kind of score system, which is then left unchanged.
      if (auto* score = dynamic_cast<ScoreSystem*>(Match3Manager::Instance()->scoreSystem))
        score->maxMultiplier = 1;
      return true;
    case GiveNStars:
      game.Logic->Ending().OverrideStars(given.Integer(0));
      return true;
    case ForceSquareHints:
      LogError("ForceSquareHints logic is deprecated, and unactive. Use the DisableHints GameTweek for this");
      return true;
    case HideObjectivePanel:
      game.Logic->HideObjectivePanelUntilBoard(given.Integer(0));
      return true;
    case DisableFreeFallAtTheEnd:
      game.Logic->Ending().DisableFreeFall(given.Number(0));
      return true;
    case ChangeHintsPriority:
      Match3Manager::Instance()->matchesController->ModifyTemporarillyPossibleMatchedFinderPriorities(
          given.texts);
      return true;
    case CustomExitAfterWin:
      game.SetCustomExit();
      return true;
    case HideBoardAfterFreeFall:
      game.SetHideBoardAfterFreeFall();
      return true;
    default:
      return false;
  }
}

void TweakInterface(FTUEGameCondition condition, const TweakParameters& given, GameUiController& ui) {
  switch (condition) {
    using enum FTUEGameCondition;
    case HideWinPopup:
      ui.avoidWinPopup = true;
      break;
    case HidePowerUps:
      // Boosters that have been used up are still in this list, so it is only empty if the player has never
      // had any.
      if (PlayerSave::Card().items.powerUps.GetAllPowerUps().empty()) ui.bottomContainer->SetActive(false);
      break;
    case HidePausePopup:
      // Clears the field before destroying the object, so that the interface doesn't keep a
      // reference to a destroyed container.
      if (const Ref<SceneObject> button = std::exchange(ui.pausebuttonContainer, nullptr)) button->Destroy();
      break;
    case CancelShowGameUI:
      ui.CancelShowGameUI(true);
      QVGame::Instance()->Logic->HideGameUiUntilBoard(given.Integer(0));
      break;
    case OverrideSendSpecifictTileToUI:
      ui.goals->OverrideSpecificTileToUI({given.Number(0), given.Number(1), given.Number(2)});
      break;
    default:
      break;
  }
}

// Takes its arguments by value, because the coroutine can still be waiting after ExecuteTweak has
// returned and its temporary TweakParameters is gone.
Routine RunGameTweak(FTUEGameCondition condition, TweakParameters given) {
  while (!QVGame::IsInstanceValid()) co_await NextFrame();
  // Level tweaks take effect as soon as QVGame exists, without waiting for the interface.
  if (TweakLevel(condition, given, *QVGame::Instance())) co_return;
  while (!GameUiController::Current()) co_await NextFrame();
  TweakInterface(condition, given, *GameUiController::Current());
}

}  // namespace

void GameFTUE::SceneLoaded(const std::string&) {
  // Ends any earlier subscription, so that loading the scene again without an unload doesn't run
  // each tweak twice.
  levelLoaded.End();
  levelLoaded = Match3Logic::OnLevelLoaded.Subscribe(&owner, [this] {
    for (const FTUEGameTweak& tweak : gameTweaks)
      if (CheckTweak(tweak.validationData)) ExecuteTweak(tweak);
  });
}

bool GameFTUE::CheckTweak(const ValidationData& data) const {
  const BlackBoard& chosen = *BlackBoard::Instance();
  // The chapter must match even if the tweak has no level flag; such a tweak then applies to all
  // levels of that chapter.
  return data.chapterName == chosen.chapterName && AppliesToLevel(data, chosen.levelNumber);
}

void GameFTUE::ExecuteTweak(const FTUEGameTweak& tweak) {
  owner.Start(RunGameTweak(tweak.gameCondition, {tweak.parameters}));
}

}  // namespace qv
