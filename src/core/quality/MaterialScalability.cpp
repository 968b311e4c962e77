/*
 * Picks one of three material lists by device level and applies it to the renderer on creation. An
 * empty list or a missing renderer leaves everything as it is.
 */
#include "core/quality/MaterialScalability.h"

#include "platform/describe/Describe.h"
#include "platform/draw/MeshRenderer.h"

namespace qv {

void MaterialScalability::Describe(ClassDescription& is) {
  is.Named("MaterialScalability");
  is.Field("veryLowMaterials", &MaterialScalability::veryLowMaterials);
  is.Field("lowMaterials", &MaterialScalability::lowMaterials);
  is.Field("highMaterials", &MaterialScalability::highMaterials);
  is.Field("minDeviceLevelAvailable", &MaterialScalability::minDeviceLevelAvailable);
  is.Field("thisRenderer", &MaterialScalability::thisRenderer, ClassDescription::FROM_OBJECT);
}

const std::vector<MaterialLink>& MaterialScalability::GetMaterials() const {
  QualityConfig::DeviceLevel level = QualityConfig::GetDeviceLevel();
  // VeryLow is checked first, so it gets its own list whatever the minimum is. With a minimum of
  // Medium (30), Low (20) and NotSet (5) use lowMaterials, and High (40) uses highMaterials.
  if (level == QualityConfig::VeryLow) return veryLowMaterials;
  return level < minDeviceLevelAvailable ? lowMaterials : highMaterials;
}

void MaterialScalability::WhenCreated() {
  if (!thisRenderer) thisRenderer = Object().Find<Renderer>();
  // A mismatch is only logged; the materials are still applied.
  if (highMaterials.size() != lowMaterials.size()) LogError("materials not configured correctly");
  const std::vector<MaterialLink>& materials = GetMaterials();
  if (materials.empty() || !thisRenderer) return;
  thisRenderer->SetMaterialAt(0, materials.front());
  // Other kinds of renderer receive only the first material.
  if (auto* mesh = dynamic_cast<MeshRenderer*>(thisRenderer.Get()))
    mesh->furtherMaterials.assign(materials.begin() + 1, materials.end());
}

}  // namespace qv
