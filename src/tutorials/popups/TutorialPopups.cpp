/*
 * Fills the guide's popups from the numbered parameters they are opened with, and handles closing
 * the one on a map. The base configurator writes the two texts and hides the parts that would
 * surround an empty one; the board popup runs that step first and then applies its optional flags.
 * The map popup adds no parameters of its own. Its logic closes it through the window manager, and
 * once it is hidden, a stored preference decides whether listeners are told to show the next
 * message.
 */
#include "tutorials/popups/TutorialPopups.h"

#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "platform/storage/Preferences.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void GuideViewConfigurator::Describe(ClassDescription& is) {
  is.Field("tutorialText", &GuideViewConfigurator::tutorialText);
  is.Field("secondaryTutorialTextContainer", &GuideViewConfigurator::secondaryTutorialTextContainer);
  is.Field("secondaryTutorialText", &GuideViewConfigurator::secondaryTutorialText);
  is.Field("m7vzPanelImage", &GuideViewConfigurator::m7vzPanelImage);
  is.Field("m7vzCharacterGameObject", &GuideViewConfigurator::m7vzCharacterGameObject);
}

void GuideViewConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  // A missing parameter counts as an empty text, so the label never keeps the words of an earlier
  // configuration. The result tells the caller whether there is anything to show.
  const auto show = [&](int index, Label& label) {
    const auto* text = configuration.Find<std::string>(index);
    label.text = text ? *text : "";
    return !label.text.empty();
  };
  // Without any parameters the bubble stays as it was laid out. With an empty first text and the
  // note "Tap here", the bubble, its panel and the character disappear and only the note remains.
  if (tutorialText && !configuration.parameters.empty()) {
    const bool speaks = show(TUTORIAL_TEXT_PARAM_INDEX, *tutorialText);
    tutorialText->SetEnabled(speaks);
    if (m7vzPanelImage) m7vzPanelImage->SetEnabled(speaks);
    if (m7vzCharacterGameObject) m7vzCharacterGameObject->SetActive(speaks);
  }
  if (secondaryTutorialText && secondaryTutorialTextContainer)
    secondaryTutorialTextContainer->SetActive(
        show(SECONDARY_TUTORIAL_TEXT_PARAM_INDEX, *secondaryTutorialText));
}

void TutorialViewConfigurator::Describe(ClassDescription& is) {
  is.Extends<GuideViewConfigurator>();
  is.Named("TutorialViewConfigurator");
  is.Field("background", &TutorialViewConfigurator::background);
  is.Field("darkBackgroundPowerup", &TutorialViewConfigurator::darkBackgroundPowerup);
  is.Field("helperHand", &TutorialViewConfigurator::helperHand);
  is.Field("continueButton", &TutorialViewConfigurator::continueButton);
}

void TutorialViewConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  GuideViewConfigurator::DynamicConfigure(configuration);
  // Falls back to the given default if the flag was not passed, so callers can leave out trailing
  // parameters.
  const auto flag = [&](int index, bool usually) {
    const bool* given = configuration.Find<bool>(index);
    return given ? *given : usually;
  };
  // With only a text passed, canContinue is true and isDark is false, so the background blocks
  // touches. Passing true for both keeps the button but lets touches through.
  const bool canContinue = flag(HAS_CONTINUE_BUTTON_PARAM_INDEX, true);
  const bool isDark = flag(DARK_BACK_PARAM_INDEX, false);
  if (continueButton) continueButton->SetActive(canContinue);
  for (const Ref<SceneObject>& overlay : darkBackgroundPowerup) overlay->SetActive(isDark);
  // A popup without a continue button waits for a move, so touches must reach the board.
  if (background) background->blocksTouch = canContinue && !isDark;
  if (helperHand) helperHand->SetActive(flag(HELPER_HAND_PARAM_INDEX, false));
}

void MapTutorialViewConfigurator::Describe(ClassDescription& is) {
  is.Extends<GuideViewConfigurator>();
  is.Named("MapTutorialViewConfigurator");
}

void MapTutorialPanelWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("MapTutorialPanelWindowLogic");
  is.Method("Continue", &MapTutorialPanelWindowLogic::Continue);
}

void MapTutorialPanelWindowLogic::Continue() { WindowManager::Instance()->Back(true, ExecuteIfReady); }

void MapTutorialPanelWindowLogic::WindowHidden(Window& window) {
  QuorvaneWindowLogic::WindowHidden(window);
  // Checked only after the popup is hidden, so a listener can open the next message without
  // meeting this one.
  if (window.Id() == WindowId::MapTutorialPopup && Preferences::All().GetInt(CURRENT_TUTORIAL) != 0)
    OnTutorialNextStep();
}

}  // namespace qv
