#pragma once

#include <vector>

#include "core/quality/QualityConfig.h"
#include "platform/draw/Renderer.h"

namespace qv {

// Draws an object with simpler materials on weak devices. It acts once, when it is made.
class MaterialScalability : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<MaterialLink> veryLowMaterials;
  std::vector<MaterialLink> lowMaterials;
  std::vector<MaterialLink> highMaterials;
  QualityConfig::DeviceLevel minDeviceLevelAvailable = QualityConfig::Medium;  // for the high ones
  Ref<Renderer> thisRenderer;

  // Those for this device; without any the renderer keeps its own.
  const std::vector<MaterialLink>& GetMaterials() const;

  void WhenCreated() override;
};

}  // namespace qv
