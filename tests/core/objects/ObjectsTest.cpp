#include "core/RegisterCore.h"
#include "core/objects/AnimatorObserver.h"
#include "core/objects/FollowTargetTransform.h"
#include "core/objects/GameObjectGraphicsLayerMover.h"
#include "core/objects/Hierarchy.h"
#include "core/objects/Measuring.h"
#include "core/objects/SpriteUtils.h"
#include "core/quality/DisableOnDevices.h"
#include "core/quality/DisableRenderByCameraDistance.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Sprite.h"
#include "platform/touch/Box.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

class ObjectsTest : public TestWorld {
 protected:
  ObjectsTest() { RegisterCore(); }
  SceneObject& root = world.NewObject("Root");
  SceneObject& child = world.NewObject("Child", &root);
  SceneObject& grandchild = world.NewObject("Grandchild", &child);
  SceneObject& other = world.NewObject("Other", &root);
};

TEST_F(ObjectsTest, FindsWhatIsBelowButNeverTheObjectItself) {
  root.tag = grandchild.tag = "Lamp";
  root.Add<SpriteRenderer>();
  grandchild.Add<SpriteRenderer>();
  child.SetActive(false);
  EXPECT_EQ(GetAllDescendantsOf(root), (std::vector{&child, &grandchild, &other}));
  EXPECT_EQ(GetChildrenWithTag(root, "Lamp"), std::vector{&grandchild});
  ExpectError("Child not found");
  ExpectError("SpriteRenderer but found none");
  EXPECT_EQ(GetSafeComponent<SpriteRenderer>(world.NewObject("Bare")), nullptr);
  EXPECT_EQ(GetComponentInChildrenButNotParent<SpriteRenderer>(root), nullptr);
  EXPECT_EQ(GetComponentInChildrenInactive<SpriteRenderer>(root), grandchild.Find<SpriteRenderer>());
}

TEST_F(ObjectsTest, MovesObjectsBelowOthers) {
  other.layer = 8;
  other.Place().SetLocalScale(vec3(2));
  child.Place().SetPosition({5, 5, 0});
  PositionOnParent(child, other);
  EXPECT_EQ(child.Place().LocalPosition(), vec3(0));
  EXPECT_EQ(child.Place().LocalScale(), vec3(1));
  EXPECT_EQ(grandchild.layer, 8);
  SceneObject lamp("Lamp");
  SceneObject& copy = SetAsChild(lamp, other, "Lantern");
  EXPECT_EQ(copy.Place().LocalScale(), vec3(2));
  EXPECT_EQ(copy.Parent(), &other);
}

TEST_F(ObjectsTest, BringsWhatIsDrawnToAnotherLayerAndBack) {
  child.Add<SpriteRenderer>();
  grandchild.Add<SpriteRenderer>();
  child.layer = LayerNames::Render().Number("BoardTile");
  GameObjectGraphicsLayerMover mover(root);
  mover.ChangeLayers("UI");
  EXPECT_EQ(child.layer, LayerNames::Render().Number("UI"));
  EXPECT_EQ(grandchild.layer, child.layer);
  EXPECT_EQ(other.layer, 0);
  grandchild.DestroyNow();
  mover.ResetLayers();
  EXPECT_EQ(child.layer, LayerNames::Render().Number("BoardTile"));
}

TEST_F(ObjectsTest, MeasuresMeshesWhereverTheyStand) {
  child.Add<Box>().size = {2, 2, 2};
  EXPECT_EQ(GetBounds(child).Size(), vec3(2));
  child.Add<MeshRenderer>().OwnMesh().bounds = {{0, 0, 0}, {1, 1, 0}};
  root.Place().SetPosition({3, 0, 0});
  root.Place().SetLocalScale(vec3(2));
  child.Place().SetLocalAngles({0, 0, 90});
  EXPECT_NEAR(GetBounds(child).high.x, 3, 0.001f);
  EXPECT_NEAR(GetLocalBounds(child).high.x, 1, 0.001f);
  EXPECT_NEAR(GetBounds(child).high.x, 3, 0.001f);
}

TEST_F(ObjectsTest, FollowsAnotherObjectAtTheSameDistance) {
  child.Place().SetPosition({1, 0, 0});
  auto& follower = child.Add<FollowTargetTransform>();
  follower.isInmuneToRotations = true;
  follower.ManualInitComponent(other);
  other.Place().SetPosition({5, 5, 0});
  root.Place().SetAngles({0, 0, 45});
  Step();
  EXPECT_NEAR(child.Place().Position().x, other.Place().Position().x + 1, 0.001f);
  EXPECT_NEAR(child.Place().Angles().z, 0, 0.001f);
}

TEST_F(ObjectsTest, LeavesOutWhatADeviceCannotDraw) {
  EXPECT_EQ(QualityConfig::GetDeviceLevel(), QualityConfig::Low);
  struct Case {
    QualityConfig::DeviceLevel needed;
    bool enableOnDevices, isShown;
  };
  for (Case each : {Case{QualityConfig::Low, false, true},
                    {QualityConfig::Medium, false, false},
                    {QualityConfig::Medium, true, true}}) {
    SceneObject extra("Extra");
    auto& rule = extra.Add<DisableOnDevices>();
    rule.behaviour = DisableOnDevices::DisableBehaviour::DeActivateGameObject;
    rule.minDeviceLevelAvailable = each.needed;
    rule.enableOnDevices = each.enableOnDevices;
    EXPECT_EQ(world.Instantiate(extra).IsActive(), each.isShown);
  }
}

TEST_F(ObjectsTest, DrawsOnlyWhatIsNearTheCamera) {
  SceneObject& eye = world.NewObject("Eye");
  DisableRenderByCameraDistance::mapCamera = eye.Add<Camera>();
  auto& picture = child.Add<SpriteRenderer>();
  auto& rule = child.Add<DisableRenderByCameraDistance>();
  EXPECT_TRUE(picture.IsEnabled());
  eye.Place().SetPosition({10.1f, 0, 0});
  StepSeconds(0.2f);
  EXPECT_FALSE(picture.IsEnabled());
  eye.Place().SetPosition({9.9f, 0, 0});
  StepSeconds(0.2f);
  EXPECT_TRUE(picture.IsEnabled());
  eye.Place().SetPosition({20, 0, 0});
  StepSeconds(0.2f);
  rule.SetEnabled(false);
  EXPECT_TRUE(picture.IsEnabled());
}

}  // namespace
}  // namespace qv
