/*
 * Loads an animator's graph from JSON and replaces its names by pointers and indexes, so that
 * playing needs no searches by text to test transitions. The Describe methods say which fields
 * come from the file; Finish derives the rest, in an order that matters: first the base layer,
 * then the names of a layer's states, then the transitions that refer to them. Problems are
 * collected in the Reading, which decides at the end of Load whether the graph is returned.
 * Afterwards, animators use Find, Parameter and HasCall to look up names.
 */
#include "platform/animate/AnimatorGraph.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "platform/base/ParseNumber.h"
#include "platform/content/ContentJson.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// Part of the full names of states, such as "Base Layer.Idle", so changing it breaks content and
// code that use them.
constexpr const char* FIRST_LAYER = "Base Layer";

}  // namespace

void Transition::Describe(ClassDescription& is) {
  is.Field("to", &Transition::to);
  is.Field("when", &Transition::when);
  is.Field("after", &Transition::after);
  is.Field("blend", &Transition::blend);
}

// The name and full name aren't read as fields, because Finish takes them from the state's key and
// its layer.
void AnimatorState::Describe(ClassDescription& is) {
  is.Extends<Clip>();
  is.Field("clip", &AnimatorState::clip);
  is.Field("speed", &AnimatorState::speed);
  is.Field("loop", &AnimatorState::loop);
  is.Field("next", &AnimatorState::next);
  is.Field("transitions", &AnimatorState::transitions);
  is.Field("scripts", &AnimatorState::scripts);
}

void AnimatorLayer::Describe(ClassDescription& is) {
  is.Field("name", &AnimatorLayer::name);
  is.Field("start", &AnimatorLayer::start);
  is.Field("states", &AnimatorLayer::states);
  is.Field("transitions", &AnimatorLayer::transitions);
}

void AnimatorGraph::Describe(ClassDescription& is) {
  is.Field("parameters", &AnimatorGraph::parameters);
  is.Field("start", &AnimatorGraph::start);
  is.Field("states", &AnimatorGraph::states);
  is.Field("transitions", &AnimatorGraph::transitions);
  is.Field("layers", &AnimatorGraph::layers);
}

// Full names match only after Finish has set them. The result points into "states", so that vector
// must not grow afterwards.
const AnimatorState* AnimatorLayer::Find(std::string_view stateName) const {
  for (const auto& [own, state] : states)
    if (own == stateName || state.fullName == stateName) return &state;
  return nullptr;
}

std::unique_ptr<AnimatorGraph> AnimatorGraph::Load(const std::string& path) {
  std::string file = path + ".json";
  Reading reading(file);
  Json json;
  auto graph = std::make_unique<AnimatorGraph>();
  if (!ReadContentJson(file, json, reading)) return nullptr;
  // Finish needs complete fields, so it is skipped if reading them failed.
  if (ReadRecord(json, *graph, reading)) graph->Finish(reading);
  return reading.Succeeded() ? std::move(graph) : nullptr;
}

void AnimatorGraph::Finish(Reading& reading) {
  if (!states.empty()) {
    AnimatorLayer first;
    first.name = FIRST_LAYER;
    first.start = std::move(start);
    first.states = std::move(states);
    first.transitions = std::move(transitions);
    // At the front, the base layer gets index 0, which is the default layer of the animator's
    // methods.
    layers.insert(layers.begin(), std::move(first));
  }
  for (AnimatorLayer& layer : layers) {
    if (layer.states.empty()) {
      reading.ReportProblem("the layer \"{}\" has no states", layer.name);
      // There is no first state to point to, and front() below must not be called on an empty
      // vector.
      continue;
    }
    // All states need their names before any transition is connected, because a transition can
    // lead to a state further down.
    for (auto& [name, state] : layer.states) {
      state.name = name;
      state.fullName = layer.name + "." + name;
    }
    for (auto& [name, state] : layer.states) {
      Reading::Step step(reading, name);
      if (state.clip && (!state.moves.empty() || !state.calls.empty()))
        reading.ReportProblem("a state with a clip cannot have moves or calls of its own");
      state.Clip::Finish(reading);
      // "next" becomes an unconditional transition at the end of the clip. It is added last, so
      // the state's other transitions win if they are open at the same time. A looping state with
      // "next" plays one round.
      if (!state.next.empty()) {
        Transition& last = state.transitions.emplace_back();
        last.to = state.next;
        last.after = 1;
      }
      for (Transition& transition : state.transitions) Connect(layer, transition, reading);
    }
    for (Transition& transition : layer.transitions) Connect(layer, transition, reading);
    layer.first = layer.start.empty() ? &layer.states.front().second : layer.Find(layer.start);
    if (!layer.first) reading.ReportProblem("unknown start state \"{}\"", layer.start);
  }
}

void AnimatorGraph::Connect(AnimatorLayer& layer, Transition& transition, Reading& reading) {
  transition.target = layer.Find(transition.to);
  if (!transition.target) reading.ReportProblem("transition to the unknown state \"{}\"", transition.to);
  std::string_view text = transition.when;
  while (!text.empty()) {
    // "Hit & Speed > 0.5" splits at index 4 into "Hit" and "Speed > 0.5". The last part has no
    // "&", so both positions are limited to the size; remove_prefix must not go beyond it.
    std::size_t end = std::min(text.find('&'), text.size());
    transition.conditions.push_back(ReadCondition(Trimmed(text.substr(0, end)), reading));
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  // Such a transition would be open all the time, and its state would be left at once.
  if (transition.conditions.empty() && transition.after < 0)
    reading.ReportProblem("the transition to \"{}\" needs \"when\" or \"after\"", transition.to);
}

// Turns "Speed > 0.5" into the index of "Speed", IS_GREATER and 0.5. Without a comparison, the
// text is a flag or trigger, negated by a leading "!".
Condition AnimatorGraph::ReadCondition(std::string_view text, Reading& reading) {
  Condition condition;
  std::size_t sign = text.find_first_of("<>=");
  if (sign != text.npos) {
    condition.kind = text[sign] == '>'   ? Condition::IS_GREATER
                     : text[sign] == '<' ? Condition::IS_LESS
                                         : Condition::IS_EQUAL;
    if (!ParseNumber(text.substr(sign + 1), condition.value))
      reading.ReportProblem("\"{}\" must compare with a number", text);
    text = Trimmed(text.substr(0, sign));
  } else if (text.starts_with('!')) {
    condition.kind = Condition::IS_NOT_SET;
    text = Trimmed(text.substr(1));
  }
  if (text.empty()) reading.ReportProblem("missing parameter in a condition");
  condition.parameter = Parameter(text);
  if (condition.parameter < 0) {
    // An undeclared parameter is added with the value 0. Conditions store indexes, so parameters
    // may be appended but not reordered or removed.
    condition.parameter = static_cast<int>(parameters.size());
    parameters.emplace_back(text, 0.0f);
  }
  return condition;
}

// The index is also valid for an animator's own list of values, which is filled in the same order.
// If a name occurs twice, the first one counts.
int AnimatorGraph::Parameter(std::string_view name) const {
  for (std::size_t i = 0; i < parameters.size(); ++i)
    if (parameters[i].first == name) return static_cast<int>(i);
  return -1;
}

// Searches through Motion(), so calls in separate clip files are found as well as inline ones.
bool AnimatorGraph::HasCall(std::string_view name) const {
  for (const AnimatorLayer& layer : layers)
    for (const auto& [own, state] : layer.states)
      for (const ClipCall& call : state.Motion().calls)
        if (call.method == name || call.event == name) return true;
  return false;
}

// The check stands before "&& isGood", so that the remaining states are still checked after a
// failure. It covers each state's inline clip, not the one that "clip" points to.
bool AnimatorGraph::CheckNames(const std::string& file) const {
  bool isGood = true;
  for (const AnimatorLayer& layer : layers)
    for (const auto& [name, state] : layer.states) isGood = state.CheckNames(file) && isGood;
  return isGood;
}

}  // namespace qv
