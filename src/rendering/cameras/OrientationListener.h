#pragma once

#include "core/Singleton.h"
#include "platform/base/Math.h"

namespace qv {

enum class ScreenOrientation { Portrait, Landscape };

// Reports the window's orientation whenever the window is resized.
class OrientationListener : public PersistentSingleton<OrientationListener> {
 public:
  static void Describe(ClassDescription& is);

  // Raised whenever the window is resized, even if the orientation stays the same.
  inline static Event<ScreenOrientation> OnOrientationChanged;

  // Returns Landscape if the window is wider than it is high. A square window counts as Portrait.
  static ScreenOrientation GetCurrentOrientation();

  void WhenCreated() override;
};

}  // namespace qv
