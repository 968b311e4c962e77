#pragma once

#include "characters/creatures/CreatureBehaviour.h"

namespace qv {

// The toucan that eats metal. In each action, it flies to one of the unbreakable blockers, pecks it to pieces
// and flies back. It stops acting once it has eaten as many blockers as the board had at the start.
class FerrulakBehaviour : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> graphicTransform;  // the object that flies
  float flightDuration = 2;           // seconds, each way
  float peckingDuration = 0.5f;
  Ref<SceneObject> crumbsPrefab;

  int inmortalBlockersCount = 0;  // blockers that haven't been eaten yet

  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;

 protected:
  Routine LogicChain() override;

 private:
  void HandleOnShowBoard(float, float);
  Routine FlyToTarget(Ref<SceneObject> destination, bool convertToLayoutPos);
  Routine PeckAndDestroyInmortalBlocker();
  void FireTrigger(std::string_view trigger) const;
};

}  // namespace qv
