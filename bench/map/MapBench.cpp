#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include "app/PlayerSave.h"
#include "app/scenes/LoadingScreen.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/flow/FlowManager.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/planet/MapController.h"
#include "platform/content/ContentFolder.h"
#include "platform/draw/Drawing.h"
#include "platform/screen/Screen.h"
#include "startup/RegisterGame.h"
#include "support/FreshHome.h"
#include "support/Limits.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// The complete game, showing the map of a planet with 29 finished levels. The hub is behind the map, and the
// map's window in front of it.
class Journey {
 public:
  Journey(const std::string& planet, int nodes) {
    Screen::Main().Open("Benchmark", {540, 960});
    RegisterGame();
    world.emplace().Get<Drawing>().paints = false;
    QVManager::Instance();
    HurryUntil(QVManager::IsReady);
    DataConf::active.missionConf = {};  // no mission characters appear in front of the map
    LengthenMaps(nodes);
    for (const std::string& chapter : {std::string("Drennos"), planet}) Finish(chapter);
    BlackBoard::Instance()->chapterName = planet;
    BlackBoard::Instance()->levelNumber = 3;
    world->LoadScene(GameNames::BRIVOBAY_SCENE);
    // Leave enough time for the planet's bundles to be downloaded.
    HurryUntil([this] { return BrivoBayFSM::Current() && world->clock.gameTime > 10; });
    BrivoBayFSM::Current()->StartLoadingPlanet(planet, true, true);
    AwaitMap();
  }

  // Runs one frame, with a camera that sweeps back and forth over the whole map.
  void Sweep() {
    const auto turn = static_cast<float>(world->clock.gameTime) * 0.4f;
    MapController::Current()->moveCameraBehaviour->T_CurrentDistance = 72 + 72 * std::sin(turn);
    world->Step();
  }

  // Returns to the hub, opens the map again, enters a level and comes back.
  void VisitLevel() {
    BrivoBayFSM& hub = *BrivoBayFSM::Current();
    hub.UnloadCurrentPlanet();
    HurryUntil([&] { return hub.IsFsmInBrivoBayState(); });
    hub.StartLoadingPlanet(hub.CurrentMemoryData().memoryName, true, true);
    AwaitMap();
    LoadingScreen::Instance()->LoadScene(GameNames::GAME_SCENE);
    HurryUntil([] { return !LoadingScreen::isInstanced(); });
    GoToBrivoBayFromGame();
    AwaitMap();
  }

  // Returns the number of objects, of textures, and of art files, including those of open bundles.
  std::array<long, 3> Count() {
    for (int frame = 0; frame < 20; ++frame) world->Step(0.1f);
    world->Get<Drawing>().paints = true;
    world->Step();
    world->Get<Drawing>().paints = false;
    long textures = 0;
    for (unsigned name = 1; name < 20000; ++name) textures += glIsTexture(name);
    return {std::ranges::count(world->Describe(), '\n'), textures, std::ssize(ListContent("art"))};
  }

  FreshHome home;
  std::optional<World> world;

 private:
  static void LengthenMaps(int nodes) {
    for (MapNodesSetting& map : DataConf::active.progression.mapNodesSettings)
      while (std::ssize(map.nodesPosition) < nodes) {
        MapNodePosition next = map.nodesPosition.back();
        next.zNodePos += 5;
        map.nodesPosition.push_back(next);
      }
  }

  static void Finish(const std::string& chapter) {
    QVMemoryCard& card = PlayerSave::Card();
    card.progression.LockProgression(chapter, SaveGame::MAIN_TRACK, false);
    for (int level = 0; level < 29; ++level)
      card.progression.AddOrUpdateProgression(chapter, SaveGame::MAIN_TRACK, level, 1, 100);
    card.user.SetCurrentMap(chapter);
  }

  void AwaitMap() {
    HurryUntil([] {
      return BrivoBayFSM::Current() && BrivoBayFSM::Current()->IsFsmInPlanetState() &&
             !LoadingScreen::isInstanced() && !MapController::Current()->flowManager->IsRunning();
    });
  }

  void HurryUntil(const std::function<bool()>& isThere) {
    for (int frame = 0; !isThere(); ++frame) {
      if (frame == 20000) throw std::runtime_error("the journey is stuck at\n" + world->Describe());
      world->Step(0.05f);
    }
  }
};

void MoveOverMap(benchmark::State& state, const char* planet, int nodes, bool draws,
                 double mostMilliseconds) {
  Journey journey(planet, nodes);
  journey.world->Get<Drawing>().paints = draws;
  for (int frame = 0; frame < 90; ++frame) journey.Sweep();
  std::vector<double> frames;
  for (auto _ : state) {
    const double begin = ProcessorClock();
    journey.Sweep();
    if (draws) Screen::Main().WaitUntilDrawn();
    frames.push_back(ProcessorClock() - begin);
  }
  // Use the median, because some frames are slowed down by other processes.
  std::ranges::sort(frames);
  const double milliseconds = 1000 * frames[frames.size() / 2];
  if (IsOver(milliseconds, mostMilliseconds)) Fail(state, Format("a frame costs {} ms", milliseconds));
}

// The benchmarks with rendering count the CPU time of all threads of the software renderer. With eight
// processors, a frame actually takes about a third of that time.
void MapOf30Nodes(benchmark::State& state) { MoveOverMap(state, "Drennos", 30, false, 0.5); }
void MapOf300Nodes(benchmark::State& state) { MoveOverMap(state, "Drennos", 300, false, 1); }
void DrennosDrawn(benchmark::State& state) { MoveOverMap(state, "Drennos", 30, true, 50); }
void VellumorDrawn(benchmark::State& state) { MoveOverMap(state, "Vellumor", 30, true, 50); }
BENCHMARK(MapOf30Nodes)->Iterations(4000)->Unit(benchmark::kMicrosecond);
BENCHMARK(MapOf300Nodes)->Iterations(4000)->Unit(benchmark::kMicrosecond);
BENCHMARK(DrennosDrawn)->Iterations(240)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK(VellumorDrawn)->Iterations(240)->UseRealTime()->Unit(benchmark::kMillisecond);
CostsAtMost longMap(2, "MapOf300Nodes", "MapOf30Nodes");

void TwentyVisitsLeaveNothing(benchmark::State& state) {
  Journey journey("Vellumor", 30);
  journey.VisitLevel();
  const auto first = journey.Count();
  auto last = first;
  for (auto _ : state) {
    journey.VisitLevel();
    last = journey.Count();
  }
  if (last != first)
    Fail(state, Format("{} objects, {} textures and {} files have become {}, {} and {}", first[0], first[1],
                       first[2], last[0], last[1], last[2]));
}
BENCHMARK(TwentyVisitsLeaveNothing)->Iterations(20)->Repetitions(1)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace qv
