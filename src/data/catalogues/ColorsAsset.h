#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/animate/Gradient.h"
#include "platform/content/Resource.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

// What belongs to one colour of tile.
struct ColorType {
  static void Describe(ClassDescription& is);

  std::string name;
  // The tints of its effects, each with its name. The first one is for the points that a tile brings.
  std::vector<std::string> gradientsName;
  std::vector<Gradient> gradients;
  std::string sprite;  // a tile of this colour, such as "tiles/red"

  // The gradient of this name, or null.
  const Gradient* GetGradient(std::string_view gradientName) const;
  // Its first colour; black for a name that there is not.
  Color GetColor(std::string_view gradientName) const;
  // The same by its place, which must exist.
  Color GetColor(int index) const { return gradients.at(static_cast<std::size_t>(index)).At(0); }
};

// The catalogue of the colours of tiles. A colour's place in it is its number; the first one stands for
// having none.
class ColorsAsset : public Resource {
 public:
  static constexpr const char* PATH = "data/Colors Asset/Colors";
  static constexpr int NONE = 0;

  static void Describe(ClassDescription& is);

  // The game's own catalogue.
  static const ColorsAsset& Get();

  int limitBasicColors = 0;
  std::vector<ColorType> colors;

  // The first colour of this name, or null.
  const ColorType* GetColorType(std::string_view name) const;
  const Gradient* GetScoreText(std::string_view name) const;
  // These two take a number that exists, and throw for any other.
  const ColorType& GetColorType(int color) const { return colors.at(static_cast<std::size_t>(color)); }
  const Gradient& GetScoreText(int color) const { return GetColorType(color).gradients.at(0); }
  // Empty for a number that does not exist.
  std::string GetName(int color) const;
  std::vector<std::string> GetNames() const;

 private:
  void Check(Reading& reading);
};

}  // namespace qv
