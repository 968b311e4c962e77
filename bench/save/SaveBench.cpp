#include <benchmark/benchmark.h>

#include "data/RegisterData.h"
#include "save/file/RecordWriter.h"
#include "save/file/SaveText.h"
#include "support/FullSave.h"
#include "support/Limits.h"

using namespace qv;

namespace {

// The save of a player who has finished the game.
struct FinishedGame {
  FinishedGame() {
    RegisterData();
    card.SetFolder("NoSave/");
    card.InitComponent();
    PlayEverything(card);
  }

  std::optional<QVSlot> Read(const std::string& text) {
    return SaveGame::ReadSave(text, "The save", card.levelIndex);
  }

  World world{1};
  QVMemoryCard& card = world.NewObject("Card").Add<QVMemoryCard>();
};

// Measures the serialisation of the save. The game does this after every change of the save, so it should
// take no more than 2 ms.
void MakeTextOfFinishedSave(benchmark::State& state) {
  FinishedGame game;
  const QVSlot slot = *game.Read(game.card.GetSerializedString());
  for (auto _ : state) benchmark::DoNotOptimize(SaveGame::IndentedText(slot));
}
BENCHMARK(MakeTextOfFinishedSave)->Unit(benchmark::kMillisecond);

void ReadFinishedSave(benchmark::State& state) {
  FinishedGame game;
  const std::string text = game.card.GetSerializedString();
  for (auto _ : state) benchmark::DoNotOptimize(game.Read(text));
}
BENCHMARK(ReadFinishedSave)->Unit(benchmark::kMillisecond);

CostsAtMost writingTheSave(1, "MakeTextOfFinishedSave", "ReadFinishedSave");

}  // namespace
