#pragma once

#include "core/Singleton.h"
#include "platform/touch/Touch.h"

namespace qv {

// What a control of the interface reports of a touch that it has taken.
struct UIInputEventArgs {
  Ref<Component> sender;
  Ref<SceneObject> target;
  vec2 dragDelta{0, 0};
};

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
  Event<const FingerRecord&> CustomGesture;
  // For whoever recognises a shape that a finger has drawn.
  void OnCustomGesture(const FingerRecord& finger);

  // ---- Touches that controls have taken: for a moment, taps and drags count as hitting nothing ----
  Event<const UIInputEventArgs&> UIClick, UIDoubleClick, UIPress, UIPressEnded, UIDrag, UIDragEnd, UIDrop;
  void UIOnClick(const UIInputEventArgs& args) { Consume(UIClick, args); }
  void UIOnDoubleClick(const UIInputEventArgs& args) { Consume(UIDoubleClick, args); }
  void UIOnPress(const UIInputEventArgs& args) { Consume(UIPress, args); }
  void UIOnPressEnded(const UIInputEventArgs& args) { Consume(UIPressEnded, args); }
  // This one lasts until any of the others has passed.
  void UIOnDrag(const UIInputEventArgs& args);
  void UIOnDragEnd(const UIInputEventArgs& args) { Consume(UIDragEnd, args); }
  void UIOnDrop(const UIInputEventArgs& args) { Consume(UIDrop, args); }
  void EnableTouchesInScene() { avoidTouchesInScene = false; }
  // Touches have been switched on or off, perhaps to what they were.
  Event<bool> ToggleTouchesEnabled;

  // Whether taps on nothing are told as well.
  bool NotifyNullTap = false;
  // Without it only the first finger is heard.
  bool enableMultiTouch = true;

  void WhenCreated() override;

  void EnableTouches(bool enable);
  bool AreTouchesEnabled() const { return enableTouches; }

  // ---- What fingers can touch ----
  void AddNewCameraForRaycast(Camera& camera);
  void RemoveCameraForRaycast(Camera& camera);
  void RemoveCameraForRaycast(std::string_view tag);
  void CleanNullCameras();
  void AddNewLayerToIgnore(int layer);
  void RemoveLayerToIgnore(int layer);

 private:
  // Whether a gesture that began on this object belongs to the interface.
  static bool IsForInterface(const FingerRecord& finger);

  bool Hears(const FingerRecord& finger) const {
    return enableTouches && (enableMultiTouch || finger->number == 0);
  }
  bool IsOnScene(const FingerRecord& finger) const;
  void Consume(Event<const UIInputEventArgs&>& event, const UIInputEventArgs& args);
  Routine EnableTouchesInSceneSoon();

  bool enableTouches = true;
  bool avoidTouchesInScene = false;
};

}  // namespace qv
