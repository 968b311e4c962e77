#pragma once

#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "platform/describe/Value.h"

namespace qv::layout {

// A value in a layout file: null, a boolean, a number or a string.
using RawValue = std::variant<std::monostate, bool, long long, double, std::string>;

// A tile and its colour. In layout files, they are written as a single string, such as "QVTile_Normal;3;0".
struct TileData {
  std::string Name;
  int Color = -1;  // index of one of the layout's colours, or -1 for none
  bool Editing = false;

  static TileData Parse(std::string_view text);
  std::string ToText() const;

  bool operator==(const TileData& other) const { return Name == other.Name && Color == other.Color; }
};

// A property that a layout sets on a board piece or tile.
struct PropertyInfo {
  enum PropertyType { NONE = -1, BOOL, STRING, INTEGER, FLOAT, GRAVITY, TILE, BATTLEOWNEDBY, MAGNETPRIORITY };

  static constexpr const char* COLOR_TOKEN = "tileColor";
  static constexpr const char* GRAVITY_TOKEN = "gravityDirection";
  static constexpr const char* LAYER_TOKEN = "NumLayers";
  static constexpr const char* SPAWN_DATA_TOKEN = "spawnData";

  static void Describe(ClassDescription& is);

  std::string Name;
  layout::RawValue RawValue;
  std::string Group;  // only used by the level editor
  PropertyType ValueType = NONE;

  // Convert the value to the requested type. A string that is not a number is converted to 0. The decimal
  // separator is always a point.
  bool BoolValue() const;
  int IntValue() const;
  float FloatValue() const;
  TileData TileValue() const;
};
const EnumNames& NamesOf(PropertyInfo::PropertyType);

struct PropertiesInfo {
  static void Describe(ClassDescription& is);

  std::vector<PropertyInfo> Properties;

  // Returns the first property with this name, or null.
  const PropertyInfo* GetByName(std::string_view name) const;
};

}  // namespace qv::layout

template <>
struct qv::Value<qv::layout::RawValue> {
  static const ValueKind KIND;
};
