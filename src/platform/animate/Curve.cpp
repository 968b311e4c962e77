/*
 * Evaluates curves made of timed keys and converts them from and to JSON. At finds the keys around
 * a time by binary search, which relies on their being sorted; ReadKey refuses keys that go back
 * in time. The later key of a pair decides the shape between the two, either a cubic with slopes
 * or an easing.
 */
#include "platform/animate/Curve.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "platform/describe/Value.h"

namespace qv {

namespace {

// Cubic Hermite interpolation. Slopes are per unit of time, so span scales them to the stretch.
// From 0 to 1 with flat slopes, the fraction 0.5 gives 0.5. A previous key that isn't smooth
// counts as flat.
float Smooth(const CurveKey& from, const CurveKey& to, float fraction) {
  float span = to.time - from.time, squared = fraction * fraction, cubed = squared * fraction;
  return from.value * (2 * cubed - 3 * squared + 1) +
         from.slopeOut * span * (cubed - 2 * squared + fraction) + to.value * (3 * squared - 2 * cubed) +
         to.slopeIn * span * (cubed - squared);
}

// Reads a key from JSON: [time, value], [time, value, "easing"] or [time, value, slope, slope].
bool ReadKey(const Json& json, std::vector<CurveKey>& keys, Reading& reading) {
  auto isNumber = [&](std::size_t i) { return i < json.size() && json[i].is_number(); };
  if (!json.is_array() || !isNumber(0) || !isNumber(1)) return false;
  float time = json[0], value = json[1];
  // Equal times are allowed and make a jump, where At returns the later key's value.
  if (!keys.empty() && time < keys.back().time) return false;
  if (json.size() == 2) {
    keys.emplace_back(time, value);
  } else if (json.size() == 3) {
    Easing easing = LINEAR;
    // Leaves out the key but returns true, so that ReadCurve doesn't add its message about the
    // point's format.
    if (!ReadValue(json[2], easing, reading)) return true;
    keys.emplace_back(time, value, easing);
  } else if (json.size() == 4 && isNumber(2) && isNumber(3)) {
    keys.emplace_back(time, value, json[2].get<float>(), json[3].get<float>());
  } else {
    return false;
  }
  return true;
}

void ReadCurve(void* target, const Json& json, Reading& reading) {
  Curve curve;
  if (json.is_number()) {
    curve = Curve(json.get<float>());
  } else if (json.is_array()) {
    for (std::size_t i = 0; i < json.size(); ++i) {
      Reading::Step step(reading, i);
      if (!ReadKey(json[i], curve.keys, reading))
        return reading.ReportProblem("expected [time, value], later than the previous point");
    }
  } else {
    return reading.ReportProblem("expected a number or an array of [time, value]");
  }
  *static_cast<Curve*>(target) = std::move(curve);
}

void WriteCurve(const void* source, Json& json) {
  json = Json::array();
  for (const CurveKey& key : static_cast<const Curve*>(source)->keys) {
    Json point = Json::array({key.time, key.value});
    if (key.isSmooth)
      point.push_back(key.slopeIn), point.push_back(key.slopeOut);
    else if (key.easing != LINEAR)
      point.push_back(NameOf(key.easing));
    json.push_back(std::move(point));
  }
}

}  // namespace

const ValueKind Value<Curve>::KIND{"a curve", ReadCurve, WriteCurve, detail::CopyPlain<Curve>};

float Curve::At(float time) const {
  if (keys.empty()) return 0;
  // Finds the first key strictly after the time. Past the two checks below, from.time <= time <
  // next->time holds, so the division can't be by 0.
  auto next = std::upper_bound(keys.begin(), keys.end(), time,
                               [](float sought, const CurveKey& key) { return sought < key.time; });
  if (next == keys.begin()) return keys.front().value;
  if (next == keys.end()) return keys.back().value;
  const CurveKey& from = *(next - 1);
  float fraction = (time - from.time) / (next->time - from.time);
  if (next->isSmooth) return Smooth(from, *next, fraction);
  return from.value + (next->value - from.value) * Eased(next->easing, fraction);
}

}  // namespace qv
