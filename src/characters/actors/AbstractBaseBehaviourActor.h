#pragma once

#include "characters/behaviours/BaseBehaviour.h"

namespace qv {

// One step in the turn of a BaseBehaviour, on whose object it stands. The next step begins when this one is
// no longer busy.
class AbstractBaseBehaviourActor : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Something sets out for a piece, or for another character ----
  inline static Event<AbstractBaseBehaviourActor&, AbstractBoardPiece&> OnThrowFakeTile;
  inline static Event<AbstractBaseBehaviourActor&, SceneObject&> OnThrowGraphic;

  bool waitForStableBoardToStart = false;
  bool isDoingAction = false;

  void WhenCreated() override { baseBehaviour = Object().FindAbove<BaseBehaviour>(); }

  // Takes what the level says of it, and the number of its board.
  virtual void InitComponent(const AbstractCharacterSerializer&, int) {}
  // Makes it busy until its LogicChain is over.
  virtual void DoAction();
  virtual void FinishAction() { isDoingAction = false; }
  // The whole turn is over, perhaps before its time: it stops, and gives back what it held.
  virtual void EndTurn();

 protected:
  virtual Routine LogicChain() = 0;

  Ref<BaseBehaviour> baseBehaviour;

 private:
  Routine Work();
};

// Shows an effect where its template stands, and lets the turn go on at once.
class SpawnGameObjectBaseBehaviourActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> gameObject;
  float timeToDestroy = 0;  // seconds

 protected:
  Routine LogicChain() override;
};

// Lets the character speak and play its behaviour's animation, up to an event of the clip.
class DoAnimationBaseBehaviourActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  std::string clipEvent = "Thrown";

 protected:
  Routine LogicChain() override;
};

}  // namespace qv
