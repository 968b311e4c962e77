#include "platform/describe/Value.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

#include "platform/content/Template.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/TypeName.h"

namespace qv {

namespace {

std::string_view Trimmed(std::string_view text) {
  while (!text.empty() && std::isspace(static_cast<unsigned char>(text.front()))) text.remove_prefix(1);
  while (!text.empty() && std::isspace(static_cast<unsigned char>(text.back()))) text.remove_suffix(1);
  return text;
}

const std::string& TextOf(const Json& json) { return json.get_ref<const std::string&>(); }

// Settings and messages may hold anything as a text.
bool IsLooseText(const Json& json, const Reading& reading) { return reading.IsLenient() && json.is_string(); }

// A text in which a list or an object was written, or null if there is none in it.
Json Unpacked(const Json& text) {
  Json parsed;
  Reading silent("");
  silent.isSilent = true;
  return ParseJson(TextOf(text), parsed, silent) && parsed.is_structured() ? parsed : Json();
}

void ComplainOfShape(const char* wanted, const Json& json, Reading& reading) {
  std::string found = json.dump(-1, ' ', false, Json::error_handler_t::replace);
  if (found.size() > 40) found = found.substr(0, 40) + "...";
  reading.Complain("{} was expected here, not {}", wanted, found);
}

// ---- Numbers ----

template <class Number>
bool ParseNumber(std::string_view text, Number& number) {
  text = Trimmed(text);
  if (text.starts_with('+')) text.remove_prefix(1);
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() && !text.empty();
}

// Any number of the text as a whole one, if it is one that fits into Whole.
template <class Whole>
bool FitWhole(const Json& json, Whole& whole) {
  if (json.is_number_unsigned()) {
    auto number = json.get<unsigned long long>();
    whole = static_cast<Whole>(number);
    return std::in_range<Whole>(number);
  }
  if (json.is_number_integer()) {
    auto number = json.get<long long>();
    whole = static_cast<Whole>(number);
    return std::in_range<Whole>(number);
  }
  double number = json.get<double>();
  // The highest whole number itself may be rounded up on its way to a double, hence "less than" the one after
  // it.
  double end = std::ldexp(1.0, std::numeric_limits<Whole>::digits);
  double low = std::is_signed_v<Whole> ? -end : 0;
  if (!(number >= low && number < end) || std::trunc(number) != number) return false;
  whole = static_cast<Whole>(number);
  return true;
}

template <class Whole>
void ReadWhole(void* value, const Json& json, Reading& reading) {
  Whole whole{};
  if (IsLooseText(json, reading)) {
    long long parsed = 0;
    unsigned long long big = 0;
    double fraction = 0;
    if (ParseNumber(TextOf(json), parsed)) return ReadWhole<Whole>(value, Json(parsed), reading);
    if (ParseNumber(TextOf(json), big)) return ReadWhole<Whole>(value, Json(big), reading);
    if (ParseNumber(TextOf(json), fraction)) return ReadWhole<Whole>(value, Json(fraction), reading);
  }
  if (!json.is_number()) return ComplainOfShape("a whole number", json, reading);
  if (!FitWhole(json, whole)) return ComplainOfShape("a whole number that fits", json, reading);
  *static_cast<Whole*>(value) = whole;
}

template <class Whole>
void WriteWhole(const void* value, Json& json) {
  const Whole whole = *static_cast<const Whole*>(value);
  if constexpr (std::is_signed_v<Whole>)
    json = static_cast<long long>(whole);
  else
    json = static_cast<unsigned long long>(whole);
}

bool FitFraction(const Json& json, double& number, double limit, Reading& reading) {
  if (IsLooseText(json, reading) ? !ParseNumber(TextOf(json), number) : !json.is_number()) {
    ComplainOfShape("a number", json, reading);
    return false;
  }
  if (!json.is_string()) number = json.get<double>();
  if (std::abs(number) <= limit) return true;
  ComplainOfShape("a number that fits", json, reading);
  return false;
}

template <class Fraction>
void ReadFraction(void* value, const Json& json, Reading& reading) {
  double number = 0;
  if (FitFraction(json, number, std::numeric_limits<Fraction>::max(), reading))
    *static_cast<Fraction*>(value) = static_cast<Fraction>(number);
}

template <class Fraction>
void WriteFraction(const void* value, Json& json) {
  const Fraction number = *static_cast<const Fraction*>(value);
  if (!std::isfinite(number))
    json = 0.0;  // a text has no word for it
  else if constexpr (std::is_same_v<Fraction, float>) {
    // The shortest text that reads as the same float: 0.1 instead of 0.10000000149.
    char shortest[32];
    auto end = std::to_chars(shortest, shortest + sizeof shortest, number).ptr;
    double precise = 0;
    std::from_chars(shortest, end, precise);
    json = precise + 0.0;  // without the sign of -0
  } else {
    json = number;
  }
}

// Reads a list of exactly this many numbers; returns false after a complaint.
bool ReadNumbers(const Json& json, float* numbers, std::size_t count, Reading& reading) {
  if (IsLooseText(json, reading)) {
    Json list = Unpacked(json);
    if (!list.is_null()) return ReadNumbers(list, numbers, count, reading);
  }
  if (!json.is_array() || json.size() != count) {
    ComplainOfShape(Format("a list of {} numbers", count).c_str(), json, reading);
    return false;
  }
  for (std::size_t i = 0; i < count; ++i) {
    Reading::Step step(reading, i);
    double number = 0;
    if (!FitFraction(json[i], number, std::numeric_limits<float>::max(), reading)) return false;
    numbers[i] = static_cast<float>(number);
  }
  return true;
}

void WriteNumbers(const float* numbers, std::size_t count, Json& json) {
  json = Json::array();
  for (std::size_t i = 0; i < count; ++i) {
    Json number;
    WriteFraction<float>(&numbers[i], number);
    json.push_back(std::move(number));
  }
}

template <class Vector, std::size_t COUNT>
void ReadVector(void* value, const Json& json, Reading& reading) {
  float numbers[COUNT];
  if (!ReadNumbers(json, numbers, COUNT, reading)) return;
  auto& vector = *static_cast<Vector*>(value);
  for (std::size_t i = 0; i < COUNT; ++i) vector[static_cast<int>(i)] = numbers[i];
}

template <class Vector, std::size_t COUNT>
void WriteVector(const void* value, Json& json) {
  WriteNumbers(&(*static_cast<const Vector*>(value))[0], COUNT, json);
}

// ---- The other plain values ----

void ReadSwitch(void* value, const Json& json, Reading& reading) {
  auto& on = *static_cast<bool*>(value);
  if (json.is_boolean()) {
    on = json.get<bool>();
    return;
  }
  if (reading.IsLenient()) {
    if (json.is_number()) {
      on = json.get<double>() != 0;
      return;
    }
    if (json.is_string()) {
      std::string text(Trimmed(TextOf(json)));
      for (char& letter : text) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
      if (text == "true" || text == "1") {
        on = true;
        return;
      }
      if (text == "false" || text == "0") {
        on = false;
        return;
      }
    }
  }
  ComplainOfShape("true or false", json, reading);
}

void ReadText(void* value, const Json& json, Reading& reading) {
  auto& text = *static_cast<std::string*>(value);
  if (json.is_string())
    text = TextOf(json);
  else if (reading.IsLenient() && json.is_primitive() && !json.is_null())
    text = json.dump();
  else
    ComplainOfShape("a text", json, reading);
}

void ReadVec4(void* value, const Json& json, Reading& reading) {
  if (!json.is_string() || !TextOf(json).starts_with('#')) return ReadVector<vec4, 4>(value, json, reading);
  std::string_view digits = std::string_view(TextOf(json)).substr(1);
  unsigned bits = 0;
  auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), bits, 16);
  bool isWhole = error == std::errc() && end == digits.data() + digits.size();
  if (!isWhole || (digits.size() != 6 && digits.size() != 8))
    return ComplainOfShape("a colour such as \"#ff8800\"", json, reading);
  if (digits.size() == 6) bits = bits << 8 | 0xff;
  *static_cast<vec4*>(value) = vec4(bits >> 24, bits >> 16 & 0xff, bits >> 8 & 0xff, bits & 0xff) / 255.0f;
}

void ReadTurn(void* value, const Json& json, Reading& reading) {
  float degrees[3];
  if (ReadNumbers(json, degrees, 3, reading))
    *static_cast<quat*>(value) = FromEuler({degrees[0], degrees[1], degrees[2]});
}

void WriteTurn(const void* value, Json& json) {
  vec3 degrees = ToEuler(*static_cast<const quat*>(value));
  WriteNumbers(&degrees.x, 3, json);
}

void ReadCell(void* value, const Json& json, Reading& reading) {
  std::array<int, 2> cell{};
  if (ReadValue(json, cell, reading)) *static_cast<ivec2*>(value) = {cell[0], cell[1]};
}

void WriteCell(const void* value, Json& json) {
  const auto& cell = *static_cast<const ivec2*>(value);
  json = Json::array({cell.x, cell.y});
}

void ReadRect(void* value, const Json& json, Reading& reading) {
  float numbers[4];
  if (ReadNumbers(json, numbers, 4, reading))
    *static_cast<Rect*>(value) = {{numbers[0], numbers[1]}, {numbers[2], numbers[3]}};
}

void WriteRect(const void* value, Json& json) {
  const auto& rect = *static_cast<const Rect*>(value);
  float numbers[]{rect.corner.x, rect.corner.y, rect.size.x, rect.size.y};
  WriteNumbers(numbers, 4, json);
}

void ReadSwitches(void* value, const Json& json, Reading& reading) {
  if (!json.is_array()) return ComplainOfShape("a list", json, reading);
  std::vector<bool> read;
  for (std::size_t i = 0; i < json.size(); ++i) {
    Reading::Step step(reading, i);
    bool on = false;
    ReadSwitch(&on, json[i], reading);
    read.push_back(on);
  }
  *static_cast<std::vector<bool>*>(value) = std::move(read);
}

template <class T>
void WritePlain(const void* value, Json& json) {
  json = *static_cast<const T*>(value);
}

}  // namespace

#define QV_WHOLE(type)                                                           \
  const ValueKind Value<type>::KIND {                                            \
    "a whole number", ReadWhole<type>, WriteWhole<type>, detail::CopyPlain<type> \
  }

QV_WHOLE(signed char);
QV_WHOLE(unsigned char);
QV_WHOLE(short);
QV_WHOLE(unsigned short);
QV_WHOLE(int);
QV_WHOLE(unsigned);
QV_WHOLE(long);
QV_WHOLE(unsigned long);
QV_WHOLE(long long);
QV_WHOLE(unsigned long long);

#undef QV_WHOLE

using detail::CopyPlain;

const ValueKind Value<bool>::KIND{"true or false", ReadSwitch, WritePlain<bool>, CopyPlain<bool>};
const ValueKind Value<float>::KIND{"a number", ReadFraction<float>, WriteFraction<float>, CopyPlain<float>};
const ValueKind Value<double>::KIND{"a number", ReadFraction<double>, WriteFraction<double>,
                                    CopyPlain<double>};
const ValueKind Value<std::string>::KIND{"a text", ReadText, WritePlain<std::string>, CopyPlain<std::string>};
const ValueKind Value<vec2>::KIND{"two numbers", ReadVector<vec2, 2>, WriteVector<vec2, 2>, CopyPlain<vec2>};
const ValueKind Value<vec3>::KIND{"three numbers", ReadVector<vec3, 3>, WriteVector<vec3, 3>,
                                  CopyPlain<vec3>};
const ValueKind Value<vec4>::KIND{"a colour or four numbers", ReadVec4, WriteVector<vec4, 4>,
                                  CopyPlain<vec4>};
const ValueKind Value<ivec2>::KIND{"two whole numbers", ReadCell, WriteCell, CopyPlain<ivec2>};
const ValueKind Value<quat>::KIND{"three angles", ReadTurn, WriteTurn, CopyPlain<quat>};
const ValueKind Value<Rect>::KIND{"a rectangle", ReadRect, WriteRect, CopyPlain<Rect>};
const ValueKind Value<std::vector<bool>>::KIND{"a list", ReadSwitches, WritePlain<std::vector<bool>>,
                                               CopyPlain<std::vector<bool>>};
const ValueKind Value<Json>::KIND{
    "anything", [](void* value, const Json& json, Reading&) { *static_cast<Json*>(value) = json; },
    WritePlain<Json>, CopyPlain<Json>, true};

namespace detail {

// ---- Enums ----

bool ReadEnum(const Json& json, const EnumNames* names, long long& number, Reading& reading) {
  if (json.is_string()) {
    if (const long long* named = names ? names->Number(TextOf(json)) : nullptr) {
      number = *named;
      return true;
    }
  }
  bool isNumber = json.is_string() ? reading.IsLenient() && ParseNumber(TextOf(json), number)
                                   : json.is_number() && FitWhole(json, number);
  if (isNumber && (!names || names->Name(number))) return true;
  std::string known;
  if (names)
    for (const auto& [name, value] : names->all) known += (known.empty() ? "" : ", ") + std::string(name);
  ComplainOfShape(known.empty() ? "a whole number" : ("one of " + known).c_str(), json, reading);
  return false;
}

void WriteEnum(const EnumNames* names, long long number, Json& json) {
  const std::string_view* name = names ? names->Name(number) : nullptr;
  if (name)
    json = std::string(*name);
  else
    json = number;
}

// ---- Lists and maps ----

namespace {

// Changes single elements: {"2": ...}.
void PatchList(const ListAccess& access, void* list, const Json& json, Reading& reading) {
  for (const auto& [name, element] : json.items()) {
    Reading::Step step(reading, name);
    std::size_t index = 0;
    if (!ParseNumber(name, index) || index >= access.count(list)) {
      reading.Complain("the list has no such place");
      continue;
    }
    access.element.read(access.at(list, index), element, reading);
  }
}

}  // namespace

void ReadList(const ListAccess& access, void* list, const Json& json, Reading& reading) {
  if (IsLooseText(json, reading)) {
    Json unpacked = Unpacked(json);
    if (!unpacked.is_null()) return ReadList(access, list, unpacked, reading);
  }
  if (reading.isPatch && json.is_object()) return PatchList(access, list, json, reading);
  if (!json.is_array()) return ComplainOfShape("a list", json, reading);
  // What a patch names as a whole is replaced as a whole.
  if (reading.isPatch) access.resize(list, 0);
  if (!access.resize(list, json.size()))
    return reading.Complain("the list must have {} elements, not {}", access.count(list), json.size());
  for (std::size_t i = 0; i < json.size(); ++i) {
    Reading::Step step(reading, i);
    if (reading.IsLenient() && json[i].is_null() && !access.element.takesNull) continue;
    access.element.read(access.at(list, i), json[i], reading);
  }
}

void WriteList(const ListAccess& access, const void* list, Json& json) {
  json = Json::array();
  for (std::size_t i = 0, count = access.count(list); i < count; ++i)
    access.element.write(access.at(const_cast<void*>(list), i), json.emplace_back());
}

void ReadMap(const MapAccess& access, void* map, const Json& json, Reading& reading) {
  if (IsLooseText(json, reading)) {
    Json unpacked = Unpacked(json);
    if (!unpacked.is_null()) return ReadMap(access, map, unpacked, reading);
  }
  if (!json.is_object()) return ComplainOfShape("an object", json, reading);
  if (!reading.isPatch) access.clear(map);
  for (const auto& [key, element] : json.items()) {
    Reading::Step step(reading, key);
    void* place = access.at(map, key, reading);
    if (!place || (reading.IsLenient() && element.is_null() && !access.element.takesNull)) continue;
    access.element.read(place, element, reading);
  }
}

void WriteMap(const MapAccess& access, const void* map, Json& json) {
  json = Json::object();
  access.each(map,
              [&](const std::string& key, const void* element) { access.element.write(element, json[key]); });
}

bool ReadKey(const ValueKind& kind, void* key, const std::string& text, Reading& reading) {
  // Keys are always texts, whatever they stand for.
  Reading loose("", Strictness::LENIENT);
  loose.isSilent = true;
  kind.read(key, Json(text), loose);
  if (loose.WentWell()) return true;
  reading.Complain("{} was expected as the key", kind.name);
  return false;
}

std::string WriteKey(const ValueKind& kind, const void* key) {
  Json json;
  kind.write(key, json);
  return json.is_string() ? TextOf(json) : json.dump();
}

// ---- Records ----

void ReadFields(const ClassInfo& info, void* record, const Json& json, Reading& reading,
                std::initializer_list<std::string_view> otherNames) {
  if (IsLooseText(json, reading)) {
    Json unpacked = Unpacked(json);
    if (!unpacked.is_null()) return ReadFields(info, record, unpacked, reading, otherNames);
  }
  if (!json.is_object() && !info.needed.empty()) return reading.Refuse("an object was expected here");
  if (!json.is_object()) return ComplainOfShape("an object", json, reading);
  if (!reading.isPatch)
    for (const std::string& name : info.needed)
      if (!json.contains(name)) reading.Refuse("\"{}\" is missing here", name);
  for (const auto& [name, value] : json.items()) {
    if (std::find(otherNames.begin(), otherNames.end(), name) != otherNames.end()) continue;
    Reading::Step step(reading, name);
    const FieldInfo* field = info.Field(name);
    if (const PropertyInfo* property = field ? nullptr : info.Property(name)) {
      if (reading.IsLenient() && value.is_null() && !property->kind->takesNull) continue;
      property->change(record, [&](void* current) {
        std::size_t before = reading.Problems().size();
        property->kind->read(current, value, reading);
        return reading.Problems().size() == before;
      });
      continue;
    }
    if (!field) {
      if (reading.refusesUnknown)
        reading.Complain("{} has no such field", info.name.empty() ? "this" : info.name);
      continue;
    }
    if (reading.IsLenient() && value.is_null() && !field->kind->takesNull) continue;
    field->kind->read(field->In(record), value, reading);
  }
  for (const auto& call : info.afterReading) call(record, reading);
}

void WriteFields(const ClassInfo& info, const void* record, Json& json) {
  json = Json::object();
  // Properties first: setting one may change fields, whose own values must hold in the end.
  for (const PropertyInfo& property : info.properties)
    property.change(const_cast<void*>(record), [&](void* value) {
      property.kind->write(value, json[property.name]);
      return false;
    });
  for (const FieldInfo& field : info.fields) field.kind->write(field.In(record), json[field.name]);
}

Json PatchFor(std::string_view path, Json value) {
  std::size_t dot = path.rfind('.');
  Json patch = Json::object();
  patch[std::string(path.substr(dot + 1))] = std::move(value);
  return dot == std::string_view::npos ? patch : PatchFor(path.substr(0, dot), std::move(patch));
}

Json WriteAny(const ValueKind& kind, const void* value) {
  Json json;
  kind.write(value, json);
  return json;
}

bool IsNull(const Json& json) { return json.is_null(); }
void WriteNull(Json& json) { json = nullptr; }

// ---- Resources and objects ----

bool ReadPath(const Json& json, std::string& path, Reading& reading) {
  if (json.is_string())
    path = TextOf(json);
  else if (!json.is_null())
    return ComplainOfShape("a path", json, reading), false;
  return true;
}

void WritePath(const std::string& path, Json& json) {
  if (path.empty())
    json = nullptr;
  else
    json = path;
}

void ComplainOfMissing(const std::string& path, std::type_index kind, Reading& reading) {
  reading.Complain("there is no {} at \"{}\"", TypeName(kind), path);
}

namespace {

SceneObject* FindFrom(SceneObject* object, std::string_view path) {
  if (path.starts_with('/')) object = &object->Root();
  while (object && !path.empty()) {
    std::size_t slash = path.find('/');
    std::string_view name = path.substr(0, slash);
    if (name == "..")
      object = object->Parent();
    else if (!name.empty() && name != ".")
      object = object->Child(name);
    path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
  }
  return object;
}

}  // namespace

SceneObject* ReadObject(const Json& json, Reading& reading) {
  std::string path;
  if (!ReadPath(json, path, reading) || path.empty()) return nullptr;
  if (path.starts_with('.') || path.starts_with('/')) {
    if (!reading.object) return reading.Complain("there are no objects to refer to here"), nullptr;
    SceneObject* found = FindFrom(reading.object, path);
    if (!found) reading.Complain("there is no object at \"{}\"", path);
    return found;
  }
  const Template* found = Resources::All().Find<Template>(path);
  if (!found) reading.Complain("there is no template \"{}\"", path);
  return found ? &found->Root() : nullptr;
}

}  // namespace detail

bool SetByPath(const ClassInfo& info, void* record, std::string_view path, const std::string& text,
               const std::string& source) {
  Reading reading(source, Strictness::LENIENT);
  reading.isPatch = true;
  reading.refusesUnknown = true;
  detail::ReadFields(info, record, detail::PatchFor(path, text), reading);
  return reading.WentWell();
}

bool SetNamed(const ClassInfo& info, void* object, std::string_view name, std::type_index type,
              const ValueKind& kind, const void* value) {
  auto set = [&](std::type_index wantedType, const ValueKind& wanted, void* target) {
    if (wantedType == type) {
      kind.copy(target, value, Copying());
      return true;
    }
    Reading reading("", Strictness::LENIENT);
    reading.isSilent = true;
    wanted.read(target, detail::WriteAny(kind, value), reading);
    return reading.WentWell();
  };
  bool isSet = false;
  if (const PropertyInfo* property = info.Property(name))
    property->change(object,
                     [&](void* target) { return isSet = set(property->type, *property->kind, target); });
  else if (const FieldInfo* field = info.Field(name))
    isSet = set(field->type, *field->kind, field->In(object));
  return isSet;
}

}  // namespace qv
