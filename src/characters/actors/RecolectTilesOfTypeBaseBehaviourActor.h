#pragma once

#include <vector>

#include "characters/actors/AbstractBaseBehaviourActor.h"
#include "characters/flights/TravelNodes.h"
#include "characters/helpers/AbstractBaseBehaviourHelper.h"
#include "data/levels/characters/CharacterSerializers.h"

namespace qv {

// Collects all tiles of certain types from the board the first time it runs after its behaviour has been
// disabled. Does nothing in all other turns.
class RecolectTilesOfTypeBaseBehaviourActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  // Raised when the collection starts.
  Event<> OnRecollect;

  std::vector<SpecificSenderData> toRecolectTilesData;
  bool isSteppedRecollection = false;  // whether to collect the tiles one after another
  float timeBetweenSteps = 0.15f;
  bool hasNormalDestruction = false;  // whether the tiles score points and play sounds
  float collectAnimSpeed = 10;
  Curve collectAnimCurve = LINEAR_FLIGHT;
  Ref<SceneObject> targetAnimTransform;  // default: this component's object
  Ref<SceneObject> trailToFakeTail;
  vec3 trailOffset{0, 0, 0};

  void WhenCreated() override;

 protected:
  Routine LogicChain() override;

 private:
  void HandleOnActionDisabled(BaseBehaviour& behaviour);
  bool IsWanted(const AbstractTile& tile) const;
  Routine RecollectTiles();
  Routine RecollectSpecificTile(Ref<AbstractTile> tile);
  void Dress(SceneObject& flying) const;

  Subscription arming;
  bool hasToCollect = false;
};

// Removes certain types of tile from the spawners' rules when the RecolectTilesOfTypeBaseBehaviourActor on
// the same object starts to collect, so that no more of them appear.
class RemoveRuleFromSpawnersBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  std::vector<SpecificSenderData> toRemoveFromSpawnersData;
  Ref<RecolectTilesOfTypeBaseBehaviourActor> recollect;

  void WhenCreated() override;

  void RemoveRuleEntriesFromSpawners();
};

}  // namespace qv
