#pragma once

#include <vector>

#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

// The two plain popups in which the guide speaks: over a board, and on a map.

namespace qv {

class Image;
class Label;

// The guide's speech bubble. It shows two texts as they are given: what he says, and a note. Either may be
// empty.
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

// Over a board. Three flags may follow the texts; its logic is a TutorialPanelWindowLogic.
class TutorialViewConfigurator : public GuideViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  static constexpr int HAS_CONTINUE_BUTTON_PARAM_INDEX = 2;
  static constexpr int DARK_BACK_PARAM_INDEX = 3;  // darkens all but the boosters, and lets touches through
  static constexpr int HELPER_HAND_PARAM_INDEX = 4;

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<Image> background;  // catches touches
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

  // The preference that is not 0 while a message has a further step.
  static constexpr const char* CURRENT_TUTORIAL = "CurrentTutorial";
  // The popup of such a message has hidden.
  inline static Event<> OnTutorialNextStep;

  void Continue();
  void WindowHidden(Window& window) override;
};

}  // namespace qv
