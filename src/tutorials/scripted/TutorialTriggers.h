#pragma once

#include <deque>
#include <vector>

#include "board/AbstractBoardController.h"

namespace qv {

class AbstractTutorial;

// Below a board: makes a scripted lesson, for which the board's start waits.
class TutorialController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  Ref<AbstractTutorial> tutorial;

  void InitComponent() override;
};

// Makes a scripted lesson when something has happened, once.
class AbstractTutorialTrigger : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<AbstractTutorial> tutorial;
  float delayTime = 0;  // seconds from its turn to the lesson

  // It listens, and no more.
  virtual void Prepare() = 0;
  void Release() { listening.EndAllOwned(); }

  // True once, after its event.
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

// Below a board, beside triggers: lets their lessons come one at a time.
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

// ---- The kinds of trigger ----

// The linking booster has done its work.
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

// The first step of a goal whose colours come in turn is done.
class OnWinCollectSequentialStepTrigger : public AbstractTutorialTrigger {
 public:
  static void Describe(ClassDescription& is);
  void Prepare() override;
};

}  // namespace qv
