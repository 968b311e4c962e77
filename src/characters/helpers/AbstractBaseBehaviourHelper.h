#pragma once

#include "characters/behaviours/BaseBehaviour.h"

namespace qv {

// Base class of the helpers on a BaseBehaviour's object, which change the board at the request of the
// behaviour's actors.
class AbstractBaseBehaviourHelper : public Component {
 public:
  // Overrides must call this first.
  void WhenCreated() override { baseBehaviour = Object().Find<BaseBehaviour>(); }

  // Reads the character's settings from the level.
  virtual void InitComponent(const AbstractCharacterSerializer&) {}

 protected:
  // Calls the method whenever the helper's own behaviour raises the event.
  template <class Helper, class Sender, class... Args>
  void SubscribeToOwnBehaviour(Event<Sender&, Args...>& event, void (Helper::*method)(Args...)) {
    event.Subscribe(this, [this, method](Sender& sender, Args... args) {
      if (baseBehaviour.Get() == &sender) (static_cast<Helper*>(this)->*method)(args...);
    });
  }

  Ref<BaseBehaviour> baseBehaviour;
};

}  // namespace qv
