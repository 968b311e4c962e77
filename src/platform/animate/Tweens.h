#pragma once

// Everything that can be moved, turned, faded or counted by a tween; see Tween.h for what can be said about
// each.

#include <cmath>
#include <functional>
#include <type_traits>
#include <vector>

#include "platform/animate/Path.h"
#include "platform/animate/TweenSequence.h"

namespace qv {

// ---- Places ----

// Moves it to this place in the world.
Tween MoveTo(TweenTarget target, vec3 place, TweenTime time);
// Moves it to this place in its parent.
Tween MoveLocalTo(TweenTarget target, vec3 place, TweenTime time);
// Moves an interface object to this distance from its anchors.
Tween MoveAnchoredTo(TweenTarget target, vec2 position, TweenTime time);
// Moves it from where it is through these places in the world.
Tween MoveAlong(TweenTarget target, std::vector<vec3> places, TweenTime time,
                PathKind kind = PathKind::SMOOTH, int resolution = 10);

// ---- Turns and sizes ----

// The shortest way to the new angles, or through all the degrees between the old and the new ones: 360 is a
// full turn.
enum class Turning { SHORTEST, FULL };

Tween TurnTo(TweenTarget target, vec3 degrees, TweenTime time, Turning turning = Turning::SHORTEST);
Tween TurnLocalTo(TweenTarget target, vec3 degrees, TweenTime time, Turning turning = Turning::SHORTEST);
// Turns it until its far side points at this place in the world.
Tween TurnToFace(TweenTarget target, vec3 place, TweenTime time);

Tween ScaleTo(TweenTarget target, vec3 scale, TweenTime time);
inline Tween ScaleTo(TweenTarget target, float scale, TweenTime time) {
  return ScaleTo(target, vec3(scale), time);
}

// ---- Looks ----

// Changes how solid it is: the alpha of the component, or of the object's first one that has a colour or an
// alpha.
Tween FadeTo(TweenTarget target, float alpha, TweenTime time);
// The same for the whole colour.
Tween ColorTo(TweenTarget target, Color color, TweenTime time);
// Fills a picture up to this part of it.
Tween FillTo(TweenTarget target, float amount, TweenTime time);

// ---- Jolts: afterwards everything is as before, also if they overlap ----

// Lets its size swing by this much more.
Tween PunchScale(TweenTarget target, vec3 amount, float seconds, int swings = 3);
// Throws it about its place in its parent, less and less.
Tween Shake(TweenTarget target, float amount, float seconds, int jolts = 10);

// ---- Anything else ----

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

// Hands over a number, vector or colour on its way from one value to another. Ends with its owner.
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
