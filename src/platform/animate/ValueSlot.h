#pragma once

#include <string_view>

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

struct PropertyInfo;

// One value in the scene that clips and tweens can change: it is found once by its name and then read and
// written as up to four numbers. Names are
//
//   at, angles, scale      its place in its parent; "at" of an interface object is seen from its anchors
//   size                   of an interface object
//   active                 the object's own active flag
//   SpriteRenderer.color   a described field of one of its components
//
// and ".x", ".y", ".z", ".w" or ".r", ".g", ".b", ".a" behind it picks one of the numbers.
class ValueSlot {
 public:
  ValueSlot() = default;
  // Finds nothing if the object has no such value; see operator bool.
  ValueSlot(SceneObject& object, std::string_view name);
  ValueSlot(Component& component, std::string_view field);

  // Whether any object could have a value of this name.
  static bool IsKnown(std::string_view name);

  // True while the value is there.
  explicit operator bool() const { return kind != NONE && (kind < FIELD ? bool(object) : bool(component)); }

  // How many numbers it has.
  int Width() const { return element < 0 ? width : 1; }

  // Both only while the value is there.
  vec4 Read() const;
  void Write(vec4 value) const;

  // A value on the way from one to another; angles take the short way.
  vec4 Between(vec4 from, vec4 to, float part) const;

 private:
  enum Kind : unsigned char {
    NONE,
    POSITION,
    ANGLES,
    SCALE,
    ANCHORED_POSITION,
    SIZE,
    ACTIVE,
    FIELD,
    PROPERTY
  };
  enum class Type : unsigned char { NUMBER, WHOLE, SWITCH, VECTOR };

  struct Placement {
    std::string_view name;
    Kind kind;
    signed char width;
  };
  static const Placement* FindPlacement(std::string_view name);

  void FindField(std::string_view field);
  bool SetType(std::type_index type);
  void PickElement(std::string_view letter);
  vec4 ReadAll() const;
  void WriteAll(vec4 value) const;
  vec4 Load(const void* value) const;
  void Store(void* value, vec4 numbers) const;

  Kind kind = NONE;
  Type type = Type::VECTOR;
  signed char width = 0;
  signed char element = -1;
  Ref<SceneObject> object;
  Ref<Component> component;
  void* field = nullptr;
  const PropertyInfo* property = nullptr;
};

}  // namespace qv
