#pragma once

#include <vector>

#include "core/quality/QualityConfig.h"
#include "platform/draw/Renderer.h"

namespace qv {

// Uses simpler materials for an object on low-end devices. The device is only checked when this component is
// created.
class MaterialScalability : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<MaterialLink> veryLowMaterials;
  std::vector<MaterialLink> lowMaterials;
  std::vector<MaterialLink> highMaterials;
  // The lowest device level at which highMaterials are used.
  QualityConfig::DeviceLevel minDeviceLevelAvailable = QualityConfig::Medium;
  Ref<Renderer> thisRenderer;

  // Returns the materials for this device. If the list is empty, the renderer keeps its own materials.
  const std::vector<MaterialLink>& GetMaterials() const;

  void WhenCreated() override;
};

}  // namespace qv
