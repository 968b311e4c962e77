#pragma once

#include <string>
#include <vector>

#include "characters/actors/AbstractBaseBehaviourActor.h"
#include "characters/flights/TravelNodes.h"
#include "data/levels/characters/CharacterSerializers.h"

namespace qv {

// Throws objects at the chosen characters, up to maxThrows in each turn. The next turn continues with the
// next character. The level can define an offset that makes the throws miss from a certain turn on. All
// positions are in the scenery, not on the board.
class ThrowGraphicAtCharacterBaseBehaviourActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  // Arguments: the thrown object, its target, and whether it hit.
  inline static Event<SceneObject&, SceneObject&, bool> OnGraphicEndedMoving;

  int maxThrows = 1;  // per turn
  Ref<SceneObject> graphicPrefab;
  vec3 offsetToTarget{0, 0, 0};  // if this isn't zero, the throw misses
  float placingSpeed = 10;
  Curve animCurve = LINEAR_FLIGHT;
  bool spawnGraphicsInSteps = false;  // whether to throw the objects one after another
  float timeBetweenSteps = 0.3f;
  BaseBehaviour::FinalLogic onGraphicReachesLogic = BaseBehaviour::FinalLogic::None;
  Ref<SceneObject> originAnimTransform;  // default: this component's object
  std::string shotAudioEvent;

  // Set by the level: the offsets, and the turn from which each of them applies.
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
