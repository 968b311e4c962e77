/*
 * Reads clips and their tracks from JSON and evaluates tracks at a given time. Load fills a Clip
 * through its described fields, then Finish settles the length and orders the calls, which relies
 * on the fields having been read. A track holds one curve per component or a single curve for all
 * of them; the reader splits vector points into such curves and the writer joins them again.
 * CheckNames is a separate step that needs the component classes to be registered.
 */
#include "platform/animate/Clip.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "platform/animate/ValueSlot.h"
#include "platform/base/Log.h"
#include "platform/content/ContentJson.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"

namespace qv {

// ---- Tracks ----

namespace {

// Returns the components of a point's value, or nothing if it is a single number.
std::vector<float> NumbersOf(const Json& json, Reading& reading) {
  // A colour always gives four numbers, so one track can't mix colour strings with lists of three.
  if (json.is_string()) {
    Color color;
    if (!ReadValue(json, color, reading)) return {};
    return {color.r, color.g, color.b, color.a};
  }
  std::vector<float> numbers;
  if (json.is_array()) ReadValue(json, numbers, reading);
  return numbers;
}

// Reads a track. If the values of its points are vectors or colours, creates one curve for each component.
void ReadTrack(void* target, const Json& json, Reading& reading) {
  bool hasPoints = json.is_array() && !json.empty() && json[0].is_array() && json[0].size() > 1;
  // The first point decides the width of the whole track. With 0, the JSON goes to the curve
  // reader as it is, which also covers constants.
  std::size_t width = hasPoints ? NumbersOf(json[0][1], reading).size() : 0;
  Track track;
  if (width == 0) {
    if (ReadValue(json, track.curves.emplace_back(), reading))
      *static_cast<Track*>(target) = std::move(track);
    return;
  }
  std::vector<Json> apart(width, Json::array());
  for (std::size_t i = 0; i < json.size(); ++i) {
    Reading::Step step(reading, i);
    std::vector<float> numbers;
    if (json[i].is_array() && json[i].size() > 1) numbers = NumbersOf(json[i][1], reading);
    if (numbers.size() != width) return reading.ReportProblem("expected a point with {} numbers", width);
    for (std::size_t k = 0; k < width; ++k) {
      // Copies the whole point and replaces only its value, so that time, easing and slopes carry
      // over to each component. [0.5, [0, 1, 0], "OutQuad"] gives [0.5, 0, "OutQuad"], [0.5, 1,
      // "OutQuad"] and [0.5, 0, "OutQuad"].
      Json point = json[i];
      point[1] = numbers[k];
      apart[k].push_back(std::move(point));
    }
  }
  for (const Json& curve : apart)
    if (!ReadValue(curve, track.curves.emplace_back(), reading)) return;
  *static_cast<Track*>(target) = std::move(track);
}

void WriteTrack(const void* source, Json& json) {
  const auto& curves = static_cast<const Track*>(source)->curves;
  json = Json::array();
  if (curves.size() == 1) json = WriteValue(curves[0]);
  // Times and easings come from the first curve, so the others must have matching keys, as they do
  // after ReadTrack.
  for (std::size_t i = 0; curves.size() > 1 && i < curves[0].keys.size(); ++i) {
    Json point = WriteValue(curves[0])[i];
    point[1] = Json::array();
    for (const Curve& curve : curves) point[1].push_back(curve.keys[i].value);
    json.push_back(std::move(point));
  }
}

}  // namespace

const ValueKind Value<Track>::KIND{"a curve", ReadTrack, WriteTrack, detail::CopyPlain<Track>};

vec4 Track::At(float time) const {
  if (curves.size() == 1) return vec4(curves[0].At(time));
  vec4 value(0);
  // Components without a curve stay 0, and curves after the fourth are ignored.
  for (std::size_t i = 0; i < curves.size() && i < 4; ++i) value[static_cast<int>(i)] = curves[i].At(time);
  return value;
}

float Track::Length() const {
  float length = 0;
  for (const Curve& curve : curves) length = std::max(length, curve.Length());
  return length;
}

// ---- Clips ----

void ClipCall::Describe(ClassDescription& is) {
  is.Field("time", &ClipCall::time);
  is.Field("method", &ClipCall::method);
  is.Field("event", &ClipCall::event);
  is.Field("number", &ClipCall::number);
  is.Field("text", &ClipCall::text);
}

void Clip::Describe(ClassDescription& is) {
  is.Field("moves", &Clip::moves);
  is.Field("calls", &Clip::calls);
  is.Field("length", &Clip::length);
}

std::unique_ptr<Clip> Clip::Load(const std::string& path) {
  std::string file = path + ".json";
  Reading reading(file);
  Json json;
  auto clip = std::make_unique<Clip>();
  if (!ReadContentJson(file, json, reading) || !ReadRecord(json, *clip, reading)) return nullptr;
  clip->Finish(reading);
  // Finish can report problems of its own, so the result is checked again after it.
  return reading.Succeeded() ? std::move(clip) : nullptr;
}

void Clip::Finish(Reading& reading) {
  // A positive length from the JSON is kept. Otherwise the last key or call decides, and calls
  // with a negative time don't count.
  if (length <= 0) {
    for (const auto& [object, tracks] : moves)
      for (const auto& [value, track] : tracks) length = std::max(length, track.Length());
    for (const ClipCall& call : calls) length = std::max(length, call.time);
  }
  for (ClipCall& call : calls) {
    if (call.method.empty() == call.event.empty())
      reading.ReportProblem("a call needs either a method or an event");
    // With a length of 0.3, calls at -1 and at 0.5 both move to 0.3.
    if (call.time < 0 || call.time > length) call.time = length;
  }
  // Stable, so calls at the same time keep their order in the file.
  std::stable_sort(calls.begin(), calls.end(), [](auto& a, auto& b) { return a.time < b.time; });
}

bool Clip::CheckNames(const std::string& file) const {
  const ClassList& known = ClassRegistry<Component>::All();
  bool isGood = true;
  for (const auto& [object, tracks] : moves)
    for (const auto& [value, track] : tracks) {
      if (ValueSlot::IsKnown(value)) continue;
      LogError("{}: unknown value \"{}\"", file, value);
      isGood = false;
    }
  for (const ClipCall& call : calls) {
    std::vector<std::string> names = known.Names();
    // One registered class with this method is enough. Whether the animated object has such a
    // component isn't checked here.
    if (call.method.empty() || std::any_of(names.begin(), names.end(),
                                           [&](auto& name) { return known.Find(name)->Method(call.method); }))
      continue;
    LogError("{}: unknown method \"{}\"", file, call.method);
    isGood = false;
  }
  return isGood;
}

}  // namespace qv
