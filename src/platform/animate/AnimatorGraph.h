#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "platform/animate/Clip.h"
#include "platform/animate/StateScript.h"

namespace qv {

struct AnimatorState;

// A question about a parameter: "Hit", "!Enter", "Speed > 0.5".
struct Condition {
  enum Kind { IS_SET, IS_NOT_SET, IS_GREATER, IS_LESS, IS_EQUAL };
  int parameter = 0;
  Kind kind = IS_SET;
  float value = 0;
};

// A way from one state to another: open when all of its conditions hold.
struct Transition {
  static void Describe(ClassDescription& is);

  std::string to;
  std::string when;  // conditions, joined by "&"
  float after = -1;  // opens at this part of the clip, where 1 is its end; below 0 at any time
  float blend = 0;   // seconds in which the old pose flows into the new one

  const AnimatorState* target = nullptr;
  std::vector<Condition> conditions;
};

// Something that an animator can be doing, with the clip that shows it: one by its path, or written into the
// state.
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
  std::string next;  // the state that follows when the clip is over, if nothing else happens
  std::vector<Transition> transitions;
  std::vector<std::unique_ptr<StateScript>> scripts;
};

// States of which one at a time is the current one. Later layers are shown over earlier ones.
struct AnimatorLayer {
  static void Describe(ClassDescription& is);

  const AnimatorState* Find(std::string_view stateName) const;

  std::string name;
  std::string start;  // the first state unless it says so
  std::vector<std::pair<std::string, AnimatorState>> states;
  std::vector<Transition> transitions;  // from whatever state

  const AnimatorState* first = nullptr;
};

// What an animator can do, from a file of content/animators; many animators share one.
//
//   {"states": {
//      "Idle": {"loop": true, "moves": {"Model": {"scale.y": [[0, 1], [1, 1.1], [2, 1]]}}},
//      "Hit": {"clip": "clips/shake", "next": "Idle"},
//      "Die": {"clip": "clips/crack"}},
//    "transitions": [{"to": "Hit", "when": "Hit"}, {"to": "Die", "when": "Die", "blend": 0.1}]}
//
// This describes the layer "Base Layer"; "layers" may add further ones. Parameters exist when a condition
// names them; "parameters" says which of them begin with another value than 0, which also stands for false.
class AnimatorGraph : public Resource {
 public:
  static void Describe(ClassDescription& is);
  static std::unique_ptr<AnimatorGraph> Load(const std::string& path);

  // Connects what the fields name; runs once after they were read.
  void Finish(Reading& reading);

  // The number of this parameter, or -1.
  int Parameter(std::string_view name) const;

  // True if some clip calls a method or tells an event of this name.
  bool HasCall(std::string_view name) const;

  // Checks the names in all clips that stand in this file.
  bool CheckNames(const std::string& file) const;

  std::vector<AnimatorLayer> layers;
  std::vector<std::pair<std::string, float>> parameters;  // names and first values

 private:
  void Connect(AnimatorLayer& layer, Transition& transition, Reading& reading);
  Condition ReadCondition(std::string_view text, Reading& reading);

  // The first layer as the file describes it.
  std::string start;
  std::vector<std::pair<std::string, AnimatorState>> states;
  std::vector<Transition> transitions;
};

}  // namespace qv
