#pragma once

#include <vector>

#include "characters/actors/AbstractBaseBehaviourActor.h"
#include "characters/flights/TravelNodes.h"
#include "characters/helpers/AbstractBaseBehaviourHelper.h"
#include "data/levels/characters/CharacterSerializers.h"

namespace qv {

// Once its behaviour has been switched off, the character calls all tiles of some kinds off the board. Until
// then, and ever after, this step does nothing.
class RecolectTilesOfTypeBaseBehaviourActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  // The sweep begins.
  Event<> OnRecollect;

  std::vector<SpecificSenderData> toRecolectTilesData;
  bool isSteppedRecollection = false;  // one after the other
  float timeBetweenSteps = 0.15f;
  bool hasNormalDestruction = false;  // otherwise they give no points and make no sound
  float collectAnimSpeed = 10;
  Curve collectAnimCurve = EVEN_FLIGHT;
  Ref<SceneObject> targetAnimTransform;  // its own object unless told otherwise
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

// What the collector beside it sweeps away comes no more: it takes such tiles out of the spawners' rules.
class RemoveRuleFromSpawnersBaseBehaviourHelper : public AbstractBaseBehaviourHelper {
 public:
  static void Describe(ClassDescription& is);

  std::vector<SpecificSenderData> toRemoveFromSpawnersData;
  Ref<RecolectTilesOfTypeBaseBehaviourActor> recollect;

  void WhenCreated() override;

  void RemoveRuleEntriesFromSpawners();
};

}  // namespace qv
