#pragma once

#include <string_view>

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

struct PropertyInfo;

// A value in the scene that clips and tweens can change. It is looked up once by name, and then read and
// written as up to four numbers. The names are
//
//   at, angles, scale      local position, rotation and scale
//   size                   an interface object's size; its "at" is relative to its anchors
//   active                 the object's own active flag
//   SpriteRenderer.color   a described field of one of its components
//
// A suffix ".x", ".y", ".z", ".w" or ".r", ".g", ".b", ".a" selects one of the numbers.
class ValueSlot {
 public:
  ValueSlot() = default;
  // The slot converts to false if the object has no such value.
  ValueSlot(SceneObject& object, std::string_view name);
  ValueSlot(Component& component, std::string_view field);

  // True if some object could have a value with this name.
  static bool IsKnown(std::string_view name);

  // True while the target object or component exists.
  explicit operator bool() const { return kind != NONE && (kind < FIELD ? bool(object) : bool(component)); }

  // Returns the number of components, such as 3 for a position.
  int Width() const { return element < 0 ? width : 1; }

  // Call Read and Write only while the target exists.
  vec4 Read() const;
  void Write(vec4 value) const;

  // Interpolates from one value to another. Angles take the shorter way round.
  vec4 Between(vec4 from, vec4 to, float fraction) const;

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
