#pragma once

#include <functional>
#include <vector>

#include "engine/swap/BoardAnimations.h"
#include "platform/animate/Tween.h"
#include "platform/base/Hold.h"
#include "platform/touch/Touch.h"

namespace qv {

class AbstractTile;

// Converts touch input on the board into moves. A touched tile follows the finger for a short distance. Once
// the finger has clearly moved in one direction, the tile is swapped with its neighbour there. Alternatively,
// the player can tap a tile and then its neighbour to swap them.
//
// To disable swaps, take a Hold on LevelHolds::tileInput.
class QVTileSwitchInput : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Raised while a tile is dragged, with the distance from the start in pixels.
  inline static Event<AbstractTile&, vec2> OnTileDragged;
  // Raised when the player taps something other than a tile.
  inline static Event<const FingerRecord&> OnTapGestureRecognized;

  // If set, only allows swaps for which this function returns true. If the tile is dragged, the other tile is
  // null. If two tiles are tapped, the direction is Count.
  std::function<bool(AbstractTile&, AbstractTile*, TileMoveDirection)> InputFilter;
  // While this is held, tiles can't be dragged, and each tap selects a new tile instead of making a swap.
  HoldCounter dragLock{"tile drags"};

  // ---- Set by content; distances in board units, angles in degrees ----
  float minAngle = 5;
  float maxAngle = 18;  // maximum deviation from a straight line; beyond it, the tile moves but isn't swapped
  // Longer drags raise OnTileDragged. For this comparison, drags are measured in pixels, not in board units.
  float nearDistance = 0.1f;
  // The tile is swapped once it has been dragged this far. It never follows the finger any further.
  float farDistance = 0.15f;
  float followInputAnimDuration = 0.05f;  // seconds by which the tile lags behind the finger

  void WhenCreated() override;
  void WhenStarted() override;

 private:
  struct Reading {
    TileMoveDirection direction;
    float deviation;  // from a straight line in that direction, in degrees
    vec2 offset;      // from the point where the finger touched down, in board units
    float distance;
  };

  void HandleOnFingerDown(const FingerRecord& finger);
  void HandleOnTap(const FingerRecord& finger);
  Routine Drag(FingerRecord finger, Ref<AbstractTile> tile);
  Reading Read(const Finger& finger) const;
  float Tolerance(float distance) const;
  void Follow(AbstractTile& tile, const Reading& reading, Tween& following) const;
  // Starts a swap if the finger has clearly moved in one direction. Returns false if no swap has started.
  bool TryToSwap(AbstractTile& tile, const Reading& reading) const;
  void LetGo(const Ref<AbstractTile>& tile);
  void CancelDrags();
  bool IsAllowed(AbstractTile& tile, AbstractTile* other, TileMoveDirection direction) const;
  void Pick(AbstractTile* tile);
  void ShowPicked(bool on) const;
  static bool IsTileAtRest(const AbstractTile& tile);
  static AbstractTile* MovableTileAt(const FingerRecord& finger);

  std::vector<Ref<AbstractTile>> dragged;  // one per finger
  Ref<AbstractTile> picked;
  unsigned cancelled = 0;  // incremented whenever all drags are cancelled
};

}  // namespace qv
