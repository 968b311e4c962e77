#pragma once

#include "map/flow/MapStep.h"

// The steps that place the map's camera, take the map from the player and give it back. Each is over at once.

namespace qv {

// At the level that was just played, or else at the next one.
class SetCameraInNode : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  void Action() override;
};

// The player can look as far as the next gate.
class SetCameraMaxDistance : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  void Action() override;
};

// Neither the nodes nor the buttons of the hub's window take a tap, until the step below.
class DisableCounterButtonsInteractable : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override;
  void Action() override;
};

class EnableCounterButtonsInteractable : public DisableCounterButtonsInteractable {
 public:
  static void Describe(ClassDescription& is);
  void Action() override;
};

// The map can be dragged.
class SetInputsEnable : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  void Action() override;
};

// A place to jump to, or to insert a step behind.
class EndPoint : public FlowAction {
 public:
  static void Describe(ClassDescription& is);
  void Action() override { ActionCompleted(); }
};

}  // namespace qv
