#pragma once

#include "characters/behaviours/BaseBehaviour.h"

namespace qv {

// One step in a turn of a BaseBehaviour. The component is on the behaviour's object or a descendant. The next
// step starts once isDoingAction is false.
class AbstractBaseBehaviourActor : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Raised when something is thrown at a piece or at another character ----
  inline static Event<AbstractBaseBehaviourActor&, AbstractBoardPiece&> OnThrowFakeTile;
  inline static Event<AbstractBaseBehaviourActor&, SceneObject&> OnThrowGraphic;

  bool waitForStableBoardToStart = false;
  bool isDoingAction = false;

  void WhenCreated() override { baseBehaviour = Object().FindInParents<BaseBehaviour>(); }

  // Reads the character's settings from the level. The second argument is the number of the character's
  // board.
  virtual void InitComponent(const AbstractCharacterSerializer&, int) {}
  // Starts LogicChain. isDoingAction stays true until it has finished.
  virtual void DoAction();
  virtual void FinishAction() { isDoingAction = false; }
  // Called when the turn ends, whether it was completed or interrupted. Stops the step. Overrides must also
  // release everything that the step holds.
  virtual void EndTurn();

 protected:
  virtual Routine LogicChain() = 0;

  Ref<BaseBehaviour> baseBehaviour;

 private:
  Routine Work();
};

// Creates a copy of gameObject, such as an effect, at the same position. The turn doesn't wait for it.
class SpawnGameObjectBaseBehaviourActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> gameObject;
  float timeToDestroy = 0;  // seconds

 protected:
  Routine LogicChain() override;
};

// Plays the character's voice and the behaviour's animation, and waits for an event in the animation clip.
class DoAnimationBaseBehaviourActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  std::string clipEvent = "Thrown";

 protected:
  Routine LogicChain() override;
};

}  // namespace qv
