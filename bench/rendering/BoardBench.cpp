/*
 * Measures a board of 9 by 9 tiles, once with rendering and once with the screen closed. FullBoard
 * describes the level in code, turns it into game objects, fills it with tiles and steps the world
 * for a while. Both benchmarks build a new one before their timed loop, so the set-up is not part
 * of the result.
 */
#include <benchmark/benchmark.h>

#include <cstdlib>

#include "board/Board.h"
#include "board/Match3BoardRenderer.h"
#include "board/layout/LayoutBuilder.h"
#include "engine/flow/Match3Logic.h"
#include "platform/content/Template.h"
#include "platform/draw/Drawing.h"
#include "platform/screen/Screen.h"
#include "startup/RegisterGame.h"

using namespace qv;

namespace {

constexpr int SIDE = 9;

// The largest board that is shown without scrolling, full of tiles. There is no scene behind it.
struct FullBoard {
  World world;
  Ref<Board> board;

  FullBoard() {
    RegisterGame();
    if (!Screen::Main().IsOpen()) Screen::Main().Open("Benchmark", {540, 960});
    world.Instantiate(*FindTemplate("templates/Level/board_view"));

    layout::LevelInfo level;
    layout::BoardInfo& info = level.boards.emplace_back();
    info.NumRows = info.NumCols = SIDE;
    info.BoardPiecePrefabNames = {"QVNormalBoardPiece"};
    info.TilePrefabNames = {"QVTile_Normal"};
    info.Cells.resize(SIDE * SIDE);
    for (layout::CellInfo& cell : info.Cells) {
      cell.BoardPiece.Id = "QVNormalBoardPiece";
      // The layout leaves every cell without a tile, because the loop below spawns a chosen one in
      // each.
      cell.Tile.Id = layout::TileInfo::EMPTY_ID_TOKEN;
    }
    auto names = level.GetRequiredPrefabs();
    names.push_back(layout::BoardInfo::BOARD_PREFAB_TOKEN);
    board = layout::ToGameObject(level, "Full", layout::CreatePrefabsFromNames(names))
                ->FindInTree<Board>(Search::ALL);
    board->Initialize();
    board->BoardRenderer().SetHasToWaitToDoAppearEffect(false);
    // Row 0 gets the numbers 1, 3, 5, 2, 4 and then repeats. Neighbours in a row or column always
    // differ, so the board starts without three equal tiles in line.
    for (int row = 0; row < SIDE; ++row)
      for (int column = 0; column < SIDE; ++column)
        board->BoardRenderer().SpawnSpecificTileAt({row, column}, 0, 1 + (row * 3 + column * 2) % 5);
    board->LockBoardCamera();
    Match3Logic::OnShowBoard(0, 0);
    // Gets the opening frames over with, so that they are not measured.
    for (int frame = 0; frame < 60; ++frame) world.Step();
  }

  // Draws a frame and waits until it has been rendered.
  void Frame() {
    world.Step();
    Screen::Main().Show();
    Screen::Main().WaitUntilDrawn();
  }
};

void DrawFullBoard(benchmark::State& state) {
  FullBoard full;
  full.Frame();  // the first frame loads the textures
  for (auto _ : state) full.Frame();
  state.counters["calls"] = full.world.Get<Drawing>().Counts().calls;
}
BENCHMARK(DrawFullBoard)->UseRealTime();

void StepFullBoardUnseen(benchmark::State& state) {
  FullBoard full;
  // This has to come after the constructor, which opens the screen if it is closed.
  Screen::Main().Close();
  for (auto _ : state) full.world.Step();
}
BENCHMARK(StepFullBoardUnseen);

}  // namespace
