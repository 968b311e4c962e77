#pragma once

#include <array>
#include <optional>
#include <string>

#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Label;
class Sprite;
class TutorialButton;
class TutorialPanelWindowLogic;

// The contents of a tutorial popup, passed as its only parameter.
struct UITutorialViewConfiguration {
  std::optional<std::string> text;  // localisation key; an empty one hides the panel
  bool hasContinueButton = false;
  std::array<std::string, 2> itemBundle;  // a template to show, and its bundle

  // ---- The hand, and the hole in the dark overlay ----
  bool hasHoleOrHandHelper = false;
  vec3 handViewportPosition{0};
  bool hideHand = false;
  bool hideHole = false;
  vec2 handHoleFactorScale{1, 1};
  float handRotation = 0;
  vec2 fingertip{0, 0};  // relative to the centre of the hole

  // ---- The lifted button ----
  bool activateTutorialButtonOnInit = false;
  std::string tutorialButtonId;
  bool tutorialButtonIgnoreButtonAction = false;  // the player can continue without pressing it
  int tutorialButtonIdIndex = 0;
  bool tutorialButton_hasHandHelper = false;
  vec2 tutorialButton_handOffsetPosition{1, 1};
  float tutorialButton_handRotation = 0;
};

// A popup that explains a screen. It shows a text, a hand that points into a hole in the dark overlay and,
// optionally, a real button of that screen, lifted above the overlay.
class UITutorialViewConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
  void WhenStarted() override;
  void EachFrame() override;

  // ---- The hand ----
  void ShowHandHelper(vec3 handViewportPosition, bool hideHand, bool hideHole, vec2 handHoleFactorScale,
                      float rotation);
  void MoveHandHelper(vec3 handViewportPosition);
  void HideHandHelper();
  void ScaleHandHole(vec2 scaleFactor);
  void SetZRotationHandContent(float rotation);
  void AutoStopHelperHand();

  // ---- The lifted button ----
  // Lifts the button. Closes the popup if the button is missing or can't be pressed.
  void ActivateTutorialButton();
  TutorialButton* GetTutorialButton() const { return tutorialButton.Get(); }
  vec3 GetTutorialButtonHandViewportPosition(const TutorialButton* button) const;
  void HideFillForButtons();

  void LoadItem();
  void ClosePopup();
  TutorialPanelWindowLogic* GetTutorialPanelWindowLogic() const;

  Ref<Label> tutorialText;
  Ref<SceneObject> tutorialTextPanel;
  Ref<SceneObject> continueButton;
  Ref<SceneObject> shade;  // the dark overlay without a hole; hidden while the hole is shown
  Ref<SceneObject> handPlaceholder;
  Ref<SceneObject> handGameObject;
  Ref<SceneObject> handContent;  // the part of the hand that is rotated
  Ref<SceneObject> handHoleImage;
  const Sprite* longHole = nullptr;  // sprite for holes that are wider than high
  Ref<SceneObject> itemTransform;
  Ref<SceneObject> fillForButtonsContent;
  bool handStopAfterTouch = false;
  float handAutoStartTime = 5;  // seconds until a hidden hand returns

 protected:
  void Configure(const UITutorialViewConfiguration& wanted);
  void ShowText(const std::string& key);

 private:
  Routine ShowHandAgain();

  UITutorialViewConfiguration shown;
  Ref<TutorialButton> tutorialButton;
  bool helperHandPlaying = false;
};

// Returns the viewport position of an object in a window, from (0,0) to (1,1). The offset is in the same
// units.
vec3 ViewportPointInWindows(const SceneObject& object, vec2 offset = {0, 0});

}  // namespace qv
