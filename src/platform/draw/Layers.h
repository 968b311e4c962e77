#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace qv {

struct ValueKind;
template <class T>
struct Value;

// A list of names for numbered layers. Render layers (at most 32) determine which cameras draw an object.
// Sorting layers determine the drawing order, with later layers in front. Both are read from
// content/layers.json.
class LayerNames {
 public:
  // Returns the number of the layer with this name, or -1.
  int Number(std::string_view name) const;
  // Returns the name of the layer with this number, or an empty string.
  const std::string& Name(int number) const;

  std::vector<std::string> names;

  static LayerNames& Render();
  static LayerNames& Sorting();
};

// Returns a camera's bit mask for these render layers. Logs unknown names.
unsigned LayerMask(std::initializer_list<std::string_view> names);

// A field with a mask of render layers. In JSON, it is a list of names, or "all".
struct LayerChoice {
  unsigned bits = ~0u;

  LayerChoice() = default;
  LayerChoice(unsigned bits) : bits(bits) {}
  operator unsigned() const { return bits; }
};

// A field with a sorting layer. In JSON, it is the layer's name.
struct SortingLayer {
  int number = 0;

  SortingLayer() = default;
  SortingLayer(int number) : number(number) {}
  operator int() const { return number; }
};

template <>
struct Value<LayerChoice> {
  static const ValueKind KIND;
};
template <>
struct Value<SortingLayer> {
  static const ValueKind KIND;
};

}  // namespace qv
