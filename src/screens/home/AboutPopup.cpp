/*
 * Fills in the version and puts a question before each link. A link button passes an id to
 * AskToOpen, which stops if the profile is restricted and otherwise opens the Dialog_ExitApp
 * question. The page itself is opened by DialogPanelWindowLogic, which looks up the id after a
 * yes.
 */
#include "screens/home/AboutPopup.h"

#include "app/QVManager.h"
#include "core/texts/Localization.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "platform/services/Permissions.h"
#include "ui/localisation/Localize.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void AboutPanelWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("AboutPanelWindowLogic");
  is.Field("versionNumber", &AboutPanelWindowLogic::versionNumber);
  is.Method("OpenHalvixWebsite", &AboutPanelWindowLogic::OpenHalvixWebsite);
  is.Method("OpenHalvixTerms", &AboutPanelWindowLogic::OpenHalvixTerms);
  is.Method("OpenHalvixPrivacy", &AboutPanelWindowLogic::OpenHalvixPrivacy);
  is.Method("OpenHalvixSupport", &AboutPanelWindowLogic::OpenHalvixSupport);
}

void AboutPanelWindowLogic::WindowPreShow(Window& window, bool forward) {
  Localize::Show(versionNumber, VERSION_TRANSLATION_KEY, QVManager::Version());
  QuorvaneWindowLogic::WindowPreShow(window, forward);
}

// A result of true has a side effect, the system dialog, so call this once per press and not as a
// plain query.
bool AboutPanelWindowLogic::IsRestrictedProfile() {
  Permissions& system = GetWorld().Get<Permissions>();
  if (!system.IsRestrictedProfile()) return false;
  system.Show(this, {Localization::Get("restriction_open_external_link_title"),
                     Localization::Get("restriction_open_external_message"), Localization::Get("ok"), ""});
  return true;
}

// The link has to be one of the names in LINKS in DialogPopup.cpp. With another id, the question
// would still appear, but a yes would open nothing.
void AboutPanelWindowLogic::AskToOpen(const char* link) {
  if (IsRestrictedProfile()) return;
  WindowManager::Instance()->NavigateTo(WindowId::DialogPopup,
                                        WindowViewConfiguration::In(WindowContext::Dialog_ExitApp, link),
                                        ExecuteIfReady);
}

}  // namespace qv
