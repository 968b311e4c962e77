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
  // The item on the same object sets itemId when it is created. This launcher may be created first and fire
  // before that, so wait until the end of the frame.
  if (itemId.empty() && Object().Find<AbstractTutorialItem>()) co_await EndOfFrame();
  if (itemId.empty()) co_return;
  while (!GetTutorialManager() || !GetTutorialManager()->HasRegisters()) co_await EndOfFrame();
  GetTutorialManager()->PlayTutorialItemId(itemId);
}

}  // namespace qv
