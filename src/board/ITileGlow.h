#pragma once

namespace qv {

enum class QVGlowEffectType { BRIGHT_GLOW, ELECTRIC_GLOW, DIRECTIONAL_GLOW };

// Anticlockwise, in steps of 45 degrees.
enum class QVGlowEffectDirection { RIGHT, RIGHT_UP, UP, UP_LEFT, LEFT, DOWN_LEFT, DOWN, DOWN_RIGHT };

// A glow for single tiles, for example while the player links them into a chain. Implemented by a component
// on the tile's object.
class ITileGlow {
 public:
  virtual ~ITileGlow() = default;

  // The direction is only used by a directional glow.
  virtual void ActivateGlow(QVGlowEffectType type, QVGlowEffectDirection direction) = 0;
  virtual void DeactivateGlow() = 0;
};

}  // namespace qv
