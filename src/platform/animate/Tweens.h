#pragma once

// Functions that start a tween, for everything that can be moved, rotated, faded or counted. See Tween.h for
// the options of a tween.

#include <cmath>
#include <functional>
#include <type_traits>
#include <vector>

#include "platform/animate/Path.h"
#include "platform/animate/TweenSequence.h"

namespace qv {

// ---- Position ----

// Moves the target to this position in world space.
Tween MoveTo(TweenTarget target, vec3 place, TweenTime time);
// Moves the target to this position in its parent's space.
Tween MoveLocalTo(TweenTarget target, vec3 place, TweenTime time);
// Moves an interface object to this position relative to its anchors.
Tween MoveAnchoredTo(TweenTarget target, vec2 position, TweenTime time);
// Moves the target from its current position through these points in world space.
Tween MoveAlong(TweenTarget target, std::vector<vec3> places, TweenTime time,
                PathKind kind = PathKind::SMOOTH, int resolution = 10);

// ---- Rotation and scale ----

// SHORTEST takes the shortest path to the new angles. FULL interpolates the angles themselves, so that 360
// degrees are a full turn.
enum class RotationMode { SHORTEST, FULL };

Tween RotateTo(TweenTarget target, vec3 degrees, TweenTime time, RotationMode mode = RotationMode::SHORTEST);
Tween RotateLocalTo(TweenTarget target, vec3 degrees, TweenTime time,
                    RotationMode mode = RotationMode::SHORTEST);
// Rotates the target until its z axis points at this position in world space.
Tween TurnToFace(TweenTarget target, vec3 place, TweenTime time);

Tween ScaleTo(TweenTarget target, vec3 scale, TweenTime time);
inline Tween ScaleTo(TweenTarget target, float scale, TweenTime time) {
  return ScaleTo(target, vec3(scale), time);
}

// ---- Colour and fill ----

// Changes the alpha of the component, or of the object's first component with an alpha or a colour.
Tween FadeTo(TweenTarget target, float alpha, TweenTime time);
// Changes the colour of the component, or of the object's first component with a colour.
Tween ColorTo(TweenTarget target, Color color, TweenTime time);
// Fills an image up to this fraction.
Tween FillTo(TweenTarget target, float amount, TweenTime time);

// ---- Punch and shake. Afterwards the target is as it was before, even if several of them overlap ----

// Makes the scale swing by up to this amount. The swings become smaller until they stop.
Tween PunchScale(TweenTarget target, vec3 amount, float seconds, int swings = 3);
// Shakes the target around its local position by up to this distance. The jolts become weaker until they
// stop.
Tween Shake(TweenTarget target, float amount, float seconds, int jolts = 10);

// ---- Any other value ----

namespace detail {
Tween Change(TweenTarget target, std::function<vec4()> from, vec4 to, TweenTime time,
             std::function<void(vec4)> set);

template <class T>
vec4 Widen(T value) {
  vec4 wide(0);
  if constexpr (std::is_arithmetic_v<T>)
    wide.x = static_cast<float>(value);
  else
    for (int i = 0; i < T::length(); ++i) wide[i] = value[i];
  return wide;
}

template <class T>
T Narrow(vec4 wide) {
  if constexpr (std::is_integral_v<T>)
    return static_cast<T>(std::lround(wide.x));
  else if constexpr (std::is_floating_point_v<T>)
    return wide.x;
  else
    return T(wide);
}
}  // namespace detail

// Calls the function in each frame with a number, vector or colour interpolated between the two values. The
// tween ends when its owner is destroyed.
template <class T, class F>
Tween Animate(TweenTarget owner, T from, std::type_identity_t<T> to, TweenTime time, F set) {
  return detail::Change(
      owner, [wide = detail::Widen(from)] { return wide; }, detail::Widen(to), time,
      [set = std::move(set)](vec4 value) mutable { set(detail::Narrow<T>(value)); });
}

// Changes a field of a component: ChangeTo(camera, &Camera::fieldOfView, 40, 0.5f).
template <class Owner, class Class, class T>
Tween ChangeTo(Owner& component, T Class::*field, std::type_identity_t<T> to, TweenTime time) {
  Class* target = &component;
  return detail::Change(
      component, [=] { return detail::Widen(target->*field); }, detail::Widen(to), time,
      [=](vec4 value) { target->*field = detail::Narrow<T>(value); });
}

}  // namespace qv
