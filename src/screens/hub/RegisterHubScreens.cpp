/*
 * Adds the component classes of the hub's window, its counters and the two info popups to the
 * registry that ClassRegistry<Component>::All() returns. A single call to RegisterHubScreens does
 * all of it, and a new component of these screens gets its entry here.
 */
#include "screens/hub/RegisterHubScreens.h"

#include "platform/describe/ClassRegistry.h"
#include "screens/hub/counters/CurrencyCounters.h"
#include "screens/hub/counters/LivesUIController.h"
#include "screens/hub/gate/GatePopup.h"
#include "screens/hub/gate/GateRows.h"
#include "screens/hub/level_info/LevelInfoPopup.h"
#include "screens/hub/level_info/LevelInfoRewards.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/BrivoBayWindowLogic.h"
#include "screens/hub/window/ChapterSelector.h"
#include "screens/hub/window/HubMissions.h"
#include "screens/hub/window/HubPromotions.h"
#include "screens/hub/window/Motivator.h"

namespace qv {

void RegisterHubScreens() {
  auto& components = ClassRegistry<Component>::All();
  components.Add<BrivoBayWindow>().Add<BrivoBayWindowLogic>();
  components.Add<ChapterSelector>().Add<PaginationController>();
  components.Add<HubMissions>().Add<HubPromotions>().Add<Motivator>();
  components.Add<LivesUIController>().Add<GemsUIController>().Add<MemoryShardUIController>();

  components.Add<LevelInfoPopUpWindowView>().Add<LevelInfoPopUpWindowConfigurator>();
  components.Add<LevelInfoWindowLogic>().Add<LevelInfoRewardContainer>().Add<LevelInfoRewardState>();

  // The configurator and the logic of this popup both look up the view on their own object, so the
  // three classes belong together. CheckBoxGoals shows the popup's two goals.
  components.Add<HeroicMemoryInfoPopUpWindowView>().Add<HeroicMemoryInfoPopUpWindowConfigurator>();
  components.Add<HeroicMemoryInfoWindowLogic>().Add<CheckBoxGoals>();

  // Not used by the game yet.
  components.Add<HeroicMemoryLevelUI>().Add<HeroicMemoryLevelUIIcon>();
}

}  // namespace qv
