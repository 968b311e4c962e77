/*
 * Runs each layer of an animator as a state machine over a graph. Begin has to come before layers
 * are used: it restarts them when the graph was replaced or the object was deactivated.
 * EachAnimation and Update then send the layers through Pass, which advances the time, makes the
 * clip's calls, may take one transition through Enter, and writes the pose in Show. The layers
 * share the parameters, so used triggers are cleared after the last layer. Calls, scripts and
 * events can change the animator midway, so Enter and Pass check for that afterwards.
 */
#include "platform/animate/Animator.h"

#include <algorithm>
#include <cmath>

#include "platform/animate/AnimatorRunner.h"
#include "platform/base/Log.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// Tolerance in seconds for rounding errors in the sum of frame times.
constexpr double TIME_TOLERANCE = 1e-5;

// The queries return names by reference, so the fallback for a missing layer has to outlive the
// call.
const std::string NOTHING;

}  // namespace

// ---- Waiting ----

// The routines that are waiting for an animator. Their co_await returns false when the animator is destroyed
// or its object is deactivated, even if the animator was never enabled.
class Animator::Waits final : public Owned {
 public:
  void EndWithOwner() override {
    for (auto& wait : all) wait->routines.Finish(false);
  }

  void Add(Animator& animator, const std::string& name, bool isState, RunningRoutine& routine) {
    JoinOwner(animator.WhileActive());
    for (auto& wait : all)
      if (wait->name == name && wait->isState == isState) return wait->routines.Add(routine);
    all.push_back(std::make_unique<Wait>(name, isState));
    all.back()->routines.Add(routine);
  }

  void Finish(const std::string& name, bool isState) {
    for (auto& wait : all)
      if (wait->name == name && wait->isState == isState) return wait->routines.Finish();
  }

 private:
  struct Wait {
    Wait(std::string name, bool isState) : name(std::move(name)), isState(isState) {}
    std::string name;
    // Keeps the two kinds of names apart: a state "Die" ending must not wake a routine that waits
    // for a method "Die".
    bool isState;
    WaitList routines;
  };
  // Each entry has its own allocation, because a routine resumed by Finish can start another wait
  // and make this vector grow while the entry is still in use. Entries are kept and reused, so
  // there is one per name and kind.
  std::vector<std::unique_ptr<Wait>> all;
};

// Looks for the name in the graph first, since a wait for a name that no clip contains would last
// until the object is deactivated. It doesn't check whether the state with that clip can be
// reached.
bool ClipEvent::BeginWait(RunningRoutine& routine) const {
  Animator* target = animator.Get();
  if (target && target->Object().IsActive() && target->graph && target->graph->HasCall(name))
    target->waits->Add(*target, name, false, routine);
  else
    routine.ResumeLater(false);
  return true;
}

bool StateEnd::BeginWait(RunningRoutine& routine) const {
  Animator* target = animator.Get();
  bool canCome = false;
  if (target && target->Object().IsActive() && target->graph) {
    // The end of this state has already been announced by Pass, and Enter won't announce it again,
    // so a routine added now would miss it. Returning false means that no wait begins.
    for (auto& layer : target->layers)
      if (layer->state->name == state && layer->isOver) return false;
    for (auto& layer : target->graph->layers) canCome = canCome || layer.Find(state);
  }
  if (canCome)
    target->waits->Add(*target, state, true, routine);
  else
    routine.ResumeLater(false);
  return true;
}

// ---- Start and end ----

void Animator::Describe(ClassDescription& is) {
  is.Named("Animator");
  is.Field("graph", &Animator::graph);
  is.Field("speed", &Animator::speed);
  is.Method("Trigger", &Animator::Trigger);
  is.Method("ResetTrigger", &Animator::ResetTrigger);
}

Animator::Animator() : waits(std::make_unique<Waits>()) {}
Animator::~Animator() = default;

// Enabling again without a deactivation in between continues where the animator stopped, because
// Begin then returns at once.
void Animator::WhenEnabled() {
  GetWorld().Get<AnimatorRunner>().Add(*this);
  Begin();
}

void Animator::WhenDisabled() { GetWorld().Get<AnimatorRunner>().Remove(*this); }

void Animator::WhenDestroyed() {
  // Each script is guarded separately, so that an exception in one doesn't keep the others from
  // being told.
  for (auto& [state, work] : works)
    for (auto& script : work.scripts) CatchAndLog("a state's script", [&] { script->WhenDestroyed(); });
}

void Animator::Begin() {
  if (!MustBegin()) return;
  // Recorded before any state is entered, so that a callback that calls Play or Update doesn't
  // start everything a second time.
  begunAfter = Object().DeactivationCount();
  if (playing != graph) {
    // Parameters that were set before the first start are kept.
    if (playing) setAfter = -1;
    // Layers and works hold pointers into the old graph, so both have to go when the graph
    // changes.
    playing = graph;
    layers.clear();
    works.clear();
  }
  if (!graph) return;
  PrepareParameters();
  if (layers.empty())
    for (const AnimatorLayer& plan : graph->layers) {
      layers.push_back(std::make_unique<Layer>());
      layers.back()->plan = &plan;
      // Gives all layers a state before the first Enter, so that its callbacks can already query
      // the later layers.
      layers.back()->state = plan.first;
    }
  for (std::size_t i = 0; i < layers.size(); ++i) {
    // Clear the old state first, so that a restart doesn't count as leaving it.
    layers[i]->state = nullptr;
    Enter(static_cast<int>(i), *layers[i]->plan->first, 0, 0);
  }
}

// ---- Parameters ----

void Animator::PrepareParameters() {
  // Values belong to one active period. If Set runs while the deactivation count is 3, Begin keeps
  // the value as long as the count is still 3; at 4, the next access through here restores the
  // graph's initial values.
  if (!graph || (setAfter == Object().DeactivationCount() && parameters.size() == graph->parameters.size()))
    return;
  setAfter = Object().DeactivationCount();
  parameters.clear();
  for (const auto& [name, value] : graph->parameters) parameters.push_back({value});
}

Animator::Parameter* Animator::FindParameter(std::string_view name) {
  PrepareParameters();
  int number = graph ? graph->Parameter(name) : -1;
  return number < 0 ? nullptr : &parameters[static_cast<std::size_t>(number)];
}

void Animator::Set(std::string_view parameter, float value) {
  if (Parameter* found = FindParameter(parameter)) found->value = value;
}

// Being const, this can't fill the parameters, so it falls back to the graph's initial value if
// they haven't been filled yet.
float Animator::Get(std::string_view parameter) const {
  int number = graph ? graph->Parameter(parameter) : -1;
  if (number < 0) return 0;
  std::size_t place = static_cast<std::size_t>(number);
  return place < parameters.size() ? parameters[place].value : graph->parameters[place].second;
}

void Animator::Trigger(std::string_view parameter) {
  // Clearing "used" matters when a callback sets the trigger again during the update that consumed
  // it: the new trigger then survives ForgetUsedTriggers.
  if (Parameter* found = FindParameter(parameter)) found->triggered = true, found->used = false;
}

void Animator::ResetTrigger(std::string_view parameter) {
  if (Parameter* found = FindParameter(parameter)) found->triggered = false;
}

// Expects filled parameters, because the index isn't checked here. A number counts as set when it
// isn't 0, and IS_EQUAL compares floats exactly.
bool Animator::Holds(const Condition& condition) const {
  const Parameter& parameter = parameters[static_cast<std::size_t>(condition.parameter)];
  switch (condition.kind) {
    case Condition::IS_SET:
      return parameter.triggered || parameter.value != 0;
    case Condition::IS_NOT_SET:
      return !parameter.triggered && parameter.value == 0;
    case Condition::IS_GREATER:
      return parameter.value > condition.value;
    case Condition::IS_LESS:
      return parameter.value < condition.value;
    case Condition::IS_EQUAL:
      return parameter.value == condition.value;
  }
  return false;
}

bool Animator::IsTriggered(const Transition& transition) const {
  return std::any_of(transition.conditions.begin(), transition.conditions.end(),
                     [this](const Condition& condition) {
                       return parameters[static_cast<std::size_t>(condition.parameter)].triggered;
                     });
}

// Called after all layers have been updated, so that one trigger can change the states of several layers.
void Animator::ForgetUsedTriggers() {
  // The value stays, so a flag that was set with Set still holds in the next frame. A trigger that
  // no transition used stays set too.
  for (Parameter& parameter : parameters)
    if (parameter.used) parameter.triggered = parameter.used = false;
}

// ---- Changing the state ----

void Animator::Play(std::string_view state, int layer, float fraction) {
  PlayFrom(state, layer, fraction, 0);
}

void Animator::CrossFade(std::string_view state, float seconds, int layer) {
  PlayFrom(state, layer, 0, seconds);
}

void Animator::PlayFrom(std::string_view name, int index, float fraction, float blend) {
  if (!Object().IsActive()) return;
  // A pending restart has to happen now; otherwise the next update would do it and replace the
  // requested state with the start state.
  Begin();
  const Layer* layer = At(index);
  const AnimatorState* state = layer ? layer->plan->Find(name) : nullptr;
  if (!state) return LogWarning("The animator of \"{}\" has no state \"{}\"", Object().name, name);
  // Skip the clip's calls up to the starting point.
  const Clip& clip = state->Motion();
  double time = fraction * clip.length;
  // With a length of 2 and a fraction of 0.5, calls at 0 and 1 are skipped and one at 1.5 comes
  // next. A fraction of 0 skips nothing, so a call at time 0 is still made.
  std::size_t nextCall = 0;
  while (fraction > 0 && nextCall < clip.calls.size() && clip.calls[nextCall].time <= time + TIME_TOLERANCE)
    ++nextCall;
  Enter(index, *state, time, blend, nextCall);
}

// Stores the whole new state before it runs any callback, so that callbacks see the new state and
// can enter yet another one. The old state's scripts, listeners and waiting routines come first,
// then those of the new state.
void Animator::Enter(int index, const AnimatorState& state, double time, float blend, std::size_t nextCall) {
  Layer& layer = *layers[static_cast<std::size_t>(index)];
  const AnimatorState* left = layer.state;
  Work* leftWork = layer.work;
  bool wasOver = layer.isOver;

  // The local copy identifies this entry. If a callback enters a state, even the same one, the
  // layer's counter moves on and the rest of this call is dropped.
  unsigned changes = ++layer.changes;
  layer.state = &state;
  // Adding to a std::map doesn't move its other elements, so leftWork stays valid here.
  layer.work = &WorkFor(state);
  layer.time = time;
  layer.round = 0;
  layer.nextCall = nextCall;
  layer.blend = blend;
  layer.blended = 0;
  layer.isShown = layer.isOver = false;
  layer.changedInFrame = GetWorld().clock.frame;
  // A blend starts from the values as they are now, not from a running old clip. This also lets a
  // new crossfade interrupt an unfinished one without a jump.
  if (blend > 0)
    for (Movement& movement : layer.work->movements)
      if (movement.slot) movement.before = movement.slot.Read();

  if (left) {
    for (auto& script : leftWork->scripts)
      CatchAndLog("a state's script", [&] { script->WhenLeft(*this, index); });
    onStateLeft(*left);
    // If the old state was over, Pass has already resumed its routines.
    if (!wasOver) waits->Finish(left->name, true);
  }
  // Any of these callbacks may have changed the state again.
  if (layer.changes != changes) return;
  for (auto& script : layer.work->scripts)
    CatchAndLog("a state's script", [&] { script->WhenEntered(*this, index); });
  onStateEntered(state);
}

// Returns this animator's cached data for the state, and completes it on the first use. The data
// survives leaving the state and restarting, so scripts keep their members until the graph is
// replaced.
Animator::Work& Animator::WorkFor(const AnimatorState& state) {
  Work& work = works[&state];
  // Graphs can be shared, so each animator works with its own copies of the scripts.
  if (!work.isFound) Value<decltype(work.scripts)>::KIND.copy(&work.scripts, &state.scripts, Copying());
  // A slot that has become invalid causes a new search. Values that were not found have no entry,
  // so they don't cause one by themselves.
  bool isWhole =
      std::all_of(work.movements.begin(), work.movements.end(), [](auto& m) { return bool(m.slot); });
  if (!work.isFound || !isWhole) FindMovements(state, work);
  // Set after the search, because FindMovements warns about unknown values only while this is
  // false.
  work.isFound = true;
  return work;
}

void Animator::FindMovements(const AnimatorState& state, Work& work) {
  work.movements.clear();
  for (const auto& [path, tracks] : state.Motion().moves) {
    SceneObject* target = path == "." ? &Object() : Object().Child(path);
    for (const auto& [name, track] : tracks) {
      ValueSlot slot = target ? ValueSlot(*target, name) : ValueSlot();
      if (slot)
        work.movements.push_back({slot, &track});
      else if (!work.isFound)
        LogWarning("State \"{}\" animates the unknown value {} of \"{}\" in \"{}\"", state.fullName, name,
                   path, Object().name);
    }
  }
}

// ---- Update ----

void Animator::EachAnimation() {
  Begin();
  float seconds = Object().FrameTime() * speed;
  std::uint64_t frame = GetWorld().clock.frame;
  // A state entered earlier in this frame gets 0 seconds, so it shows its starting pose before it
  // advances. The check before each layer stops the loop when a previous layer's calls disabled
  // the animator.
  for (std::size_t i = 0; i < layers.size() && IsActiveAndEnabled(); ++i)
    Pass(static_cast<int>(i), layers[i]->changedInFrame == frame ? 0 : seconds);
  ForgetUsedTriggers();
}

// Takes the seconds as they are, without the animator's speed or the object's clock, and also
// works while the animator is disabled.
void Animator::Update(float seconds) {
  if (!Object().IsActive()) return;
  Begin();
  for (std::size_t i = 0; i < layers.size(); ++i) Pass(static_cast<int>(i), seconds);
  ForgetUsedTriggers();
}

// With 0 or fewer seconds, this makes no calls and takes no transitions; it just shows the pose.
void Animator::Pass(int index, float seconds) {
  Layer& layer = *layers[static_cast<std::size_t>(index)];
  if (seconds > 0) {
    unsigned changes = layer.changes;
    // The clip's calls, resumed routines and the state's scripts may change the state, deactivate the object
    // or destroy the animator, so check for that after each of them.
    auto isElsewhere = [&] { return layer.changes != changes || MustBegin() || GetLife() == Life::DEAD; };
    const AnimatorState& state = *layer.state;
    double length = state.Motion().length;
    layer.time += seconds * state.speed;
    // The blend ignores the state's speed: a crossfade of 0.2 seconds takes as long into a state
    // of speed 2 as into one of speed 1.
    layer.blended += seconds;
    if (state.speed > 0) MakeCalls(layer);
    if (isElsewhere()) return;
    if (!layer.isOver && !state.loop && layer.time >= length - TIME_TOLERANCE) {
      // Set before the routines resume, so that one that enters another state doesn't make Enter
      // announce this end again.
      layer.isOver = true;
      waits->Finish(state.name, true);
      if (isElsewhere()) return;
    }
    for (auto& script : layer.work->scripts)
      CatchAndLog("a state's script", [&] { script->EachUpdate(*this, index); });
    if (isElsewhere()) return;
    if (const Transition* open = OpenTransition(layer)) {
      // Writes the pose of this moment before leaving. A clip of 1 second that was last shown at
      // 0.98 would otherwise stop short of its end, and a blend would start from that outdated
      // pose.
      Show(layer);
      for (const Condition& condition : open->conditions)
        parameters[static_cast<std::size_t>(condition.parameter)].used = true;
      // Time left over after the end of a clip counts towards the next one, so that chains of clips keep
      // their timing.
      bool isPunctual = open->after >= 0 && open->conditions.empty() && state.speed > 0;
      // With "after" 1, a length of 1, a time of 1.02 and speed 2, 0.01 seconds are left over; a
      // target of speed 3 then starts at 0.03. The tolerance can open a transition slightly early,
      // so the result may be negative and is limited to 0 below.
      double left = isPunctual ? (layer.time - open->after * length) / state.speed : 0;
      Enter(index, *open->target, std::max(left, 0.0) * open->target->speed, open->blend);
      if (MustBegin() || GetLife() == Life::DEAD) return;
    }
  }
  Show(layer);
}

// Relies on the clip's calls being sorted by time, since the search stops at the first later one.
// The time isn't wrapped; "round" follows it instead. For a loop of 2 seconds with calls at 0 and
// 1.5, going from 1.4 to 4.1 makes the calls 1.5, 0, 1.5, 0.
void Animator::MakeCalls(Layer& layer) {
  const Clip& clip = layer.state->Motion();
  // A looping clip without length would never leave the loop below, as each round would add 0.
  bool loops = layer.state->loop && clip.length > 0;
  // Collect the calls first, so that all of them are made even if one changes the state.
  std::vector<const ClipCall*> due;
  for (;;) {
    double inRound = layer.time - layer.round;
    while (layer.nextCall < clip.calls.size() && clip.calls[layer.nextCall].time <= inRound + TIME_TOLERANCE)
      due.push_back(&clip.calls[layer.nextCall++]);
    // A round that is complete within the tolerance continues with the next one, so a call at time
    // 0 is made in the same update.
    if (!loops || inRound < clip.length - TIME_TOLERANCE) break;
    layer.round += clip.length;
    layer.nextCall = 0;
  }
  for (const ClipCall* call : due) {
    if (GetLife() == Life::DEAD) return;
    if (!call->method.empty())
      Object().Call(call->method, {call->number, call->text, Ref<SceneObject>(Object())});
    // The routines resume after the method has run, so they see its effects. A call without a
    // method just raises its event.
    waits->Finish(call->method.empty() ? call->event : call->method, false);
  }
}

// The layer's transitions come before the state's own, and within each list the first open one
// wins.
const Transition* Animator::OpenTransition(const Layer& layer) const {
  for (const Transition& transition : layer.plan->transitions) {
    // Only a trigger can restart the current state, because a flag that stays set would restart it in every
    // frame.
    if (transition.target == layer.state && !IsTriggered(transition)) continue;
    if (IsOpen(transition, layer)) return &transition;
  }
  for (const Transition& transition : layer.state->transitions)
    if (IsOpen(transition, layer)) return &transition;
  return nullptr;
}

bool Animator::IsOpen(const Transition& transition, const Layer& layer) const {
  // The time keeps growing in loops, so an "after" of 3 opens after three rounds. Without
  // conditions, the time alone decides.
  if (transition.after >= 0 && layer.time < transition.after * layer.state->Motion().length - TIME_TOLERANCE)
    return false;
  return std::all_of(transition.conditions.begin(), transition.conditions.end(),
                     [this](const Condition& condition) { return Holds(condition); });
}

// Stops writing once the final pose is applied at full weight, which leaves the values free for
// other code until the next Enter.
void Animator::Show(Layer& layer) {
  if (layer.isShown) return;
  const AnimatorState& state = *layer.state;
  float length = state.Motion().length;
  bool loops = state.loop && length > 0;
  float time = loops ? static_cast<float>(std::fmod(layer.time, length)) : static_cast<float>(layer.time);
  // After 0.05 of 0.2 seconds, the weight is 0.25. Without a blend the comparison fails, which
  // also avoids dividing by 0.
  float weight = layer.blended < layer.blend ? layer.blended / layer.blend : 1;
  bool isOver = !loops && time >= length - TIME_TOLERANCE;
  if (isOver) time = length;
  // A crossfade can last longer than the clip, so the final pose has to be written until the blend
  // is complete too.
  layer.isShown = isOver && weight >= 1;
  std::vector<Movement>& movements = layer.work->movements;
  for (std::size_t i = 0; i < movements.size(); ++i) {
    const Movement& movement = movements[i];
    // The animated value may have disappeared since the state was entered. WorkFor searches for it
    // again at the next entry.
    if (!movement.slot) continue;
    vec4 value = movement.track->At(time);
    movement.slot.Write(weight < 1 ? movement.slot.Between(movement.before, value, weight) : value);
  }
}

// ---- Queries ----

const Animator::Layer* Animator::At(int index) const {
  return index >= 0 && index < static_cast<int>(layers.size()) ? layers[static_cast<std::size_t>(index)].get()
                                                               : nullptr;
}

const std::string& Animator::State(int index) const {
  const Layer* layer = At(index);
  return layer ? layer->state->name : NOTHING;
}

const std::string& Animator::FullState(int index) const {
  const Layer* layer = At(index);
  return layer ? layer->state->fullName : NOTHING;
}

// Accepts both forms of the name. An empty name matches nothing, even if the layer doesn't exist.
bool Animator::IsIn(std::string_view state, int index) const {
  return !state.empty() && (State(index) == state || FullState(index) == state);
}

// Looks at speeds and states alone, so a disabled animator in the middle of a clip still counts as
// animating.
bool Animator::IsAnimating() const {
  return speed != 0 && std::ranges::any_of(layers, [](const std::unique_ptr<Layer>& layer) {
           return layer->state && layer->state->speed > 0 && !layer->state->loop && !layer->isOver;
         });
}

// For example, 3 seconds into a clip of 2 seconds gives 1.5. A clip without length counts as
// complete, and a missing layer gives 0.
float Animator::NormalizedTime(int index) const {
  const Layer* layer = At(index);
  if (!layer) return 0;
  float length = layer->state->Motion().length;
  return length > 0 ? static_cast<float>(layer->time) / length : 1;
}

}  // namespace qv
