/*
 * Turns button clicks into animation triggers. A button raises a static event with its
 * clickedEvent text, and the controller, subscribed in WhenCreated, maps two known texts to its
 * two switches. A switch has to be marked as loaded by an animation callback before a click can
 * turn it on.
 */
#include "scene/scripts/TurnOnQuintelarCorvathController.h"

#include "core/AudioEventsBroadcaster.h"
#include "core/log/Debug.h"
#include "platform/describe/Describe.h"
#include "scene/actors/Cues.h"

namespace qv {

void ButtonQuintelarCorvathBehaviour::Describe(ClassDescription& is) {
  using Self = ButtonQuintelarCorvathBehaviour;
  is.Named("ButtonQuintelarCorvathBehaviour");
  is.Field("clickedEvent", &Self::clickedEvent);
}

void ButtonQuintelarCorvathBehaviour::WhenClicked(const PointerEvent&) {
  Debug::Log("Button " + Object().name + " clicked");
  LaunchClickEvent(clickedEvent);
}

void TurnOnQuintelarCorvathController::Describe(ClassDescription& is) {
  using Self = TurnOnQuintelarCorvathController;
  is.Named("TurnOnQuintelarCorvathController");
  is.Field("ysmeraiActorLoader", &Self::ysmeraiActorLoader);
  is.Field("kr6ActorLoader", &Self::kr6ActorLoader);
  is.Method("OnFirstButtonLoaded", &Self::OnFirstButtonLoaded);
  is.Method("OnSecondButtonLoaded", &Self::OnSecondButtonLoaded);
}

void TurnOnQuintelarCorvathController::WhenCreated() {
  // The event is shared by all buttons, so the text alone tells the handler which one was clicked.
  ButtonQuintelarCorvathBehaviour::OnButtonCorvathClicked.Subscribe(
      this, &TurnOnQuintelarCorvathController::HandleOnButtonCorvathClicked);
}

void TurnOnQuintelarCorvathController::OnFirstButtonLoaded() {
  lights.isLoaded = true;
  FireTrigger(kr6ActorLoader, "Action");
}

void TurnOnQuintelarCorvathController::HandleOnButtonCorvathClicked(const std::string& eventName) {
  if (eventName == "OnFirstStageCompleted") OnFirstButtonClicked();
  if (eventName == "OnSecondStageCompleted") OnSecondButtonClicked();
}

void TurnOnQuintelarCorvathController::Press(Switch& which, const std::string& trigger) {
  // A click that comes too early leaves isOn false, so the button can still be used once it has
  // loaded.
  if (!which.isLoaded) return AudioEventsBroadcaster::SendAudioEvent("DrennosLayout_QC_Button_Cancel");
  // std::exchange returns the old value while setting the new one: the first click gets false and
  // fires the trigger, the second gets true and does nothing.
  if (!std::exchange(which.isOn, true)) FireTrigger(ysmeraiActorLoader, trigger);
}

}  // namespace qv
