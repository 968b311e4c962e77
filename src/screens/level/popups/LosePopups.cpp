/*
 * Runs the two popups at the end of a lost level. One names the reason for the loss, shows the
 * remaining goals and leads to a retry or to the hub; the other asks before mission tiles are
 * given up. From that question the player either returns to an offer of moves through
 * OfferMovesForSale or loses the level through LoseLevel. Both popups fill their widgets in
 * WindowPreShow before the base class takes over.
 */
#include "screens/level/popups/LosePopups.h"

#include "app/PlayerSave.h"
#include "app/scenes/LoadingScreen.h"
#include "data/BlackBoard.h"
#include "economy/belongings/HealthController.h"
#include "levelflow/CurrentChapter.h"
#include "levelflow/ILevelServices.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "screens/level/goals/GoalUIItem.h"
#include "screens/level/goals/RemainingGoals.h"
#include "screens/level/popups/LevelExits.h"
#include "screens/level/popups/OutOfMovesPopups.h"
#include "ui/localisation/Localize.h"
#include "ui/widgets/CanvasStage.h"

namespace qv {

// ---- Lost ----

void LosePanelWindowConfigurator::Describe(ClassDescription& is) {
  is.Named("LosePanelWindowConfigurator");
  is.Field("upperText", &LosePanelWindowConfigurator::upperText);
  is.Field("youQuitText", &LosePanelWindowConfigurator::youQuitText);
  is.Field("outOfMovesText", &LosePanelWindowConfigurator::outOfMovesText);
}

void LosePanelWindowConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const WindowContext reason = configuration.Context;
  // Lose_OutOfMoves is the context that OutOfMovesWindowLogic::Retry passes to ShowLosePopup. A
  // context other than these two selects neither text.
  Localize::Show(upperText, reason == WindowContext::Lose_OutOfMoves  ? outOfMovesText
                            : reason == WindowContext::Lose_QuitLevel ? youQuitText
                                                                      : "");
}

void LosePanelWindowLogic::Describe(ClassDescription& is) {
  is.Extends<GamePanelWindowLogic>();
  is.Named("LosePanelWindowLogic");
  is.Field("lostBatteryLife", &LosePanelWindowLogic::lostBatteryLife);
  is.Field("infiniteBatteryLife", &LosePanelWindowLogic::infiniteBatteryLife);
  is.Field("brivoPlacement", &LosePanelWindowLogic::brivoPlacement);
  is.Field("remainGoalUIConfigurator", &LosePanelWindowLogic::remainGoalUIConfigurator, is.FROM_TREE);
}

void LosePanelWindowLogic::WindowPreShow(Window& window, bool forward) {
  remainGoalUIConfigurator->InitComponent();
  // Without a loaded save there is no controller to ask, so health stays null. The popup then
  // shows the lost life and hides the sign for infinite lives.
  HealthController* health = PlayerSave::IsLoaded() ? QVManager::Instance()->healthController.Get() : nullptr;
  lostBatteryLife->SetActive(!health || !health->IsLevelFree());
  infiniteBatteryLife->SetActive(health && health->IsInfiniteLivesActive());
  brivoPlacement->Present(
      *FindTemplate(RobotOfCurrentChapter() == BrivoEnum::J6W3 ? j6w3LosePath : kr6LosePath));
  GamePanelWindowLogic::WindowPreShow(window, forward);
}

void LosePanelWindowLogic::Retry() {
  GamePanelWindowLogic::Retry();
  // The popup may be gone when this callback runs, so its reference is checked first. Clearing
  // pendingRetry and enabling the buttons lets the player press Retry again.
  RestartOrOfferLives([popup = Ref<LosePanelWindowLogic>(this)] {
    if (!popup) return;
    popup->pendingRetry = false;
    popup->EnableButtons();
  });
}

void LosePanelWindowLogic::Exit() {
  GamePanelWindowLogic::Exit();
  BlackBoard::Instance()->cameFromGame = true;
  // Set the destination before ExitButton starts to close the popup.
  exitAction = GoToBrivoBayFromGame;
  ExitButton();
}

// ---- Losing a mission's tiles ----

void LoseMissionExpertWindowLogic::Describe(ClassDescription& is) {
  is.Extends<GamePanelWindowLogic>();
  is.Named("LoseMissionExpertWindowLogic");
  is.Field("missionTileAmountLabel", &LoseMissionExpertWindowLogic::missionTileAmountLabel);
  is.Field("missionTileIcon", &LoseMissionExpertWindowLogic::missionTileIcon);
  is.Method("OpenSoftLose", &LoseMissionExpertWindowLogic::OpenSoftLose);
  is.Method("OpenLosePopup", &LoseMissionExpertWindowLogic::OpenLosePopup);
}

void LoseMissionExpertWindowLogic::WindowPreShow(Window& window, bool forward) {
  const ILevelServices* services = ILevelServices::Current();
  // With no level services or no tiles at stake, the label and icon stay as they are. A count of 3
  // is shown as "-3".
  if (const auto atStake = services ? services->MissionTilesAtStake() : std::nullopt) {
    missionTileAmountLabel->text = Format("-{}", atStake->count);
    missionTileIcon->sprite = FindPictureOf(atStake->icon);
  }
  GamePanelWindowLogic::WindowPreShow(window, forward);
}

// OfferMovesForSale runs its routine on QVGame, not on this popup, so the popup can close first.
// If no offer appears, that routine loses the level.
void LoseMissionExpertWindowLogic::OpenSoftLose() {
  ExitButton();
  OfferMovesForSale();
}

void LoseMissionExpertWindowLogic::OpenLosePopup() {
  ExitButton();
  // LoseLevel comes before the event, as in DoExit of the two offers, so listeners of OnLoseGame
  // run after the loss.
  LoseLevel();
  OnLoseGame();
}

}  // namespace qv
