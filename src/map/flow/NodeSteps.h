#pragma once

#include "map/flow/MapStep.h"

// Steps of the map's flow that update the nodes and the path.

namespace qv {

class HeroicLevelButton;

// Shows the nodes on maps that have no MapHologramEffect, which would otherwise do this.
class InitNodes : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  void Action() override;

  float delay = 0;
  bool waitForDelay = false;  // if false, the next steps run during the delay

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

// Unlocks the next level, unless it is behind a gate.
class UnlockNextLevelButton : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override;
  void Action() override;
};

// Extends the path to the node that was unlocked.
class AnimatePathDrawer : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override;
  void Action() override;
};

// If the player has reached a gate and can pay for it, moves the camera there and highlights the gate.
class NotificateNextGateCanBeUnlocked : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override;
  void Action() override { Start(PointOut()); }

  float delayBeforeAutoMove = 1.1f;
  float autoMoveSpeed = 30;  // distance along the path per second
  float delayAfterAutoMove = 2;

 private:
  Routine PointOut();
};

// Plays all programmed events that are queued for the map's flow, in parallel.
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
