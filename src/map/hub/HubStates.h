#pragma once

#include "core/FSM.h"

namespace qv {

class BrivoBayFSM;
class Camera;

// The four states of the hub: table, loading, planet, unloading, and the table again.
class HubState : public FSM::FSMState {
 public:
  void Init() override;

 protected:
  BrivoBayFSM* myOwner = nullptr;
};

// At the table, choosing a planet. Whoever comes from a level passes through to its map.
class BrivoBayState : public HubState {
 public:
  void Enter(const FSM::Parameters& parameters) override;

 private:
  Routine AutoLoadLastPlanet();
};

// The camera flies into the planet while its map is loaded.
class LoadingState : public HubState {
 public:
  void Enter(const FSM::Parameters& parameters) override;
  void EachFrame() override;

 private:
  void PassGlobe(Camera& camera, vec3 positionBefore, quat rotationBefore);

  bool transitionEnded = false;
  bool isLeavingRoom = false;  // its last picture is being kept
};

// A map is shown, and the hub's camera rides with the map's.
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
