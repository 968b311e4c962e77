#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Label;

// A message with one button. Its parameters are the title and the message, each a localisation key or plain
// text.
class DialogOkViewConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<Label> dialogUpperText;
  Ref<Label> dialogText;
  std::string key_title_DialogOk_PowerUpBought = "dialogok_powerupbought_title";
  std::string key_msg_DialogOk_PowerUpBought = "dialogok_powerupbought_message";
};

class DialogOkPanelWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void YesButtonAction();
};

}  // namespace qv
