#pragma once

#include "levelflow/ILevelInterface.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

// Two popups that close by themselves: one before play starts, and one after a win.

namespace qv {

class Label;
class TargetGoalUIWrapper;

// Briefly lists the board's goals. The level starts when the popup closes.
class ObjectivePanelWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<>& OnObjectivePanelClosed = ILevelInterface::OnObjectivePanelClosed;

  void WindowPreShow(Window& window, bool forward) override;
  void WindowAnimationEnded(Window& window, GUIAnimationContext context) override;
  void WindowPreHide(Window& window, bool forward) override;

  // Closes the popup immediately.
  void OnObjectiveAnimationOut();

  Ref<TargetGoalUIWrapper> goalConfigurator;
  float waitTime = 0;  // seconds to wait after the entry animation

 private:
  Routine CloseSoon();

  bool isQuitting = false;
};

// Shows a text about the goals that the player has completed.
class FreeFallViewConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration&) override;

  Ref<Label> goalCompletedText;
};

// The popup at the start of the free fall, the fireworks after a win. Also lets the planet's robot celebrate.
class FreeFallPanelWindowLogic : public WindowLogic {
 public:
  static constexpr const char* kr6WinAnimationPath = "templates/WinCelebration/KR6 - Win Celebration";
  static constexpr const char* j6w3WinAnimationPath = "templates/WinCelebration/J6W3 - Win Celebration";
  static void Describe(ClassDescription& is);

  void WindowPreShow(Window& window, bool forward) override;
  void WindowAnimationEnded(Window& window, GUIAnimationContext context) override;

  float waitTime = 0;                    // seconds to wait after the entry animation
  Ref<SceneObject> celebrationInstance;  // destroys itself

 private:
  Routine CloseSoon();
};

}  // namespace qv
