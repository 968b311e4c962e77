/*
 * Tests helpers and components that search, move, measure and copy scene objects, and the rules
 * that adapt them to device quality. The fixture builds one small tree that the tests share as a
 * starting point, and components do their work when objects are stepped or instantiated. Rules
 * that act at creation are set up on a separate template object, and the instantiated copy is then
 * examined. Device level and map camera are static settings, so tests set them before the rule
 * reads them.
 */
#include "core/RegisterCore.h"
#include "core/objects/AnimatorObserver.h"
#include "core/objects/ComponentCopies.h"
#include "core/objects/FollowTargetTransform.h"
#include "core/objects/GameObjectGraphicsLayerMover.h"
#include "core/objects/Hierarchy.h"
#include "core/objects/Measuring.h"
#include "core/objects/SpriteUtils.h"
#include "core/quality/DisableOnDevices.h"
#include "core/quality/DisableRenderByCameraDistance.h"
#include "core/quality/MaterialScalability.h"
#include "core/quality/QualitySettingsConfigurator.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/Texture.h"
#include "platform/screen/FramePace.h"
#include "platform/touch/Box.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

class ObjectsTest : public TestWorld {
 protected:
  ObjectsTest() { RegisterCore(); }
  // Declaration order matters, because each object names an earlier one as its parent. Child and
  // Other hang below Root, and Grandchild below Child.
  SceneObject& root = world.NewObject("Root");
  SceneObject& child = world.NewObject("Child", &root);
  SceneObject& grandchild = world.NewObject("Grandchild", &child);
  SceneObject& other = world.NewObject("Other", &root);
};

TEST_F(ObjectsTest, FindsDescendantsButNotObjectItself) {
  // Root gets the same tag and component as Grandchild, so a search that wrongly included its
  // starting object would show up.
  root.tag = grandchild.tag = "Lamp";
  root.Add<SpriteRenderer>();
  grandchild.Add<SpriteRenderer>();
  // An inactive Child hides Grandchild as well: the ordinary component search below finds nothing,
  // and only the Inactive variant reaches it.
  child.SetActive(false);
  EXPECT_EQ(GetAllDescendantsOf(root), (std::vector{&child, &grandchild, &other}));
  EXPECT_EQ(GetChildrenWithTag(root, "Lamp"), std::vector{&grandchild});
  ExpectError("Child not found");
  ExpectError("SpriteRenderer but found none");
  EXPECT_EQ(GetSafeComponent<SpriteRenderer>(world.NewObject("Bare")), nullptr);
  EXPECT_EQ(GetComponentInChildrenButNotParent<SpriteRenderer>(root), nullptr);
  EXPECT_EQ(GetComponentInChildrenInactive<SpriteRenderer>(root), grandchild.Find<SpriteRenderer>());
}

TEST_F(ObjectsTest, ReparentsObjects) {
  other.layer = 8;
  other.Place().SetLocalScale(vec3(2));
  child.Place().SetPosition({5, 5, 0});
  // Attaching resets local position and scale, and the new parent's layer is passed down as far as
  // Grandchild.
  PositionOnParent(child, other);
  EXPECT_EQ(child.Place().LocalPosition(), vec3(0));
  EXPECT_EQ(child.Place().LocalScale(), vec3(1));
  EXPECT_EQ(grandchild.layer, 8);
  SceneObject lamp("Lamp");
  SceneObject& copy = SetAsChild(lamp, other, "Lantern");
  // Lamp was never scaled, yet its copy ends up with local scale 2, the same as that of its new
  // parent.
  EXPECT_EQ(copy.Place().LocalScale(), vec3(2));
  EXPECT_EQ(copy.Parent(), &other);
}

TEST_F(ObjectsTest, MovesRenderersToAnotherLayerAndBack) {
  child.Add<SpriteRenderer>();
  grandchild.Add<SpriteRenderer>();
  child.layer = LayerNames::Render().Number("BoardTile");
  GameObjectGraphicsLayerMover mover(root);
  mover.ChangeLayers("UI");
  EXPECT_EQ(child.layer, LayerNames::Render().Number("UI"));
  EXPECT_EQ(grandchild.layer, child.layer);
  // Other has no renderer, so its layer is left alone.
  EXPECT_EQ(other.layer, 0);
  // An object may be destroyed between the change and the reset; the mover has to skip it and
  // still restore the others.
  grandchild.DestroyNow();
  mover.ResetLayers();
  EXPECT_EQ(child.layer, LayerNames::Render().Number("BoardTile"));
}

TEST_F(ObjectsTest, MeasuresTransformedMeshes) {
  child.Add<Box>().size = {2, 2, 2};
  EXPECT_EQ(GetBounds(child).Size(), vec3(2));
  child.Add<MeshRenderer>().OwnMesh().bounds = {{0, 0, 0}, {1, 1, 0}};
  root.Place().SetPosition({3, 0, 0});
  root.Place().SetLocalScale(vec3(2));
  child.Place().SetLocalAngles({0, 0, 90});
  // Turning the unit square by 90 degrees puts its x range at -1 to 0; scaled by 2 and shifted by
  // 3 that is 1 to 3.
  EXPECT_NEAR(GetBounds(child).high.x, 3, 0.001f);
  // Local bounds ignore rotation, scale and position, so the edge is at 1. Measuring again
  // afterwards proves that the transform was not left altered.
  EXPECT_NEAR(GetLocalBounds(child).high.x, 1, 0.001f);
  EXPECT_NEAR(GetBounds(child).high.x, 3, 0.001f);
}

TEST_F(ObjectsTest, FollowsTargetAtConstantOffset) {
  // The offset of 1 is taken at initialization, so Child has to be placed before that call.
  child.Place().SetPosition({1, 0, 0});
  auto& follower = child.Add<FollowTargetTransform>();
  follower.isInmuneToRotations = true;
  follower.ManualInitComponent(other);
  other.Place().SetPosition({5, 5, 0});
  root.Place().SetAngles({0, 0, 45});
  Step();
  // Turning Root swings Other from (5, 5) to about (0, 7.07), so the expected value is read from
  // Other's real position. The offset itself is not rotated.
  EXPECT_NEAR(child.Place().Position().x, other.Place().Position().x + 1, 0.001f);
  EXPECT_NEAR(child.Place().Angles().z, 0, 0.001f);
}

TEST_F(ObjectsTest, KeepsOffsetToNonParent) {
  auto& rule = grandchild.Add<AbsoluteParentPosition>();
  rule.parent = other;
  rule.offset = {0, 1, 0};
  other.Place().SetPosition({4, 0, 0});
  // Moving the real parent must have no effect: the result is (4, 0, 0) plus the offset (0, 1, 0).
  child.Place().SetPosition({-7, 0, 0});
  Step();
  EXPECT_EQ(grandchild.Place().Position(), vec3(4, 1, 0));
}

TEST_F(ObjectsTest, CopiesSettingsOnlyWithinOneClass) {
  auto& picture = child.Add<SpriteRenderer>();
  auto& model = other.Add<SpriteRenderer>();
  model.order = 7;
  // Copying between different component classes is refused with null; otherwise the target itself
  // is returned.
  EXPECT_EQ(GetCopyOf(picture, other.Add<MeshRenderer>()), nullptr);
  EXPECT_EQ(GetCopyOf(picture, model), &picture);
  EXPECT_EQ(picture.order, 7);
}

TEST_F(ObjectsTest, CropsSpriteUnlessItFillsItsTexture) {
  const std::unique_ptr<Texture> sheet = Texture::Make(8, 8);
  Sprite sprite;
  sprite.texture = sheet.get();
  sprite.uv = {{0, 0}, {1, 1}};
  // A sprite that covers its whole texture gets that same texture back, without a copy.
  EXPECT_EQ(GetTextureFromSprite(sprite).get(), sheet.get());
  // The second pair is a size, not a corner: 1 x 8 by 0.25 x 8 pixels gives a strip of 8 by 2.
  sprite.uv = {{0, 0.5f}, {1, 0.25f}};
  const auto strip = GetTextureFromSprite(sprite);
  EXPECT_EQ(ivec2(strip->width, strip->height), ivec2(8, 2));
}

TEST_F(ObjectsTest, ReportsObservedAnimatorStateOncePerEntry) {
  auto& animator = child.Add<Animator>();
  animator.graph =
      Resources::All().Find<std::remove_cvref_t<decltype(*animator.graph)>>("animators/hub/light");
  auto& observer = child.Add<AnimatorObserver>();
  observer.animator = animator;
  // The animator needs to have entered a state before its name can be read below.
  Step(2);
  observer.states = {animator.FullState(0)};
  std::vector<std::string> reported;
  observer.OnStateChange.Subscribe(&observer, [&](const std::string& state) { reported.push_back(state); });
  Step();
  EXPECT_TRUE(reported.empty());
  // States assigned after the observer has started are not watched until Initialize is called
  // again. Three steps in the same state then give a single report.
  observer.Initialize();
  Step(3);
  EXPECT_EQ(reported, observer.states);
  // A layer the animator does not have makes the observer disable itself.
  observer.layerIndex = 9;
  Step();
  EXPECT_FALSE(observer.IsEnabled());
}

TEST_F(ObjectsTest, ChoosesMaterialsByDeviceLevel) {
  const Material own, plain, rich;
  SceneObject statue("Statue");
  statue.Add<SpriteRenderer>().material = &own;
  auto& rule = statue.Add<MaterialScalability>();
  rule.lowMaterials = {&plain};
  rule.highMaterials = {&rich};
  // VeryLow has no list of its own here and keeps the original material, Low takes the low list,
  // and Medium already takes the high one.
  for (const auto& [level, material] : {std::pair{QualityConfig::VeryLow, &own},
                                        {QualityConfig::Low, &plain},
                                        {QualityConfig::Medium, &rich}}) {
    QualityConfig::SetCustomDeviceLevel(level);
    Preferences::All().Reload();  // simulates a crash: only what was saved remains
    EXPECT_EQ(static_cast<const Material*>(world.Instantiate(statue).Find<SpriteRenderer>()->material),
              material)
        << level;
  }
}

TEST_F(ObjectsTest, LowersIdleFrameRateUnlessQualityIsHigh) {
  FramePace& pace = world.Get<FramePace>();
  const Hold calm(pace.calm, &root);
  // Gives the pace time to become idle, so that High has something to switch off and Medium
  // something to bring back.
  StepSeconds(2);
  for (const auto level : {QualityConfig::High, QualityConfig::Medium}) {
    QualityConfig::SetCustomDeviceLevel(level);
    world.NewObject("Level").Add<QualitySettingsConfigurator>();
    EXPECT_EQ(pace.IsIdling(), level == QualityConfig::Medium);
  }
}

TEST_F(ObjectsTest, DisablesObjectsOnWeakDevices) {
  EXPECT_EQ(QualityConfig::GetDeviceLevel(), QualityConfig::Low);
  struct Case {
    QualityConfig::DeviceLevel needed;
    bool enableOnDevices, isShown;
  };
  // The simulated device is Low, so needing Low shows the object and needing Medium hides it,
  // unless enableOnDevices reverses the outcome.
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

TEST_F(ObjectsTest, DisablesRenderersFarFromCamera) {
  SceneObject& eye = world.NewObject("Eye");
  // The camera is shared by all such rules and is set before the first one is added.
  DisableRenderByCameraDistance::mapCamera = eye.Add<Camera>();
  auto& picture = child.Add<SpriteRenderer>();
  auto& rule = child.Add<DisableRenderByCameraDistance>();
  EXPECT_TRUE(picture.IsEnabled());
  // The limit lies between 9.9 and 10.1 from Child at the origin. Distance is not checked in every
  // frame, so 0.2 seconds pass before the result is read.
  eye.Place().SetPosition({10.1f, 0, 0});
  StepSeconds(0.2f);
  EXPECT_FALSE(picture.IsEnabled());
  eye.Place().SetPosition({9.9f, 0, 0});
  StepSeconds(0.2f);
  EXPECT_TRUE(picture.IsEnabled());
  eye.Place().SetPosition({20, 0, 0});
  StepSeconds(0.2f);
  auto& late = other.Add<SpriteRenderer>();
  // A renderer added later is unknown to the rule until its object is announced; it then takes the
  // current hidden state at once, without a step.
  rule.HandleOnActorLoaded(other);
  EXPECT_FALSE(late.IsEnabled());
  // Disabling the rule must not leave anything hidden, even though the camera is still 20 away.
  rule.SetEnabled(false);
  EXPECT_TRUE(late.IsEnabled());
  EXPECT_TRUE(picture.IsEnabled());
}

}  // namespace
}  // namespace qv
