#pragma once

#include "characters/creatures/CreatureBehaviour.h"

namespace qv {

// The toucan that eats metal: with each action it flies to one of the blockers that nothing breaks, pecks it
// away and flies home. After the last of those that the board began with, it is done for good.
class FerrulakBehaviour : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> graphicTransform;  // what flies
  float flightDuration = 2;           // seconds, each way
  float peckingDuration = 0.5f;
  Ref<SceneObject> crumbsPrefab;

  int inmortalBlockersCount = 0;  // still to be eaten

  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;

 protected:
  Routine LogicChain() override;

 private:
  void HandleOnShowBoard(float, float);
  Routine FlyToTarget(Ref<SceneObject> destination, bool convertToLayoutPos);
  Routine PeckAndDestroyInmortalBlocker();
  void Cue(std::string_view trigger) const;
};

}  // namespace qv
