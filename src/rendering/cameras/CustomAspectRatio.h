#pragma once

namespace qv {

class EnumNames;

// Sorts screens by their shape. Boards say for each of these how their camera is to be corrected.
struct CustomAspectRatio {
  enum Type {
    AspectRatio_3_2,
    AspectRatio_2_3,
    AspectRatio_4_3,
    AspectRatio_3_4,
    AspectRatio_16_9,
    AspectRatio_9_16,
    AspectRatio_16_10,
    AspectRatio_10_16,
    None  // not a number
  };

  // For a width divided by its height.
  static Type GetCurrent(float aspectRatio);
  // For the main camera.
  static Type GetCurrent() { return GetCurrent(GetValue()); }
  static float GetValue();
  static bool isLandscape() { return GetValue() >= 1; }
};

const EnumNames& NamesOf(CustomAspectRatio::Type);

}  // namespace qv
