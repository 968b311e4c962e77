/*
 * Checks what a copy of an object tree takes over. Fields named in Describe are copied, and
 * references among them lead to the counterpart in the copy if their target belongs to the copied
 * tree, but keep a target outside of it.
 */
#include "platform/describe/Describe.h"
#include "support/TestWorld.h"

using namespace qv;

namespace {

struct Lock : Component {
  static void Describe(ClassDescription& is) {
    is.Field("strength", &Lock::strength);
    is.Field("cage", &Lock::cage);
    is.Field("board", &Lock::board);
  }
  int strength = 1;
  int hits = 0;
  Ref<SceneObject> cage;
  Ref<Lock> board;
};

using CopyTest = TestWorld;

}  // namespace

TEST_F(CopyTest, CopiesDescribedFieldsAndRedirectsReferences) {
  Lock& outside = world.NewObject("Board").Add<Lock>();
  SceneObject& cage = world.NewObject("Cage");
  cage.Place().SetPosition({1, 2, 3});
  cage.tag = "Obstacle";
  cage.layer = 4;
  Lock& lock = world.NewObject("Lock", &cage).Add<Lock>();
  lock.strength = 7;
  lock.hits = 3;
  lock.cage = cage;
  lock.board = outside;
  lock.SetEnabled(false);
  // Marked just before the copy is made, so the copy must have the lock as its only child.
  world.NewObject("Doomed", &cage).Destroy();

  SceneObject& copy = world.Instantiate(cage, {5, 5, 5});
  Lock& twin = *copy.FindInTree<Lock>();
  EXPECT_EQ(twin.strength, 7);
  EXPECT_EQ(twin.hits, 0) << "fields without a description must not be copied";
  EXPECT_EQ(twin.cage, &copy);
  EXPECT_EQ(twin.board, &outside);
  EXPECT_FALSE(twin.IsEnabled());
  EXPECT_EQ(copy.tag, "Obstacle");
  EXPECT_EQ(copy.layer, 4);
  EXPECT_EQ(copy.ChildCount(), 1);
  EXPECT_EQ(copy.Place().Position(), vec3(5, 5, 5));

  // Copying a component copies its whole object, here to a place below the first copy.
  Lock& third = world.Instantiate(twin, &copy);
  EXPECT_EQ(third.Object().name, "Lock(Clone)");
  EXPECT_EQ(third.Object().Parent(), &copy);
  EXPECT_EQ(static_cast<Lock&>(outside.Object().AddCopy(lock)).strength, 7);
  static_assert(std::is_trivially_copyable_v<Ref<Lock>>);
}
