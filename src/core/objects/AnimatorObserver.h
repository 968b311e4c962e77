#pragma once

#include <string>
#include <vector>

#include "platform/animate/Animator.h"
#include "platform/interface/NamedCall.h"

namespace qv {

// Tells when an animator enters one of the states that it watches.
class AnimatorObserver : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> animator;
  int layerIndex = 0;
  std::vector<std::string> states;  // with their layers: "Base Layer.Idle"
  std::vector<NamedCall> calls;     // made with its name whenever one is entered

  Event<const std::string&> OnStateChange;

  // The watched state that was entered last.
  const std::string& CurrentState() const { return currentState; }

  // Forgets what it has seen: a watched state in which the animator stands is told anew.
  void Initialize();
  // Tells the last one again.
  void InvokeOnStateChange();

  void EachFrame() override;

 private:
  void GiveUp(const char* reason);

  std::string seen;  // the animator's state at the last look, watched or not
  std::string currentState;
};

}  // namespace qv
