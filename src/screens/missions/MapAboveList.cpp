/*
 * Derives a lift for the map's camera from the list's upper left corner in every late frame, and
 * puts it back to zero when the component is disabled.
 */
#include "screens/missions/MapAboveList.h"

#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/InterfaceRect.h"

namespace qv {

namespace {

constexpr float MIDDLE = 0.5f;

void LiftMap(float rise) {
  if (const MapController* map = MapController::Current()) map->cameraMap->rise = rise;
}

}  // namespace

void MapAboveList::Describe(ClassDescription& is) {
  is.Named("MapAboveList");
  is.Field("list", &MapAboveList::list);
}

void MapAboveList::EachLateFrame() {
  const Canvas* canvas = Object().FindInParents<Canvas>();
  if (!canvas) return;
  vec3 corners[4];
  list->Rect()->WorldCorners(corners);
  const vec3 upperLeft = canvas->ViewedBy().WorldToViewport(corners[1]);
  // Example: a list whose top is at viewport height 0.6 gives a rise of 0.3. If its left edge is
  // at or beyond the middle, the rise is 0.
  LiftMap(upperLeft.x < MIDDLE ? std::clamp(upperLeft.y, 0.0f, 1.0f) / 2 : 0);
}

void MapAboveList::WhenDisabled() { LiftMap(0); }

}  // namespace qv
