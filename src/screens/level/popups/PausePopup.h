#pragma once

#include "screens/home/OptionsPopup.h"
#include "screens/level/popups/GamePanelWindowLogic.h"

namespace qv {

// Selects the panel in the same way as the options popup.
class PausePanelWindowConfigurator : public OptionsWindowConfigurator {
 public:
  static void Describe(ClassDescription& is);
};

// Pauses the level while it is open. Retry and Exit keep the level paused and open a confirmation dialog.
// Closing the popup in any other way resumes the level. The toggles are a SettingSwitches component.
class PausePanelWindowLogic : public GamePanelWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void WindowPreShow(Window& window, bool forward) override;
  void WindowPreHide(Window& window, bool forward) override;

  void Continue() { ExitButton(); }
  // Restarts without confirmation as long as no move has been made.
  void Retry() override;
  void Exit() override;

  // Localisation keys for the message of the confirmation dialog.
  std::string lifeConsumedText;
  std::string noLifeConsumedText;

 protected:
  void DoRetry() override;
  void DoExit() override { Ask(WindowContext::Dialog_QuitLevel); }

 private:
  void Ask(WindowContext question) const;
};

}  // namespace qv
