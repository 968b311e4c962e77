#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

// Opens the scene for live events.
class EventsController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent();
  void GoToEventScene();

  // Returns the name of the bundle that contains a planet's live event. A planet without this bundle has no
  // event.
  static std::string BundleOf(const std::string& chapter);

  void WhenDisabled() override { arrivals.End(); }

 private:
  Subscription arrivals;
};

}  // namespace qv
