/*
 * Adds a fixed list of tutorial classes to the shared component registry, without checking any
 * condition. The list is grouped roughly by header, and the classes for the developers' scenes
 * come last. Some statements add one class and others chain several Add calls, but both forms make
 * the same kind of entry.
 */
#include "tutorials/RegisterFirstSteps.h"

#include "platform/describe/ClassRegistry.h"
#include "tutorials/ftue/FTUEController.h"
#include "tutorials/ftue/TipsController.h"
#include "tutorials/items/CharacterItems.h"
#include "tutorials/items/CompositeItems.h"
#include "tutorials/items/MissionItems.h"
#include "tutorials/items/PointingItems.h"
#include "tutorials/items/RewardItems.h"
#include "tutorials/items/UITutorialItem.h"
#include "tutorials/items/UITutorialLevel.h"
#include "tutorials/items/WindowItems.h"
#include "tutorials/launchers/CharacterLaunchers.h"
#include "tutorials/launchers/LevelLaunchers.h"
#include "tutorials/launchers/MissionLaunchers.h"
#include "tutorials/launchers/ScreenLaunchers.h"
#include "tutorials/manager/TutorialsItemsGenerator.h"
#include "tutorials/manager/TutorialsManager.h"
#include "tutorials/map/MapItems.h"
#include "tutorials/map/TutorialMapController.h"
#include "tutorials/map/TutorialMapsManager.h"
#include "tutorials/popups/CharacterTutorialPopup.h"
#include "tutorials/popups/TutorialButton.h"
#include "tutorials/popups/TutorialPanelWindowLogic.h"
#include "tutorials/popups/TutorialPopups.h"
#include "tutorials/popups/UITutorialViewConfigurator.h"

namespace qv {

void RegisterFirstSteps() {
  // The ampersand matters: plain auto would ask for a copy of the registry, and the classes would
  // be added to that instead of the shared one.
  auto& components = ClassRegistry<Component>::All();
  // Only the class is entered here. Whether tutorials are enabled is decided by the active flag of
  // the generator that QVManager holds, which the layout entries of RegisterBoardTutorials check.
  components.Add<TutorialsItemsGenerator>();
  components.Add<TutorialsManager>();
  // The result of Add accepts another Add, so related classes can share a statement. When a chain
  // is extended, the semicolon has to move to the new last call.
  components.Add<SequentialTutorialItem>().Add<ParallelTutorialItem>();
  components.Add<UIMissionItemTutorialItem>().Add<OpenMissionsPopupTutorialItem>();
  components.Add<UIPowerUpTutorialItem>().Add<UINodeTutorialItem>().Add<UITutorialButtonTutorialItem>();
  // UIUnlockPowerUpTutorialItem at the end of this chain and UIUnlockedPowerUpTutorialItem in the
  // developers' list are separate classes, so neither entry replaces the other.
  components.Add<GiftRewardTutorialItem>()
      .Add<SpawnSoftCoinTutorialItem>()
      .Add<UIAchievePowerUpTutorialItem>()
      .Add<UIUnlockPowerUpTutorialItem>();
  components.Add<UITutorialItem>();
  components.Add<UITutorialLevelLoader>().Add<UITutorialLevel>();
  components.Add<WaitingForPopupShown>()
      .Add<WaitingForPopupClosedTutorialItem>()
      .Add<CloseCurrentPopUpTutorialItem>()
      .Add<ActivateAlbumButtonTutorialItem>();
  // Although these launchers are named after events inside a level, RegisterBoardTutorials doesn't
  // add them. Removing one here would leave it out of RegisterTutorials altogether.
  components.Add<OnInitLevelTutorialLauncher>()
      .Add<OnTileOnBoardTutorialLauncher>()
      .Add<OnChangeBoardTutorialLauncher>();
  // Other launchers named after mission tiles, such as OnCreatedMissionTileTutorialLauncher, stand
  // in the developers' list below.
  components.Add<OnLandedMissionTileTutorialLauncher>();
  components.Add<OnStartSceneTutorialLauncher>()
      .Add<OnTutorialButtonShowedTutorialLauncher>()
      .Add<OnStartMapTutorialLauncher>()
      .Add<OnLevelWonTutorialLauncher>();
  components.Add<CharacterTutorialViewConfigurator>().Add<CharacterTutorialWindowLogic>();
  components.Add<TutorialButton>();
  components.Add<TutorialPanelWindowLogic>();
  components.Add<TutorialViewConfigurator>()
      .Add<MapTutorialViewConfigurator>()
      .Add<MapTutorialPanelWindowLogic>();
  // This class differs from TutorialViewConfigurator, MapTutorialViewConfigurator and
  // CharacterTutorialViewConfigurator above. Add names exactly one class, so each of the four
  // needs its own entry.
  components.Add<UITutorialViewConfigurator>();
  components.Add<WaitTimeTutorialItem>().Add<LockMapTutorialItem>().Add<GoToNodeMapTutorialItem>();
  components.Add<TutorialMapController>();
  components.Add<TutorialMapsManager>();
  components.Add<FTUEController>();
  // This is the last class that the game itself uses. If the game starts to use one from the list
  // below, move its entry above this point instead of copying it, so that the class is still added
  // once.
  components.Add<TipsController>();

  // Not used by the game yet, only by the developers' scenes and tutorials.
  components.Add<UIGoalTutorialItem>()
      .Add<UICharacterTutorialItem>()
      .Add<WaitForCharacterChangeDialogTutorialItem>()
      .Add<WaitingForCharacterLevelUpTutorialItem>()
      .Add<UIHighlightMissionTileIndicatorTutorialItem>()
      .Add<UIMissionButtonPushTutorialItem>()
      .Add<WaitingForMissionButtonFinishAnimationTutorialItem>()
      .Add<WaitingForAlbumPopupConfiguredTutorialItem>()
      .Add<ExecuteRewardsMissionTutorialItem>()
      .Add<DisableUpdateSoftCoins>()
      .Add<EnableUpdateSoftCoins>()
      .Add<DisableRewardAnimationTutorialItem>()
      .Add<UIUnlockedPowerUpTutorialItem>()
      .Add<WaitForWindowManagerEvent>()
      .Add<OpenPopupTutorialItem>()
      .Add<ClosePopupTutorialItem>()
      .Add<UICloseAllPopUpsTutorialItem>()
      .Add<ActivateTutorialButtonTutorialItem>()
      .Add<UINavigateToMoreLivesPopup>()
      .Add<LaunchMotivatorUITutorialItem>()
      .Add<OnCharacterBehavioursFinishedTutorialLauncher>()
      .Add<OnCharacterReachedTurnLauncher>()
      .Add<OnEnemyDoMatchTutorialLauncher>()
      .Add<OnCreateTileTutorialLauncher>()
      .Add<OnConnectionSpawnerConnectedTutorialLauncher>()
      .Add<OnConnectionSpawnerCollectedTutorialLauncher>()
      .Add<OnStartGameTutorialTrigger>()
      .Add<OnBoardPreparedToWorkTutorialTrigger>()
      .Add<OnMatchTutorialLauncher>()
      .Add<OnShowObjectivePanelTutorialLauncher>()
      .Add<OnCommonPowerUpPushedTutorialLauncher>()
      .Add<OnDestroyEffectFinishedTutorialLauncher>()
      .Add<OnBrivoPowerUpUsedTutorialLauncher>()
      .Add<OnActivateMissionTileCollectingTutorialLauncher>()
      .Add<OnCreatedMissionTileTutorialLauncher>()
      .Add<OnWillDestroyMissionTileTutorialLauncher>()
      .Add<OnPopupShownInAfterWonLevelLauncher>()
      .Add<OnUnlimitedLivesActivated>()
      .Add<UpdateMapMissionsStatusTutorialItem>()
      .Add<OpenButtonLevelInfoTutorialItem>()
      .Add<OpenLevelInfoPopup>();
}

}  // namespace qv
