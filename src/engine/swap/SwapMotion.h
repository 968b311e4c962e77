#pragma once

#include <array>

#include "platform/animate/Tween.h"

namespace qv {

class AbstractTile;
class BoardAnimations;

// The animation of a swap: where the tiles move, which one passes in front, and how they are scaled.
class SwapMotion {
 public:
  // The movements of the source and of the target. Empty for a tile that does not move.
  using Steps = std::array<Tween, 2>;

  explicit SwapMotion(const BoardAnimations& settings) : settings(settings) {}

  // Makes two tiles change places, or return to their own pieces. If one of them is null, the other returns.
  Steps Begin(AbstractTile* source, AbstractTile* target, bool isChangingPlaces) const;
  // Moves one tile to this position. If `scale` is not 1, it is scaled on the way and drawn in front of all
  // others.
  Tween MoveTo(AbstractTile& tile, vec3 place, float scale = 1) const;
  Tween MoveHome(AbstractTile& tile, float scale, bool isOnTop) const;

 private:
  enum class Meeting { PASS_EACH_OTHER, MOVE_INTO_TARGET, MEET_HALF_WAY };

  Meeting MeetingOf(const AbstractTile& source, const AbstractTile& target) const;
  Tween Go(AbstractTile& tile, vec3 place) const;
  void Pulse(AbstractTile& tile, float scale, bool isOnTop) const;

  const BoardAnimations& settings;
};

}  // namespace qv
