#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

// The root's door to the scene of live events.
class EventsController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent();
  void GoToEventScene();

  // What holds a planet's fair. Without one it has none.
  static std::string BundleOf(const std::string& chapter);

  void WhenDisabled() override { arrivals.End(); }

 private:
  Subscription arrivals;
};

}  // namespace qv
