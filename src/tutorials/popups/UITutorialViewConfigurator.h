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

// All that a lesson's popup shows; its only parameter.
struct UITutorialViewConfiguration {
  std::optional<std::string> text;  // a key; an empty one hides the panel
  bool hasContinueButton = false;
  std::array<std::string, 2> itemBundle;  // a template to show, and its bundle

  // ---- The hand, and the hole in the shade ----
  bool hasHoleOrHandHelper = false;
  vec3 handViewportPosition{0};
  bool hideHand = false;
  bool hideHole = false;
  vec2 handHoleFactorScale{1, 1};
  float handRotation = 0;
  vec2 fingertip{0, 0};  // as seen from the hole's middle

  // ---- The button that is lifted ----
  bool activateTutorialButtonOnInit = false;
  std::string tutorialButtonId;
  bool tutorialButtonIgnoreButtonAction = false;  // the player may go on without pressing it
  int tutorialButtonIdIndex = 0;
  bool tutorialButton_hasHandHelper = false;
  vec2 tutorialButton_handOffsetPosition{1, 1};
  float tutorialButton_handRotation = 0;
};

// The popup in which a lesson explains a screen: a sentence, a hand that points into a spotlight (a hole in
// the shade), and perhaps a real button of that screen, lifted above it.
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
  // Closes the popup if there is none to lift.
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
  Ref<SceneObject> shade;  // covers all while there is no hole
  Ref<SceneObject> handPlaceholder;
  Ref<SceneObject> handGameObject;
  Ref<SceneObject> handContent;  // turns with the hand
  Ref<SceneObject> handHoleImage;
  const Sprite* longHole = nullptr;  // the hole's picture when it is longer than high
  Ref<SceneObject> itemTransform;
  Ref<SceneObject> fillForButtonsContent;
  bool handStopAfterTouch = false;
  float handAutoStartTime = 5;  // seconds after which a stopped hand is back

 protected:
  void Configure(const UITutorialViewConfiguration& wanted);
  void ShowText(const std::string& key);

 private:
  Routine ShowHandAgain();

  UITutorialViewConfiguration shown;
  Ref<TutorialButton> tutorialButton;
  bool helperHandPlaying = false;
};

// Where a place of the windows lies on the screen, from (0,0) to (1,1).
vec3 ViewportPointInWindows(const SceneObject& object, vec2 offset = {0, 0});

}  // namespace qv
