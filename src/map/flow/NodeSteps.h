#pragma once

#include "map/flow/MapStep.h"

// The steps that bring the map's nodes and its path up to date.

namespace qv {

class HeroicLevelButton;

// Lets the nodes grow, on a map that has no reveal to do so.
class InitNodes : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  void Action() override;

  float delay = 0;
  bool waitForDelay = false;  // else the next steps run meanwhile

 private:
  Routine Launch();
};

// Shows the stars of the level that was just won.
class UpdateLastPlayedLevelButton : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override;
  void Action() override;
};

// Opens the level behind it, unless a gate bars that.
class UnlockNextLevelButton : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override;
  void Action() override;
};

// Lets the path grow to the node that was unlocked.
class AnimatePathDrawer : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override;
  void Action() override;
};

// Points out the gate before which the player stands, if they can pay for it.
class NotificateNextGateCanBeUnlocked : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override;
  void Action() override { Start(PointOut()); }

  float delayBeforeAutoMove = 1.1f;
  float autoMoveSpeed = 30;  // along the path, a second
  float delayAfterAutoMove = 2;

 private:
  Routine PointOut();
};

// Plays the map's events that are due, all at once.
class MapAnimation : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override;
  void Action() override;

 private:
  void HandleOnActionCompleted(const std::string& key);

  std::vector<std::string> animationsPlaying;
};

}  // namespace qv
