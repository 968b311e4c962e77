/*
 * Adds the component classes of the home screen to the registry that
 * ClassRegistry<Component>::All() returns, in a single call to RegisterHome.
 */
#include "screens/home/RegisterHome.h"

#include "platform/describe/ClassRegistry.h"
#include "screens/home/AboutPopup.h"
#include "screens/home/AgeConfirmWindow.h"
#include "screens/home/GPGSButtons.h"
#include "screens/home/HomeMainWindow.h"
#include "screens/home/OptionsPopup.h"
#include "screens/home/SmallControls.h"

namespace qv {

void RegisterHome() {
  // Has to be a reference: with a plain auto, the classes would go into a local copy that is lost
  // on return.
  auto& components = ClassRegistry<Component>::All();
  components.Add<AgeConfirmWindowLogic>().Add<AcceptTerms>();
  components.Add<HomeMainWindow>().Add<CalmHomePace>();
  components.Add<HowToPlayPanelWindowLogic>().Add<AboutPanelWindowLogic>();
  components.Add<OptionsWindowConfigurator>().Add<OptionsWindowLogic>().Add<SettingSwitches>();
  components.Add<GPGSButtons>().Add<AchievementBadge>();
  components.Add<CodeVersion>().Add<CoinsCounterController>();

  // Not used by the game yet.
  components.Add<BackToGalaxyButton>().Add<ItemQuantityText>();
}

}  // namespace qv
