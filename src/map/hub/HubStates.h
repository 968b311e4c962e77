#pragma once

#include "core/FSM.h"

namespace qv {

class BrivoBayFSM;
class Camera;

// Base class for the four states of the hub: table, loading, planet and unloading, which leads back to the
// table.
class HubState : public FSM::FSMState {
 public:
  void Init() override;

 protected:
  BrivoBayFSM* myOwner = nullptr;
};

// The player chooses a planet at the hub's table. When the player returns from a level, this state opens
// that level's map immediately.
class BrivoBayState : public HubState {
 public:
  void Enter(const FSM::Parameters& parameters) override;

 private:
  Routine AutoLoadLastPlanet();
};

// The camera flies to the planet while its map is loading.
class LoadingState : public HubState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
  void EachFrame() override;

 private:
  void PassGlobe(Camera& camera, vec3 positionBefore, quat rotationBefore);

  bool transitionEnded = false;
  bool isLeavingRoom = false;  // the last image of the room is being captured
};

// A map is shown, and the hub's camera is attached to the map's camera.
class PlanetState : public HubState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
};

// The map is unloaded, and the camera flies back to the hub's table.
class UnloadingState : public HubState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
  void EachFrame() override;
  void Exit(FSMState* nextState) override;
};

}  // namespace qv
