#pragma once

#include <string>
#include <vector>

#include "platform/animate/Animator.h"
#include "platform/interface/NamedCall.h"

namespace qv {

// Raises an event when an animator enters one of the listed states.
class AnimatorObserver : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> animator;
  int layerIndex = 0;
  std::vector<std::string> states;  // full names with the layer, such as "Base Layer.Idle"
  std::vector<NamedCall> calls;     // called with the state's name whenever a listed state is entered

  Event<const std::string&> OnStateChange;

  // Returns the state from the list `states` that the animator entered last.
  const std::string& CurrentState() const { return currentState; }

  // Forgets the current state. If the animator is in a listed state, that state is reported again in the next
  // frame.
  void Initialize();
  // Reports the current state again.
  void InvokeOnStateChange();

  void EachFrame() override;

 private:
  void GiveUp(const char* reason);

  std::string seen;  // the animator's state in the previous frame, listed or not
  std::string currentState;
};

}  // namespace qv
