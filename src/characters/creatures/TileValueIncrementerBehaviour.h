#pragma once

#include <vector>

#include "characters/creatures/CreatureBehaviour.h"
#include "platform/animate/Curve.h"

namespace qv {

// The power robot, which looks like an accordion on tracks. It shoots sparks at tiles that the goal or
// another character still needs. Each tile that is hit counts several times.
class TileValueIncrementerBehaviour : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<TileValueIncrementerBehaviour&> OnIncrementStart;
  inline static Event<TileValueIncrementerBehaviour&> OnIncrementDone;

  int numberOfAffectedtiles = 0;
  int ammountToIncrementValue = 0;
  Ref<SceneObject> incrementedTagPrefab;  // null for the default tag
  // ---- Sparks ----
  Ref<SceneObject> travelGraphicPrefab;
  float graphicTravelSpeed = 10;
  Ref<SceneObject> travelOriginPoint;
  Curve trailsAnimCurve{{{0, 0}, {1, 1}}};
  float onIncrementAnimationDelay = 2;  // seconds before the first spark
  bool isSteppedTrailLaunch = false;
  float steppedLaunchDelay = 0.25f;

  // Returns the result of PickWantedTiles, which can contain the same tile several times.
  std::vector<Ref<AbstractTile>> GetTilesToIncrementValue() const;
  void IncrementValueOfTile(AbstractTile* tileToIncrementValue) const;

 protected:
  Routine LogicChain() override;
  void ExitActionState(FSM::FSMState* nextState) override;

 private:
  Routine SpawnAndSendGraphicsToTargets(std::vector<Ref<AbstractTile>> targetTiles);
  Routine SpawnAndSendGraphicToTile(Ref<AbstractTile> tile);

  std::vector<RoutineRef> flights;
};

}  // namespace qv
