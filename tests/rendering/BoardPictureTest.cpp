#include <cstdlib>

#include "platform/draw/Picture.h"
#include "rendering/RenderingTest.h"

namespace qv {
namespace {

// Boards drawn into a window that nobody sees. QV_PICTURES names a folder in which the pictures are kept.
class BoardPictureTest : public RenderingTest {
 protected:
  void Save(const std::string& name) {
    if (const char* folder = std::getenv("QV_PICTURES"))
      Screen::Main().SavePicture(std::string(folder) + "/" + name + ".png");
  }
};

TEST_F(BoardPictureTest, Level) {
  ASSERT_TRUE(Screen::Main().Open("Board", {540, 960}));
  SceneObject& view = world.Instantiate(*FindTemplate("templates/level/board_view"));
  Show(R"(# 3 1 3 4 2 4 #
          5 1 2 2 1 3 2 1
          2 4 5 5 3 1 C 2
          2 1 H2 1 3 1 1 4
          1 3 5 2 2 5 4 2
          1 5 3 1 5 B1 5 4
          3 2 3 4 5 1 4 2
          # 2 4 5 4 5 3 #)");
  board->Root().LockBoardCamera();
  StepSeconds(3);
  Save("level");
  Screen::Main().SetSize({1080, 1920});
  Step(10);
  Save("level_large");
  EXPECT_TRUE(view.IsActive());
}

}  // namespace
}  // namespace qv
