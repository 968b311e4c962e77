/*
 * Switches an interface object between the rectangle it was created with and a second one for wide
 * windows. WhenCreated saves the first, and Arrange then writes one of the two at creation, after
 * each resize and in SetSize. Changes that other code makes to the rectangle last only until the
 * next of these calls.
 */
#include "ui/layout/WideRect.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/screen/Screen.h"

namespace qv {

void WideRect::Describe(ClassDescription& is) {
  is.Named("WideRect");
  is.Field("landscapeFrom", &WideRect::landscapeFrom);
  is.Field("anchor", &WideRect::anchor);
  is.Field("spread", &WideRect::spread);
  is.Field("pivot", &WideRect::pivot);
  is.Field("at", &WideRect::at);
  is.Field("size", &WideRect::size);
  is.Field("growth", &WideRect::growth);
  is.Field("leavesBoardFree", &WideRect::leavesBoardFree);
  is.Field("mirrored", &WideRect::mirrored);
}

void WideRect::WhenCreated() {
  const InterfaceRect& rect = *Object().Rect();
  // Must be saved before the first Arrange, which may overwrite these values with the wide ones.
  portraitRect = {rect.AnchorMin(), rect.AnchorMax(), rect.Pivot(), rect.AnchoredPosition(),
                  rect.SizeDelta()};
  portraitScale = Object().Place().LocalScale();
  Screen::Main().onResized.Subscribe(this, [this](ivec2) { Arrange(); });
  Arrange();
}

bool WideRect::IsWide() const { return Screen::Main().Aspect() >= landscapeFrom; }

void WideRect::SetSize(vec2 wideSize) {
  size = wideSize;
  Arrange();
}

void WideRect::Arrange() {
  const Place place = IsWide() ? Place{anchor, anchor + spread, pivot, at, size} : portraitRect;
  InterfaceRect& rect = *Object().Rect();
  rect.SetAnchors(place.anchorMin, place.anchorMax);
  rect.SetPivot(place.pivot);
  rect.SetAnchoredPosition(place.at);
  rect.SetSizeDelta(place.size);
  // Leaves the scale alone if this component has no use for it, so other code can control it.
  if (growth == 1 && !mirrored) return;
  const float larger = WideGrowth();
  // Starts from the saved scale, so repeated calls don't multiply the growth.
  Object().Place().SetLocalScale(portraitScale *
                                 (IsWide() ? vec3(mirrored ? -larger : larger, larger, larger) : vec3(1)));
}

float WideRect::WideGrowth() const {
  const Canvas* canvas = leavesBoardFree ? Object().FindInParents<Canvas>() : nullptr;
  if (!canvas) return growth;
  // Converts the free space to canvas units. A 2:1 window has (2 - 1.06) / 2 = 0.47 of its height
  // on each side, or 470 units for a reference height of 1000. An object 400 wide can then grow to
  // 1.175. `growth` must be at least 1 here.
  const float room = RoomBeside(Screen::Main().Size()) * canvas->referenceSize.y;
  return std::clamp(room / size.x, 1.0f, growth);
}

}  // namespace qv
