#pragma once

#include <optional>
#include <string>

#include "board/Match3BoardRenderer.h"
#include "engine/flow/Match3Logic.h"
#include "platform/content/Template.h"
#include "platform/draw/Layers.h"
#include "platform/screen/Screen.h"
#include "rendering/RegisterRendering.h"
#include "rendering/tiles/QVTileGraphicController.h"
#include "support/TestWorld.h"
#include "support/TextBoard.h"

namespace qv {

// Gives a tile template the graphics that it has in the game.
inline void DrawTile(SceneObject& tile) {
  static const char* const DRAWINGS[]{"normal",   "bomb",    "color_bomb", "horizontal",
                                      "vertical", "crystal", "time_bomb",  "metal"};
  tile.layer = LayerNames::Render().Number("BoardTile");
  (new SceneObject("Model"))->SetParent(&tile);
  auto& graphics = tile.Add<QVTileGraphicController>();
  graphics.namePrefab = DRAWINGS[tile.Find<AbstractTile>()->tileType];
  graphics.destroyPrefab = "burst";
}

// Draws boards as in a level, with the game's own templates.
class RenderingTest : public TestWorld {
 public:
  RenderingTest() { RegisterRendering(); }

 protected:
  // Builds a board and shows it.
  TextBoard& Show(const std::string& picture) {
    TextBoard::Setup setup;
    setup.eachTileTemplate = DrawTile;
    setup.beforeStart = [](SceneObject& object) {
      object.Find<Match3BoardRenderer>()->boardBackgroundOverrided =
          FindTemplate("templates/cells/background");
    };
    board.emplace(world, picture, setup);
    board->Builder().SetHasToWaitToDoAppearEffect(false);
    Match3Logic::OnShowBoard(0, 0);
    return *board;
  }

  std::optional<TextBoard> board;
};

}  // namespace qv
