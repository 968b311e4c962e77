#pragma once

#include <deque>
#include <vector>

#include "board/AbstractBoardController.h"

namespace qv {

class AbstractTutorial;

// A board controller that creates a scripted tutorial. The start of the board waits for it.
class TutorialController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  Ref<AbstractTutorial> tutorial;

  void InitComponent() override;
};

// Base class for triggers that start a scripted tutorial once, after a certain event.
class AbstractTutorialTrigger : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<AbstractTutorial> tutorial;
  float delayTime = 0;  // seconds by which the start of the tutorial is delayed

  // Subscribes to the trigger's event.
  virtual void Prepare() = 0;
  void Release() { listening.EndAllOwned(); }

  // Returns true once after the event, and false from then on.
  bool IsTimeToLaunch() { return eventHandled && !std::exchange(triggerLaunched, true); }
  void LaunchTutorial() { Start(LaunchAfterDelay()); }
  bool IsFinished() const;

 protected:
  Owner listening;
  bool eventHandled = false;

 private:
  Routine LaunchAfterDelay();

  Ref<AbstractTutorial> abstractTutorial;
  bool triggerLaunched = false;
};

// A board controller that plays the tutorials of the triggers on the same object, one at a time.
class TutorialTriggerController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  void EachFrame() override;

 private:
  std::vector<Ref<AbstractTutorialTrigger>> tutorialTriggers;
  std::deque<Ref<AbstractTutorialTrigger>> tutorialRequestsQueue;
  Ref<AbstractTutorialTrigger> currentTutorial;
};

// ---- Triggers ----

// Fires when the lasso booster has been used.
class OnBrivoPowerUpUsed : public AbstractTutorialTrigger {
 public:
  static void Describe(ClassDescription& is);
  void Prepare() override;

 private:
  bool canceled = false;
};

class OnFirtMatchTutorialTrigger : public AbstractTutorialTrigger {
 public:
  static void Describe(ClassDescription& is);
  void Prepare() override;
};

class OnInitBoardTutorialTrigger : public AbstractTutorialTrigger {
 public:
  static void Describe(ClassDescription& is);
  void Prepare() override;
};

// For goals whose colours must be collected in a certain order. Fires when the first step of such a goal has
// been completed.
class OnWinCollectSequentialStepTrigger : public AbstractTutorialTrigger {
 public:
  static void Describe(ClassDescription& is);
  void Prepare() override;
};

}  // namespace qv
