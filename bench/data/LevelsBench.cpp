/*
 * Times how long the game's level index and configuration take to load. Two benchmarks use a level
 * index padded to at least 500 entries, one to parse its text and one to turn the parsed index
 * into a chapter list. The others load the built-in data as it is, or read back a configuration
 * that was written to text first.
 */
#include <benchmark/benchmark.h>

#include <nlohmann/json.hpp>

#include "characters/lists/RegisterLists.h"
#include "data/RegisterData.h"
#include "data/config/DataConf.h"
#include "data/levels/LevelDataController.h"
#include "platform/describe/ParseJson.h"

using namespace qv;

namespace {

// Returns a level index of the size that a finished game would have.
std::string LongIndex() {
  RegisterData();
  RegisterLists();
  Json index = LevelDataController::GetChaptersObject();
  Json& levels = index["chapter"]["Drennos"]["coreMemories"];
  // The index i trails the growing end, so the existing levels repeat in order: with 3 levels,
  // entries 3, 4 and 5 copy entries 0, 1 and 2. The explicit Json copy is complete before
  // push_back can move the array that holds its source.
  for (int i = 0; levels.size() < 500; ++i) levels.push_back(Json(levels[static_cast<std::size_t>(i)]));
  return index.dump();
}

void ParseLevelsIndex(benchmark::State& state) {
  const std::string text = LongIndex();
  for (auto _ : state) {
    // Both objects are new in each pass, so nothing read in one pass carries over into the next.
    Reading reading("Levels.json", Strictness::LENIENT);
    Json index;
    ParseJson(text, index, reading);
  }
}
BENCHMARK(ParseLevelsIndex)->Unit(benchmark::kMillisecond);

void ReadEveryLevel(benchmark::State& state) {
  const Json index = Json::parse(LongIndex());
  for (auto _ : state) benchmark::DoNotOptimize(LevelDataController::GetChapterList(index));
}
BENCHMARK(ReadEveryLevel)->Unit(benchmark::kMillisecond);

// Loads everything that the game reads before its first scene.
void LoadConfigurationAndLevels(benchmark::State& state) {
  RegisterData();
  RegisterLists();
  for (auto _ : state) {
    benchmark::DoNotOptimize(DataConf::LoadBuiltIn());
    benchmark::DoNotOptimize(LevelDataController::GetChapterList(LevelDataController::GetChaptersObject()));
  }
}
BENCHMARK(LoadConfigurationAndLevels)->Unit(benchmark::kMillisecond);

void ReadConfiguration(benchmark::State& state) {
  const std::string text = DataConf::LoadBuiltIn()->Write();
  for (auto _ : state) benchmark::DoNotOptimize(DataConf::Read(text, "Configuration.json"));
}
BENCHMARK(ReadConfiguration)->Unit(benchmark::kMillisecond);

}  // namespace
