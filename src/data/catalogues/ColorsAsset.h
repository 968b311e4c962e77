#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/animate/Gradient.h"
#include "platform/content/Resource.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

// The properties of a tile colour.
struct ColorType {
  static void Describe(ClassDescription& is);

  std::string name;
  // The gradients for effects of this colour, and their names. The first one is used for the score text.
  std::vector<std::string> gradientsName;
  std::vector<Gradient> gradients;
  std::string sprite;  // path of the sprite for tiles of this colour, such as "tiles/red"

  // Returns the gradient with this name, or null.
  const Gradient* GetGradient(std::string_view gradientName) const;
  // Returns the gradient's first colour, or black if there is no gradient with this name.
  Color GetColor(std::string_view gradientName) const;
  // Returns the first colour of the gradient at this index. Throws if the index is out of range.
  Color GetColor(int index) const { return gradients.at(static_cast<std::size_t>(index)).At(0); }
};

// The catalogue of tile colours. A colour is identified by its index in the list. Index 0 means no colour.
class ColorsAsset : public Resource {
 public:
  static constexpr const char* PATH = "data/Colors Asset/Colors";
  static constexpr int NONE = 0;

  static void Describe(ClassDescription& is);

  // Returns the built-in catalogue.
  static const ColorsAsset& Get();

  int limitBasicColors = 0;
  std::vector<ColorType> colors;

  // Returns the first colour with this name, or null.
  const ColorType* GetColorType(std::string_view name) const;
  const Gradient* GetScoreText(std::string_view name) const;
  // These functions throw if there is no colour with this number.
  const ColorType& GetColorType(int color) const { return colors.at(static_cast<std::size_t>(color)); }
  const Gradient& GetScoreText(int color) const { return GetColorType(color).gradients.at(0); }
  // Returns an empty string if there is no colour with this number.
  std::string GetName(int color) const;
  std::vector<std::string> GetNames() const;

 private:
  void Check(Reading& reading);
};

}  // namespace qv
