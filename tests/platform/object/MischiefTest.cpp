/*
 * Stress-tests the order of component hooks by letting components disturb the object tree from
 * inside those hooks. Each seed builds trees of imps in a fresh world, steps frames and changes
 * scenes. Every hook first updates its own flags and then may play a prank, which can trigger
 * further hooks, nested in the first. The static game state carries the dice, the prank budget and
 * the count of living imps across all of them, so a seed determines the pranks.
 */
#include <random>

#include "support/TestWorld.h"

namespace qv {
namespace {

// Destroys, moves, switches and makes objects at random from every hook, and checks the order of its own.
class Imp : public Component {
 public:
  struct Game {
    std::mt19937 dice;
    std::vector<Ref<Imp>> imps;
    int pranksLeft;
    int living;
  };
  inline static Game game;

  static void Make(SceneObject* parent) {
    SceneObject& object = World::Current().NewObject("Imp", parent);
    // The second imp is added only if the pranks of the first, played while it was being added,
    // have not ended the object.
    for (int i = 0; i < 2 && !object.HasEnded(); ++i) game.imps.push_back(&object.Add<Imp>());
  }

  // Imps that have been destroyed stay in the list, so the result can be null even if the list is
  // not empty.
  static Imp* Any() { return game.imps.empty() ? nullptr : game.imps[game.dice() % game.imps.size()].Get(); }

  void WhenCreated() override {
    ++game.living;
    Prank();
  }
  void WhenEnabled() override {
    EXPECT_FALSE(isOn || isOver);
    // The flag must change before the prank, because the prank may disable this very imp and so
    // enter WhenDisabled, which expects isOn.
    isOn = true;
    Prank();
  }
  void EachFrame() override {
    EXPECT_TRUE(isOn);
    Prank();
  }
  void WhenDisabled() override {
    EXPECT_TRUE(isOn && !isOver);
    isOn = false;
    Prank();
  }
  void WhenDestroyed() override {
    EXPECT_FALSE(isOn || isOver);
    isOver = true;
    --game.living;
    Prank();
  }

 private:
  void Prank() {
    // An odd roll leaves the budget untouched. A budget of 20 allows 20 pranks, and zero or less
    // allows none.
    if (game.dice() % 2 || game.pranksLeft-- <= 0) return;
    Imp* victim = game.dice() % 2 ? this : Any();
    Imp* other = game.dice() % 3 ? Any() : this;
    if (!victim || !other) return;
    SceneObject& object = victim->Object();
    switch (game.dice() % 11) {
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
      // Rolls 9 and 10 both end here, so hanging an object below another is twice as likely as any
      // other prank.
      default:
        return HangBelow(object, other->Object());
    }
  }

  static void HangBelow(SceneObject& object, SceneObject& parent) {
    // Skips the move if the object is the new parent or one of its ancestors, since that would
    // close a cycle.
    for (SceneObject* above = &parent; above; above = above->Parent())
      if (above == &object) return;
    object.SetParent(&parent);
  }

  bool isOn = false;
  bool isOver = false;
};

TEST(MischiefTest, HooksKeepTheirOrderWhateverTheyDo) {
  for (unsigned seed = 0; seed < 3000 && !HasFailure(); ++seed) {
    SCOPED_TRACE(seed);
    Imp::game = {std::mt19937(seed)};
    {
      // The world ends with the inner block, so that its remaining objects are destroyed before
      // the living are counted.
      World world(seed);
      world.buildScene = [](Scene&) { return true; };
      for (int round = 0; round < 3; ++round) {
        for (int i = 0; i < 6; ++i) {
          Imp* parent = i % 3 ? Imp::Any() : nullptr;
          Imp::Make(parent ? &parent->Object() : nullptr);
        }
        Imp::game.pranksLeft = 20;
        world.Step(0.02f);
        Imp::game.pranksLeft = 30;
        if (round < 2) world.LoadScene("Next");
        if (round < 2) world.Step(0.02f);
      }
    }
    EXPECT_EQ(Imp::game.living, 0) << "every one that was created has been told of its end";
  }
}

}  // namespace
}  // namespace qv
