#pragma once

#include "map/flow/MapStep.h"

// Steps of the map's flow that position the camera, and disable and enable the player's input. Each of them
// finishes immediately.

namespace qv {

// Moves the camera to the level that was just played or, if the player comes from the hub's table, to the
// next one. A level that was set with BrivoBayFSM::LockEndNodePosition takes precedence.
class SetCameraInNode : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  void Action() override;
};

// Lets the player move the camera as far as the next gate.
class SetCameraMaxDistance : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  void Action() override;
};

// Disables the map's nodes and the buttons of the hub's window. EnableCounterButtonsInteractable enables them
// again.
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

// Enables the buttons of all windows if FlowAction::LockInput has disabled them, and releases one lock of
// MapController::DisableInput.
class SetInputsEnable : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  void Action() override;
};

// Does nothing. The flow can jump to this step, and other steps can be inserted after it.
class EndPoint : public FlowAction {
 public:
  static void Describe(ClassDescription& is);
  void Action() override { ActionCompleted(); }
};

}  // namespace qv
