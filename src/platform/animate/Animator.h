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

// Waits until one of the animator's clips calls the method, or raises the event, with this name. co_await
// returns false if the animator is missing, if none of its clips contains the name, or if the animator is
// destroyed or deactivated first. If the animator may be null, write co_await ClipEvent(animator, "Broken").
struct ClipEvent {
  ClipEvent(Ref<Animator> animator, std::string name) : animator(animator), name(std::move(name)) {}
  Ref<Animator> animator;
  std::string name;
  bool BeginWait(RunningRoutine& routine) const;
};

// Waits until this state has finished playing or has been left for another one. co_await returns false if
// there is no such state, or if the animator is destroyed or deactivated first.
struct StateEnd {
  StateEnd(Ref<Animator> animator, std::string state) : animator(animator), state(std::move(state)) {}
  Ref<Animator> animator;
  std::string state;
  bool BeginWait(RunningRoutine& routine) const;
};

// Plays the states of an AnimatorGraph: animates values of its object and the object's descendants, and calls
// the methods that are named in the clips. Much of the game logic waits for these calls, so animators also
// run in headless mode. In each frame, the layers are updated one after another: the clip advances by the
// object's clock, its calls are made in order, and then the layer can change its state once. Disabling the
// animator freezes it. Deactivating its object resets it.
//
//   animator->Trigger("Die");
//   co_await animator->EventNamed("Broken");
class Animator : public Component {
 public:
  static void Describe(ClassDescription& is);
  Animator();
  ~Animator() override;

  const AnimatorGraph* graph = nullptr;
  float speed = 1;  // 0 freezes the pose

  // ---- Parameters. Unknown names are ignored, and any parameter can be both set and triggered ----

  // Sets a number or a flag. For a flag, 0 means false.
  void Set(std::string_view parameter, float value);
  float Get(std::string_view parameter) const;
  // Sets a trigger, which stays set until a transition consumes it.
  void Trigger(std::string_view parameter);
  void ResetTrigger(std::string_view parameter);

  // ---- States, by name or as "Layer.State" ----

  // Enters this state immediately, starting at this fraction of its clip.
  void Play(std::string_view state, int layer = 0, float fraction = 0);
  // Enters this state immediately, and crossfades from the old pose for this many seconds.
  void CrossFade(std::string_view state, float seconds, int layer = 0);

  // Returns the current state's name, or an empty string if the animator has never run.
  const std::string& State(int layer = 0) const;
  // Returns the current state's name with its layer, such as "Base Layer.Idle".
  const std::string& FullState(int layer = 0) const;
  bool IsIn(std::string_view state, int layer = 0) const;

  // Returns the time spent in the current state as a fraction of its clip's length. It exceeds 1 after the
  // end of the clip, even if the clip loops.
  float NormalizedTime(int layer = 0) const;

  // True while any layer is playing a clip that doesn't loop.
  bool IsAnimating() const;

  // True once the animator has entered its first state.
  bool IsReady() const { return !layers.empty(); }

  // Advances the animation immediately. With 0 seconds, only applies the current pose.
  void Update(float seconds);

  // ---- Events ----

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

  // A clip's track and the value that it animates.
  struct Movement {
    ValueSlot slot;
    const Track* track;
    vec4 before{0};  // the value when the blend began
  };

  // Cached data for a state, reused each time the state is entered.
  struct Work {
    bool isFound = false;
    std::vector<Movement> movements;
    std::vector<std::unique_ptr<StateScript>> scripts;
  };

  struct Layer {
    const AnimatorLayer* plan = nullptr;
    const AnimatorState* state = nullptr;
    Work* work = nullptr;
    double time = 0;   // seconds into the clip; continues beyond its end
    double round = 0;  // value of time at the start of the current loop iteration
    std::size_t nextCall = 0;
    float blend = 0;
    float blended = 0;
    bool isShown = false;  // the clip's final pose has been applied
    bool isOver = false;   // the clip has ended, and the routines waiting for its end have been resumed
    unsigned changes = 0;
    std::uint64_t changedInFrame = 0;
  };

  class Waits;

  bool MustBegin() const { return playing != graph || begunAfter != Object().DeactivationCount(); }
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
  void PlayFrom(std::string_view state, int index, float fraction, float blend);
  void Enter(int index, const AnimatorState& state, double time, float blend, std::size_t nextCall = 0);
  Work& WorkFor(const AnimatorState& state);
  void FindMovements(const AnimatorState& state, Work& work);
  void Show(Layer& layer);
  const Layer* At(int index) const;

  const AnimatorGraph* playing = nullptr;
  // The values of the object's DeactivationCount() when the animator started, and when its parameters were
  // set.
  int begunAfter = -1;
  int setAfter = -1;
  std::vector<Parameter> parameters;
  std::vector<std::unique_ptr<Layer>> layers;
  std::map<const AnimatorState*, Work> works;
  std::unique_ptr<Waits> waits;
  int placeInRunner = -1;
};

}  // namespace qv
