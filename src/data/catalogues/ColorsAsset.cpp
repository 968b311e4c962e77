/*
 * Reads the catalogue of colours and looks up colours and gradients by name or index. Get supplies
 * the catalogue, GetColorType finds a colour in it, and the gradient functions then work on that
 * colour. Lookups by name report a miss with null, a default colour or an empty string.
 */
#include "data/catalogues/ColorsAsset.h"

#include "core/collections/ListExtensions.h"
#include "platform/content/Resources.h"
#include "platform/describe/Describe.h"

namespace qv {

void ColorType::Describe(ClassDescription& is) {
  is.Field("name", &ColorType::name);
  is.Field("gradientsName", &ColorType::gradientsName);
  is.Field("gradients", &ColorType::gradients);
  is.Field("sprite", &ColorType::sprite);
}

const Gradient* ColorType::GetGradient(std::string_view gradientName) const {
  // Both lengths limit the loop because names and gradients are separate lists that can differ in
  // size. With 3 names and 2 gradients, the third name is never found.
  for (std::size_t i = 0; i < gradients.size() && i < gradientsName.size(); ++i)
    if (gradientsName[i] == gradientName) return &gradients[i];
  return nullptr;
}

Color ColorType::GetColor(std::string_view gradientName) const {
  const Gradient* gradient = GetGradient(gradientName);
  return gradient ? gradient->At(0) : Color(0, 0, 0, 1);
}

void ColorsAsset::Describe(ClassDescription& is) {
  is.Named("ColorsAsset");
  is.Field("limitBasicColors", &ColorsAsset::limitBasicColors);
  is.Field("colors", &ColorsAsset::colors);
  is.AfterReading(&ColorsAsset::Check);
}

const ColorsAsset& ColorsAsset::Get() {
  // The fallback is an empty catalogue with static lifetime, so callers can keep the reference.
  // Every lookup by name in it fails.
  static const ColorsAsset none;
  const auto* shipped = Resources::All().Find<ColorsAsset>(PATH);
  return shipped ? *shipped : none;
}

// Problems are only reported. The colour stays in the list, so its index and those of the colours
// after it don't shift.
void ColorsAsset::Check(Reading& reading) {
  for (const ColorType& color : colors)
    if (color.gradients.empty() || color.gradients.size() != color.gradientsName.size())
      reading.ReportProblem("colour {}: expected at least one gradient, and a name for each gradient",
                            color.name);
}

const ColorType* ColorsAsset::GetColorType(std::string_view name) const {
  return FirstWith(colors, &ColorType::name, name);
}

std::string ColorsAsset::GetName(int color) const {
  // The sign is tested first because a negative number would become a huge index in the cast.
  const bool exists = color >= 0 && static_cast<std::size_t>(color) < colors.size();
  return exists ? GetColorType(color).name : std::string();
}

const Gradient* ColorsAsset::GetScoreText(std::string_view name) const {
  const ColorType* color = GetColorType(name);
  // An unknown name gives null, but a known colour without gradients makes at throw.
  return color ? &color->gradients.at(0) : nullptr;
}

std::vector<std::string> ColorsAsset::GetNames() const {
  std::vector<std::string> names;
  for (const ColorType& color : colors) names.push_back(color.name);
  return names;
}

}  // namespace qv
