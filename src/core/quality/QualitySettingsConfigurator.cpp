/*
 * Compares the selected level with Medium once and stores the answer in FramePace: Low (20) sets
 * mayIdle, High (40) clears it.
 */
#include "core/quality/QualitySettingsConfigurator.h"

#include "core/quality/QualityConfig.h"
#include "platform/describe/Describe.h"
#include "platform/screen/FramePace.h"

namespace qv {

void QualitySettingsConfigurator::Describe(ClassDescription& is) { is.Named("QualitySettingsConfigurator"); }

void QualitySettingsConfigurator::WhenCreated() {
  GetWorld().Get<FramePace>().mayIdle = QualityConfig::GetDeviceLevel() <= QualityConfig::Medium;
}

}  // namespace qv
