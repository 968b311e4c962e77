/*
 * Creates the tweens that move, rotate, fade or shake a target. They all come from Begin, which
 * constructs one of the classes below and adds it to the TweenRunner of the target's world. Each
 * class records its start in CaptureStart, which returns the distance to cover, and sets the
 * target's value for a given fraction in Show. Values that can be interpolated as plain vectors
 * share ValueTween through detail::Change, and those known only by name reach it through a
 * ValueSlot.
 */
#include "platform/animate/Tweens.h"

#include <algorithm>
#include <cmath>

#include "platform/animate/RunningTween.h"
#include "platform/animate/ValueSlot.h"
#include "platform/base/Log.h"
#include "platform/interface/InterfaceRect.h"

namespace qv {

namespace {

// Starts a tween of this kind. Returns an empty Tween if the target is missing.
template <class Kind, class... Settings>
Tween Begin(TweenTarget target, TweenTime time, Settings&&... settings) {
  if (!target.object) return Tween();
  auto* tween = new Kind(target, time, std::forward<Settings>(settings)...);
  target.object->GetWorld().Get<TweenRunner>().Add(*tween);
  return Tween(tween);
}

// Interpolates linearly between two values.
class ValueTween final : public RunningTween {
 public:
  using Read = std::function<vec4()>;
  using Write = std::function<void(vec4)>;

  ValueTween(TweenTarget target, TweenTime time, Read read, vec4 to, Write write)
      : RunningTween(target, time), read(std::move(read)), write(std::move(write)), to(to) {}

 protected:
  // The start is read here and not in the constructor, because the value may still change during
  // the delay. The returned distance gives the duration if a speed was set: 5 units at
  // AtSpeed(2.5) take 2 seconds.
  float CaptureStart() override {
    from = read();
    return glm::distance(from, to);
  }
  void Show(float fraction) override { write(glm::mix(from, to, fraction)); }
  void SetGoal(vec4 goal) override { to = goal; }

 private:
  Read read;
  Write write;
  vec4 from{0};
  vec4 to;
};

// Rotates along the shortest path.
class RotationTween final : public RunningTween {
 public:
  enum class Goal { ANGLES, LOCAL_ANGLES, PLACE };

  RotationTween(TweenTarget target, TweenTime time, Goal kind, vec3 goal)
      : RunningTween(target, time), kind(kind), goal(goal) {}

 protected:
  // For world angles and places, the transform does the conversion: it is turned to the goal, its
  // local rotation is read, and the old rotation is put back before anything is shown.
  float CaptureStart() override {
    Transform& place = object->Place();
    from = place.LocalRotation();
    if (kind == Goal::LOCAL_ANGLES) {
      to = FromEuler(goal);
    } else {
      if (kind == Goal::PLACE)
        place.LookAt(goal);
      else
        place.SetAngles(goal);
      to = place.LocalRotation();
      place.SetLocalRotation(from);
    }
    // A quaternion and its negative are the same rotation, so the absolute value picks the shorter
    // way. The limit of 1 keeps a rounding error from making acos return NaN. Example: a dot
    // product of 0.7071 gives 45 degrees, doubled to 90.
    return glm::degrees(2 * std::acos(std::min(std::abs(glm::dot(from, to)), 1.0f)));
  }
  void Show(float fraction) override { object->Place().SetLocalRotation(glm::slerp(from, to, fraction)); }
  // Stores only the requested goal. The rotation in to, which Show uses, is derived from it the
  // next time CaptureStart runs.
  void SetGoal(vec4 newGoal) override { goal = vec3(newGoal); }

 private:
  Goal kind;
  vec3 goal;
  quat from{1, 0, 0, 0};
  quat to{1, 0, 0, 0};
};

// Moves the target along a path that begins wherever it is when the tween starts. That first point
// isn't part of places, so CaptureStart can build the path again from a new position.
class PathTween final : public RunningTween {
 public:
  PathTween(TweenTarget target, TweenTime time, std::vector<vec3> places, PathKind kind, int resolution)
      : RunningTween(target, time), places(std::move(places)), kind(kind), resolution(resolution) {}

 protected:
  float CaptureStart() override {
    std::vector<vec3> through{object->Place().Position()};
    through.insert(through.end(), places.begin(), places.end());
    path = Path(std::move(through), kind, resolution);
    return path.Length();
  }
  void Show(float fraction) override { object->Place().SetPosition(path.At(fraction)); }
  // Drops the points not yet reached too: the next path leads straight from the current position
  // to the goal.
  void SetGoal(vec4 goal) override { places = {vec3(goal)}; }

 private:
  std::vector<vec3> places;
  PathKind kind;
  int resolution;
  Path path;
};

// Moves a value away from its rest value and back again.
class JoltTween final : public RunningTween {
 public:
  using Get = vec3 (Transform::*)() const;
  using Set = void (Transform::*)(vec3);
  using Offset = std::function<vec3(float fraction)>;

  JoltTween(TweenTarget target, TweenTime time, Get get, Set set, Offset offset)
      : RunningTween(target, time), get(get), set(set), offset(std::move(offset)) {}

 protected:
  float CaptureStart() override {
    // During another jolt the target isn't at its rest value, so take the rest value from that jolt.
    const JoltTween* earlier = UnderWay();
    rest = earlier ? earlier->rest : (object->Place().*get)();
    // Set only after the search, or a jolt starting for the first time could find itself and take
    // its initial rest of 0 for the real value.
    hasSetOut = true;
    // A jolt ends where it began, so it has no distance, and its time has to be given in seconds.
    return 0;
  }
  // At the end, rest is written exactly, without an offset that might leave a rounding error. This
  // also matters to Shake, whose offset would read beyond its last place at a fraction of 1.
  void Show(float fraction) override {
    (object->Place().*set)(fraction >= 1 ? rest : rest + offset(fraction));
  }

 private:
  // Comparing get keeps jolts of different properties apart: a running PunchScale must not supply
  // the rest value for a Shake, which changes the position.
  const JoltTween* UnderWay() const {
    for (const RunningTween* tween : object->GetWorld().Get<TweenRunner>().All()) {
      const auto* jolt = dynamic_cast<const JoltTween*>(tween);
      if (jolt && jolt->hasSetOut && jolt->IsPlaying() && jolt->object == object && jolt->get == get)
        return jolt;
    }
    return nullptr;
  }

  Get get;
  Set set;
  Offset offset;
  vec3 rest{0};
  bool hasSetOut = false;
};

// If the target is missing, the functions capture a null object but are never called, because
// Begin returns an empty Tween.
Tween ChangeVector(TweenTarget target, JoltTween::Get get, vec3 to, TweenTime time, JoltTween::Set set) {
  SceneObject* object = target.object;
  return detail::Change(
      target, [=] { return vec4((object->Place().*get)(), 0); }, vec4(to, 0), time,
      [=](vec4 value) { (object->Place().*set)(vec3(value)); });
}

// A sine wave that fades out evenly. With 3 swings, the offset is 5/6 of the amount at fraction
// 1/6, zero at 1/3 and minus half the amount at 1/2.
JoltTween::Offset Swing(vec3 amount, int swings) {
  return [=](float fraction) {
    return amount * std::sin(fraction * static_cast<float>(swings) * glm::pi<float>()) * (1 - fraction);
  };
}

// Changes the first of these values that the target has. If the target is an object, looks through its
// components.
Tween ChangeNamed(TweenTarget target, std::initializer_list<std::string_view> names, vec4 to,
                  TweenTime time) {
  if (!target.object) return Tween();
  // The order of names counts within one component: one that has both "alpha" and "color.a"
  // changes its alpha. The tween then belongs to the component found, so it ends with that
  // component even if the caller passed the object.
  for (Component* component : target.object->Components()) {
    if (target.component ? target.component != component : component->IsMarkedForDestruction()) continue;
    for (std::string_view name : names)
      if (ValueSlot slot(*component, name); slot)
        return detail::Change(
            component, [=] { return slot.Read(); }, to, time, [=](vec4 value) { slot.Write(value); });
  }
  LogWarning("No component of \"{}\" has a value {}", target.object->name, *names.begin());
  return Tween();
}

}  // namespace

Tween detail::Change(TweenTarget target, std::function<vec4()> from, vec4 to, TweenTime time,
                     std::function<void(vec4)> set) {
  return Begin<ValueTween>(target, time, std::move(from), to, std::move(set));
}

// ---- Position ----

Tween MoveTo(TweenTarget target, vec3 place, TweenTime time) {
  return ChangeVector(target, &Transform::Position, place, time, &Transform::SetPosition);
}

Tween MoveLocalTo(TweenTarget target, vec3 place, TweenTime time) {
  return ChangeVector(target, &Transform::LocalPosition, place, time, &Transform::SetLocalPosition);
}

Tween MoveAnchoredTo(TweenTarget target, vec2 position, TweenTime time) {
  // Checked here as well as in Begin, because the object is needed for its rect first.
  if (!target.object) return Tween();
  InterfaceRect* rect = &target.object->MakeRect();
  return detail::Change(
      target, [=] { return vec4(rect->AnchoredPosition(), 0, 0); }, vec4(position, 0, 0), time,
      [=](vec4 value) { rect->SetAnchoredPosition(vec2(value)); });
}

Tween MoveAlong(TweenTarget target, std::vector<vec3> places, TweenTime time, PathKind kind, int resolution) {
  return Begin<PathTween>(target, time, std::move(places), kind, resolution);
}

// ---- Rotation and scale ----

Tween RotateTo(TweenTarget target, vec3 degrees, TweenTime time, RotationMode mode) {
  // Angles are interpolated as plain numbers here, so going from 0 to 360 passes through 180. A
  // RotationTween would see two equal rotations and not move.
  if (mode == RotationMode::FULL)
    return ChangeVector(target, &Transform::Angles, degrees, time, &Transform::SetAngles);
  return Begin<RotationTween>(target, time, RotationTween::Goal::ANGLES, degrees);
}

Tween RotateLocalTo(TweenTarget target, vec3 degrees, TweenTime time, RotationMode mode) {
  if (mode == RotationMode::FULL)
    return ChangeVector(target, &Transform::LocalAngles, degrees, time, &Transform::SetLocalAngles);
  return Begin<RotationTween>(target, time, RotationTween::Goal::LOCAL_ANGLES, degrees);
}

Tween TurnToFace(TweenTarget target, vec3 place, TweenTime time) {
  return Begin<RotationTween>(target, time, RotationTween::Goal::PLACE, place);
}

Tween ScaleTo(TweenTarget target, vec3 scale, TweenTime time) {
  return ChangeVector(target, &Transform::LocalScale, scale, time, &Transform::SetLocalScale);
}

// ---- Colour and fill ----

Tween FadeTo(TweenTarget target, float alpha, TweenTime time) {
  return ChangeNamed(target, {"alpha", "color.a"}, vec4(alpha, 0, 0, 0), time);
}

Tween ColorTo(TweenTarget target, Color color, TweenTime time) {
  return ChangeNamed(target, {"color"}, color, time);
}

Tween FillTo(TweenTarget target, float amount, TweenTime time) {
  return ChangeNamed(target, {"fillAmount"}, vec4(amount, 0, 0, 0), time);
}

// ---- Punch and shake ----

Tween PunchScale(TweenTarget target, vec3 amount, float seconds, int swings) {
  // Linear, because Swing already fades out by itself. The default easing would crowd the swings
  // together at the beginning.
  return Begin<JoltTween>(target, seconds, &Transform::LocalScale, &Transform::SetLocalScale,
                          Swing(amount, swings))
      .Ease(LINEAR);
}

Tween Shake(TweenTarget target, float amount, float seconds, int jolts) {
  if (!target.object) return Tween();
  Random& random = target.object->GetWorld().looks;
  // At least one jolt, so that places has the second entry that the interpolation below needs.
  jolts = std::max(jolts, 1);
  std::vector<vec3> places{vec3(0)};
  // The distance shrinks with each place: with 10 jolts, the fifth is scaled by 0.5 and the tenth
  // by 0, so the shake both starts and ends at rest.
  for (int i = 1; i <= jolts; ++i)
    places.push_back(random.InSphere() * amount * (1 - static_cast<float>(i) / static_cast<float>(jolts)));
  auto offset = [places](float fraction) {
    // Example: with 10 jolts, a fraction of 0.25 gives 2.5, which is halfway between places 2 and
    // 3.
    float jolt = fraction * static_cast<float>(places.size() - 1);
    std::size_t i = static_cast<std::size_t>(jolt);
    return glm::mix(places[i], places[i + 1], jolt - static_cast<float>(i));
  };
  return Begin<JoltTween>(target, seconds, &Transform::LocalPosition, &Transform::SetLocalPosition, offset)
      .Ease(LINEAR);
}

}  // namespace qv
