/*
 * Connects touch input with the current map. A drag on a scroll view disables the map's input
 * until the drag ends, and a tap runs the calls of the receiver it began on.
 * MapController::Current() may be null, so it is checked before it is used.
 */
#include "map/planet/MapInput.h"

#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "platform/interface/ScrollView.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {

void ScrollRectMapInput::Describe(ClassDescription& is) { is.Named("ScrollRectMapInput"); }

void ScrollRectMapInput::WhenStarted() {
  // Set only once: without a map at this moment, LockMapInput does nothing later either.
  ready = MapController::Current() != nullptr;
  if (auto* view = Object().Find<ScrollView>()) {
    view->onDragBegins.Subscribe(this, &ScrollRectMapInput::LockMapInput);
    view->onDragEnds.Subscribe(this, &ScrollRectMapInput::UnlockMapInput);
  }
}

void ScrollRectMapInput::LockMapInput() {
  if (!ready || mapInputLocked || !MapController::Current()) return;
  mapInputLocked = true;
  MapController::Current()->DisableInput(this);
}

void ScrollRectMapInput::UnlockMapInput() {
  // The exchange clears the flag first, so UnlockMapInput from WhenDestroyed does nothing if the
  // drag has already ended.
  if (std::exchange(mapInputLocked, false) && MapController::Current())
    MapController::Current()->EnableInput(this);
}

void MissionContainer::Describe(ClassDescription& is) { is.Named("MissionContainer"); }

void MapTapReceiver::Describe(ClassDescription& is) {
  is.Named("MapTapReceiver");
  is.Field("calls", &MapTapReceiver::calls);
}

void MapTapReceiver::WhenCreated() {
  TobrinInputManager::Instance()->Tap.Subscribe(this, &MapTapReceiver::HandleOnTap);
}

void MapTapReceiver::HandleOnTap(const FingerRecord& finger) {
  // Each receiver hears every tap, so it only reacts if it is the one found from the object where
  // the finger started.
  if (!finger->startObject || finger->startObject->FindInParents<MapTapReceiver>() != this) return;
  if (MapController::Current() && MapController::Current()->TakesTaps()) WhenTapped();
}

}  // namespace qv
