#pragma once

#include <string>

#include "platform/interface/PointerEvent.h"
#include "platform/object/Component.h"

namespace qv {

class ActorLoader;

// One of the cargo ship's buttons: it announces its name when it is clicked.
class ButtonQuintelarCorvathBehaviour : public Component, public ClickListener {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<const std::string&> OnButtonCorvathClicked;

  void WhenClicked(const PointerEvent& event) override;
  void LaunchClickEvent(const std::string& eventName) { OnButtonCorvathClicked(eventName); }

  std::string clickedEvent;
};

// Ysmerai starts the cargo ship: one button for the lights, one for the engines. Each works once, and only
// after it has appeared.
class TurnOnQuintelarCorvathController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // ---- For the clips with which the buttons appear ----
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
