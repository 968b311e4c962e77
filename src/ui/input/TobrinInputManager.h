#pragma once

#include "core/Singleton.h"
#include "platform/touch/Touch.h"

namespace qv {

// Describes a touch that has been handled by a control of the interface.
struct UIInputEventArgs {
  Ref<Component> sender;
  Ref<SceneObject> target;
  vec2 dragDelta{0, 0};
};

// The source of all touches on the scene. Forwards the platform's touch events unless touches are disabled,
// and filters out gestures that started on the interface. Also defines which cameras are used to find the
// touched object.
class TobrinInputManager : public Singleton<TobrinInputManager> {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of each finger, even over the interface ----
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
  // Called by code that recognises shapes drawn with a finger.
  void OnCustomGesture(const FingerRecord& finger);

  // ---- Touches handled by controls ----
  // For a moment after each of these events, taps and drags are treated as if they hit nothing.
  Event<const UIInputEventArgs&> UIClick, UIDoubleClick, UIPress, UIPressEnded, UIDrag, UIDragEnd, UIDrop;
  void UIOnClick(const UIInputEventArgs& args) { Consume(UIClick, args); }
  void UIOnDoubleClick(const UIInputEventArgs& args) { Consume(UIDoubleClick, args); }
  void UIOnPress(const UIInputEventArgs& args) { Consume(UIPress, args); }
  void UIOnPressEnded(const UIInputEventArgs& args) { Consume(UIPressEnded, args); }
  // After UIDrag, there is no time limit: taps and drags are treated as if they hit nothing until another of
  // these events has been raised.
  void UIOnDrag(const UIInputEventArgs& args);
  void UIOnDragEnd(const UIInputEventArgs& args) { Consume(UIDragEnd, args); }
  void UIOnDrop(const UIInputEventArgs& args) { Consume(UIDrop, args); }
  void EnableTouchesInScene() { avoidTouchesInScene = false; }
  // Raised whenever touches are enabled or disabled, even if nothing changes.
  Event<bool> ToggleTouchesEnabled;

  // Also report taps that hit nothing.
  bool NotifyNullTap = false;
  // If false, only the first finger is reported.
  bool enableMultiTouch = true;

  void WhenCreated() override;

  void EnableTouches(bool enable);
  bool AreTouchesEnabled() const { return enableTouches; }

  // ---- What can be touched ----
  void AddNewCameraForRaycast(Camera& camera);
  void RemoveCameraForRaycast(Camera& camera);
  void RemoveCameraForRaycast(std::string_view tag);
  void CleanNullCameras();
  void AddNewLayerToIgnore(int layer);
  void RemoveLayerToIgnore(int layer);

 private:
  // Checks whether the gesture started on the interface.
  static bool IsForInterface(const FingerRecord& finger);

  bool Accepts(const FingerRecord& finger) const {
    return enableTouches && (enableMultiTouch || finger->number == 0);
  }
  bool IsOnScene(const FingerRecord& finger) const;
  void Consume(Event<const UIInputEventArgs&>& event, const UIInputEventArgs& args);
  Routine EnableTouchesInSceneSoon();

  bool enableTouches = true;
  bool avoidTouchesInScene = false;
};

}  // namespace qv
