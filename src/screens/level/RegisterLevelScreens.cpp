/*
 * Adds the component classes of the level's user interface to the registry for Component: hud,
 * boosters, goals and popups. It is a single function of plain calls, with no conditions and no
 * state of its own. Plain structs from the same headers, such as PowerUpsUnlockInfo, aren't
 * components and so aren't added.
 */
#include "screens/level/RegisterLevelScreens.h"

#include "platform/describe/ClassRegistry.h"
#include "screens/level/boosters/CommonPowerUp.h"
#include "screens/level/boosters/PowerUpPanel.h"
#include "screens/level/goals/GoalArea.h"
#include "screens/level/goals/GoalFrame.h"
#include "screens/level/goals/GoalUIItem.h"
#include "screens/level/goals/RemainingGoals.h"
#include "screens/level/goals/SequenceWinCondUI.h"
#include "screens/level/goals/TargetGoalUI.h"
#include "screens/level/goals/VersusGoalFrameUI.h"
#include "screens/level/hud/CharacterTexts.h"
#include "screens/level/hud/GameUIScoreGamoObject.h"
#include "screens/level/hud/GameUiController.h"
#include "screens/level/hud/InBoardMessageController.h"
#include "screens/level/hud/MovesCounter.h"
#include "screens/level/popups/Banners.h"
#include "screens/level/popups/LosePopups.h"
#include "screens/level/popups/OutOfMovesPopups.h"
#include "screens/level/popups/PausePopup.h"
#include "screens/level/popups/WinPopup.h"

namespace qv {

// Add calls are chained, so each one hands back an object that takes the next class. A class added
// here needs its header included above.
void RegisterLevelScreens() {
  auto& components = ClassRegistry<Component>::All();
  components.Add<GameUiController>().Add<MovesCounter>().Add<GameUIScoreGamoObject>();
  components.Add<UiCharacter>().Add<CharacterScoreTextController>().Add<CharacterTurnCounterTextController>();
  components.Add<InBoardMessageController>();

  // PowerUpOnPlanet is no button itself. It changes the booster that it finds on its own object,
  // so it is a component beside CommonPowerUp and not a subclass of it.
  components.Add<CommonPowerUp>().Add<PowerUpOnPlanet>().Add<PowerUpLoaderByPlanet>();
  components.Add<PowerUpModeEffects>().Add<PowerUpsUiButton>();

  components.Add<GoalArea>().Add<GoalFrame>().Add<SequenceWinCondUI>().Add<GoalUIItem>();
  components.Add<TargetGoalUIWrapper>().Add<TargetGoalUIConfigurator>().Add<TargetGoalUIBundleItem>();
  components.Add<VersusGoalFrameUI>();
  components.Add<RemainGoalUIConfigurator>().Add<FailedObjectiveUi>();

  // Several popups come as a pair, with the logic in one component and the configurator or
  // references in another. Both have to be added.
  components.Add<ObjectivePanelWindowLogic>();
  components.Add<PausePanelWindowLogic>().Add<PausePanelWindowConfigurator>();
  components.Add<FreeFallPanelWindowLogic>().Add<FreeFallViewConfigurator>();
  components.Add<WinPanelWindowLogic>().Add<WinPanelReferences>();
  components.Add<SoftLosePanelWindowLogic>();
  components.Add<SoftLoseConsumableWindowLogic>().Add<SoftLoseConsumableWindowConfigurator>();
  components.Add<LosePanelWindowLogic>()
      .Add<LosePanelWindowConfigurator>()
      .Add<LoseMissionExpertWindowLogic>();

  // Only used by tutorials and the developers' scenes.
  components.Add<AutoChargePowerUp>();
}

}  // namespace qv
