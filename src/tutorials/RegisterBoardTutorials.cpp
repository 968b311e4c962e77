/*
 * Adds the component classes of the tutorials on the board to the shared component registry, and
 * two of those classes also to the table of layout controllers. The registry entries are made
 * without a condition, whereas a layout entry carries one that looks up the current tutorial state
 * when it is called. The additions don't read one another's results.
 */
#include "tutorials/RegisterBoardTutorials.h"

#include "app/QVManager.h"
#include "board/layout/LayoutControllers.h"
#include "platform/describe/ClassRegistry.h"
#include "tutorials/board/LinkAndDestroyTutorialHelper.h"
#include "tutorials/board/TutorialBoardController.h"
#include "tutorials/board/TutorialBoardTilesLayerController.h"
#include "tutorials/board/TutorialEmptyLayer.h"
#include "tutorials/board/TutorialGameUIController.h"
#include "tutorials/board/TutorialHandController.h"
#include "tutorials/board/TutorialWorldRepresentationController.h"
#include "tutorials/levelitems/BoardItems.h"
#include "tutorials/levelitems/CharacterItems.h"
#include "tutorials/levelitems/PowerUpItems.h"
#include "tutorials/manager/TutorialsItemsGenerator.h"
#include "tutorials/scripted/AbstractTutorial.h"
#include "tutorials/scripted/TutorialMatch.h"
#include "tutorials/scripted/TutorialTriggers.h"

namespace qv {

namespace {

// Registers a layout controller that is only created while tutorials are enabled.
template <class Controller>
void AddScriptedTutorialsToLayouts(const std::string& id) {
  // The setup function ignores the controller and both other arguments, so the controller gets
  // nothing from the layout through it.
  layout::LayoutControllers::All().Add<Controller>(
      id, [](Controller&, const auto&, const auto&) {},
      [](const auto&) {
        // This runs when the condition is called, not at registration, so registering doesn't need
        // a QVManager. A missing manager or generator counts as disabled, and the order of the
        // checks keeps a null pointer from being followed.
        const QVManager* root = QVManager::Current();
        return root && root->tutorialsItemsGenerator && root->tutorialsItemsGenerator->active;
      });
}

}  // namespace

void RegisterBoardTutorials() {
  // This must stay a reference: a copy would receive the entries and be lost at the end of the
  // function.
  ClassRegistry<Component>& components = ClassRegistry<Component>::All();
  components.Add<LinkAndDestroyTutorialHelper>();
  components.Add<TutorialBoardController>();
  components.Add<TutorialTileLayer>();
  components.Add<TutorialBoardTilesLayerController>();
  components.Add<TutorialEmptyLayer>();
  components.Add<TutorialGameUIController>();
  components.Add<TutorialHandController>();
  components.Add<TutorialWorldRepresentationController>();

  components.Add<TutorialInfo>();
  components.Add<TutorialMatch>();
  // This class and TutorialTriggerController get a second entry below, in the layout table. The
  // entry here has no condition, so it exists even while tutorials are disabled.
  components.Add<TutorialController>();
  components.Add<TutorialTriggerController>();
  components.Add<OnWinCollectSequentialStepTrigger>();

  // The class is a template argument, so nothing is picked up automatically: a new item needs its
  // own Add call.
  components.Add<MatchWrapperTutorialItem>();
  components.Add<MatchBoardTutorialItem>();
  components.Add<LockBoardTutorialItem>();
  components.Add<UnlockBoardTutorialItem>();
  components.Add<HighlightTilesTutorialItem>();
  components.Add<HighlightMissionTileTutorialItem>();
  components.Add<SetBoardExtenderDestroyTilesTutorialItem>();
  components.Add<HighlightCharacterTutorialItem>();
  components.Add<DarkenCharacterTutorialItem>();
  components.Add<SetCharacterActionCountTutorialItems>();
  components.Add<SetCharacterDestroyTilesTutorialItem>();
  components.Add<SetPowerUpAmountTutorialItem>();
  components.Add<ActivatePowerUpTutorialItem>();
  components.Add<LockPowerUpTutorialItem>();
  components.Add<PowerUpDeactivateInfiniteModeTutorialItem>();
  components.Add<FinishTutorialItem>();
  components.Add<PowerUpPushedTutorialItem>();
  components.Add<PowerUpUseTutorialItem>();
  components.Add<BrivoPowerUpUseTutorialItem>();

  // The ids are spelled out instead of derived from the class names, so renaming a class doesn't
  // change its id.
  AddScriptedTutorialsToLayouts<TutorialController>("QVTutorialController");
  AddScriptedTutorialsToLayouts<TutorialTriggerController>("QVTutorialTriggerController");

  // Not used by the game yet, only by the developers' scenes and tutorials.
  components.Add<TutorialPowerUp>()
      .Add<OnBrivoPowerUpUsed>()
      .Add<OnFirtMatchTutorialTrigger>()
      .Add<OnInitBoardTutorialTrigger>()
      .Add<LockAllAndUnlockTilesTutorialItem>()
      .Add<DarkenTilesTutorialItem>()
      .Add<ConnectionSpawnerConnectTilesActivationTutorialItem>()
      .Add<WaitForDestroyEffectTutorialItem>()
      .Add<SetCharacterTurnTutorialItem>()
      .Add<PowerUpsInputLockItem>()
      .Add<PowerUpsInputUnlockItem>()
      .Add<CommonPowerUpPushedTutorialItem>()
      .Add<LockBrivoPowerUpTutorialItem>();
}

}  // namespace qv
