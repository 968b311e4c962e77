/*
 * Sorts a width-to-height ratio into named screen shapes by lower bounds, measuring the main
 * camera or, without one, the screen.
 */
#include "rendering/cameras/CustomAspectRatio.h"

#include <cmath>
#include <utility>

#include "platform/describe/EnumNames.h"
#include "platform/draw/Camera.h"
#include "platform/screen/Screen.h"

namespace qv {

CustomAspectRatio::Type CustomAspectRatio::GetCurrent(float aspectRatio) {
  // The lowest aspect ratio of each type, in descending order.
  static constexpr std::pair<float, Type> FROM[]{{1.74f, AspectRatio_16_9}, {1.55f, AspectRatio_16_10},
                                                 {1.4f, AspectRatio_3_2},   {1.1f, AspectRatio_4_3},
                                                 {0.71f, AspectRatio_3_4},  {0.64f, AspectRatio_2_3},
                                                 {0.59f, AspectRatio_10_16}};
  // NaN, as from an area of 0 by 0, fails every comparison below and would otherwise end up as
  // 9:16.
  if (std::isnan(aspectRatio)) return None;
  // The first bound reached wins, so the order matters: 1.6 misses 1.74 and becomes 16:10. A
  // square screen counts as 3:4.
  for (const auto& [narrowest, type] : FROM)
    if (aspectRatio >= narrowest) return type;
  return AspectRatio_9_16;
}

float CustomAspectRatio::GetValue() {
  const Camera* main = Camera::Main();
  const vec2 size = main ? main->PixelArea().size : vec2(Screen::Main().Size());
  return size.x / size.y;
}

const EnumNames& NamesOf(CustomAspectRatio::Type) {
  // Must stay in the order of the enum's values.
  static const EnumNames names{"3:2", "2:3", "4:3", "3:4", "16:9", "9:16", "16:10", "10:16", "None"};
  return names;
}

}  // namespace qv
