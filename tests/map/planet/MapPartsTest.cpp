/*
 * Tests the building blocks of a map one by one in a nearly empty world, without loading a planet.
 * Parts are either created bare or copied from the map's templates, then driven by stepping time,
 * and judged by the mesh, material values, sounds or screen pixels they produce. Tests that read
 * pixels have to open a screen first, and they step frames after a change before reading.
 */
#include <gmock/gmock.h>

#include "core/AudioEventsBroadcaster.h"
#include "map/cinematics/CinematicActor.h"
#include "map/cinematics/SceneDirector.h"
#include "map/hologram/HoloFxController.h"
#include "map/hologram/HoloMaterializationEffect.h"
#include "map/hologram/HologramCollisionPoints.h"
#include "map/hologram/Orlen_LookupFilter.h"
#include "map/nodes/CustomLineRender2.h"
#include "map/nodes/NumberRenderers.h"
#include "map/scenery/Landscape.h"
#include "map/scenery/SmallScenery.h"
#include "platform/animate/Animator.h"
#include "platform/content/Template.h"
#include "platform/draw/Drawing.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Picture.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/interface/Image.h"
#include "platform/touch/Box.h"
#include "support/WindowTest.h"
#include "ui/widgets/ScreenShotForBlur.h"

namespace qv {

namespace {

using testing::ElementsAre;

// Tests the parts of a map separately.
class MapPartsTest : public WindowTest {
 protected:
  // Creates an object that has just this component, for parts that need no template.
  template <class T>
  T& Make(SceneObject* parent = nullptr) {
    return world.NewObject("Thing", parent).Add<T>();
  }
  // The path is relative to the map's templates.
  SceneObject& Copy(const std::string& path) {
    return world.Instantiate(*FindTemplate("templates/map/" + path));
  }
  void RecordSounds() {
    AudioEventsBroadcaster::OnAudioEvent.Subscribe(
        &listener, [this](const std::string& name, EventOption) { sounds.push_back(name); });
  }

  std::vector<std::string> sounds;
  // Identifies the fixture's subscriptions to global events.
  Owner listener;
};

TEST_F(MapPartsTest, LineRendererKeepsWidthAroundBends) {
  auto& line = Make<CustomLineRender2>();
  line.Init(nullptr, 0.5f, 0.8f);
  line.AddPoint({0, 0, 0}, {0, 1, 0});
  line.UpdateMesh();
  // A single point has no direction yet, so its corners must stay at zero rather than become
  // invalid numbers.
  EXPECT_EQ(line.meshRenderer->mesh->corners[0].place, vec3(0));

  line.AddPoint({0, 0, 2}, {0, 1, 0});
  // The line has just the points 0 and 1, so this change must be ignored. If it were applied, the
  // checks at the bend would fail.
  line.ChangePoint({9, 9, 9}, {0, 1, 0}, 2);
  line.UpdateMesh();
  // The reference is used again after the next update, so the mesh has to be refilled, not
  // replaced.
  const Mesh& mesh = *line.meshRenderer->mesh;
  ASSERT_EQ(mesh.corners.size(), 6u);
  EXPECT_THAT(mesh.parts[0], ElementsAre(0, 1, 3, 0, 3, 2));
  EXPECT_FLOAT_EQ(glm::distance(mesh.corners[2].place, mesh.corners[3].place), 0.5f);
  EXPECT_EQ(mesh.corners[3].uv, vec2(1, 4));

  line.AddPoint({2, 0, 2}, {0, 1, 0});
  line.UpdateMesh();
  // The line arrives along (0, 0, 1) and leaves along (1, 0, 0). An edge that halves the angle is
  // at right angles to their sum, (1, 0, 1).
  const vec3 acrossTheBend = mesh.corners[3].place - mesh.corners[2].place;
  EXPECT_NEAR(glm::dot(acrossTheBend, vec3(1, 0, 1)), 0, 1e-6)
      << "the edge at the bend must bisect the angle";
}

TEST_F(MapPartsTest, NumbersHaveUpToThreeDigits) {
  auto& number = *Copy("pins/body").FindInTree<NumberRenderer>(Search::ALL);
  number.Activate();
  // The order matters: "1000" has too many digits, so the "105" set before it must remain. An
  // empty value hides all digits.
  for (auto [value, shown] : {std::pair("7", "7"), {"42", "42"}, {"105", "105"}, {"1000", "105"}, {"", ""}}) {
    number.SetValue(value);
    std::string digits;
    for (const auto* digit : number.Object().FindAllInTree<SpriteRenderer>())
      digits += digit->sprite->path.back();
    EXPECT_EQ(digits, shown);
  }
}

TEST_F(MapPartsTest, GroundIsEndlessAndDrawsOnlyVisibleParts) {
  Make<MapGround>();
  auto& camera = Make<Camera>();
  camera.farthest = 56;
  // Along this view, a point at height 0 is 16 / sin 30° = 32 units away, well within the farthest
  // distance of 56.
  camera.Place().SetRotation(FromEuler({30, 0, 0}));
  const auto trianglesAt = [&](float z) {
    camera.Place().SetPosition({0, 16, z});
    Step();
    return world.Get<Drawing>().Counts().triangles;
  };
  EXPECT_GT(trianglesAt(0), 0);
  // Far from the origin there must be about as much ground as at the start. A quarter is allowed
  // for pieces that happen to lie at the edge of the view.
  EXPECT_NEAR(trianglesAt(5000), trianglesAt(0), trianglesAt(0) / 4);
}

TEST_F(MapPartsTest, ProgressShowsCurrentAndTargetDigits) {
  SceneObject& sign = Copy("pins/body").FindInTree<NumberRenderer>(Search::ALL)->Object();
  auto& progress = world.NewObject("Progress").Add<NumberProgressRenderer>();
  // Borrows the digit sprites of a real sign, as a bare component has none.
  progress.levelNumbers = sign.Find<NumberRenderer>()->levelNumbers;
  const auto digit = [&] { return Ref<SpriteRenderer>(world.NewObject("Digit").Add<SpriteRenderer>()); };
  progress.levelProgressFirstDecimal = digit(), progress.levelProgressSecondDecimal = digit();
  progress.levelTargetFirstDecimal = digit(), progress.levelTargetSecondDecimal = digit();
  progress.SetValue("3/20");
  EXPECT_EQ(progress.levelProgressFirstDecimal->sprite->path.back(), '3');
  // The 3 needs one digit, so the second is hidden instead of showing a zero.
  EXPECT_FALSE(progress.levelProgressSecondDecimal->Object().IsActive());
  EXPECT_EQ(progress.levelTargetFirstDecimal->sprite->path.back(), '2');
  EXPECT_EQ(progress.levelTargetSecondDecimal->sprite->path.back(), '0');
}

TEST_F(MapPartsTest, DirectorRunsActionsOnTimeWithoutActor) {
  using enum SceneDirector::ActionOptions;
  SceneObject& lamp = world.NewObject("Lamp");
  SceneObject& stage = world.NewObject("Stage");
  stage.SetActive(false);
  auto& director = stage.Add<SceneDirector>();
  // The entries are deliberately not in order of time. At 0.2 s the missing actor is reported
  // without stopping the rest, at 0.5 s "yes" switches the lamp off because it is not "True", and
  // at 1 s the lamp comes on.
  director.sceneActions = {{.timeline = 1, .action = SetActive, .data = "True", .gameObject = lamp},
                           {.timeline = 0.2f, .action = ActivateActor, .actor = Make<CinematicActorProxy>()},
                           {.timeline = 0.5f, .action = SetActive, .data = "yes", .gameObject = lamp}};
  ExpectError("Actor not yet loaded");
  for (int show = 0; show < 2; ++show) {
    // Play has to work although the stage is inactive, both the first time and after it was
    // switched off again.
    director.Play("Lights");
    StepSeconds(0.7f);
    EXPECT_FALSE(lamp.IsActive());
    StepSeconds(0.5f);
    EXPECT_TRUE(lamp.IsActive());
    stage.SetActive(false);
  }
}

TEST_F(MapPartsTest, HologramReversesFromCurrentState) {
  auto& actor = *Copy("actors/Ysmerai").Find<CinematicActor>();
  // Reads the height up to which the hologram is visible, from the last of its renderers.
  const auto blend = [&] { return actor.fxController->myRenderers.back()->material->GetNumber("_Offset_Y"); };
  EXPECT_EQ(blend(), -10);
  actor.ActivateActor();
  StepSeconds(0.5f);
  actor.DeactivateActor();
  // Half a second has moved the value from -10 to about -7.5. Deactivating must start from there,
  // without a jump.
  EXPECT_NEAR(blend(), -7.5f, 0.1f);
  StepSeconds(0.9f);
  // The actor stays active while it fades and is switched off between 0.9 and 1.1 seconds after
  // the call.
  EXPECT_TRUE(actor.Object().IsActive());
  StepSeconds(0.2f);
  EXPECT_FALSE(actor.Object().IsActive());
}

TEST_F(MapPartsTest, RuinMaterializesWithinOneUnit) {
  auto& ruin = *Copy("ruin").Find<HoloMaterializationEffect>();
  ruin.mapCamera = Make<Camera>();
  // Half a unit past the threshold, so the solid ruin must be half visible and the hologram's
  // values halfway through their change.
  ruin.mapCamera->Place().SetPosition({0, 0, ruin.threshold + 0.5f});
  Step();
  EXPECT_FLOAT_EQ(ruin.materializedItem->material->GetNumber("_Alpha"), 0.5f);
  EXPECT_FLOAT_EQ(ruin.holoItem->material->GetNumber("_Cutoff"), 0.55f);
  EXPECT_FLOAT_EQ(ruin.holoOuterItem->material->GetNumber("_MMultiplier"), 0.21f);
}

TEST_F(MapPartsTest, ExtraBeamsAreCreatedAndRemoved) {
  auto& beams = *Copy("drennos/beacon").FindInTree<HologramCollisionPoints>();
  std::vector<Box*> guests{&Make<Box>(), &Make<Box>()};
  // Both boxes are put where the beams are, so each needs a beam of its own.
  for (Box* guest : guests) guest->Place().SetPosition(beams.Place().Position());
  StepSeconds(0.1f);
  ASSERT_EQ(beams.holoArray.size(), 2u);
  // This material is read again after the boxes have left, so the first beam must be kept.
  const Material& light = *beams.holoArray[0].style->Object().Find<MeshRenderer>()->material;
  EXPECT_GT(light.GetColor("_Color").a, 0);

  for (Box* guest : guests) guest->Place().SetPosition(vec3(100));
  StepSeconds(0.1f);
  // The extra beam is removed, while the first stays and becomes fully transparent.
  EXPECT_EQ(beams.projector->ChildCount(), 1);
  EXPECT_EQ(light.GetColor("_Color").a, 0);
}

TEST_F(MapPartsTest, CameraTriggerFiresOnce) {
  RecordSounds();
  Box& cue = Make<Box>();
  Box& feeler = Make<Box>();
  feeler.isTrigger = true;
  auto& trigger = feeler.Object().Add<TriggerCamera>();
  trigger.triggers = {cue.Object()};
  trigger.animators = {Copy("drennos/worm").Find<Animator>()};
  // Touches the cue, leaves it and touches it again. The trigger's own clip must be heard the
  // first time only, so it appears once in the list.
  for (const float z : {0, 9, 0}) {
    feeler.Place().SetPosition({0, 0, z});
    StepSeconds(2);
  }
  EXPECT_THAT(sounds, ElementsAre("DrennosMap_TriggerClip0", "DrennosLayout_Worm_out",
                                  "DrennosLayout_Worm_in", "DrennosLayout_Worm_out"));
}

TEST_F(MapPartsTest, ColorFilterNeedsLookupTexture) {
  OpenScreen();
  auto& camera = Make<Camera>();
  camera.clearColor = {0.5f, 0.5f, 0.5f, 1};
  auto& filter = camera.Object().Add<Orlen_LookupFilter>();
  filter.shader = "MapLight";
  const auto red = Texture::Make(Picture(2, 2, {1, 0, 0, 1}));
  const auto seen = [&](const Texture* lookup) {
    filter.lookupTexture = lookup;
    filter.SunTexture = red.get();
    Step(2);
    // Reads one pixel of the grey background, on which nothing else is drawn.
    return Screen::Main().Read().At(100, 700);
  };
  EXPECT_GT(seen(red.get()).r, 0.9f);
  EXPECT_LT(seen(red.get()).g, 0.45f);
  // Without a lookup texture the camera's grey must come through unchanged, even though the sun
  // texture is still set.
  EXPECT_NEAR(seen(nullptr).r, 0.5f, 0.01f);
}

TEST_F(MapPartsTest, SunFollowsSkyInNarrowView) {
  OpenScreen();
  auto& camera = Make<Camera>();
  auto& filter = camera.Object().Add<Orlen_LookupFilter>();
  filter.shader = "MapLight";
  const auto black = Texture::Make(Picture(1, 1, {0, 0, 0, 1}));
  Picture sky(1, 4, {0, 0, 0, 1});
  // The last of four rows is red and covers the heights from 0.75 to 1, which is why the checks
  // lie on either side of 0.75.
  sky.Set(0, 3, {1, 0, 0, 1});
  const auto sun = Texture::Make(sky);
  filter.lookupTexture = black.get();
  filter.SunTexture = sun.get();
  const auto seen = [&](float height) {
    Step(2);
    const vec2 size = Screen::Main().Size();
    return Screen::Main().Read().At(0, static_cast<int>(size.y * height)).r;
  };
  EXPECT_LT(seen(0.7f), 0.1f);
  EXPECT_GT(seen(0.8f), 0.3f);
  // Demands twice the width, so the view also becomes twice as tall. The red edge, 0.25 above the
  // middle, moves to 0.125 above it, at a height of 0.625.
  camera.narrowest = 2 * camera.Aspect();
  EXPECT_LT(seen(0.6f), 0.1f);
  EXPECT_GT(seen(0.7f), 0.3f);
}

TEST_F(MapPartsTest, LastScreenshotOfAFrameIsKept) {
  OpenScreen();
  int taken = 0;
  ScreenShotForBlur::OnBlurScreenshotTaken.Subscribe(&listener, [&] { ++taken; });
  auto& image = Make<Image>();
  auto& shots = image.Object().Add<ScreenShotForBlur>();
  auto& camera = Make<Camera>();
  auto drawn = Texture::MakeRenderTarget(8, 4);
  // The camera keeps a plain pointer to the texture, whose ownership passes to the screenshot
  // component below. It remains valid because the move does not relocate the texture itself.
  camera.target = drawn.get();
  camera.clearColor = {0, 1, 0, 1};
  shots.TakeScreenshot(Texture::MakeRenderTarget(2, 2));
  shots.TakeScreenshot(std::move(drawn));
  Step(2);
  // Both requests of the same frame must be reported, even though the image keeps just the second.
  EXPECT_EQ(taken, 2);
  // This is the last pixel of the 8 by 4 texture and would lie outside the 2 by 2 one, so it also
  // shows which of them was kept.
  EXPECT_EQ(image.texture->Read().At(7, 3), Color(0, 1, 0, 1));
}

}  // namespace

}  // namespace qv
