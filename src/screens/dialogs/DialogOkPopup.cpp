/*
 * Shows a title and a message with a single button that goes back. The texts normally come from
 * the window's first two parameters. In the DialogOk_PowerUpBought context, the two keys
 * configured on the component are used instead.
 */
#include "screens/dialogs/DialogOkPopup.h"

#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "ui/localisation/Localize.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void DialogOkViewConfigurator::Describe(ClassDescription& is) {
  is.Named("DialogOkViewConfigurator");
  is.Field("dialogUpperText", &DialogOkViewConfigurator::dialogUpperText);
  is.Field("dialogText", &DialogOkViewConfigurator::dialogText);
  is.Field("key_title_DialogOk_PowerUpBought", &DialogOkViewConfigurator::key_title_DialogOk_PowerUpBought);
  is.Field("key_msg_DialogOk_PowerUpBought", &DialogOkViewConfigurator::key_msg_DialogOk_PowerUpBought);
}

void DialogOkViewConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  constexpr std::size_t TITLE_TEXT_PARAM_INDEX = 0, DESCRIPTION_TEXT_PARAM_INDEX = 1;
  // Returns a copy of the text, or an empty string if there is no such parameter, so a caller may
  // leave out the message or both texts.
  const auto given = [&](std::size_t place) {
    const std::string* text = configuration.Find<std::string>(place);
    return text ? *text : "";
  };
  // In this context the parameters aren't read at all, so texts passed along with it have no
  // effect.
  const bool isBought = configuration.Context == WindowContext::DialogOk_PowerUpBought;
  Localize::Show(dialogUpperText,
                 isBought ? key_title_DialogOk_PowerUpBought : given(TITLE_TEXT_PARAM_INDEX));
  Localize::Show(dialogText, isBought ? key_msg_DialogOk_PowerUpBought : given(DESCRIPTION_TEXT_PARAM_INDEX));
}

void DialogOkPanelWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("DialogOkPanelWindowLogic");
  is.Method("YesButtonAction", &DialogOkPanelWindowLogic::YesButtonAction);
}

// Only goes back. The button reports nothing to whoever opened the window.
void DialogOkPanelWindowLogic::YesButtonAction() { WindowManager::Instance()->Back(true, ExecuteIfReady); }

}  // namespace qv
