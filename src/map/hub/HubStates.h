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

// The player is at the table and chooses a planet. After a level, continues directly to its map.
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

// The camera flies back to the table.
class UnloadingState : public HubState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
  void EachFrame() override;
  void Exit(FSMState* nextState) override;
};

}  // namespace qv
