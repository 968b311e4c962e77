#pragma once

#include "characters/behaviours/BaseBehaviour.h"

namespace qv {

// Stands beside a BaseBehaviour and does to the board what its actors ask for.
class AbstractBaseBehaviourHelper : public Component {
 public:
  // Overrides call this one first.
  void WhenCreated() override { baseBehaviour = Object().Find<BaseBehaviour>(); }

  // Takes what the level says of it.
  virtual void InitComponent(const AbstractCharacterSerializer&) {}

 protected:
  // Calls the method whenever its own behaviour raises the event.
  template <class Helper, class Sender, class... Args>
  void Serve(Event<Sender&, Args...>& event, void (Helper::*method)(Args...)) {
    event.Subscribe(this, [this, method](Sender& sender, Args... args) {
      if (baseBehaviour.Get() == &sender) (static_cast<Helper*>(this)->*method)(args...);
    });
  }

  Ref<BaseBehaviour> baseBehaviour;
};

}  // namespace qv
