#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace qv {

struct ValueKind;
template <class T>
struct Value;

// A list of names that stand for numbers. Render layers (at most 32) say which cameras draw an object,
// sorting layers what covers what, the later the nearer. Both are read from content/layers.json.
class LayerNames {
 public:
  // The number of this name, or -1.
  int Number(std::string_view name) const;
  // The name of this number, or an empty text.
  const std::string& Name(int number) const;

  std::vector<std::string> names;

  static LayerNames& Render();
  static LayerNames& Sorting();
};

// A camera's choice of render layers: one bit each.
unsigned LayerMask(std::initializer_list<std::string_view> names);

// The same as a field, which content writes as a list of names, or as "all".
struct LayerChoice {
  unsigned bits = ~0u;

  LayerChoice() = default;
  LayerChoice(unsigned bits) : bits(bits) {}
  operator unsigned() const { return bits; }
};

// A sorting layer as a field: a number that content writes as its name.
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
