#pragma once

#include <vector>

#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

// The two simple popups in which the guide speaks: one over a board, one on a map.

namespace qv {

class Image;
class Label;

// The guide's speech bubble. It shows two texts, which are already localised: what the guide says, and a
// note. Either may be empty.
class GuideViewConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  static constexpr int TUTORIAL_TEXT_PARAM_INDEX = 0;
  static constexpr int SECONDARY_TUTORIAL_TEXT_PARAM_INDEX = 1;

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<Label> tutorialText;
  Ref<SceneObject> secondaryTutorialTextContainer;
  Ref<Label> secondaryTutorialText;
  Ref<Image> m7vzPanelImage;
  Ref<SceneObject> m7vzCharacterGameObject;
};

// The popup over a board. Its parameters are the guide's text, the note, and three optional flags: whether
// there is a continue button, whether the background is dark, and whether a pointing hand is shown. The
// popup's buttons are handled by a TutorialPanelWindowLogic.
class TutorialViewConfigurator : public GuideViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  static constexpr int HAS_CONTINUE_BUTTON_PARAM_INDEX = 2;
  // Darkens everything except the boosters, and doesn't block touches.
  static constexpr int DARK_BACK_PARAM_INDEX = 3;
  static constexpr int HELPER_HAND_PARAM_INDEX = 4;

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<Image> background;  // blocks touches
  std::vector<Ref<SceneObject>> darkBackgroundPowerup;
  Ref<SceneObject> helperHand;
  Ref<SceneObject> continueButton;
};

class MapTutorialViewConfigurator : public GuideViewConfigurator {
 public:
  static void Describe(ClassDescription& is);
};

class MapTutorialPanelWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  // Key in the preferences. Its value is not 0 if another message follows the current one.
  static constexpr const char* CURRENT_TUTORIAL = "CurrentTutorial";
  // Raised when a popup has closed and another message follows.
  inline static Event<> OnTutorialNextStep;

  void Continue();
  void WindowHidden(Window& window) override;
};

}  // namespace qv
