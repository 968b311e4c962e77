/*
 * Evaluates colour gradients and converts them from and to JSON. Colours and alphas are separate
 * lists of timed points, and Between interpolates each linearly on its own, which needs them
 * sorted by time. ReadPoints sorts what it reads, while the constructor splits full colours into
 * both lists in the order given.
 */
#include "platform/animate/Gradient.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "platform/describe/Value.h"

namespace qv {

namespace {

template <class T>
T Between(const std::vector<std::pair<float, T>>& points, float time, T otherwise) {
  if (points.empty()) return otherwise;
  // Looks for a point strictly after the time, so the two times in the division below differ.
  // Before the first point and after the last, the value is constant.
  auto next = std::find_if(points.begin(), points.end(), [time](auto& point) { return point.first > time; });
  if (next == points.begin()) return next->second;
  if (next == points.end()) return points.back().second;
  auto before = next - 1;
  return glm::mix(before->second, next->second, (time - before->first) / (next->first - before->first));
}

template <class T>
bool ReadPoints(const Json& json, std::vector<std::pair<float, T>>& points, Reading& reading) {
  if (!json.is_array()) return reading.ReportProblem("expected an array of [time, value]"), false;
  for (std::size_t i = 0; i < json.size(); ++i) {
    Reading::Step step(reading, i);
    T value{};
    if (!json[i].is_array() || json[i].size() != 2 || !json[i][0].is_number())
      return reading.ReportProblem("expected [time, value]"), false;
    if (!ReadValue(json[i][1], value, reading)) return false;
    points.emplace_back(json[i][0].get<float>(), value);
  }
  // Stable, so two points at the same time keep their order and make a jump from the first to the
  // second.
  std::stable_sort(points.begin(), points.end(), [](auto& a, auto& b) { return a.first < b.first; });
  return true;
}

void ReadGradient(void* target, const Json& json, Reading& reading) {
  Gradient gradient;
  if (json.is_string()) {
    Color color;
    if (!ReadValue(json, color, reading)) return;
    gradient = Gradient(color);
  } else if (json.is_object()) {
    std::vector<std::pair<float, Color>> colors;
    for (const auto& [name, points] : json.items()) {
      Reading::Step step(reading, name);
      // Takes over only the colours, so an alpha written in them has no effect in this form. If
      // reading them fails, the last condition keeps the name from being reported as unknown too.
      if (name == "colors" && ReadPoints(points, colors, reading))
        gradient.colors = Gradient(colors).colors;
      else if (name == "alphas")
        ReadPoints(points, gradient.alphas, reading);
      else if (name != "colors")
        reading.ReportProblem("unknown field, expected colors or alphas");
    }
  } else {
    std::vector<std::pair<float, Color>> colors;
    if (!ReadPoints(json, colors, reading)) return;
    gradient = Gradient(colors);
  }
  *static_cast<Gradient*>(target) = std::move(gradient);
}

void WriteGradient(const void* source, Json& json) {
  const auto& gradient = *static_cast<const Gradient*>(source);
  json = {{"colors", Json::array()}, {"alphas", Json::array()}};
  // The alpha of 1 is a filler, since the real alphas are in the other list. A gradient read from
  // a single string is also written as an object with both lists.
  for (auto& [time, color] : gradient.colors) json["colors"].push_back({time, WriteValue(Color(color, 1))});
  for (auto& [time, alpha] : gradient.alphas) json["alphas"].push_back({time, alpha});
}

}  // namespace

const ValueKind Value<Gradient>::KIND{"a gradient", ReadGradient, WriteGradient, detail::CopyPlain<Gradient>};

Gradient::Gradient(const std::vector<std::pair<float, Color>>& points) {
  for (auto& [time, color] : points)
    colors.emplace_back(time, vec3(color)), alphas.emplace_back(time, color.a);
}

Color Gradient::At(float time) const { return {Between(colors, time, vec3(1)), Between(alphas, time, 1.0f)}; }

}  // namespace qv
