/*
 * Gives access to a value chosen by name, always in the form of a vec4. The constructors resolve
 * the name once into a kind, a type and width and, for a suffix such as ".a", a single element.
 * Read and Write then work from these without looking at the name again. With the kind NONE,
 * ReadAll returns zeros and WriteAll does nothing.
 */
#include "platform/animate/ValueSlot.h"

#include <cmath>

#include "platform/describe/ClassRegistry.h"
#include "platform/interface/InterfaceRect.h"

namespace qv {

namespace {

// Splits "color.a" into "color" and "a".
std::pair<std::string_view, std::string_view> SplitAtDot(std::string_view name) {
  // Only the first dot counts: "Lamp.color.a" becomes "Lamp" and "color.a", and the rest can be
  // split again in the same way.
  std::size_t dot = name.find('.');
  if (dot == name.npos) return {name, {}};
  return {name.substr(0, dot), name.substr(dot + 1)};
}

}  // namespace

// The table is static, so the returned pointer stays valid after the call.
const ValueSlot::Placement* ValueSlot::FindPlacement(std::string_view name) {
  static constexpr Placement PLACEMENTS[] = {{"at", POSITION, 3},
                                             {"angles", ANGLES, 3},
                                             {"scale", SCALE, 3},
                                             {"size", SIZE, 2},
                                             {"active", ACTIVE, 1}};
  for (const Placement& placement : PLACEMENTS)
    if (placement.name == name) return &placement;
  return nullptr;
}

// Checks only that the names exist. A slot can still turn out unusable, because neither the
// value's type nor the letter of an element is tested here.
bool ValueSlot::IsKnown(std::string_view name) {
  auto [first, rest] = SplitAtDot(name);
  if (FindPlacement(first)) return true;
  const ClassInfo* info = ClassRegistry<Component>::All().Find(first);
  std::string_view field = SplitAtDot(rest).first;
  return info && (info->Field(field) || info->Property(field));
}

ValueSlot::ValueSlot(SceneObject& target, std::string_view name) : object(target) {
  auto [first, rest] = SplitAtDot(name);
  if (const Placement* placement = FindPlacement(first)) {
    if (placement->kind == SIZE && !target.Rect()) return;
    kind = placement->kind;
    width = placement->width;
    // An object with a rect is placed by its anchored position, which has two numbers. The width
    // has to change before PickElement, so that "at.z" is refused.
    if (kind == POSITION && target.Rect()) kind = ANCHORED_POSITION, width = 2;
    PickElement(rest);
    return;
  }
  // The first component of this class decides. If it lacks the field, later ones aren't tried.
  for (Component* candidate : target.Components()) {
    if (candidate->Info().name != first) continue;
    component = candidate;
    FindField(rest);
    return;
  }
}

ValueSlot::ValueSlot(Component& component, std::string_view field) : component(component) {
  FindField(field);
}

void ValueSlot::FindField(std::string_view name) {
  auto [first, letter] = SplitAtDot(name);
  const ClassInfo& info = component->Info();
  // A field takes precedence over a property of the same name, unless its type is one that SetType
  // doesn't know.
  if (const FieldInfo* found = info.Field(first); found && SetType(found->type)) {
    kind = FIELD;
    field = found->In(component.Get());
  } else if (const PropertyInfo* value = info.Property(first); value && SetType(value->type)) {
    kind = PROPERTY;
    property = value;
  }
  // Has to follow SetType, whose width limits which letters are allowed.
  PickElement(letter);
}

bool ValueSlot::SetType(std::type_index wanted) {
  struct Known {
    std::type_index id;
    Type type;
    signed char width;
  };
  static const Known KNOWN[] = {{typeid(float), Type::NUMBER, 1}, {typeid(int), Type::WHOLE, 1},
                                {typeid(bool), Type::SWITCH, 1},  {typeid(vec2), Type::VECTOR, 2},
                                {typeid(vec3), Type::VECTOR, 3},  {typeid(vec4), Type::VECTOR, 4}};
  for (const Known& known : KNOWN) {
    if (known.id != wanted) continue;
    type = known.type;
    width = known.width;
    return true;
  }
  return false;
}

void ValueSlot::PickElement(std::string_view letter) {
  if (letter.empty()) return;
  // Both spellings share one index through the remainder: "g" is at 5 and gives 1, like "y". For a
  // vec3, "a" gives 3, which is outside its width, so the slot becomes NONE.
  std::size_t place = letter.size() == 1 ? std::string_view("xyzwrgba").find(letter) : letter.npos;
  if (place == letter.npos || static_cast<signed char>(place % 4) >= width)
    kind = NONE;
  else
    element = static_cast<signed char>(place % 4);
}

vec4 ValueSlot::Read() const {
  vec4 all = ReadAll();
  // A single element is moved to x, which is also where Write expects it.
  return element < 0 ? all : vec4(all[element], 0, 0, 0);
}

void ValueSlot::Write(vec4 value) const {
  if (element < 0) return WriteAll(value);
  // Reads the whole value first, so that the other elements keep what they have.
  vec4 all = ReadAll();
  all[element] = value.x;
  WriteAll(all);
}

vec4 ValueSlot::Between(vec4 from, vec4 to, float fraction) const {
  // Shifts the start by full turns to within 180 degrees of the goal. From 350 to 10, the
  // difference of 340 becomes -20, so the start becomes -10 and the angle passes through 0 instead
  // of going the long way back.
  if (kind == ANGLES)
    for (int i = 0; i < 3; ++i) from[i] = to[i] + std::remainder(from[i] - to[i], 360.0f);
  return glm::mix(from, to, fraction);
}

vec4 ValueSlot::ReadAll() const {
  switch (kind) {
    case POSITION:
      return vec4(object->Place().LocalPosition(), 0);
    case ANGLES:
      return vec4(object->Place().LocalAngles(), 0);
    case SCALE:
      return vec4(object->Place().LocalScale(), 0);
    case ANCHORED_POSITION:
      return vec4(object->Rect()->AnchoredPosition(), 0, 0);
    case SIZE:
      return vec4(object->Rect()->SizeDelta(), 0, 0);
    case ACTIVE:
      return vec4(object->IsActiveItself() ? 1 : 0, 0, 0, 0);
    case FIELD:
      return Load(field);
    default:
      break;
  }
  vec4 read(0);
  if (kind == PROPERTY)
    property->change(component.Get(), [&](void* value) {
      read = Load(value);
      return false;
    });
  return read;
}

void ValueSlot::WriteAll(vec4 value) const {
  switch (kind) {
    case POSITION:
      return object->Place().SetLocalPosition(vec3(value));
    case ANGLES:
      return object->Place().SetLocalAngles(vec3(value));
    case SCALE:
      return object->Place().SetLocalScale(vec3(value));
    case ANCHORED_POSITION:
      return object->Rect()->SetAnchoredPosition(vec2(value));
    case SIZE:
      return object->Rect()->SetSizeDelta(vec2(value));
    case ACTIVE:
      // An interpolated value switches at 0.5, and SetActive is called only when the state really
      // changes, not on each write.
      if (object->IsActiveItself() != (value.x >= 0.5f)) object->SetActive(value.x >= 0.5f);
      return;
    case FIELD:
      return Store(field, value);
    default:
      break;
  }
  if (kind == PROPERTY)
    property->change(component.Get(), [&](void* target) {
      Store(target, value);
      return true;
    });
}

// A single float takes the same path as the vectors, with a width of 1. The loop relies on a
// vector's elements lying next to each other in memory.
vec4 ValueSlot::Load(const void* value) const {
  vec4 numbers(0);
  if (type == Type::WHOLE)
    numbers.x = static_cast<float>(*static_cast<const int*>(value));
  else if (type == Type::SWITCH)
    numbers.x = *static_cast<const bool*>(value) ? 1 : 0;
  else
    for (int i = 0; i < width; ++i) numbers[i] = static_cast<const float*>(value)[i];
  return numbers;
}

void ValueSlot::Store(void* value, vec4 numbers) const {
  // Rounds instead of cutting off, so on the way from 0 to 3 the number becomes 2 at 1.5, and a
  // value just below the goal already counts as the goal.
  if (type == Type::WHOLE)
    *static_cast<int*>(value) = static_cast<int>(std::lround(numbers.x));
  else if (type == Type::SWITCH)
    *static_cast<bool*>(value) = numbers.x >= 0.5f;
  else
    for (int i = 0; i < width; ++i) static_cast<float*>(value)[i] = numbers[i];
}

}  // namespace qv
