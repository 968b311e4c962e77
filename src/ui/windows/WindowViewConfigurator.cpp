/*
 * Passes a configuration to a window's view, and forgets it when the view is terminated.
 */
#include "ui/windows/WindowViewConfigurator.h"

#include "core/log/Debugger.h"
#include "ui/windows/WindowData.h"

namespace qv {

void WindowViewConfigurator::Terminate() {
  WindowManagerSettings::StopRoutinesAndInvokes(*this);
  applied.reset();
}

void WindowViewConfigurator::SetConfiguration(const WindowViewConfiguration& configuration) {
  // Stored first, so that Configuration and Context already return it within DynamicConfigure. It
  // is kept even if that throws.
  applied = configuration;
  try {
    DynamicConfigure(configuration);
  } catch (...) {
    LogCaught("a window's view");
    Debugger::LogError(Format("Error in window configurator, please check the Configure() method in: {} ({})",
                              Object().name, Info().name));
  }
}

}  // namespace qv
