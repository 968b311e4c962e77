/*
 * Relays the platform's touch events to listeners of this class, dropping those that the current
 * settings forbid. Events of single fingers only have to pass Accepts, while gestures are also
 * tested for the object they started on. Controls report their own touches through the UIOn
 * methods, which set avoidTouchesInScene, and the tap and drag handlers read that flag. Consume
 * clears it after a delay, whereas UIOnDrag leaves it set.
 */
#include "ui/input/TobrinInputManager.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"

namespace qv {

void TobrinInputManager::Describe(ClassDescription& is) {
  is.Named("TobrinInputManager");
  is.Field("NotifyNullTap", &TobrinInputManager::NotifyNullTap);
  is.Field("enableMultiTouch", &TobrinInputManager::enableMultiTouch);
}

void TobrinInputManager::WhenCreated() {
  Touch& touch = GetWorld().Get<Touch>();
  // The inner lambda refers to the member event passed as `to`, not to a local variable, so it
  // stays valid after this method has returned.
  auto passOn = [&](Event<const FingerRecord&>& from, Event<const FingerRecord&>& to) {
    from.Subscribe(this, [this, &to](const FingerRecord& finger) {
      if (Accepts(finger)) to(finger);
    });
  };
  passOn(touch.onDown, FingerDown);
  passOn(touch.onHover, FingerHover);
  passOn(touch.onRest, FingerStationary);
  passOn(touch.onMove, FingerMove);
  passOn(touch.onUp, FingerUp);

  touch.onTap.Subscribe(this, [this](const FingerRecord& finger) {
    // While avoidTouchesInScene is set, even a tap on a scene object counts as a null tap. It is
    // then dropped unless NotifyNullTap is set.
    const bool hitsNothing = !finger->startObject || avoidTouchesInScene;
    if (Accepts(finger) && (hitsNothing ? NotifyNullTap : !IsForInterface(finger))) Tap(finger);
  });
  touch.onDrag.Subscribe(this, [this](const FingerRecord& finger, DragPhase phase) {
    // A drag that started on nothing passes too, because IsForInterface returns false without a
    // start object.
    if (Accepts(finger) && (avoidTouchesInScene || !IsForInterface(finger))) Drag(finger, phase);
  });
  touch.onSwipe.Subscribe(this, [this](const FingerRecord& finger) {
    if (IsOnScene(finger)) Swipe(finger);
  });
  touch.onPinch.Subscribe(this, [this](const Pinch& pinch) {
    // Only the first finger decides whether a pinch belongs to the scene.
    if (enableMultiTouch && IsOnScene(pinch.first)) Pinched(pinch);
  });
}

bool TobrinInputManager::IsOnScene(const FingerRecord& finger) const {
  return Accepts(finger) && finger->startObject && !IsForInterface(finger);
}

void TobrinInputManager::OnCustomGesture(const FingerRecord& finger) {
  if (IsOnScene(finger)) CustomGesture(finger);
}

void TobrinInputManager::UIOnDrag(const UIInputEventArgs& args) {
  avoidTouchesInScene = true;
  UIDrag(args);
}

void TobrinInputManager::Consume(Event<const UIInputEventArgs&>& event, const UIInputEventArgs& args) {
  // Set before the event is raised, so that its listeners already run with scene touches
  // suppressed.
  avoidTouchesInScene = true;
  event(args);
  Start(EnableTouchesInSceneSoon());
}

Routine TobrinInputManager::EnableTouchesInSceneSoon() {
  co_await Seconds(0.3f);
  EnableTouchesInScene();
}

void TobrinInputManager::EnableTouches(bool enable) {
  // Stored first, so that listeners calling AreTouchesEnabled get the new value.
  enableTouches = enable;
  ToggleTouchesEnabled(enable);
}

void TobrinInputManager::AddNewCameraForRaycast(Camera& camera) {
  auto& cameras = GetWorld().Get<Touch>().cameras;
  CleanNullCameras();
  if (std::find(cameras.begin(), cameras.end(), Ref<Camera>(camera)) == cameras.end())
    cameras.push_back(camera);
}

void TobrinInputManager::RemoveCameraForRaycast(Camera& camera) {
  std::erase(GetWorld().Get<Touch>().cameras, Ref<Camera>(camera));
}

void TobrinInputManager::RemoveCameraForRaycast(std::string_view tag) {
  const std::vector<SceneObject*> tagged = GetWorld().FindTagged(tag);
  // Only the first object with the tag is considered. If it has no camera, nothing is removed.
  if (Camera* camera = tagged.empty() ? nullptr : tagged.front()->Find<Camera>())
    RemoveCameraForRaycast(*camera);
}

void TobrinInputManager::CleanNullCameras() {
  std::erase_if(GetWorld().Get<Touch>().cameras, [](const Ref<Camera>& known) { return !known; });
}

void TobrinInputManager::AddNewLayerToIgnore(int layer) {
  // Each layer is one bit of the mask: layer 5 sets the bit with value 32. The remainder keeps the
  // shift below the mask's width, so layer 37 means the same bit as layer 5.
  GetWorld().Get<Touch>().ignoredLayers |= 1u << (layer % 32);
}

void TobrinInputManager::RemoveLayerToIgnore(int layer) {
  GetWorld().Get<Touch>().ignoredLayers &= ~(1u << (layer % 32));
}

bool TobrinInputManager::IsForInterface(const FingerRecord& finger) {
  if (!finger->startObject) return false;
  int layer = finger->startObject->layer;
  // Any object with an interface rectangle counts as interface, whatever its layer.
  return layer == LayerNames::Render().Number("UI") || layer == LayerNames::Render().Number("Messages") ||
         finger->startObject->Rect();
}

}  // namespace qv
