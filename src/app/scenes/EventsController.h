#pragma once

#include "platform/object/Component.h"

namespace qv {

// The root's door to the scene of live events.
class EventsController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent();
  void GoToEventScene();

  void WhenDisabled() override { arrivals.End(); }

 private:
  Subscription arrivals;
};

}  // namespace qv
