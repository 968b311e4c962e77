#pragma once

namespace qv {

enum class QVGlowEffectType { BRIGHT_GLOW, ELECTRIC_GLOW, DIRECTIONAL_GLOW };

// Against the clock, an eighth of a turn each.
enum class QVGlowEffectDirection { RIGHT, RIGHT_UP, UP, UP_LEFT, LEFT, DOWN_LEFT, DOWN, DOWN_RIGHT };

// A light that effects switch on over single tiles, as when the player links them. A component on the tile's
// object fulfils it.
class ITileGlow {
 public:
  virtual ~ITileGlow() = default;

  // Only a directional glow points somewhere.
  virtual void ActivateGlow(QVGlowEffectType type, QVGlowEffectDirection direction) = 0;
  virtual void DeactivateGlow() = 0;
};

}  // namespace qv
