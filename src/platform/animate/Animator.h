#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/animate/AnimatorGraph.h"
#include "platform/animate/ValueSlot.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;

// Waits until a clip of this animator calls the method, or tells the event, of this name. False if that
// cannot come: there is no such animator, none of its clips has the name, or the animator ends or is
// deactivated before. Where the animator may be missing: co_await ClipEvent(animator, "Broken").
struct ClipEvent {
  ClipEvent(Ref<Animator> animator, std::string name) : animator(animator), name(std::move(name)) {}
  Ref<Animator> animator;
  std::string name;
  bool BeginWait(RunningRoutine& routine) const;
};

// Waits until this state has been played to its end, or left. False if there is no such state, or the
// animator ends.
struct StateEnd {
  StateEnd(Ref<Animator> animator, std::string state) : animator(animator), state(std::move(state)) {}
  Ref<Animator> animator;
  std::string state;
  bool BeginWait(RunningRoutine& routine) const;
};

// Plays the states of an AnimatorGraph: moves the values below its object and calls the methods that its
// clips name. Much of the game waits for such a call, so it works the same without a window. Each frame its
// clips go on by the object's clock, their calls are made in order, and only then a state is left, at most
// one on each layer. Disabling it freezes everything; deactivating its object begins anew.
//
//   animator->Trigger("Die");
//   co_await animator->EventNamed("Broken");
class Animator : public Component {
 public:
  static void Describe(ClassDescription& is);
  Animator();
  ~Animator() override;

  const AnimatorGraph* graph = nullptr;
  float speed = 1;  // 0 holds the pose

  // ---- Parameters; unknown names are harmless, and one name may be used in both ways ----

  // Sets a switch or a number.
  void Set(std::string_view parameter, float value);
  float Get(std::string_view parameter) const;
  // Sets off a change of state. It waits until a transition has used it up.
  void Trigger(std::string_view parameter);
  void ResetTrigger(std::string_view parameter);

  // ---- States, by their names or as "Layer.State" ----

  // Begins this state now, at this part of its clip.
  void Play(std::string_view state, int layer = 0, float part = 0);
  // The same, while the old pose flows into the new one for some seconds.
  void CrossFade(std::string_view state, float seconds, int layer = 0);

  // The current state's name, or an empty text before the animator first worked.
  const std::string& State(int layer = 0) const;
  // The same with the layer: "Base Layer.Idle".
  const std::string& FullState(int layer = 0) const;
  bool IsIn(std::string_view state, int layer = 0) const;

  // How much of the current clip has been played; goes on beyond 1, at each round of a loop as well.
  float PlayedPart(int layer = 0) const;

  // On one of its layers plays a clip that neither loops nor has ended.
  bool IsUnderWay() const;

  // True once it has entered its first state.
  bool IsReady() const { return !layers.empty(); }

  // Lets time pass at once. With no time at all it only shows the present pose.
  void Update(float seconds);

  // ---- For who follows it ----

  Event<const AnimatorState&> onStateEntered;
  Event<const AnimatorState&> onStateLeft;
  ClipEvent EventNamed(std::string name) { return {this, std::move(name)}; }
  StateEnd StateEnded(std::string state) { return {this, std::move(state)}; }

  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenDestroyed() override;

 private:
  friend class AnimatorRunner;
  friend struct ClipEvent;
  friend struct StateEnd;

  struct Parameter {
    float value = 0;
    bool triggered = false;
    bool used = false;
  };

  // A clip's track with the value that it moves.
  struct Movement {
    ValueSlot slot;
    const Track* track;
    vec4 before{0};  // where a blend begins
  };

  // What this animator keeps for a state from one visit to the next.
  struct Work {
    bool isFound = false;
    std::vector<Movement> movements;
    std::vector<std::unique_ptr<StateScript>> scripts;
  };

  struct Layer {
    const AnimatorLayer* plan = nullptr;
    const AnimatorState* state = nullptr;
    Work* work = nullptr;
    double time = 0;   // seconds in the clip; goes on beyond its end
    double round = 0;  // when the present round of a loop began
    std::size_t nextCall = 0;
    float blend = 0;
    float blended = 0;
    bool isShown = false;  // the clip's last pose stands
    bool isOver = false;   // whoever waited for the state's end knows
    unsigned changes = 0;
    std::uint64_t changedInFrame = 0;
  };

  class Waits;

  bool MustBegin() const { return playing != graph || begunAfter != Object().TimesSwitchedOff(); }
  void Begin();
  void PrepareParameters();
  Parameter* FindParameter(std::string_view name);
  void EachAnimation();
  void Pass(int index, float seconds);
  void MakeCalls(Layer& layer);
  const Transition* OpenTransition(const Layer& layer) const;
  bool IsOpen(const Transition& transition, const Layer& layer) const;
  bool Holds(const Condition& condition) const;
  bool IsTriggered(const Transition& transition) const;
  void ForgetUsedTriggers();
  void PlayFrom(std::string_view state, int index, float part, float blend);
  void Enter(int index, const AnimatorState& state, double time, float blend, std::size_t nextCall = 0);
  Work& WorkFor(const AnimatorState& state);
  void FindMovements(const AnimatorState& state, Work& work);
  void Show(Layer& layer);
  const Layer* At(int index) const;

  const AnimatorGraph* playing = nullptr;
  // How often the object had been switched off when it set out, and when its parameters were set.
  int begunAfter = -1;
  int setAfter = -1;
  std::vector<Parameter> parameters;
  std::vector<std::unique_ptr<Layer>> layers;
  std::map<const AnimatorState*, Work> works;
  std::unique_ptr<Waits> waits;
  int placeInRunner = -1;
};

}  // namespace qv
