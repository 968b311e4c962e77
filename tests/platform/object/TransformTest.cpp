/*
 * Checks the conversion between local and world transforms on a parent and its child, with
 * expected values that can be worked out by hand. It also covers changes of the parent and the
 * order in which the three angles apply.
 */
#include "platform/object/Transform.h"
#include "support/TestWorld.h"

using namespace qv;

namespace {

class TransformTest : public TestWorld {
 protected:
  SceneObject& parent = world.NewObject("Parent");
  SceneObject& child = world.NewObject("Child", &parent);
  Transform& above = parent.Place();
  Transform& place = child.Place();
};

void ExpectNear(vec3 a, vec3 b) { EXPECT_LT(glm::distance(a, b), 1e-4f) << a.x << " " << a.y << " " << a.z; }

}  // namespace

TEST_F(TransformTest, ChildFollowsParent) {
  place.SetLocalPosition({1, 0, 0});
  above.SetPosition({0, 5, 0});
  above.SetAngles({0, 0, 90});
  above.SetLocalScale({2, 1, 1});
  // The scale turns (1, 0, 0) into (2, 0, 0), the rotation into (0, 2, 0), and the parent's
  // position adds 5 to y.
  ExpectNear(place.Position(), {0, 7, 0});
  ExpectNear(place.ToLocal(place.ToWorld({1, 2, 3})), {1, 2, 3});
  place.SetPosition({0, 0, 0});
  ExpectNear(place.Position(), {0, 0, 0});
  // Relative to the parent the origin is (0, -5, 0). Rotating back gives (-5, 0, 0), and dividing
  // by the scale gives -2.5.
  ExpectNear(place.LocalPosition(), {-2.5f, 0, 0});
}

TEST_F(TransformTest, ReparentingKeepsWorldOrLocalTransform) {
  above.SetPosition({3, 0, 0});
  above.SetAngles({0, 0, 90});
  above.SetLocalScale({2, 2, 2});
  place.SetLocalPosition({1, 0, 0});
  child.SetParent(nullptr);
  ExpectNear(place.LocalPosition(), {3, 2, 0});
  ExpectNear(place.LocalAngles(), {0, 0, 90});
  ExpectNear(place.LocalScale(), {2, 2, 2});
  child.SetParent(&parent, false);
  ExpectNear(place.LocalPosition(), {3, 2, 0});
  // The kept local position (3, 2, 0) is scaled to (6, 4, 0), rotated to (-4, 6, 0) and moved by
  // 3.
  ExpectNear(place.Position(), {-1, 6, 0});
  ExpectError("below itself");
  parent.SetParent(&child);
  EXPECT_EQ(parent.Parent(), nullptr);
}

TEST_F(TransformTest, RotatesAroundZThenXThenY) {
  for (vec3 angles :
       {vec3{0, 0, 0}, {10, 20, 30}, {350, 100, 200}, {90, 40, 0}, {270, 40, 0}, {45, 0, 180}}) {
    // With x at 90 or 270, y and z turn around the same axis, so the angles are ambiguous. Those
    // cases use z = 0, which must be returned.
    place.SetLocalAngles(angles);
    ExpectNear(place.LocalAngles(), angles);
  }
  // An effect that extends along its own z axis can be turned into a row or a column.
  place.SetLocalAngles({0, 90, 0});
  ExpectNear(place.Forward(), {1, 0, 0});
  place.SetLocalAngles({90, 90, 0});
  // The turn around x points forward down, and the turn around y then changes nothing. In the
  // opposite order the result would be (1, 0, 0).
  ExpectNear(place.Forward(), {0, -1, 0});
  place.LookAt({0, 0, -5});
  ExpectNear(place.Forward(), {0, 0, -1});
}
