/*
 * Draws small scenes into an invisible window and checks the colours of single pixels. Each test
 * places quads or sprites in front of the fixture's camera, steps the world to draw a frame and
 * reads the picture back at world positions. The checks also use the numbers of draw calls,
 * triangles and unchanged frames, which show how much work a frame took. The window, the resources
 * and the content folder are shared, so a test that changes the window size or the folder has to
 * restore it.
 */
#include <array>
#include <filesystem>
#include <fstream>
#include <thread>

#include "platform/content/ContentFolder.h"
#include "platform/content/ResourceUse.h"
#include "platform/content/Resources.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Drawing.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Picture.h"
#include "platform/draw/Shader.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/Texture.h"
#include "platform/screen/Screen.h"
#include "platform/storage/Files.h"
#include "platform/system/Memory.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

const Color RED{1, 0, 0, 1}, GREEN{0, 1, 0, 1}, BLUE{0, 0, 1, 1}, BLACK{0, 0, 0, 1};

// The fixture of tests that draw on a real but invisible screen of 100 by 200 pixels. The camera shows 10 by
// 20 units on a blue background.
struct DrawingTest : TestWorld {
  static void SetUpTestSuite() { ASSERT_TRUE(Screen::Main().Open("Test", {100, 200})); }
  static void TearDownTestSuite() { Screen::Main().Close(); }

  Camera& camera = NewCamera();

  // Returns the path of a file that only this test uses.
  static std::string OwnFile(const char* name) {
    std::filesystem::create_directories(Files::Data().Folder());
    return (Files::Data().Folder() / name).string();
  }

  Camera& NewCamera() {
    Camera& made = world.NewObject("Camera").Add<Camera>();
    made.Place().SetPosition({0, 0, -10});
    made.orthographic = true;
    // Half the visible height. 20 units on 200 pixels make 10 pixels per unit, so the view reaches
    // from -5 to 5 across and from -10 to 10 upwards.
    made.size = 10;
    made.clearColor = BLUE;
    return made;
  }

  MeshRenderer& NewQuad(vec3 place, Color color, vec2 size = {2, 2}) {
    MeshRenderer& quad = world.NewObject("Quad").Add<MeshRenderer>();
    quad.mesh = Resources::All().Find<Mesh>("quad");
    quad.color = color;
    quad.Place().SetPosition(place);
    // The mesh is one unit wide and centred, so the scale is the size in units. A quad of size 2
    // reaches one unit to each side of its place.
    quad.Place().SetLocalScale({size, 1});
    return quad;
  }

  // Returns a texture with four colours: red and green below, white and black above.
  const Texture& FourColors() {
    // Row 0 of a picture is the lowest one.
    Picture picture(2, 2);
    picture.Set(0, 0, RED);
    picture.Set(1, 0, GREEN);
    picture.Set(0, 1, WHITE);
    picture.Set(1, 1, BLACK);
    return Resources::All().Add<Texture>("four colours", Texture::Make(picture));
  }
  const Sprite& NewSprite(const Texture& texture, vec2 size) {
    auto sprite = std::make_unique<Sprite>();
    // The sprite only points to the texture, so the texture has to live at least as long as the
    // sprite.
    sprite->texture = &texture;
    sprite->uv = {{0, 0}, {1, 1}};
    sprite->size = size;
    return Resources::All().Add<Sprite>("a sprite", std::move(sprite));
  }
  SpriteRenderer& Show(const Sprite& sprite, vec3 place) {
    SpriteRenderer& shown = world.NewObject("Sprite").Add<SpriteRenderer>();
    shown.sprite = &sprite;
    shown.Place().SetPosition(place);
    return shown;
  }

  // Returns the last frame's colour at this world position, rounded to tenths.
  Color At(float x, float y) {
    ivec2 pixel = camera.WorldToScreen({x, y, 0});
    // Colours are stored in small steps, so 0.5 may come back as 128/255. Rounding makes exact
    // comparisons possible.
    return glm::round(Screen::Main().Read().At(pixel.x, pixel.y) * 10.0f) / 10.0f;
  }
  int Calls() { return world.Get<Drawing>().Counts().calls; }
};

TEST_F(DrawingTest, SortsByLayerOrderAndDistance) {
  // Red covers x from -1 to 1 at distance 10, and green covers 0 to 2 at distance 15. They overlap
  // at x = 0.5, which is where each rule is checked.
  MeshRenderer& red = NewQuad({0, 0, 0}, RED);
  MeshRenderer& green = NewQuad({1, 0, 5}, GREEN);
  Step();
  EXPECT_EQ(At(-0.5f, 0), RED);
  EXPECT_EQ(At(0.5f, 0), RED) << "the nearer quad must be drawn in front";
  EXPECT_EQ(At(1.5f, 0), GREEN);
  EXPECT_EQ(At(0, 5), BLUE);

  green.order = 1;
  Step();
  EXPECT_EQ(At(0.5f, 0), GREEN) << "order must take precedence over distance";

  red.SetSortingLayer("Tiles");
  Step();
  EXPECT_EQ(At(0.5f, 0), RED) << "the sorting layer must take precedence over order";

  // This is the render layer, which decides which cameras draw the object. It is separate from the
  // sorting layer set above.
  red.Object().layer = LayerNames::Render().Number("UI");
  camera.layers = LayerMask({"Default"});
  Step();
  EXPECT_EQ(At(-0.5f, 0), BLUE) << "the camera must not draw this layer";
}

TEST_F(DrawingTest, SpritesCanBeFlippedAndFilled) {
  // The sprite reaches 4 units to each side. The checks at 3.5 are close to the corners, where
  // neighbouring colours are not blended in.
  SpriteRenderer& sprite = Show(NewSprite(FourColors(), {8, 8}), {0, 0, 0});
  Step();
  EXPECT_EQ(At(-3.5f, -3.5f), RED);
  EXPECT_EQ(At(3.5f, -3.5f), GREEN);
  EXPECT_EQ(At(-3.5f, 3.5f), WHITE);

  sprite.layout.flipX = true;
  Step();
  EXPECT_EQ(At(3.5f, -3.5f), RED);

  // Replaces the whole layout, so the flip is undone as well and the lower left is red again.
  sprite.layout = {.mode = SpriteMode::FILLED, .fillMethod = FillMethod::VERTICAL, .fill = 0.5f};
  Step();
  EXPECT_EQ(At(-3.5f, -3.5f), RED);
  EXPECT_EQ(At(-3.5f, 3.5f), BLUE) << "only the lower half must be filled";

  // Half a turn clockwise from the top covers the right side, so green at the lower right is
  // visible and the left side is empty.
  sprite.layout = {.mode = SpriteMode::FILLED, .fillMethod = FillMethod::RADIAL, .fill = 0.5f};
  Step();
  EXPECT_EQ(At(3.5f, -3.5f), GREEN) << "radial fill must start at the top and go clockwise";
  EXPECT_EQ(At(-3.5f, -3.5f), BLUE);
}

// Sprites are clipped at the edges of the view unless they are rotated, however slightly.
TEST_F(DrawingTest, ShowsCorrectPartOfSpritesLargerThanView) {
  // The sprite covers x from -14 to 26 and y from -38 to 22, so it extends beyond all four edges,
  // by a different amount at each one.
  SpriteRenderer& sprite = Show(NewSprite(FourColors(), {40, 60}), {6, -8, 0});
  const auto lookAround = [&](float angle) {
    // A tiny angle switches the clipping off but hardly moves the picture, so the turned sprite
    // shows what the clipped one must look like.
    sprite.Place().SetLocalAngles({0, 0, angle});
    Step();
    return std::array{At(-4.5f, -9), At(4.5f, -9), At(-4.5f, 9), At(4.5f, 9)};
  };
  for (bool flips : {false, true}) {
    sprite.layout.flipX = flips;
    const auto upright = lookAround(0), turned = lookAround(0.01f);
    // The tolerance allows for rounding: two channels that are each off by 0.1 give a distance of
    // about 0.14.
    for (std::size_t i = 0; i < upright.size(); ++i)
      EXPECT_LT(glm::distance(upright[i], turned[i]), 0.15f) << i;
    EXPECT_GT(glm::distance(upright[0], upright[3]), 0.3f)
        << "the corners must have different colours for this test";
  }
}

TEST_F(DrawingTest, MaterialEffectsShareOneDrawCall) {
  // The sprites share this plain texture, so only their materials could prevent them from being
  // drawn together.
  const Sprite& white =
      NewSprite(Resources::All().Add<Texture>("white", Texture::Make(Picture(4, 4, WHITE))), {2, 2});
  struct Case {
    const char* property;
    vec4 value;
    Color shown;
  };
  // Half-transparent white over the blue background gives 0.5 for red and green, while blue stays
  // at 1.
  const Case cases[] = {{"_Color", RED, RED},
                        {"_Alpha", vec4(0.5f), {0.5f, 0.5f, 1, 1}},
                        {"_FlashColor", GREEN, GREEN},
                        {"_Glow", vec4(1), WHITE}};
  // The sprites are 2 units wide and 2.5 apart, at -4, -1.5, 1 and 3.5, so they do not overlap and
  // all of them fit into the view.
  float x = -4;
  for (const Case& each : cases) {
    Material& material = Show(white, {x, 0, 0}).OwnMaterial();
    material.SetVector(each.property, each.value);
    // The flash has a colour and a separate strength, so the colour alone would not be enough for
    // this case.
    if (each.property == std::string("_FlashColor")) material.SetNumber("_Flash", 1);
    x += 2.5f;
  }
  Step();
  x = -4;
  for (const Case& each : cases) {
    EXPECT_EQ(At(x, 0), each.shown) << each.property;
    x += 2.5f;
  }
  EXPECT_EQ(Calls(), 1);
}

TEST_F(DrawingTest, OwnMaterialDoesNotChangeSharedOne) {
  Material shared;
  MeshRenderer& first = NewQuad({-3, 0, 0}, WHITE);
  MeshRenderer& second = NewQuad({3, 0, 0}, WHITE);
  first.material = second.material = &shared;
  // The first call gives this renderer a copy of the shared material. The shared one is changed
  // afterwards, which only the second quad may show.
  first.OwnMaterial().SetColor("_Color", RED);
  shared.SetColor("_Color", GREEN);
  // Later calls must return the same copy, or earlier changes would be lost.
  EXPECT_EQ(&first.OwnMaterial(), first.material);

  // A copy of the object looks the same, even after the original has been destroyed.
  MeshRenderer& copy = world.Instantiate(first);
  copy.Place().SetPosition({0, 5, 0});
  // The copy must not depend on a material that is destroyed together with the original.
  first.Object().Destroy();
  Step();
  EXPECT_EQ(At(0, 5), RED);
  EXPECT_EQ(At(3, 0), GREEN);
  copy.OwnMaterial().SetColor("_Color", BLACK);
  Step();
  EXPECT_EQ(At(0, 5), BLACK);
}

TEST_F(DrawingTest, ShadersUseTheirOwnTextures) {
  MeshRenderer& quad = NewQuad({0, 0, 0}, WHITE, {8, 8});
  Material& material = quad.OwnMaterial();
  material.SetTexture("_MainTex", &FourColors());

  Picture half(2, 1);
  // Only the left pixel is set. The mask therefore shows the left half of the quad and hides the
  // right one, where the background appears.
  half.Set(0, 0, WHITE);
  material.SetShader("Mask");
  material.SetTexture("_MaskTex", &Resources::All().Add<Texture>("half", Texture::Make(half)));
  Step();
  EXPECT_EQ(At(-3.5f, -3.5f), RED);
  EXPECT_EQ(At(3.5f, -3.5f), BLUE);

  material.SetShader("Blend");
  material.SetTexture("_SecondTex",
                      &Resources::All().Add<Texture>("black", Texture::Make(Picture(2, 2, BLACK))));
  // At -1 only the main texture is visible, and at 0 only the second one, which is black.
  material.SetNumber("_flBlendFactor", -1);
  Step();
  EXPECT_EQ(At(-3.5f, -3.5f), RED);
  material.SetNumber("_flBlendFactor", 0);
  Step();
  EXPECT_EQ(At(-3.5f, -3.5f), BLACK);

  material.SetShader("Sprite");
  // The quad is 8 units wide, so x = -2 is at a quarter of the texture. Half a width further is
  // 0.75, which is green. At x = 2 the sum is 1.25, which wraps around to 0.25, and that is red.
  material.SetOffset("_MainTex", {0.5f, 0});
  Step();
  EXPECT_EQ(At(-2, -2), GREEN) << "the texture must be scrolled by half its width";
  EXPECT_EQ(At(2, -2), RED);
}

TEST_F(DrawingTest, LoadsMaterialsFromFiles) {
  // The former folder is kept in order to restore it at the end, because other tests read their
  // content from it.
  std::string folder = OwnFile("materials-test/"), former = ContentFile("");
  std::filesystem::create_directories(folder + "materials");
  std::ofstream(folder + "materials/lava.json")
      << R"({"shader": "Blend", "_Alpha": 0.5, "_Color": "#ff0000", "_MainTex": {"texture": "hot", "offset": [0.5, 0]}})";
  std::ofstream(folder + "materials/broken.json") << R"({"shader": "Lava", "_MainTex": "cold"})";
  auto hot = Texture::Make(Picture(1, 1, RED));
  // The file names its texture "hot", so a texture with this name must exist before the material
  // is loaded.
  const Texture& texture = Resources::All().Add<Texture>("hot", std::move(hot));
  SetContentFolder(folder);

  auto lava = Material::Load("lava");
  ASSERT_TRUE(lava);
  EXPECT_EQ(lava->GetShader().name, "Blend");
  EXPECT_EQ(lava->GetNumber("_Alpha"), 0.5f);
  EXPECT_EQ(lava->GetColor("_Color"), RED);
  EXPECT_EQ(lava->GetTexture("_MainTex"), &texture);
  EXPECT_EQ(lava->GetOffset("_MainTex"), vec2(0.5f, 0));
  EXPECT_FALSE(Material::Load("none"));
  // Both errors are expected from one file: an unknown shader must not keep the textures from
  // being checked.
  ExpectError("broken.json: shader");
  ExpectError("broken.json: _MainTex");
  Material::Load("broken");

  SetContentFolder(former);
  std::filesystem::remove_all(folder);
}

// Six vertices and three triangles have the same ratio as a batch of rectangles, but must not be drawn like
// one.
TEST_F(DrawingTest, MeshesCanHaveAnyNumberOfVertices) {
  Mesh house = Mesh::Quad({{-2, -2}, {4, 4}});
  // Together with corner 1 of the quad, these two form a third triangle that reaches up to y = 4.
  // The second check, at (-1, 3.5), lies in this triangle only.
  house.corners.push_back({{-2, 4, 0}});
  house.corners.push_back({{2, 4, 0}});
  house.parts = {{0, 1, 2, 0, 2, 3, 1, 4, 5}};
  // The bounds still describe the quad, which ends at y = 2, until they are calculated again.
  house.UpdateBounds();
  MeshRenderer& renderer = world.NewObject("House").Add<MeshRenderer>();
  renderer.mesh = &Resources::All().Add<Mesh>("house", std::make_unique<Mesh>(house));
  Step();
  EXPECT_EQ(At(0, 0), WHITE);
  EXPECT_EQ(At(-1, 3.5f), WHITE);
}

TEST_F(DrawingTest, SkinnedMeshesFollowTheirBones) {
  SkinnedMeshRenderer& limb = world.NewObject("Limb").Add<SkinnedMeshRenderer>();
  limb.mesh = Resources::All().Find<Mesh>("quad");
  limb.color = RED;
  SceneObject& bone = world.NewObject("Bone", &limb.Object());
  limb.bones = {bone};
  // The bones are assigned in a copy that belongs to this renderer, because the mesh "quad" is
  // also used by other tests.
  Mesh& mesh = limb.OwnMesh();
  // Corners 1 and 2 are the upper edge and follow bone 0. With -1 the lower corners follow no bone
  // and stay with the object.
  mesh.corners[1].bone = mesh.corners[2].bone = 0;
  mesh.corners[0].bone = mesh.corners[3].bone = -1;
  Step();
  EXPECT_EQ(At(0, 3), BLUE);
  // The upper edge rises from 0.5 to 4.5 while the lower one stays at -0.5. The quad is stretched,
  // so it now covers y = 3 and still covers y = -0.3.
  bone.Place().SetLocalPosition({0, 4, 0});
  Step();
  EXPECT_EQ(At(0, 3), RED) << "the upper edge must follow the bone";
  EXPECT_EQ(At(0, -0.3f), RED);
}

// Clips its mesh to a square, which can be rotated.
struct Clipped : MeshRenderer {
  Ref<SceneObject> window;
  void Draw(Painter& painter) const override {
    // The square is given in the coordinates of the window object, so its matrix also turns the
    // clip area.
    painter.PushClip(window->Place().Matrix(), {{-2, -2}, {4, 4}});
    MeshRenderer::Draw(painter);
    // Each clip area that is pushed must be popped again, or it would also apply to what is drawn
    // afterwards.
    painter.PopClip();
  }
};

TEST_F(DrawingTest, ClipAreasCanBeRotated) {
  Clipped& clipped = world.NewObject("Clipped").Add<Clipped>();
  clipped.mesh = Resources::All().Find<Mesh>("quad");
  clipped.color = RED;
  // The mesh is larger than the view, so the clip area alone decides where red is visible.
  clipped.Place().SetLocalScale({20, 20, 1});
  clipped.window = world.NewObject("Window");
  Step();
  EXPECT_EQ(At(1.8f, 1.8f), RED);
  EXPECT_EQ(At(0, 2.4f), BLUE);

  // Turned by 45 degrees, the corners of the square are on the axes at about 2.83, so (0, 2.4) is
  // now inside. The point (1.8, 1.8) is about 2.55 from the centre, but in that direction the
  // square now ends at 2.
  clipped.window->Place().SetLocalAngles({0, 0, 45});
  Step();
  EXPECT_EQ(At(1.8f, 1.8f), BLUE);
  EXPECT_EQ(At(0, 2.4f), RED);
  EXPECT_EQ(Calls(), 1);
}

TEST_F(DrawingTest, BatchesThousandsOfSprites) {
  const Sprite& sprite = NewSprite(FourColors(), {1, 1});
  // The sprites fill 10 columns and 18 rows again and again, so many of them lie on top of each
  // other. Two triangles for each make 10,000.
  for (int i = 0; i < 5000; ++i)
    Show(sprite, {static_cast<float>(i % 10) - 4.5f, static_cast<float>(i / 10 % 18) - 9, 0});
  Step();
  EXPECT_LE(Calls(), 4);
  EXPECT_EQ(world.Get<Drawing>().Counts().triangles, 10000);

  // Renderers with the same texture are batched, unless something between them overlaps.
  for (SceneObject* object : world.ActiveScene().Roots())
    if (object->name == "Sprite") object->Destroy();
  // The sprites at x = 0 and the quads at x = 3 do not touch. They can be reordered by texture,
  // which takes two calls instead of six.
  for (float y : {-6.0f, 0.0f, 6.0f}) {
    Show(sprite, {0, y, 0});
    NewQuad({3, y, 0}, RED);
  }
  Step();
  EXPECT_EQ(Calls(), 2);
}

TEST_F(DrawingTest, CamerasDrawInOrderIntoTheirViewports) {
  NewQuad({0, 0, 0}, RED, {20, 40});
  Camera& inset = NewCamera();
  // Cameras draw in the order of their depth, so this one draws over the picture of the first.
  inset.depth = 1;
  inset.viewport = {{0.5f, 0}, {0.5f, 0.5f}};
  // This camera draws no objects. The lower right quarter shows only its clear colour, which also
  // proves that clearing is limited to the viewport.
  inset.layers = 0;
  inset.clearColor = GREEN;
  int drawn = 0;
  inset.onDrawn.Subscribe(&inset, [&](Camera&) { ++drawn; });
  Step();
  EXPECT_EQ(At(-2, -2), RED);
  EXPECT_EQ(At(2, -2), GREEN);
  EXPECT_EQ(At(2, 2), RED);
  EXPECT_EQ(drawn, 1);

  inset.SetEnabled(false);
  Step();
  EXPECT_EQ(At(2, -2), RED);
  EXPECT_EQ(drawn, 1);
}

TEST_F(DrawingTest, SkipsObjectsHiddenByOpaqueImage) {
  MeshRenderer& mover = NewQuad({0, 5, 0}, RED);
  // The moving object is also drawn into a texture, which the screen shows.
  auto target = Texture::MakeRenderTarget(32, 32);
  Camera& painter = NewCamera();
  // A camera with a lower depth draws earlier, so the texture is ready when the main camera shows
  // it in the same frame.
  painter.depth = -1;
  painter.target = target.get();
  MeshRenderer& mirror = NewQuad({0, -5, 0}, WHITE, {10, 10});
  mirror.OwnMaterial().SetTexture("_MainTex", target.get());

  Camera& front = NewCamera();
  // This camera draws last and does not clear, so whatever it does not cover would remain visible.
  front.depth = 1;
  front.clears = false;
  front.layers = 0;
  const auto picture = Texture::Make(Picture(1, 1, GREEN));
  MeshRenderer& cover = NewQuad({0, 0, 0}, WHITE, {10, 20});
  // The cover is meant for this camera alone, which draws it even though its layers are empty.
  cover.viewer = front;
  cover.OwnMaterial().SetTexture("_MainTex", picture.get());

  // Something hidden changes in each of five frames. Whether such a frame counts as still depends
  // on the cover.
  const auto move = [&] {
    for (int i = 0; i < 5; ++i) {
      mover.Place().SetPosition({mover.Place().Position().x + 0.1f, 5, 0});
      Step();
    }
  };
  const Drawing& drawing = world.Get<Drawing>();
  move();
  // The first frames may still have to draw the cover, so not all five are required to be still.
  EXPECT_GE(drawing.StillFrames(), 3);
  EXPECT_EQ(At(0, 5), GREEN);

  // The cover is now fully transparent. After ten moves of 0.1 the red quad is at x = 1, where the
  // check looks for it.
  cover.color.a = 0;
  move();
  EXPECT_EQ(drawing.StillFrames(), 0);
  EXPECT_EQ(At(1, 5), RED) << "must be visible in the first frame after it is uncovered";

  cover.color.a = 1;
  // The cover is opaque again, but its camera only fills the lower half, and the moving quad is at
  // y = 5.
  front.viewport = {{0, 0}, {1, 0.5f}};
  move();
  EXPECT_EQ(drawing.StillFrames(), 0) << "the upper half is not covered";
}

TEST_F(DrawingTest, CamerasCanRenderToTexture) {
  auto target = Texture::MakeRenderTarget(32, 32);
  Camera& painter = NewCamera();
  painter.depth = -1;
  painter.target = target.get();
  painter.layers = LayerMask({"BoardTile"});
  painter.clearColor = {0, 0, 0, 0};
  // The quad covers y from -10 to 0, which is the lower half of what the painting camera sees and
  // so of the texture.
  NewQuad({0, -5, 0}, RED, {20, 10}).Object().layer = LayerNames::Render().Number("BoardTile");
  // The main camera must not draw the red quad directly, or the checks could not tell whether the
  // colour comes from the texture.
  camera.layers = LayerMask({"Default"});
  NewQuad({0, 0, 0}, WHITE, {8, 8}).OwnMaterial().SetTexture("_MainTex", target.get());
  Step();
  EXPECT_EQ(At(0, -3), RED);
  EXPECT_EQ(At(0, 3), BLUE) << "the texture must be transparent there";
  EXPECT_EQ(target->Read().At(16, 3), RED);

  // The camera now paints only the upper half. Pixel row 3 is in the lower half and was red
  // before, so it shows whether the old picture has been removed.
  painter.viewport = {{0, 0.5f}, {1, 0.5f}};
  Step();
  EXPECT_EQ(target->Read().At(16, 3).a, 0) << "the old picture must be cleared outside the viewport, too";
}

// Counts how often it is shown and hidden.
struct Watcher : Component {
  int shown = 0, hidden = 0;
  void WhenShown() override { ++shown; }
  void WhenHidden() override { ++hidden; }
};

TEST_F(DrawingTest, NotifiesObjectsWhenVisibilityChanges) {
  // The place is far outside the view, which ends at x = 5.
  MeshRenderer& quad = NewQuad({50, 0, 0}, RED);
  // A second renderer on the same object. The object counts as visible as long as one of the two
  // is.
  quad.Object().Add<MeshRenderer>().mesh = quad.mesh;
  Watcher& watcher = quad.Object().Add<Watcher>();
  auto counts = [&] { return std::pair(watcher.shown, watcher.hidden); };
  Step(2);
  EXPECT_EQ(counts(), std::pair(0, 0));
  quad.Place().SetPosition({0, 0, 0});
  Step(2);
  EXPECT_EQ(counts(), std::pair(1, 0)) << "two visible renderers must cause only one call";
  quad.SetEnabled(false);
  Step();
  EXPECT_EQ(counts(), std::pair(1, 0)) << "the other renderer is still visible";
  // Without a camera nothing is visible, so now the object is hidden, once for both renderers.
  camera.SetEnabled(false);
  Step(2);
  EXPECT_EQ(counts(), std::pair(1, 1));
}

TEST_F(DrawingTest, WindowReportsNewSize) {
  std::vector<ivec2> sizes;
  // The screen outlives this test, so the subscription needs an owner that ends it. The owner is
  // declared after the list and is therefore destroyed before it.
  Owner owner;
  Screen::Main().onResized.Subscribe(&owner, [&](ivec2 size) { sizes.push_back(size); });
  Screen::Main().SetSize({120, 160});
  Step();
  // This is the last pixel in both directions, outside the old width of 100.
  EXPECT_EQ(Screen::Main().Read().At(119, 159), BLUE) << "the whole window must be drawn";
  EXPECT_FLOAT_EQ(camera.Aspect(), 0.75f);
  // Restores the size for the other tests. The change is reported at once, without another step.
  Screen::Main().SetSize({100, 200});
  EXPECT_EQ(sizes, (std::vector<ivec2>{{120, 160}, {100, 200}}));
}

TEST_F(DrawingTest, UnloadsUnusedTexturesAndReloadsThemOnDemand) {
  // Only the image is unloaded. The texture object stays at its address, and a handle of 0 means
  // that the image is not loaded.
  const Texture& texture = *Resources::All().Find<Sprite>("tiles/red")->texture;
  // Loading runs in the background, so this asks again until it is finished and the handle can be
  // checked.
  const auto fetch = [] {
    while (!Texture::Preload()) std::this_thread::yield();
  };
  // Imitates a change of scene: a new visit begins, one frame is drawn, and whatever the visit has
  // not used so far is released.
  const auto travel = [&] {
    ResourceUse::All().BeginVisit();
    Step();
    ReleaseUnusedMemory();
    fetch();
  };
  fetch();
  ResourceUse::All().BeginVisit();
  // The lookup comes after the start of the visit and therefore counts as a use.
  Resources::All().Find<Sprite>("tiles/red");
  ReleaseUnusedMemory();
  EXPECT_NE(texture.handle, 0u) << "textures that the next scene uses must stay loaded";
  travel();
  EXPECT_EQ(texture.handle, 0u);

  const Sprite& sprite = *Resources::All().Find<Sprite>("tiles/red");
  fetch();
  EXPECT_NE(texture.handle, 0u) << "looking up a sprite must reload its texture";
  travel();
  ASSERT_EQ(texture.handle, 0u);

  // The sprite was looked up before its texture was unloaded. Drawing it must load the texture
  // again without a new lookup.
  Show(sprite, {0, 0, 0});
  Step();
  const Color drawn = At(0, 0);
  EXPECT_GT(drawn.r, drawn.b) << "sprite pointers must stay usable after the texture was unloaded";
  travel();
  EXPECT_NE(texture.handle, 0u) << "textures that are being drawn must stay loaded";
}

TEST_F(DrawingTest, LoadsTexturesAtDisplayedResolution) {
  // The texture has six columns. The fewer are left after scaling, the more blue is mixed into the first one.
  const std::string file = OwnFile("stripes.png");
  Picture stripes(6, 6, BLUE);
  for (int y = 0; y < 6; ++y)
    for (int x : {0, 2, 4}) stripes.Set(x, y, RED);
  stripes.Save(file);
  const Texture& texture = Resources::All().Add<Texture>("of stripes", Texture::Load(file));
  // The sprite begins at x = -4 and each of its six columns is almost 17 units wide, so the centre
  // of the screen is in the first column.
  Show(NewSprite(texture, {100, 100}), {46, 0, 0});

  // The shares follow from the number of columns left. With three, the first one merges a red and
  // a blue column: 1/2. With four it covers 1.5 columns, of which one is red: 2/3. With five it
  // covers 1.2: 5/6. With all six it stays red.
  constexpr float HALF = 1 / 2.0f, TWO_THIRDS = 2 / 3.0f, FIVE_SIXTHS = 5 / 6.0f, WHOLE = 1;
  for (const auto& [side, density, unitsHigh, red] : {std::tuple(540, 1.0f, 0.0f, HALF),
                                                      {720, 2.0f, 0.0f, TWO_THIRDS},
                                                      {720, 3.0f, 0.0f, HALF},
                                                      {1080, 2.5f, 0.0f, FIVE_SIXTHS},
                                                      {1080, 1.5f, 0.0f, WHOLE},
                                                      {1080, 1.5f, 1000.0f, TWO_THIRDS}}) {
    texture.SetDensity(density, unitsHigh);
    Screen::Main().SetSize({side, side});
    Step();
    EXPECT_NEAR(Screen::Main().Read().At(side / 2, side / 2).r, red, 0.01f) << side << ", " << density;
  }
  Screen::Main().SetSize({100, 200});
}

TEST_F(DrawingTest, BackgroundLoadingSkipsOnlyMissingTextures) {
  const std::string file = OwnFile("background.png");
  Picture picture(4, 4);
  for (int i = 0; i < 16; ++i) picture.Set(i % 4, i / 4, RED);
  picture.Save(file);
  Show(NewSprite(Resources::All().Add<Texture>("of a file", Texture::Load(file)), {2, 2}), {0, 0, 0});

  // While this is held, a frame does not wait for a missing texture, so the first one shows the
  // background instead of the sprite.
  const Hold covered(Texture::loadsInBackground, &camera);
  Step();
  EXPECT_EQ(At(0, 0), BLUE);
  while (!Texture::Preload()) std::this_thread::yield();
  Step();
  EXPECT_EQ(At(0, 0), RED);
  // A new window size can call for another resolution of the texture. Until that is loaded, the
  // old one must stay visible. The second size is also the one that the other tests expect.
  for (const ivec2 size : {ivec2(700, 700), ivec2(100, 200)}) {
    Screen::Main().SetSize(size);
    Step();
    EXPECT_EQ(At(0, 0), RED) << "in the first frame at window width " << size.x;
  }
}

TEST_F(DrawingTest, ReplacesDamagedImagesWithPlaceholder) {
  std::string good = ContentFile("art/effects.png"), damaged = OwnFile("damaged.png");
  std::ifstream in(good, std::ios::binary);
  std::string bytes(std::istreambuf_iterator<char>(in), {});
  // Ten bytes are not enough for the header of the image. Half of the file has a complete header,
  // but the pixels are cut off.
  for (std::size_t kept : {std::size_t(10), bytes.size() / 2}) {
    std::ofstream(damaged, std::ios::binary) << bytes.substr(0, kept);
    ExpectError(damaged + " is damaged");
    auto texture = Texture::Load(damaged);
    // Magenta is the colour of the placeholder. The texture can still be used after the error has
    // been reported.
    EXPECT_EQ(texture->Read().At(20, 2), Color(1, 0, 1, 1));
  }
}

}  // namespace
}  // namespace qv
