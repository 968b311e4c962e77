#include <benchmark/benchmark.h>

#include <nlohmann/json.hpp>

#include "board/Match3BoardPiece.h"
#include "core/LevelHolds.h"
#include "data/catalogues/TileTypeAsset.h"
#include "levelflow/loading/LevelLayouts.h"
#include "platform/draw/Drawing.h"
#include "platform/storage/Files.h"
#include "scene/layout/BaseLayout.h"
#include "startup/RegisterGame.h"
#include "support/Allocations.h"
#include "support/LevelPlayer.h"
#include "support/Limits.h"

using namespace qv;

namespace {

// A level of 9 by 9 cells with floors and irregular cages, to which a rectangular cage and spreading moss are
// added. The cages never break.
struct MixedBoard {
  MixedBoard() {
    RegisterGame();
    UnpackLevelLayouts("Vellumor");
    original = Files::Data().Read(FILE_NAME).value();
    Json layout = Json::parse(original);
    Json& board = layout["boards"][0];
    board["TilePrefabNames"].push_back("QVTile_BlockerGrower");
    for (const std::size_t cell : {63u, 64u, 70u, 71u})
      board["Cells"][cell]["Tile"] = {{"Id", "QVTile_BlockerGrower"}};
    for (Json& controller : board["Controllers"]) controller["IrregularPanels"][0]["Lives"] = MANY_LIVES;
    const Json cage{{"OriginRow", 2}, {"OriginCol", 3}, {"HorizontalSize", 2}, {"Lives", MANY_LIVES}};
    const Json moss{{"TypeToReplicate", TileTypeAsset::Get().GetTileByName("BlockerGrower")}};
    board["Controllers"].push_back({{"Id", "QVPanelCreatorController"}, {"Panels", Json::array({cage})}});
    board["Controllers"].push_back(
        {{"Id", "QVReplicatorController"}, {"ReplicationGroups", Json::array({moss})}});
    Files::Data().Write(FILE_NAME, layout.dump());

    BlackBoard::Instance()->chapterName = "Vellumor";
    BlackBoard::Instance()->levelNumber = 12;
    player.emplace(world);
    player->WaitForTurn();
    // Hide the scenery behind the board, because its actors never stop moving. bench/scene measures it
    // separately.
    world.Find<BaseLayout>()->Object().SetActive(false);
  }
  ~MixedBoard() { Files::Data().Write(FILE_NAME, original); }

  // Returns the CPU time per frame, in seconds.
  template <class Prepare>
  double RunFrames(Prepare prepare) {
    constexpr int FRAMES = 600;
    const double start = ProcessorClock();
    for (int frame = 0; frame < FRAMES; ++frame) {
      prepare(frame);
      world.Step();
    }
    return (ProcessorClock() - start) / FRAMES;
  }

  static constexpr const char* FILE_NAME = "Levels/Vellumor/12 Glass Thicket.json";
  static constexpr int MANY_LIVES = 99999;
  World world;
  std::string original;
  std::optional<LevelPlayer> player;
};

void MixedBoardAtRest(benchmark::State& state) {
  MixedBoard mixed;
  const Hold noHints(LevelHolds::hints, Match3Manager::Instance());
  // Wait for the last particles from the start of the level to disappear.
  for (int frame = 0; frame < 600; ++frame) mixed.world.Step();
  KeepWithin(state, 50e-6, ProcessorClock, [&] {
    const long before = CountAllocations();
    const double time = mixed.RunFrames([](int) {});
    if (CountAllocations() != before) Fail(state, "an idle board allocates memory");
    return time;
  });

  // Count the draw calls of the board alone, without the background and the UI.
  const Drawing& drawing = mixed.world.Get<Drawing>();
  mixed.world.Step();
  const int others = drawing.Counts().calls;
  Match3Manager::Instance()->gameCamera->SetEnabled(true);
  mixed.world.Step();
  state.counters["calls"] = drawing.Counts().calls - others;
  if (drawing.Counts().calls - others >= 20) Fail(state, "too many draw calls");
}
BENCHMARK(MixedBoardAtRest)->Iterations(1)->Repetitions(1)->UseManualTime();

// Measures a cascade by repeatedly destroying a row above the cages.
void MixedBoardInACascade(benchmark::State& state) {
  MixedBoard mixed;
  KeepWithin(state, 300e-6, ProcessorClock, [&] {
    return mixed.RunFrames([&](int frame) {
      if (frame % 30 != 0) return;
      mixed.player->Board().ApplyActionToRow(3, [](AbstractBoardPiece* piece) {
        if (piece->Tile()) piece->Tile()->Destroy();
      });
    });
  });
}
BENCHMARK(MixedBoardInACascade)->Iterations(1)->Repetitions(1)->UseManualTime();

}  // namespace
