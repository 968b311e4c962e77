#pragma once

#include "screens/home/OptionsPopup.h"
#include "screens/level/popups/GamePanelWindowLogic.h"

namespace qv {

// Chooses between the panel with the switches and the plain one, as the options do.
class PausePanelWindowConfigurator : public OptionsWindowConfigurator {
 public:
  static void Describe(ClassDescription& is);
};

// The level stands still while it is open. Retry and Exit leave it so and hand over to the dialog that asks
// once more; closed in any other way, it lets play go on. Its switches are a SettingSwitches.
class PausePanelWindowLogic : public GamePanelWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void WindowPreShow(Window& window, bool forward) override;
  void WindowPreHide(Window& window, bool forward) override;

  void Continue() { ExitButton(); }
  // Without a question, as long as no move has been made.
  void Retry() override;
  void Exit() override;

  // The keys of what the dialog says.
  std::string lifeConsumedText;
  std::string noLifeConsumedText;

 protected:
  void DoRetry() override;
  void DoExit() override { Ask(WindowContext::Dialog_QuitLevel); }

 private:
  void Ask(WindowContext question) const;
};

}  // namespace qv
