#pragma once

#include "core/Singleton.h"
#include "platform/base/Math.h"

namespace qv {

enum class ScreenOrientation { Portrait, Landscape };

// Tells when the window has got another size, and with it perhaps another orientation.
class OrientationListener : public PersistentSingleton<OrientationListener> {
 public:
  static void Describe(ClassDescription& is);

  // Comes at every change of size.
  inline static Event<ScreenOrientation> OnOrientationChanged;

  // Landscape when the window is wider than high.
  static ScreenOrientation GetCurrentOrientation();

  void WhenCreated() override;
};

}  // namespace qv
