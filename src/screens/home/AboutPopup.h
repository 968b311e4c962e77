#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

class Label;

// The game's version, and the publisher's pages. The player is asked before one opens in the browser.
class AboutPanelWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);
  static constexpr const char* VERSION_TRANSLATION_KEY = "popup_about_title_version_number";

  void OpenHalvixWebsite() { AskToOpen("halvix_website"); }
  void OpenHalvixTerms() { AskToOpen("halvix_terms"); }
  void OpenHalvixPrivacy() { AskToOpen("halvix_privacy"); }
  void OpenHalvixSupport() { AskToOpen("halvix_support"); }

  // If so, the system tells the player why nothing opens.
  bool IsRestrictedProfile();

  void WindowPreShow(Window& window, bool forward) override;

  Ref<Label> versionNumber;

 private:
  void AskToOpen(const char* link);
};

}  // namespace qv
