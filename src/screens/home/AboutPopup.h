#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

class Label;

// Shows the game's version and links to the publisher's pages. The player has to confirm before a link opens
// in the browser.
class AboutPanelWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);
  static constexpr const char* VERSION_TRANSLATION_KEY = "popup_about_title_version_number";

  void OpenHalvixWebsite() { AskToOpen("halvix_website"); }
  void OpenHalvixTerms() { AskToOpen("halvix_terms"); }
  void OpenHalvixPrivacy() { AskToOpen("halvix_privacy"); }
  void OpenHalvixSupport() { AskToOpen("halvix_support"); }

  // Checks whether the user profile forbids external links. If so, a system dialog explains this to the
  // player.
  bool IsRestrictedProfile();

  void WindowPreShow(Window& window, bool forward) override;

  Ref<Label> versionNumber;

 private:
  void AskToOpen(const char* link);
};

}  // namespace qv
