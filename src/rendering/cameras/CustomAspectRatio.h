#pragma once

namespace qv {

class EnumNames;

// Classifies screens by their aspect ratio. Boards can define a camera correction for each type.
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
    None  // if the aspect ratio is NaN
  };

  // Returns the type for an aspect ratio (width / height).
  static Type GetCurrent(float aspectRatio);
  // Returns the type for the main camera's aspect ratio.
  static Type GetCurrent() { return GetCurrent(GetValue()); }
  static float GetValue();
  static bool isLandscape() { return GetValue() >= 1; }
};

const EnumNames& NamesOf(CustomAspectRatio::Type);

}  // namespace qv
