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

// How one value moves in a clip. In content it is a curve; the values of a vector or colour are lists or
// "#rrggbb":
// [[0, [0, 0, 0]], [0.5, [0, 1, 0], "OutQuad"]]. A plain curve for a vector moves all of its numbers.
struct Track {
  std::vector<Curve> curves;  // one for each number, or one for all

  vec4 At(float time) const;
  float Length() const;
};

template <>
struct Value<Track> {
  static const ValueKind KIND;
};

// A moment of a clip at which the method of this name is called on every component that has it. An event is
// only a name for those who wait for that moment.
struct ClipCall {
  static void Describe(ClassDescription& is);

  float time = -1;  // seconds; below 0 for the clip's end
  std::string method;
  std::string event;
  float number = 0;
  std::string text;
};

// A short recorded movement: values that change and methods that are called as time passes. Its own file of
// content/clips, or a part of an animator's state:
//
//   {"moves": {
//      "Model": {"scale": [[0, 1], [0.1, 1.2], [0.3, 1]], "SpriteRenderer.color.a": [[0, 1], [0.3, 0]]},
//      ".": {"at.y": [[0, 0], [0.3, 2, "InQuad"]]}},
//    "calls": [{"time": 0.1, "method": "PlaySound", "text": "crack"}, {"method": "OnBroken"}]}
class Clip : public Resource {
 public:
  static void Describe(ClassDescription& is);
  static std::unique_ptr<Clip> Load(const std::string& path);

  // Puts the calls into their order and finds out the length; runs once after the fields were read.
  void Finish(Reading& reading);

  // Logs whatever it moves or calls that no known component has.
  bool CheckNames(const std::string& file) const;

  // What moves, by the path of the object below the animator's ("." for itself) and the value's name; see
  // ValueSlot.
  std::vector<std::pair<std::string, std::vector<std::pair<std::string, Track>>>> moves;
  std::vector<ClipCall> calls;
  float length = 0;  // seconds; as long as its moves and calls need unless it says so
};

}  // namespace qv
