/*
 * Shows one message at a time: ShowMotivator takes the flag, fills the labels and fires a trigger,
 * and MotivatorEnded releases the flag and reports the message's id.
 */
#include "screens/hub/window/Motivator.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"

namespace qv {

const EnumNames& NamesOf(WindowMotivatorsEnum) {
  // In the order of the enumerators. ShowMotivator uses these names as animator triggers, so both
  // must change together.
  static const EnumNames names{"LeftToLeft", "LeftToRight", "RightToRight", "RightToLeft"};
  return names;
}

void Motivator::Describe(ClassDescription& is) {
  is.Named("Motivator");
  is.Field("motivatorText", &Motivator::motivatorText);
  is.Field("motivatorAnimator", &Motivator::motivatorAnimator, is.FROM_OBJECT);
  is.Method("MotivatorEnded", &Motivator::MotivatorEnded);
}

bool Motivator::ShowMotivator(const std::string& text, WindowMotivatorsEnum motivatorFLow,
                              const std::string& id) {
  // A refused call changes nothing, so the running message keeps its text and id.
  if (std::exchange(isMotivatorWorking, true)) return false;
  motivatorId = id;
  for (const Ref<Label>& label : motivatorText) label->text = text;
  motivatorAnimator->Trigger(NameOf(motivatorFLow));
  return true;
}

// Resets the state before raising the event, so that listeners can show the next message.
void Motivator::MotivatorEnded() {
  isMotivatorWorking = false;
  // The id is taken out before listeners run. Clearing it afterwards would erase the id of a
  // message that a listener has just started.
  OnMotivatorEnded(std::exchange(motivatorId, ""));
}

}  // namespace qv
