#pragma once

#include <functional>
#include <vector>

#include "engine/swap/BoardAnimations.h"
#include "platform/animate/Tween.h"
#include "platform/base/Hold.h"
#include "platform/touch/Touch.h"

namespace qv {

class AbstractTile;

// Turns the player's fingers on the board into moves. A finger that comes down on a tile takes it along a
// little way; once it has clearly gone in one direction, the tile changes places with its neighbour there. A
// tap picks a tile, and a tap on its neighbour swaps the two.
//
// Whoever must keep the player from moving tiles takes a Hold on LevelHolds::tileInput.
class QVTileSwitchInput : public Component {
 public:
  static void Describe(ClassDescription& is);

  // A tile is being dragged: how far, in pixels.
  inline static Event<AbstractTile&, vec2> OnTileDragged;
  // Something other than a tile has been tapped.
  inline static Event<const FingerRecord&> OnTapGestureRecognized;

  // If set, only those swaps are asked for that it allows: a drag names its direction and no other tile, two
  // taps name the other tile and the direction Count.
  std::function<bool(AbstractTile&, AbstractTile*, TileMoveDirection)> InputFilter;
  // While it is held no tile is dragged, and every tap is a first one.
  HoldCounter dragLock{"tile drags"};

  // ---- Set by content; distances in the board's units, angles in degrees ----
  float minAngle = 5;
  float maxAngle = 18;  // further off a straight line the tile only follows
  float nearDistance = 0.1f;
  float farDistance = 0.15f;              // beyond it the tile is swapped; it follows no further than this
  float followInputAnimDuration = 0.05f;  // seconds by which it lags behind the finger

  void WhenCreated() override;
  void WhenStarted() override;

 private:
  struct Reading {
    TileMoveDirection direction;
    float deviation;  // degrees off the straight line in that direction
    vec2 offset;      // from where the finger came down, in the board's units
    float distance;
  };

  void HandleOnFingerDown(const FingerRecord& finger);
  void HandleOnTap(const FingerRecord& finger);
  Routine Drag(FingerRecord finger, Ref<AbstractTile> tile);
  Reading Read(const Finger& finger) const;
  float Tolerance(float distance) const;
  void Follow(AbstractTile& tile, const Reading& reading, Tween& following) const;
  // Asks for the swap if the finger has clearly gone in one direction; false if the tile stays.
  bool TryToSwap(AbstractTile& tile, const Reading& reading) const;
  void LetGo(const Ref<AbstractTile>& tile);
  void CancelDrags();
  bool IsAllowed(AbstractTile& tile, AbstractTile* other, TileMoveDirection direction) const;
  void Pick(AbstractTile* tile);
  void ShowPicked(bool on) const;
  static bool LiesStill(const AbstractTile& tile);
  static AbstractTile* MovableTileAt(const FingerRecord& finger);

  std::vector<Ref<AbstractTile>> dragged;  // one for each finger
  Ref<AbstractTile> picked;
  unsigned cancelled = 0;  // counts how often all drags were ended from outside
};

}  // namespace qv
