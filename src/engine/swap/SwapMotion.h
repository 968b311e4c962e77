#pragma once

#include <array>

#include "platform/animate/Tween.h"

namespace qv {

class AbstractTile;
class BoardAnimations;

// How a swap looks: who moves where, who passes in front, and what grows or shrinks on the way.
class SwapMotion {
 public:
  // The ways of the source and of the target; a tile that does not move has none.
  using Steps = std::array<Tween, 2>;

  explicit SwapMotion(const BoardAnimations& settings) : settings(settings) {}

  // Lets two tiles change places, or go each to its own piece. Either may be missing; the other one then goes
  // home.
  Steps Begin(AbstractTile* source, AbstractTile* target, bool isChangingPlaces) const;
  // Lets one tile move there, in front of all others if it changes its size.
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
