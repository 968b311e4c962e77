/*
 * Checks that a tree goes through the stages of its life as a whole: parent and child are both
 * created before either is enabled, and both disabled before either is destroyed. A witness on
 * each object writes its hooks into one shared list.
 */
#include "support/TestWorld.h"

using namespace qv;

namespace {

// Writes down every hook that it gets.
struct Witness : Component {
  static inline std::vector<std::string> seen;

  void Note(const char* what) { seen.push_back(Object().name + " " + what); }
  void WhenCreated() override { Note("created"); }
  void WhenEnabled() override { Note("enabled"); }
  void WhenStarted() override { Note("started"); }
  void EachFrame() override { Note("frame"); }
  void EachLateFrame() override { Note("late"); }
  void WhenDisabled() override { Note("disabled"); }
  void WhenDestroyed() override { Note("destroyed"); }
};

class LifeTest : public TestWorld {
 protected:
  // The list is static and outlives each test, so it must be emptied here.
  LifeTest() { Witness::seen.clear(); }
  // Leaves an empty list behind, so each comparison covers only the hooks since the last one.
  std::vector<std::string> Seen() { return std::exchange(Witness::seen, {}); }
};

using Trace = std::vector<std::string>;

}  // namespace

TEST_F(LifeTest, AllOfATreeIsCreatedBeforeTheFirstIsEnabled) {
  // Built directly instead of by the world, which makes it a template whose hooks don't run.
  SceneObject model("Parent");
  model.Add<Witness>();
  world.NewObject("Child", &model).Add<Witness>();
  EXPECT_EQ(Seen(), Trace());
  SceneObject& copy = world.Instantiate(model);
  EXPECT_EQ(Seen(),
            (Trace{"Parent(Clone) created", "Child created", "Parent(Clone) enabled", "Child enabled"}));
  Step();
  EXPECT_EQ(Seen(), (Trace{"Parent(Clone) started", "Child started", "Parent(Clone) frame", "Child frame",
                           "Parent(Clone) late", "Child late"}));
  copy.DestroyNow();
  EXPECT_EQ(Seen(), (Trace{"Parent(Clone) disabled", "Child disabled", "Parent(Clone) destroyed",
                           "Child destroyed"}));
}
