/*
 * Steps a small world by hand and checks how canvases, layouts and drawing respond. The fixture
 * sets a 540 by 960 screen, and the tests hang objects under its canvas, change settings, call
 * Step and then read sizes, places or revisions. Results are read after a Step because that is
 * when changed settings take effect. The last test swaps the canvas for a loaded scene and checks
 * drawn pixels.
 */
#include "platform/content/SceneFile.h"
#include "platform/draw/Drawing.h"
#include "platform/draw/Picture.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Image.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/Label.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/SizeFitter.h"
#include "platform/screen/Screen.h"
#include "support/TestWorld.h"

using namespace qv;

namespace {

class CanvasTest : public TestWorld {
 protected:
  CanvasTest() { Screen::Main().SetSize({540, 960}); }

  SceneObject& Add(vec2 size, SceneObject* parent = nullptr) {
    SceneObject& object = world.NewObject("Piece", parent ? parent : &canvas.Object());
    object.MakeRect().SetSizeDelta(size);
    return object;
  }

  // Returns the object's area on its parent: left, bottom, width, height.
  static vec4 AreaOf(SceneObject& object) {
    InterfaceRect& rect = *object.Rect();
    // Subtracting the parent's own corner makes its lower left the origin, so expected values
    // don't depend on the pivots. Rounding allows exact comparison.
    vec2 corner = rect.LocalPosition() + rect.Local().corner - object.Parent()->Rect()->Local().corner;
    return glm::round(vec4(corner, rect.Size()));
  }

  Canvas& canvas = world.NewObject("Canvas").Add<Canvas>();
};

}  // namespace

TEST_F(CanvasTest, FillsWindowsOfAnyAspectRatio) {
  struct Case {
    ivec2 pixels;
    vec2 units;
    float matchHeight;  // below 0 for a canvas that expands
  };
  // EXPAND uses the smaller ratio of pixels to 540 by 960: 1200 by 1600 gives 2.22 and 1.67, so
  // 1600 / 1.67 = 960 units high and 720 wide. MATCH follows the width at 0 and the height at 1.
  const Case cases[] = {
      {{540, 960}, {540, 960}, -1},   {{1080, 1920}, {540, 960}, -1}, {{1200, 1600}, {720, 960}, -1},
      {{400, 1600}, {540, 2160}, -1}, {{1080, 960}, {540, 480}, 0},   {{1080, 960}, {1080, 960}, 1},
  };
  for (const Case& each : cases) {
    Screen::Main().SetSize(each.pixels);
    canvas.scaling = each.matchHeight < 0 ? CanvasScaling::EXPAND : CanvasScaling::MATCH;
    canvas.matchHeight = each.matchHeight;
    Step();
    vec2 size = canvas.Object().Rect()->Size();
    EXPECT_NEAR(size.x, each.units.x, 0.1f);
    EXPECT_NEAR(size.y, each.units.y, 0.1f);
    EXPECT_NEAR(canvas.PixelsPerUnit(), float(each.pixels.y) / each.units.y, 0.01f);
  }
}

TEST_F(CanvasTest, LayoutsArrangeTheirChildren) {
  SceneObject& box = Add({300, 200});
  SceneObject &first = Add({50, 20}, &box), &second = Add({70, 40}, &box);
  SceneObject& hidden = Add({500, 500}, &box);
  // While inactive, this object must take neither room nor spacing, or its 500 units would upset
  // the sums below.
  hidden.SetActive(false);

  auto& row = box.Add<HorizontalLayout>();
  row.spacing = {10, 10};
  // The first starts at 20, the second at 20 + 50 + 10 = 80. Across the row both are centred: (200
  // - 20) / 2 = 90.
  row.padding = {20, 0, 0, 0};
  row.align = Align::LEFT;
  Step();
  EXPECT_EQ(AreaOf(first), vec4(20, 90, 50, 20));
  EXPECT_EQ(AreaOf(second), vec4(80, 80, 70, 40));
  // The row divides 300 - 20 - 10 = 270 into two widths of 135, so the second starts at 20 + 135 +
  // 10 = 165.
  row.sharesSpace = row.stretchesAcross = true;
  Step();
  EXPECT_EQ(AreaOf(second), vec4(165, 0, 135, 200));

  row.SetEnabled(false);
  // The row has stretched both objects, so their sizes are restored before the column and fitter
  // measure them.
  first.Rect()->SetSize({50, 20});
  second.Rect()->SetSize({70, 40});
  auto& column = box.Add<VerticalLayout>();
  column.align = Align::UPPER;
  column.spacing = {10, 10};
  auto& fitter = box.Add<SizeFitter>();
  // The box becomes 70 + 6 wide and 20 + 10 + 40 + 8 high.
  fitter.margin = {6, 8};
  Step();
  EXPECT_EQ(glm::round(box.Rect()->Size()), vec2(76, 78));
  Step();
  EXPECT_EQ(AreaOf(first), vec4(13, 58, 50, 20));  // the first one is on top
  EXPECT_EQ(AreaOf(second), vec4(3, 8, 70, 40));

  column.SetEnabled(false);
  fitter.SetEnabled(false);
  auto& either = box.Add<RowOrColumnLayout>();
  either.spacing = {10, 10};
  // Both fit exactly: 50 + 10 + 70 = 130. At 120 they form a column instead, 70 high, with 15 left
  // above and below.
  box.Rect()->SetSize({130, 100});
  Step();
  EXPECT_EQ(AreaOf(first), vec4(0, 40, 50, 20));
  EXPECT_EQ(AreaOf(second), vec4(60, 30, 70, 40));
  box.Rect()->SetSize({120, 100});  // too narrow for both side by side
  Step();
  EXPECT_EQ(AreaOf(first), vec4(35, 65, 50, 20));
  EXPECT_EQ(AreaOf(second), vec4(25, 15, 70, 40));

  either.SetEnabled(false);
  // Two cells need 90 of the 100 units, so the third wraps to the next row, at 100 - 30 - 10 - 30
  // = 30.
  box.Rect()->SetSize({100, 100});
  auto& grid = box.Add<GridLayout>();
  grid.cellSize = {40, 30};
  grid.spacing = {10, 10};
  grid.align = Align::UPPER_LEFT;
  hidden.SetActive(true);
  Step();
  EXPECT_EQ(AreaOf(first), vec4(0, 70, 40, 30));
  EXPECT_EQ(AreaOf(second), vec4(50, 70, 40, 30));
  EXPECT_EQ(AreaOf(hidden), vec4(0, 30, 40, 30));
  grid.align = Align::UPPER;
  Step();
  EXPECT_EQ(AreaOf(hidden).x, 30);

  // A disabled layout leaves its objects where they are.
  grid.SetEnabled(false);
  first.Rect()->SetAnchoredPosition({7, 7});
  Step();
  EXPECT_EQ(first.Rect()->AnchoredPosition(), vec2(7, 7));
}

TEST_F(CanvasTest, RedrawsOnlyChangedObjects) {
  auto& label = Add({200, 50}).Add<Label>();
  auto& image = Add({200, 50}).Add<Image>();
  label.text = "12";
  Step(2);
  unsigned ofLabel = label.Revision(), ofImage = image.Revision();
  Step(3);
  EXPECT_EQ(label.Revision(), ofLabel);
  label.text = "13";
  label.Object().Place().SetLocalAngles({0, 0, 10});
  Step();
  EXPECT_NE(label.Revision(), ofLabel);
  EXPECT_EQ(image.Revision(), ofImage);
}

// Draws every template in content/templates/interface on one screen, as the player sees it.
TEST_F(CanvasTest, DrawsAllInterfaceTemplates) {
  // The canvas reference is invalid from here on.
  canvas.Object().DestroyNow();
  ASSERT_TRUE(Screen::Main().Open("Pieces"));
  world.buildScene = BuildScene;
  world.LoadScene("pieces");
  Step(3);
  Picture picture = Screen::Main().Read();
  EXPECT_LE(world.Get<Drawing>().Counts().calls, 12);
  Screen::Main().Close();

  Color ribbon = picture.At(100, 960 - 256), plate = picture.At(100, 960 - 310), ground = picture.At(3, 500);
  EXPECT_GT(ribbon.g, ribbon.r + 0.3f);
  EXPECT_GT(plate.b, plate.r + 0.2f);
  EXPECT_NEAR(ground.b, 0x5a / 255.0f, 0.01f);
}
