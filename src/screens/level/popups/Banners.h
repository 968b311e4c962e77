#pragma once

#include "levelflow/ILevelInterface.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

// The two popups that pass by themselves: before play, and when it is won.

namespace qv {

class Label;
class TargetGoalUIWrapper;

// Lists the board's goals for a moment. The level begins when it closes.
class ObjectivePanelWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<>& OnObjectivePanelClosed = ILevelInterface::OnObjectivePanelClosed;

  void WindowPreShow(Window& window, bool forward) override;
  void WindowAnimationEnded(Window& window, GUIAnimationContext context) override;
  void WindowPreHide(Window& window, bool forward) override;

  // Closes it without the wait.
  void OnObjectiveAnimationOut();

  Ref<TargetGoalUIWrapper> goalConfigurator;
  float waitTime = 0;  // seconds from the end of its entry

 private:
  Routine CloseSoon();

  bool isQuitting = false;
};

// Says what the player has achieved.
class FreeFallViewConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration&) override;

  Ref<Label> goalCompletedText;
};

// Shows that while the free fall begins, and calls the planet's robot to celebrate.
class FreeFallPanelWindowLogic : public WindowLogic {
 public:
  static constexpr const char* kr6WinAnimationPath = "templates/WinCelebration/KR6 - Win Celebration";
  static constexpr const char* j6w3WinAnimationPath = "templates/WinCelebration/J6W3 - Win Celebration";
  static void Describe(ClassDescription& is);

  void WindowPreShow(Window& window, bool forward) override;
  void WindowAnimationEnded(Window& window, GUIAnimationContext context) override;

  float waitTime = 0;                    // seconds from the end of its entry
  Ref<SceneObject> celebrationInstance;  // ends by itself

 private:
  Routine CloseSoon();
};

}  // namespace qv
