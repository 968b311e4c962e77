#pragma once

#include "platform/draw/Material.h"

namespace qv {

// Returns the material for particles and trails: their own if they have one, otherwise an additive one if
// requested, or null for the default.
inline const Material* MaterialFor(const MaterialLink& own, bool additive) {
  static const Material glowing = [] {
    Material material;
    material.SetNumber("_Glow", 1);
    return material;
  }();
  return own ? static_cast<const Material*>(own) : additive ? &glowing : nullptr;
}

}  // namespace qv
