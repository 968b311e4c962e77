#pragma once

#include "platform/draw/Material.h"

namespace qv {

// The material by which particles and trails are drawn: their own if they have one, else one that adds light,
// or the usual one.
inline const Material* MaterialFor(const MaterialLink& own, bool additive) {
  static const Material glowing = [] {
    Material material;
    material.SetNumber("_Glow", 1);
    return material;
  }();
  return own ? static_cast<const Material*>(own) : additive ? &glowing : nullptr;
}

}  // namespace qv
