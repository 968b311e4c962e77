#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Animator;
class EnumNames;
class Label;

// The sides of the screen where a message enters and leaves.
enum class WindowMotivatorsEnum { LeftToLeft, LeftToRight, RightToRight, RightToLeft };
const EnumNames& NamesOf(WindowMotivatorsEnum);

// Shows a short message of encouragement that sweeps across the hub's window.
class Motivator : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Returns false if another message is still being shown.
  bool ShowMotivator(const std::string& text, WindowMotivatorsEnum motivatorFLow, const std::string& id);
  // Called by the animation clips.
  void MotivatorEnded();

  inline static Event<const std::string&> OnMotivatorEnded;  // raised with the message's id

  std::vector<Ref<Label>> motivatorText;
  Ref<Animator> motivatorAnimator;

 private:
  bool isMotivatorWorking = false;
  std::string motivatorId;
};

}  // namespace qv
