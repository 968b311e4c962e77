/*
 * Converts the loosely typed values of layout properties between JSON, a variant and the types
 * that callers ask for. Read and Write are bundled in a ValueKind, which lets described classes
 * have a RawValue field. The kind of value found in the JSON is kept as it is, and conversion
 * waits until one of the accessors is called. A value that doesn't fit the requested type then
 * gives a default instead of an error.
 */
#include "data/layout/PropertyInfo.h"

#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

#include "core/collections/ListExtensions.h"
#include "platform/base/ParseNumber.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

using layout::RawValue;

void Read(void* value, const Json& json, Reading& reading) {
  auto& raw = *static_cast<RawValue*>(value);
  // Integers have to be tested before is_number, which is also true for them; otherwise 3 would be
  // stored as a double. An array or object is reported and leaves the previous value in place.
  if (json.is_null())
    raw = {};
  else if (json.is_boolean())
    raw = json.get<bool>();
  else if (json.is_number_integer())
    raw = json.get<long long>();
  else if (json.is_number())
    raw = json.get<double>();
  else if (json.is_string())
    raw = json.get<std::string>();
  else
    reading.ReportProblem("expected a boolean, a number or a string");
}

void Write(const void* value, Json& json) {
  std::visit(
      [&](const auto& held) {
        if constexpr (std::is_same_v<decltype(held), const std::monostate&>)
          json = nullptr;
        else
          json = held;
      },
      *static_cast<const RawValue*>(value));
}

// A boolean gives 0 here, even if it is true, so BoolValue looks for one before it calls this.
double AsNumber(const RawValue& raw) {
  if (const auto* text = std::get_if<std::string>(&raw)) return ParseNumber<double>(*text).value_or(0);
  if (const auto* whole = std::get_if<long long>(&raw)) return static_cast<double>(*whole);
  if (const auto* broken = std::get_if<double>(&raw)) return *broken;
  return 0;
}

}  // namespace

const ValueKind Value<RawValue>::KIND{"a plain value", Read, Write, detail::CopyPlain<RawValue>, true};

namespace layout {

TileData TileData::Parse(std::string_view text) {
  // Cuts the next part off the front of the text. If no semicolon is left, the part is the whole
  // rest, and std::min keeps remove_prefix from going past the end; later calls then return empty
  // parts.
  auto next = [&text] {
    std::string_view part = text.substr(0, text.find(';'));
    text.remove_prefix(std::min(text.size(), part.size() + 1));
    return part;
  };
  TileData tile;
  tile.Name = next();
  // The calls of next must stay in this order: "QVTile_Normal;3;0" gives the name, then colour 3,
  // then Editing = false.
  tile.Color = ParseNumber<int>(next()).value_or(-1);
  tile.Editing = ParseNumber<int>(next()) == 1;
  return tile;
}

std::string TileData::ToText() const { return Format("{0};{1};{2}", Name, Color, Editing ? 1 : 0); }

const EnumNames& NamesOf(PropertyInfo::PropertyType) {
  static const EnumNames names{{"NONE", PropertyInfo::NONE},
                               "BOOL",
                               "STRING",
                               "INTEGER",
                               "FLOAT",
                               "GRAVITY",
                               "TILE",
                               "BATTLEOWNEDBY",
                               "MAGNETPRIORITY"};
  return names;
}

void PropertyInfo::Describe(ClassDescription& is) {
  is.Field("Name", &PropertyInfo::Name);
  is.Field("RawValue", &PropertyInfo::RawValue);
  is.Field("Group", &PropertyInfo::Group);
  is.Field("ValueType", &PropertyInfo::ValueType);
}

// Among strings, only these two spellings count as true, so the string "1" gives false while the
// number 1 gives true.
bool PropertyInfo::BoolValue() const {
  if (const auto* text = std::get_if<std::string>(&RawValue)) return *text == "true" || *text == "True";
  const auto* on = std::get_if<bool>(&RawValue);
  return on ? *on : AsNumber(RawValue) != 0;
}

int PropertyInfo::IntValue() const {
  // Truncation turns 2.9 into 2 and -2.9 into -2. The range is checked before the cast, because
  // casting a double that doesn't fit into an int is undefined. NaN fails the comparison as well
  // and gives 0.
  const double number = std::trunc(AsNumber(RawValue));
  constexpr double MOST = std::numeric_limits<int>::max();
  return std::abs(number) <= MOST ? static_cast<int>(number) : 0;
}

float PropertyInfo::FloatValue() const {
  const double number = AsNumber(RawValue);
  return std::abs(number) <= std::numeric_limits<float>::max() ? static_cast<float>(number) : 0;
}

TileData PropertyInfo::TileValue() const {
  const auto* text = std::get_if<std::string>(&RawValue);
  return text ? TileData::Parse(*text) : TileData();
}

void PropertiesInfo::Describe(ClassDescription& is) { is.Field("Properties", &PropertiesInfo::Properties); }

const PropertyInfo* PropertiesInfo::GetByName(std::string_view name) const {
  return FirstWith(Properties, &PropertyInfo::Name, name);
}

}  // namespace layout
}  // namespace qv
