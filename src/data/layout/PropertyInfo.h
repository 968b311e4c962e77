#pragma once

#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "platform/describe/Value.h"

namespace qv::layout {

// A value as a layout file writes it: nothing, a switch, a number or a text.
using RawValue = std::variant<std::monostate, bool, long long, double, std::string>;

// A tile and its colour in one text, such as "QVTile_Normal;3;0".
struct TileData {
  std::string Name;
  int Color = -1;  // a colour of the layout; -1 for none
  bool Editing = false;

  static TileData Parse(std::string_view text);
  std::string ToText() const;

  bool operator==(const TileData& other) const { return Name == other.Name && Color == other.Color; }
};

// One value that a layout sets by name on a board piece or a tile.
struct PropertyInfo {
  enum PropertyType { NONE = -1, BOOL, STRING, INTEGER, FLOAT, GRAVITY, TILE, BATTLEOWNEDBY, MAGNETPRIORITY };

  static constexpr const char* COLOR_TOKEN = "tileColor";
  static constexpr const char* GRAVITY_TOKEN = "gravityDirection";
  static constexpr const char* LAYER_TOKEN = "NumLayers";
  static constexpr const char* SPAWN_DATA_TOKEN = "spawnData";

  static void Describe(ClassDescription& is);

  std::string Name;
  layout::RawValue RawValue;
  std::string Group;  // for the editing tool
  PropertyType ValueType = NONE;

  // The value as its type wants it. A text that is no number counts as 0; numbers always have a decimal
  // point.
  bool BoolValue() const;
  int IntValue() const;
  float FloatValue() const;
  TileData TileValue() const;
};
const EnumNames& NamesOf(PropertyInfo::PropertyType);

struct PropertiesInfo {
  static void Describe(ClassDescription& is);

  std::vector<PropertyInfo> Properties;

  // The first of this name, or null.
  const PropertyInfo* GetByName(std::string_view name) const;
};

}  // namespace qv::layout

template <>
struct qv::Value<qv::layout::RawValue> {
  static const ValueKind KIND;
};
