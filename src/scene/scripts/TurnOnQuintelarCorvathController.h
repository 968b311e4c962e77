#pragma once

#include <string>

#include "platform/interface/PointerEvent.h"
#include "platform/object/Component.h"

namespace qv {

class ActorLoader;

// A button of the cargo ship. Raises an event with the name in clickedEvent when it is clicked.
class ButtonQuintelarCorvathBehaviour : public Component, public ClickListener {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<const std::string&> OnButtonCorvathClicked;

  void WhenClicked(const PointerEvent& event) override;
  void LaunchClickEvent(const std::string& eventName) { OnButtonCorvathClicked(eventName); }

  std::string clickedEvent;
};

// Ysmerai starts the cargo ship with two buttons, one for the lights and one for the engines. Each button
// works once, and only after it has appeared.
class TurnOnQuintelarCorvathController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // ---- Called by the animations that show the buttons ----
  void OnFirstButtonLoaded();
  void OnSecondButtonLoaded() { engines.isLoaded = true; }

  void OnFirstButtonClicked() { Press(lights, "LightsOn"); }
  void OnSecondButtonClicked() { Press(engines, "Win"); }

  Ref<ActorLoader> ysmeraiActorLoader, kr6ActorLoader;

 private:
  struct Switch {
    bool isLoaded = false;
    bool isOn = false;
  };

  void HandleOnButtonCorvathClicked(const std::string& eventName);
  void Press(Switch& which, const std::string& trigger);

  Switch lights;
  Switch engines;
};

}  // namespace qv
