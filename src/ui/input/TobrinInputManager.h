#pragma once

#include "core/Singleton.h"
#include "platform/touch/Touch.h"

namespace qv {

// Where the game hears of fingers on the scene. It passes on what the platform tells, except while touches
// are switched off, and keeps gestures from the scene that were meant for the interface. It also decides
// through which cameras fingers look for what they touch.
class TobrinInputManager : public Singleton<TobrinInputManager> {
 public:
  static void Describe(ClassDescription& is);

  // ---- Each finger, also one over the interface ----
  Event<const FingerRecord&> FingerDown;
  Event<const FingerRecord&> FingerHover;
  Event<const FingerRecord&> FingerStationary;
  Event<const FingerRecord&> FingerMove;
  Event<const FingerRecord&> FingerUp;
  // ---- Gestures on the scene ----
  Event<const FingerRecord&, DragPhase> Drag;
  Event<const FingerRecord&> Tap;
  Event<const FingerRecord&> Swipe;
  Event<const Pinch&> Pinched;
  // Touches have been switched on or off, perhaps to what they were.
  Event<bool> ToggleTouchesEnabled;

  // Whether taps on nothing are told as well.
  bool NotifyNullTap = false;

  void WhenCreated() override;

  void EnableTouches(bool enable);
  bool AreTouchesEnabled() const { return enableTouches; }

  // ---- What fingers can touch ----
  void AddNewCameraForRaycast(Camera& camera);
  void RemoveCameraForRaycast(Camera& camera);
  void AddNewLayerToIgnore(int layer);
  void RemoveLayerToIgnore(int layer);

 private:
  // Whether a gesture that began on this object belongs to the interface.
  static bool IsForInterface(const FingerRecord& finger);

  bool enableTouches = true;
};

}  // namespace qv
