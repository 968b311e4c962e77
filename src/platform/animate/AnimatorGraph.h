#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "platform/animate/Clip.h"
#include "platform/animate/StateScript.h"

namespace qv {

struct AnimatorState;

// A condition on a parameter: "Hit", "!Enter", "Speed > 0.5".
struct Condition {
  enum Kind { IS_SET, IS_NOT_SET, IS_GREATER, IS_LESS, IS_EQUAL };
  int parameter = 0;
  Kind kind = IS_SET;
  float value = 0;
};

// A transition from one state to another. It is taken when all of its conditions hold.
struct Transition {
  static void Describe(ClassDescription& is);

  std::string to;
  std::string when;  // conditions, joined by "&"
  float after = -1;  // earliest time, as a fraction of the clip's length; negative for any time
  float blend = 0;   // duration of the crossfade, in seconds

  const AnimatorState* target = nullptr;
  std::vector<Condition> conditions;
};

// A state of an animator, with its clip. The clip is either in its own file or defined inline.
struct AnimatorState : Clip {
  static void Describe(ClassDescription& is);
  AnimatorState() = default;
  AnimatorState(AnimatorState&&) = default;
  AnimatorState& operator=(AnimatorState&&) = default;

  const Clip& Motion() const { return clip ? *clip : *this; }

  std::string name;
  std::string fullName;  // "Layer.State"
  const Clip* clip = nullptr;
  float speed = 1;
  bool loop = false;
  std::string next;  // the state that follows when the clip ends, unless another transition comes first
  std::vector<Transition> transitions;
  std::vector<std::unique_ptr<StateScript>> scripts;
};

// A layer of an animator: a group of states, one of which is active. Later layers override the values that
// earlier layers animate.
struct AnimatorLayer {
  static void Describe(ClassDescription& is);

  const AnimatorState* Find(std::string_view stateName) const;

  std::string name;
  std::string start;  // the initial state; by default the first one
  std::vector<std::pair<std::string, AnimatorState>> states;
  std::vector<Transition> transitions;  // can be taken from any state

  const AnimatorState* first = nullptr;
};

// The states of an animator and the transitions between them, from a file in content/animators. Many
// animators can share one graph.
//
//   {"states": {
//      "Idle": {"loop": true, "moves": {"Model": {"scale.y": [[0, 1], [1, 1.1], [2, 1]]}}},
//      "Hit": {"clip": "clips/shake", "next": "Idle"},
//      "Die": {"clip": "clips/crack"}},
//    "transitions": [{"to": "Hit", "when": "Hit"}, {"to": "Die", "when": "Die", "blend": 0.1}]}
//
// This example defines the layer "Base Layer"; "layers" can add others. Parameters don't have to be declared
// before they are used in a condition. Their initial value is 0 (false) unless "parameters" sets another one.
class AnimatorGraph : public Resource {
 public:
  static void Describe(ClassDescription& is);
  static std::unique_ptr<AnimatorGraph> Load(const std::string& path);

  // Resolves the names of states and parameters. Called once, after the fields have been read.
  void Finish(Reading& reading);

  // Returns the index of this parameter, or -1.
  int Parameter(std::string_view name) const;

  // True if any clip calls a method or raises an event with this name.
  bool HasCall(std::string_view name) const;

  // Checks the names in all clips that are part of this file. See Clip::CheckNames.
  bool CheckNames(const std::string& file) const;

  std::vector<AnimatorLayer> layers;
  std::vector<std::pair<std::string, float>> parameters;  // names and initial values

 private:
  void Connect(AnimatorLayer& layer, Transition& transition, Reading& reading);
  Condition ReadCondition(std::string_view text, Reading& reading);

  // The base layer, as it is written in the file.
  std::string start;
  std::vector<std::pair<std::string, AnimatorState>> states;
  std::vector<Transition> transitions;
};

}  // namespace qv
