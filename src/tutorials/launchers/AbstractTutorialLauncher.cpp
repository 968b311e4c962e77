#include "tutorials/launchers/AbstractTutorialLauncher.h"

#include "platform/describe/Describe.h"
#include "tutorials/items/AbstractTutorialItem.h"
#include "tutorials/manager/TutorialsManager.h"

namespace qv {

void AbstractTutorialLauncher::Describe(ClassDescription& is) {
  is.Field("itemId", &AbstractTutorialLauncher::itemId);
  is.Field("timeToLaunch", &AbstractTutorialLauncher::timeToLaunch);
}

TutorialsManager* AbstractTutorialLauncher::GetTutorialManager() { return TutorialsManager::Current(); }

Routine AbstractTutorialLauncher::PlayWhenRegistered() {
  // It may stand before its item on the same object, and fire while that is yet to be created.
  if (itemId.empty() && Object().Find<AbstractTutorialItem>()) co_await EndOfFrame();
  if (itemId.empty()) co_return;
  while (!GetTutorialManager() || !GetTutorialManager()->HasRegisters()) co_await EndOfFrame();
  GetTutorialManager()->PlayTutorialItemId(itemId);
}

}  // namespace qv
