#include "ui/input/TobrinInputManager.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"

namespace qv {

void TobrinInputManager::Describe(ClassDescription& is) {
  is.Named("TobrinInputManager");
  is.Field("NotifyNullTap", &TobrinInputManager::NotifyNullTap);
}

void TobrinInputManager::WhenCreated() {
  Touch& touch = GetWorld().Get<Touch>();
  auto passOn = [&](Event<const FingerRecord&>& from, Event<const FingerRecord&>& to) {
    from.Subscribe(this, [this, &to](const FingerRecord& finger) {
      if (enableTouches) to(finger);
    });
  };
  passOn(touch.onDown, FingerDown);
  passOn(touch.onHover, FingerHover);
  passOn(touch.onRest, FingerStationary);
  passOn(touch.onMove, FingerMove);
  passOn(touch.onUp, FingerUp);

  touch.onTap.Subscribe(this, [this](const FingerRecord& finger) {
    if (enableTouches && !IsForInterface(finger) && (finger->startObject || NotifyNullTap)) Tap(finger);
  });
  touch.onDrag.Subscribe(this, [this](const FingerRecord& finger, DragPhase phase) {
    if (enableTouches && !IsForInterface(finger)) Drag(finger, phase);
  });
  touch.onSwipe.Subscribe(this, [this](const FingerRecord& finger) {
    if (enableTouches && !IsForInterface(finger) && finger->startObject) Swipe(finger);
  });
  touch.onPinch.Subscribe(this, [this](const Pinch& pinch) {
    if (enableTouches && !IsForInterface(pinch.first) && pinch.first->startObject) Pinched(pinch);
  });
}

void TobrinInputManager::EnableTouches(bool enable) {
  enableTouches = enable;
  ToggleTouchesEnabled(enable);
}

void TobrinInputManager::AddNewCameraForRaycast(Camera& camera) {
  auto& cameras = GetWorld().Get<Touch>().cameras;
  std::erase_if(cameras, [](const Ref<Camera>& known) { return !known; });
  if (std::find(cameras.begin(), cameras.end(), Ref<Camera>(camera)) == cameras.end())
    cameras.push_back(camera);
}

void TobrinInputManager::RemoveCameraForRaycast(Camera& camera) {
  std::erase(GetWorld().Get<Touch>().cameras, Ref<Camera>(camera));
}

void TobrinInputManager::AddNewLayerToIgnore(int layer) {
  GetWorld().Get<Touch>().ignoredLayers |= 1u << (layer % 32);
}

void TobrinInputManager::RemoveLayerToIgnore(int layer) {
  GetWorld().Get<Touch>().ignoredLayers &= ~(1u << (layer % 32));
}

bool TobrinInputManager::IsForInterface(const FingerRecord& finger) {
  if (!finger->startObject) return false;
  int layer = finger->startObject->layer;
  return layer == LayerNames::Render().Number("UI") || layer == LayerNames::Render().Number("Messages") ||
         finger->startObject->Rect();
}

}  // namespace qv
