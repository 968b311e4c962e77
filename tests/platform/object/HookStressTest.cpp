/*
 * Lets components change the object tree at random from inside their own hooks, in up to 3000
 * seeded worlds, while each component checks the order of its hooks. The actors share one state
 * with the dice, the list of actors and a budget of actions. The budget ends the chain of hooks
 * that trigger further hooks.
 */
#include <random>

#include "support/TestWorld.h"

namespace qv {
namespace {

// Destroys, moves, switches and creates objects at random in every hook, and checks the order of its own
// hooks.
class RandomActor : public Component {
 public:
  struct State {
    std::mt19937 dice;
    std::vector<Ref<RandomActor>> actors;
    int actionsLeft;
    int alive;
  };
  inline static State state;

  static void Make(SceneObject* parent) {
    SceneObject& object = World::Current().NewObject("RandomActor", parent);
    // The hooks of the first component may already have destroyed the object, so this is checked
    // before each Add.
    for (int i = 0; i < 2 && !object.HasEnded(); ++i) state.actors.push_back(&object.Add<RandomActor>());
  }

  // Returns null if there are no actors yet, and callers must also expect it for an actor that is
  // gone.
  static RandomActor* Any() {
    return state.actors.empty() ? nullptr : state.actors[state.dice() % state.actors.size()].Get();
  }

  void WhenCreated() override {
    ++state.alive;
    ActAtRandom();
  }
  void WhenEnabled() override {
    EXPECT_FALSE(isOn || isOver);
    isOn = true;
    ActAtRandom();
  }
  void EachFrame() override {
    EXPECT_TRUE(isOn);
    ActAtRandom();
  }
  void WhenDisabled() override {
    EXPECT_TRUE(isOn && !isOver);
    isOn = false;
    ActAtRandom();
  }
  void WhenDestroyed() override {
    EXPECT_FALSE(isOn || isOver);
    isOver = true;
    --state.alive;
    ActAtRandom();
  }

 private:
  void ActAtRandom() {
    // An odd throw ends the call before the budget is touched. The budget may fall below 0, hence
    // the comparison with <=.
    if (state.dice() % 2 || state.actionsLeft-- <= 0) return;
    RandomActor* victim = state.dice() % 2 ? this : Any();
    RandomActor* other = state.dice() % 3 ? Any() : this;
    if (!victim || !other) return;
    SceneObject& object = victim->Object();
    switch (state.dice() % 11) {
      case 0:
        return object.Destroy();
      case 1:
        return object.DestroyNow();
      case 2:
        return victim->DestroyNow();
      case 3:
        return object.SetActive(!object.IsActiveItself());
      case 4:
        return victim->SetEnabled(!victim->IsEnabled());
      case 5:
        return object.SetParent(nullptr);
      case 6:
        return GetWorld().KeepAcrossScenes(object);
      case 7:
        return Make(&object);
      case 8:
        return Make(nullptr);
      // The throws 8, 9 and 10 end here, so moving is three times as likely as each other action.
      default:
        return MoveBelow(object, other->Object());
    }
  }

  static void MoveBelow(SceneObject& object, SceneObject& parent) {
    // Starts at the new parent itself, so it refuses both an object below itself and one below its
    // own descendants, which would close a loop.
    for (SceneObject* above = &parent; above; above = above->Parent())
      if (above == &object) return;
    object.SetParent(&parent);
  }

  // True between WhenEnabled and WhenDisabled. Together with isOver, which is never reset, it
  // makes a repeated or misplaced hook fail.
  bool isOn = false;
  bool isOver = false;
};

TEST(HookStressTest, HooksKeepTheirOrderUnderRandomChanges) {
  for (unsigned seed = 0; seed < 3000 && !HasFailure(); ++seed) {
    SCOPED_TRACE(seed);
    // Also empties the list and sets both counters to 0, so nothing carries over from the last
    // seed.
    RandomActor::state = {std::mt19937(seed)};
    {
      World world(seed);
      world.buildScene = [](Scene&) { return true; };
      for (int round = 0; round < 3; ++round) {
        for (int i = 0; i < 6; ++i) {
          RandomActor* parent = i % 3 ? RandomActor::Any() : nullptr;
          RandomActor::Make(parent ? &parent->Object() : nullptr);
        }
        RandomActor::state.actionsLeft = 20;
        world.Step(0.02f);
        // In the last round no scene is loaded, so this budget is left for the hooks that run
        // while the world is destroyed.
        RandomActor::state.actionsLeft = 30;
        if (round < 2) world.LoadScene("Next");
        if (round < 2) world.Step(0.02f);
      }
    }
    EXPECT_EQ(RandomActor::state.alive, 0) << "WhenDestroyed must run for every created component";
  }
}

}  // namespace
}  // namespace qv
