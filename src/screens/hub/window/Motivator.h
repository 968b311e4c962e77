#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Animator;
class EnumNames;
class Label;

// From which side a message comes, and to which it goes.
enum class WindowMotivatorsEnum { LeftToLeft, LeftToRight, RightToRight, RightToLeft };
const EnumNames& NamesOf(WindowMotivatorsEnum);

// A few cheering words that sweep across the hub's window.
class Motivator : public Component {
 public:
  static void Describe(ClassDescription& is);

  // False while another message is shown.
  bool ShowMotivator(const std::string& text, WindowMotivatorsEnum motivatorFLow, const std::string& id);
  // Called by the clips.
  void MotivatorEnded();

  inline static Event<const std::string&> OnMotivatorEnded;  // with its id

  std::vector<Ref<Label>> motivatorText;
  Ref<Animator> motivatorAnimator;

 private:
  bool isMotivatorWorking = false;
  std::string motivatorId;
};

}  // namespace qv
