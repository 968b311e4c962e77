#include "tutorials/RegisterFirstSteps.h"

#include "platform/describe/Family.h"
#include "tutorials/items/CompositeItems.h"
#include "tutorials/items/UITutorialItem.h"
#include "tutorials/launchers/LevelLaunchers.h"
#include "tutorials/launchers/ScreenLaunchers.h"
#include "tutorials/manager/TutorialsItemsGenerator.h"
#include "tutorials/manager/TutorialsManager.h"
#include "tutorials/map/TutorialMapController.h"
#include "tutorials/popups/TutorialButton.h"
#include "tutorials/popups/TutorialPanelWindowLogic.h"
#include "tutorials/popups/TutorialPopups.h"
#include "tutorials/popups/UITutorialViewConfigurator.h"

namespace qv {

void RegisterFirstSteps() {
  auto& components = Family<Component>::All();
  components.Add<TutorialsItemsGenerator>();
  components.Add<TutorialsManager>();
  components.Add<SequentialTutorialItem>().Add<ParallelTutorialItem>();
  components.Add<UITutorialItem>();
  components.Add<OnInitLevelTutorialLauncher>()
      .Add<OnCreateTileTutorialLauncher>()
      .Add<OnConnectionSpawnerConnectedTutorialLauncher>()
      .Add<OnConnectionSpawnerCollectedTutorialLauncher>()
      .Add<OnStartGameTutorialTrigger>()
      .Add<OnBoardPreparedToWorkTutorialTrigger>()
      .Add<OnMatchTutorialLauncher>()
      .Add<OnShowObjectivePanelTutorialLauncher>()
      .Add<OnChangeBoardTutorialLauncher>()
      .Add<OnCommonPowerUpPushedTutorialLauncher>()
      .Add<OnDestroyEffectFinishedTutorialLauncher>()
      .Add<OnBrivoPowerUpUsedTutorialLauncher>();
  components.Add<OnStartSceneTutorialLauncher>()
      .Add<OnTutorialButtonShowedTutorialLauncher>()
      .Add<OnPopupShownInAfterWonLevelLauncher>()
      .Add<OnUnlimitedLivesActivated>()
      .Add<OnStartMapTutorialLauncher>()
      .Add<OnLevelWonTutorialLauncher>();
  components.Add<TutorialButton>();
  components.Add<TutorialPanelWindowLogic>();
  components.Add<TutorialViewConfigurator>()
      .Add<MapTutorialViewConfigurator>()
      .Add<MapTutorialPanelWindowLogic>();
  components.Add<UITutorialViewConfigurator>();
  components.Add<TutorialMapController>();
}

}  // namespace qv
