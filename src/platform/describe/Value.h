#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "platform/base/Math.h"
#include "platform/content/Resources.h"
#include "platform/describe/ClassInfo.h"
#include "platform/describe/EnumNames.h"
#include "platform/describe/Reading.h"
#include "platform/object/Component.h"
#include "platform/object/Copying.h"

// How each type of value is written in JSON. Any type that has a Value can be a described field.
//
//   bool, integers, float, double, std::string        as themselves
//   enums                                             a name from NamesOf, or the number
//   vec2, vec3, vec4, ivec2                           [1, 2, 3]
//   Color (= vec4)                                    "#rrggbb", "#rrggbbaa" or [r, g, b, a] from 0 to 1
//   quat                                              [x, y, z] in degrees
//   Rect                                              [left, bottom, width, height]
//   std::vector, std::array                           a list
//   std::optional                                     the value, or null
//   std::map and std::unordered_map; std::vector of   an object; keys are strings, integers or enums
//     pairs, which keeps the order
//   a class that describes itself                     an object with its fields
//   std::unique_ptr (see ClassRegistry.h)             an object with its fields and "is", the class's name
//   const Sprite* and any other Resource              its path
//   Ref<SceneObject>, Ref of a component              the path of an object ("./Model/Icon") or of a template
//   Json                                              any JSON, unchanged

namespace qv {

template <class T>
struct Value;

// True for classes with a static function Describe.
template <class T>
concept Described = std::is_class_v<T> && requires(ClassDescription& is) {
  T::Describe(is);
};

// Reads a value of any supported type. Returns true if there was no problem. Problems are reported to
// `reading`, and whatever doesn't fit keeps its old value.
template <class T>
bool ReadValue(const Json& json, T& value, Reading& reading) {
  std::size_t before = reading.Problems().size();
  Value<T>::KIND.read(&value, json, reading);
  return reading.Problems().size() == before;
}

// Sets the described fields that are in the JSON. The others keep their values. Returns true if there was no
// problem.
template <Described T>
bool ReadRecord(const Json& json, T& record, Reading& reading) {
  return ReadValue(json, record, reading);
}

namespace detail {

// `otherNames` lists names that are allowed in the JSON in addition to the fields, such as "is".
void ReadFields(const ClassInfo& info, void* record, const Json& json, Reading& reading,
                std::initializer_list<std::string_view> otherNames = {});
void WriteFields(const ClassInfo& info, const void* record, Json& json);
// Returns a patch that changes the value at this path: {"steps": {"2": 5}} for "steps.2".
Json PatchFor(std::string_view path, Json value);
Json WriteAny(const ValueKind& kind, const void* value);

template <class T>
void CopyPlain(void* to, const void* from, const Copying&) {
  *static_cast<T*>(to) = *static_cast<const T*>(from);
}

}  // namespace detail

// Converts a value to JSON. A record is written with all its described fields. The caller must include
// <nlohmann/json.hpp>.
template <class T>
auto WriteValue(const T& value) {
  return detail::WriteAny(Value<T>::KIND, &value);
}
template <Described T>
auto WriteRecord(const T& record) {
  return WriteValue(record);
}

// Sets a field by its name or path: "rules.moves", "steps.2.speed". The value is written as a string, such as
// "12", "true", "Angry" or "[1, 2]". Logs a problem and returns false if there is no such field or the value
// doesn't fit.
bool SetByPath(const ClassInfo& info, void* record, std::string_view path, const std::string& text,
               const std::string& source);

template <Described T>
bool SetByPath(T& record, std::string_view path, const std::string& text,
               const std::string& source = "a setting") {
  return SetByPath(InfoOf<T>(), &record, path, text, source);
}

// Sets the property or field with this name. Converts the value if the types differ. Returns false, without
// logging, if there is no such name or the value doesn't fit.
bool SetNamed(const ClassInfo& info, void* object, std::string_view name, std::type_index type,
              const ValueKind& kind, const void* value);

template <class T>
bool SetNamed(Component& component, std::string_view name, const T& value) {
  return SetNamed(component.Info(), &component, name, typeid(T), Value<T>::KIND, &value);
}

// ---- Plain values, implemented in PlainValue.cpp ----

#define QV_PLAIN_VALUE(type)     \
  template <>                    \
  struct Value<type> {           \
    static const ValueKind KIND; \
  }

QV_PLAIN_VALUE(bool);
QV_PLAIN_VALUE(signed char);
QV_PLAIN_VALUE(unsigned char);
QV_PLAIN_VALUE(short);
QV_PLAIN_VALUE(unsigned short);
QV_PLAIN_VALUE(int);
QV_PLAIN_VALUE(unsigned);
QV_PLAIN_VALUE(long);
QV_PLAIN_VALUE(unsigned long);
QV_PLAIN_VALUE(long long);
QV_PLAIN_VALUE(unsigned long long);
QV_PLAIN_VALUE(float);
QV_PLAIN_VALUE(double);
QV_PLAIN_VALUE(std::string);
QV_PLAIN_VALUE(vec2);
QV_PLAIN_VALUE(vec3);
QV_PLAIN_VALUE(vec4);
QV_PLAIN_VALUE(ivec2);
QV_PLAIN_VALUE(quat);
QV_PLAIN_VALUE(Rect);
QV_PLAIN_VALUE(Json);
QV_PLAIN_VALUE(std::vector<bool>);

#undef QV_PLAIN_VALUE

// ---- Enums ----

namespace detail {

template <class Enum>
const EnumNames* NamesIfAny() {
  if constexpr (requires { NamesOf(Enum()); })
    return &NamesOf(Enum());
  else
    return nullptr;
}
bool ReadEnum(const Json& json, const EnumNames* names, long long& number, Reading& reading);
void WriteEnum(const EnumNames* names, long long number, Json& json);

}  // namespace detail

template <class Enum>
requires std::is_enum_v<Enum>
struct Value<Enum> {
  static void Read(void* value, const Json& json, Reading& reading) {
    long long number = 0;
    if (detail::ReadEnum(json, detail::NamesIfAny<Enum>(), number, reading))
      *static_cast<Enum*>(value) = static_cast<Enum>(number);
  }
  static void Write(const void* value, Json& json) {
    detail::WriteEnum(detail::NamesIfAny<Enum>(), static_cast<long long>(*static_cast<const Enum*>(value)),
                      json);
  }
  static constexpr ValueKind KIND{"a name", Read, Write, detail::CopyPlain<Enum>};
};

// ---- Lists and maps ----

namespace detail {

// Type-erased access to a list, for reading and writing.
struct ListAccess {
  const ValueKind& element;
  std::size_t (*count)(const void* list);
  // Resizes the list; new elements have default values. Returns false if the list can't have that length.
  bool (*resize)(void* list, std::size_t count);
  void* (*at)(void* list, std::size_t index);
};
void ReadList(const ListAccess& access, void* list, const Json& json, Reading& reading);
void WriteList(const ListAccess& access, const void* list, Json& json);

// Type-erased access to a map.
struct MapAccess {
  const ValueKind& element;
  void (*clear)(void* map);
  // Returns the element with this key and adds it if it is missing. Returns null if the key is invalid.
  void* (*at)(void* map, const std::string& key, Reading& reading);
  void (*each)(const void* map,
               const std::function<void(const std::string& key, const void* element)>& visit);
};
void ReadMap(const MapAccess& access, void* map, const Json& json, Reading& reading);
void WriteMap(const MapAccess& access, const void* map, Json& json);

bool ReadKey(const ValueKind& kind, void* key, const std::string& text, Reading& reading);
std::string WriteKey(const ValueKind& kind, const void* key);

// True for types that contain no references, so that they can be copied directly.
template <class T>
inline constexpr bool IS_PLAIN =
    std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, std::string> || std::is_pointer_v<T> ||
    std::is_same_v<T, vec2> || std::is_same_v<T, vec3> || std::is_same_v<T, vec4> || std::is_same_v<T, ivec2>;

template <class List>
struct ListValue {
  using Element = typename List::value_type;

  static bool Resize(void* list, std::size_t count) {
    if constexpr (requires(List & l) { l.resize(count); })
      return static_cast<List*>(list)->resize(count), true;
    else
      return count == std::tuple_size_v<List>;
  }
  static const ListAccess& Access() {
    static const ListAccess access{
        Value<Element>::KIND, [](const void* list) { return static_cast<const List*>(list)->size(); }, Resize,
        [](void* list, std::size_t i) -> void* { return &(*static_cast<List*>(list))[i]; }};
    return access;
  }
  static void Read(void* value, const Json& json, Reading& reading) {
    if (reading.isPatch) return ReadList(Access(), value, json, reading);
    List fresh{};
    std::size_t before = reading.Problems().size();
    ReadList(Access(), &fresh, json, reading);
    if (reading.IsLenient() || reading.Problems().size() == before)
      *static_cast<List*>(value) = std::move(fresh);
  }
  static void Write(const void* value, Json& json) { WriteList(Access(), value, json); }
  static void Copy(void* to, const void* from, const Copying& copying) {
    auto& target = *static_cast<List*>(to);
    const auto& source = *static_cast<const List*>(from);
    if constexpr (IS_PLAIN<Element>) {
      target = source;
    } else {
      target = List{};
      Resize(&target, source.size());
      for (std::size_t i = 0; i < source.size(); ++i)
        Value<Element>::KIND.copy(&target[i], &source[i], copying);
    }
  }
  static constexpr ValueKind KIND{"an array", Read, Write, Copy};
};

template <class Map>
struct MapValue {
  using Key = std::remove_const_t<typename Map::value_type::first_type>;
  using Element = typename Map::value_type::second_type;

  static Element& At(Map& map, Key key) {
    if constexpr (requires { map[key]; } && !std::is_same_v<Map, std::vector<std::pair<Key, Element>>>) {
      return map[std::move(key)];
    } else {
      for (auto& entry : map)
        if (entry.first == key) return entry.second;
      map.push_back({std::move(key), Element()});
      return map.back().second;
    }
  }
  static void* AtText(void* map, const std::string& text, Reading& reading) {
    Key key{};
    if constexpr (std::is_same_v<Key, std::string>)
      key = text;
    else if (!ReadKey(Value<Key>::KIND, &key, text, reading))
      return nullptr;
    return &At(*static_cast<Map*>(map), std::move(key));
  }
  static void Each(const void* map, const std::function<void(const std::string&, const void*)>& visit) {
    for (const auto& entry : *static_cast<const Map*>(map)) {
      if constexpr (std::is_same_v<Key, std::string>)
        visit(entry.first, &entry.second);
      else
        visit(WriteKey(Value<Key>::KIND, &entry.first), &entry.second);
    }
  }
  static const MapAccess& Access() {
    static const MapAccess access{Value<Element>::KIND, [](void* map) { static_cast<Map*>(map)->clear(); },
                                  AtText, Each};
    return access;
  }
  static void Read(void* value, const Json& json, Reading& reading) {
    ReadMap(Access(), value, json, reading);
  }
  static void Write(const void* value, Json& json) { WriteMap(Access(), value, json); }
  static void Copy(void* to, const void* from, const Copying& copying) {
    auto& target = *static_cast<Map*>(to);
    const auto& source = *static_cast<const Map*>(from);
    if constexpr (IS_PLAIN<Element>) {
      target = source;
    } else {
      target.clear();
      for (const auto& entry : source)
        Value<Element>::KIND.copy(&At(target, entry.first), &entry.second, copying);
    }
  }
  static constexpr ValueKind KIND{"an object", Read, Write, Copy};
};

}  // namespace detail

template <class T>
struct Value<std::vector<T>> : detail::ListValue<std::vector<T>> {};
template <class T, std::size_t COUNT>
struct Value<std::array<T, COUNT>> : detail::ListValue<std::array<T, COUNT>> {};
template <class Key, class T>
struct Value<std::vector<std::pair<Key, T>>> : detail::MapValue<std::vector<std::pair<Key, T>>> {};
template <class Key, class T>
struct Value<std::map<Key, T>> : detail::MapValue<std::map<Key, T>> {};
template <class Key, class T>
struct Value<std::unordered_map<Key, T>> : detail::MapValue<std::unordered_map<Key, T>> {};

// ---- Optional values ----

namespace detail {
bool IsNull(const Json& json);
void WriteNull(Json& json);
}  // namespace detail

template <class T>
struct Value<std::optional<T>> {
  static void Read(void* value, const Json& json, Reading& reading) {
    auto& optional = *static_cast<std::optional<T>*>(value);
    if (detail::IsNull(json)) return optional.reset();
    T read = optional ? *optional : T();
    if (ReadValue(json, read, reading) || reading.IsLenient()) optional = std::move(read);
  }
  static void Write(const void* value, Json& json) {
    const auto& optional = *static_cast<const std::optional<T>*>(value);
    if (optional)
      Value<T>::KIND.write(&*optional, json);
    else
      detail::WriteNull(json);
  }
  static void Copy(void* to, const void* from, const Copying& copying) {
    auto& target = *static_cast<std::optional<T>*>(to);
    const auto& source = *static_cast<const std::optional<T>*>(from);
    if (!source) return target.reset();
    Value<T>::KIND.copy(&target.emplace(), &*source, copying);
  }
  static constexpr ValueKind KIND{"a value or null", Read, Write, Copy, true};
};

// ---- Records ----

template <Described T>
struct Value<T> {
  static void Read(void* value, const Json& json, Reading& reading) {
    detail::ReadFields(InfoOf<T>(), value, json, reading);
  }
  static void Write(const void* value, Json& json) { detail::WriteFields(InfoOf<T>(), value, json); }
  static void Copy(void* to, const void* from, const Copying& copying) {
    InfoOf<T>().CopyFields(to, from, copying);
  }
  static constexpr ValueKind KIND{"an object", Read, Write, Copy};
};

// ---- Resources and objects ----

namespace detail {
// Reads a path, which is empty if the value is null. Reports a problem and returns false for other values.
bool ReadPath(const Json& json, std::string& path, Reading& reading);
void WritePath(const std::string& path, Json& json);
void ReportMissing(const std::string& path, std::type_index kind, Reading& reading);
// Returns the object that a reference names. Returns null if the path is empty, or after reporting a problem.
SceneObject* ReadObject(const Json& json, Reading& reading);
}  // namespace detail

template <class Kind>
requires std::is_base_of_v<Resource, Kind>
struct Value<const Kind*> {
  static void Read(void* value, const Json& json, Reading& reading) {
    std::string path;
    if (!detail::ReadPath(json, path, reading)) return;
    const Kind* found = path.empty() ? nullptr : Resources::All().Find<Kind>(path);
    if (!found && !path.empty()) return detail::ReportMissing(path, typeid(Kind), reading);
    *static_cast<const Kind**>(value) = found;
  }
  static void Write(const void* value, Json& json) {
    const Kind* resource = *static_cast<const Kind* const*>(value);
    detail::WritePath(resource ? resource->path : std::string(), json);
  }
  static constexpr ValueKind KIND{"a path", Read, Write, detail::CopyPlain<const Kind*>, true};
};

template <class T>
struct Value<Ref<T>> {
  static void Read(void* value, const Json& json, Reading& reading) {
    std::size_t before = reading.Problems().size();
    SceneObject* object = detail::ReadObject(json, reading);
    if (reading.Problems().size() != before) return;
    auto& ref = *static_cast<Ref<T>*>(value);
    if (!object)
      ref = nullptr;
    else if constexpr (std::is_same_v<T, SceneObject>)
      ref = object;
    else if (T* component = object->template Find<T>())
      ref = component;
    else
      detail::ReportMissing(object->name, typeid(T), reading);
  }
  // References are written as null, because they have no meaning outside their tree.
  static void Write(const void*, Json& json) { detail::WriteNull(json); }
  static void Copy(void* to, const void* from, const Copying&) {
    const auto& source = *static_cast<const Ref<T>*>(from);
    auto& target = *static_cast<Ref<T>*>(to);
    target = source;
    T* original = source.Get();
    if (!original) return;
    Entity* entity;
    if constexpr (std::is_base_of_v<Entity, T>)
      entity = original;
    else
      entity = dynamic_cast<Entity*>(original);
    Entity* twin = Copying::TwinOf(entity);
    if (twin == entity) return;
    if constexpr (std::is_base_of_v<Entity, T>)
      target = static_cast<T*>(twin);
    else
      target = dynamic_cast<T*>(twin);
  }
  static constexpr ValueKind KIND{"the path of an object", Read, Write, Copy, true};
};

// ---- Arguments of methods that are called by name ----

template <class T>
T ArgumentAs(const CallArgument& argument) {
  if constexpr (std::is_same_v<T, CallArgument>)
    return argument;
  else if constexpr (std::is_same_v<T, bool>)
    return argument.number != 0;
  else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>)
    return static_cast<T>(argument.number);
  else if constexpr (std::is_same_v<T, Ref<SceneObject>>)
    return argument.object;
  else if constexpr (std::is_same_v<T, SceneObject*>)
    return argument.object.Get();
  else
    return T(argument.text);
}

}  // namespace qv
