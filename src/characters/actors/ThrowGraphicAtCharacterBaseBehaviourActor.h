#pragma once

#include <string>
#include <vector>

#include "characters/actors/AbstractBaseBehaviourActor.h"
#include "characters/flights/TravelNodes.h"
#include "data/levels/characters/CharacterSerializers.h"

namespace qv {

// Throws something at the chosen characters, at each in turn. The level says from which turn on it aims
// beside them. All its places are the scenery's.
class ThrowGraphicAtCharacterBaseBehaviourActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  // What has arrived, whom it was meant for, and whether it has hit.
  inline static Event<SceneObject&, SceneObject&, bool> OnGraphicEndedMoving;

  int maxThrows = 1;  // in one turn
  Ref<SceneObject> graphicPrefab;
  vec3 offsetToTarget{0, 0, 0};  // any other is a miss
  float placingSpeed = 10;
  Curve animCurve = EVEN_FLIGHT;
  bool spawnGraphicsInSteps = false;  // one after the other
  float timeBetweenSteps = 0.3f;
  BaseBehaviour::FinalLogic onGraphicReachesLogic = BaseBehaviour::FinalLogic::None;
  Ref<SceneObject> originAnimTransform;  // its own object unless told otherwise
  std::string shotAudioEvent;

  // Set by the level: the offsets, and the turns at which each begins to hold.
  ThrowGraphicAtCharacterSerializer offsetTable;

  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;

  void UpdateOffset();
  SceneObject& SpawnGraphic() const;
  vec3 GetTargetPosition(const SceneObject& target, bool misses) const;
  vec3 GetDirectPosition(const SceneObject& target) const { return target.Place().Position(); }
  vec3 GetOffsetedPosition(const SceneObject& target) const {
    return GetDirectPosition(target) + offsetToTarget;
  }

 protected:
  Routine LogicChain() override;

 private:
  Routine ThrowGraphic(Ref<SceneObject> target);

  std::size_t currentTargetIndex = 0;
};

}  // namespace qv
