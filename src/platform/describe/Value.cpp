/*
 * Converts described values between JSON and memory without knowing their C++ types. The kinds of
 * enums, lists, maps and records lead here, and this code calls the kinds of the nested values in
 * turn, so a whole tree is handled by recursion. The Reading passed along holds the position, the
 * mode and the problems. Many reads return nothing, so callers compare the number of problems
 * before and after to learn whether a value fitted.
 */
#include "platform/describe/Value.h"

#include <algorithm>

#include "platform/content/Template.h"
#include "platform/describe/JsonShape.h"
#include "platform/describe/TypeName.h"

namespace qv {

namespace detail {

// ---- Enums ----

bool ReadEnum(const Json& json, const EnumNames* names, long long& number, Reading& reading) {
  if (json.is_string()) {
    if (const long long* named = names ? names->Number(TextOf(json)) : nullptr) {
      number = *named;
      return true;
    }
  }
  // A number inside a string counts only in a lenient reading: there "2" is taken as 2, while in a
  // strict one a string must be a name.
  bool isNumber = json.is_string() ? reading.IsLenient() && ParseNumber(TextOf(json), number)
                                   : json.is_number() && FitWhole(json, number);
  if (isNumber && (!names || names->Name(number))) return true;
  std::string known;
  if (names)
    for (const auto& [name, value] : names->all) known += (known.empty() ? "" : ", ") + std::string(name);
  ReportWrongType(known.empty() ? "an integer" : ("one of " + known).c_str(), json, reading);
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

// Changes single elements, which are given by their indices: {"2": ...}.
void PatchList(const ListAccess& access, void* list, const Json& json, Reading& reading) {
  for (const auto& [name, element] : json.items()) {
    Reading::Step step(reading, name);
    std::size_t index = 0;
    // A patch can't make the list longer: for three elements, "3" is reported and the remaining
    // entries are still applied.
    if (!ParseNumber(name, index) || index >= access.count(list)) {
      reading.ReportProblem("index out of range");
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
  if (!json.is_array()) return ReportWrongType("an array", json, reading);
  // A patch that contains the whole list replaces the whole list.
  if (reading.isPatch) access.resize(list, 0);
  // Resizing comes first so that the element addresses stay valid during reading. A std::array
  // can't change its length: given two elements for three, it reports the mismatch and reads none.
  if (!access.resize(list, json.size()))
    return reading.ReportProblem("expected {} elements, got {}", access.count(list), json.size());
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
  if (!json.is_object()) return ReportWrongType("an object", json, reading);
  // The type check comes before clearing, so a value of the wrong type leaves the map untouched.
  if (!reading.isPatch) access.clear(map);
  for (const auto& [key, element] : json.items()) {
    Reading::Step step(reading, key);
    void* place = access.at(map, key, reading);
    // The place is null if the key was invalid, which ReadKey has already reported. A skipped null
    // still leaves its key in the map, because access.at has added it with a default element.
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
  // Keys are always strings in JSON, so a lenient reading converts them to their type.
  Reading loose("", Strictness::LENIENT);
  loose.isSilent = true;
  kind.read(key, Json(text), loose);
  if (loose.Succeeded()) return true;
  reading.ReportProblem("expected {} as the key", kind.name);
  return false;
}

std::string WriteKey(const ValueKind& kind, const void* key) {
  Json json;
  kind.write(key, json);
  return json.is_string() ? TextOf(json) : json.dump();
}

// ---- Records ----

namespace {

// Reads a required field. In a lenient reading, an invalid value makes the whole text unusable, but problems
// deeper inside the value don't count. Fields declared as "name?" are not read here.
void ReadNeeded(const FieldInfo& field, void* record, const Json& value, Reading& reading) {
  const std::size_t before = reading.Problems().size();
  field.kind->read(field.In(record), value, reading);
  if (reading.Problems().size() == before || !reading.IsLenient()) return;
  // The first new problem tells where the failure lies. For the field "size", "a.json: size: ..."
  // matches and refuses the text, but "a.json: size[1]: ..." lies deeper and doesn't.
  if (!reading.IsRefused() && reading.Problems()[before].starts_with(reading.Where() + ": "))
    reading.Refuse("invalid value for a required field");
}

}  // namespace

void ReadFields(const ClassInfo& info, void* record, const Json& json, Reading& reading,
                std::initializer_list<std::string_view> otherNames) {
  if (IsLooseText(json, reading)) {
    Json unpacked = Unpacked(json);
    if (!unpacked.is_null()) return ReadFields(info, record, unpacked, reading, otherNames);
  }
  // A record with required fields can't do without an object, so the whole text is refused.
  // Otherwise only this value is reported.
  if (!json.is_object() && !info.needed.empty()) return reading.Refuse("expected an object");
  if (!json.is_object()) return ReportWrongType("an object", json, reading);
  if (!reading.isPatch)
    for (std::string_view name : info.needed) {
      // A field marked with '?' must still be present, but its marked name won't match in the
      // search of info.needed below, so an invalid value is only an ordinary problem.
      if (name.ends_with('?')) name.remove_suffix(1);
      if (!json.contains(name)) reading.Refuse("missing field \"{}\"", name);
    }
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
        reading.ReportProblem("unknown field in {}", info.name.empty() ? "this object" : info.name);
      continue;
    }
    if (std::ranges::count(info.needed, name) > 0)
      ReadNeeded(*field, record, value, reading);
    else if (!reading.IsLenient() || !value.is_null() || field->kind->takesNull)
      field->kind->read(field->In(record), value, reading);
  }
  // These calls run once the members have been read, even after problems or a patch. The early
  // returns above skip them.
  for (const auto& call : info.afterReading) call(record, reading);
}

void WriteFields(const ClassInfo& info, const void* record, Json& json) {
  json = Json::object();
  // Properties come first: when this is read back, setting a property may change fields, and the fields' own
  // values must win.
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
  // Builds from the last name outward: "rules.moves" with 12 first gives {"moves": 12}, then
  // {"rules": {"moves": 12}}. Without a dot, npos + 1 is 0, so the whole path is the name.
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
  // Null leaves the path unchanged, so callers pass in an empty string and take an empty result to
  // mean no reference.
  if (json.is_string())
    path = TextOf(json);
  else if (!json.is_null())
    return ReportWrongType("a path", json, reading), false;
  return true;
}

void WritePath(const std::string& path, Json& json) {
  if (path.empty())
    json = nullptr;
  else
    json = path;
}

void ReportMissing(const std::string& path, std::type_index kind, Reading& reading) {
  reading.ReportProblem("{} \"{}\" not found", TypeName(kind), path);
}

namespace {

// Walks the path one name at a time and stops with null as soon as a step finds nothing. Empty
// names and "." stay at the same object, so "/Model//Icon" looks up Model and then Icon from the
// root. The object must not be null at the start, since a leading '/' calls Root() on it.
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
  // Only a leading '.' or '/' marks a reference within the tree: "./Model/Icon" is searched from
  // reading.object, but "Model/Icon" is looked up as a template.
  if (path.starts_with('.') || path.starts_with('/')) {
    if (!reading.object) return reading.ReportProblem("references to objects are not allowed here"), nullptr;
    SceneObject* found = FindFrom(reading.object, path);
    if (!found) reading.ReportProblem("object \"{}\" not found", path);
    return found;
  }
  const Template* found = Resources::All().Find<Template>(path);
  if (!found) reading.ReportProblem("template \"{}\" not found", path);
  return found ? &found->Root() : nullptr;
}

}  // namespace detail

bool SetByPath(const ClassInfo& info, void* record, std::string_view path, const std::string& text,
               const std::string& source) {
  // The text becomes a JSON string, so the reading must be lenient to accept "12" for a number.
  // Patch mode keeps the other values, and unknown names are reported so that a misspelt path
  // returns false.
  Reading reading(source, Strictness::LENIENT);
  reading.isPatch = true;
  reading.refusesUnknown = true;
  detail::ReadFields(info, record, detail::PatchFor(path, text), reading);
  return reading.Succeeded();
}

bool SetNamed(const ClassInfo& info, void* object, std::string_view name, std::type_index type,
              const ValueKind& kind, const void* value) {
  auto set = [&](std::type_index wantedType, const ValueKind& wanted, void* target) {
    // Equal types are copied without the detour through JSON. A Ref depends on this, because it is
    // written as null and would lose its object.
    if (wantedType == type) {
      kind.copy(target, value, Copying());
      return true;
    }
    Reading reading("", Strictness::LENIENT);
    reading.isSilent = true;
    // Different types meet in JSON: the string "Angry" fits an enum that has this name, since
    // ReadEnum looks strings up by name.
    wanted.read(target, detail::WriteAny(kind, value), reading);
    return reading.Succeeded();
  };
  // The property's callback passes its result out through this variable, which stays false if no
  // name matches. Properties are tried before fields here, while in ReadFields a field wins.
  bool isSet = false;
  if (const PropertyInfo* property = info.Property(name))
    property->change(object,
                     [&](void* target) { return isSet = set(property->type, *property->kind, target); });
  else if (const FieldInfo* field = info.Field(name))
    isSet = set(field->type, *field->kind, field->In(object));
  return isSet;
}

}  // namespace qv
