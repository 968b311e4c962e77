#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "platform/animate/Curve.h"
#include "platform/base/Math.h"
#include "platform/content/Resource.h"

namespace qv {

class ClassDescription;
class Reading;

// How one value changes over a clip. In JSON, a track is a curve. For a vector or colour, the curve's values
// are lists or "#rrggbb":
//
//   [[0, [0, 0, 0]], [0.5, [0, 1, 0], "OutQuad"]]
//
// A curve with single numbers changes all components of a vector.
struct Track {
  std::vector<Curve> curves;  // one for each component, or one for all

  vec4 At(float time) const;
  float Length() const;
};

template <>
struct Value<Track> {
  static const ValueKind KIND;
};

// A method call or an event at a certain time in a clip. A call is made on every component of the animator's
// object that has the method. An event only resumes the routines that are waiting for its name.
struct ClipCall {
  static void Describe(ClassDescription& is);

  float time = -1;  // seconds; negative for the clip's end
  std::string method;
  std::string event;
  float number = 0;
  std::string text;
};

// A short animation: values that change and methods that are called over time. It is either in its own file
// in content/clips or defined inline in an animator's state:
//
//   {"moves": {
//      "Model": {"scale": [[0, 1], [0.1, 1.2], [0.3, 1]], "SpriteRenderer.color.a": [[0, 1], [0.3, 0]]},
//      ".": {"at.y": [[0, 0], [0.3, 2, "InQuad"]]}},
//    "calls": [{"time": 0.1, "method": "PlaySound", "text": "crack"}, {"method": "OnBroken"}]}
class Clip : public Resource {
 public:
  static void Describe(ClassDescription& is);
  static std::unique_ptr<Clip> Load(const std::string& path);

  // Sorts the calls and determines the length. Called once, after the fields have been read.
  void Finish(Reading& reading);

  // Returns false and logs errors if the clip uses values or methods that no known component has.
  bool CheckNames(const std::string& file) const;

  // The animated values. The first key is the path of an object, relative to the animator's object ("." for
  // that object itself), and the second is the name of the value. See ValueSlot.
  std::vector<std::pair<std::string, std::vector<std::pair<std::string, Track>>>> moves;
  std::vector<ClipCall> calls;
  float length = 0;  // seconds; by default up to the last move or call
};

}  // namespace qv
