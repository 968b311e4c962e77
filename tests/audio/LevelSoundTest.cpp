/*
 * Plays levels with a simulated player and checks which events the game raises and what becomes
 * audible. The fixture subscribes to music events in its constructor, so the list of music starts
 * with the first request of a test, while the list of raised events comes from the base fixture.
 * Tests set up the level, its bundle or its music first and create the LevelPlayer afterwards,
 * then advance time until the expected request arrives.
 */
#include <fstream>

#include "audio/MixedOutput.h"
#include "audio/StartAudio.h"
#include "board/goals/AbstractLoseCondition.h"
#include "core/bundles/AssetBundleDownloadManager.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "engine/blockers/QuickSandBlockerTile.h"
#include "rendering/sound/BasicTileAudioLibrary.h"
#include "rendering/sound/QvGameplayAudioEventsBroadcaster.h"
#include "support/LevelPlayer.h"
#include "support/SoundTest.h"

namespace qv {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::StartsWith;

class LevelSoundTest : public SoundTest {
 protected:
  LevelSoundTest() {
    AudioEventsBroadcaster::OnMusicEvent.Subscribe(&listening, [this](auto& name, EventOption option) {
      // Without the stops, the list is the plain sequence of tracks asked for, which the tests can
      // compare as a whole.
      if (option != EventOption::STOP) music.push_back(name);
    });
  }

  // Returns which of these events were raised, in the order of their first occurrence.
  Names FirstTimesOf(const Names& events) const {
    Names found;
    // Walks the raised events, so their order decides and not that of the argument. If A, B, A, C
    // were raised, asking for C and A returns A, C.
    for (const std::string& event : raised)
      if (std::ranges::count(events, event) && !std::ranges::count(found, event)) found.push_back(event);
    return found;
  }

  Names music;
};

// The parameter is the name of the manager to choose, so both managers must pass the same checks.
struct EachSoundManagerTest : LevelSoundTest, testing::WithParamInterface<const char*> {};

TEST_P(EachSoundManagerTest, MoveRaisesEventsInOrderAndIsAudible) {
  ChooseManager(GetParam());
  const RecordingOutput& output = world.Get<Sounds>().Record();
  StartAudio();
  Choose("Drennos", 1);
  LevelPlayer player(world);
  for (int move = 0; move < 2; ++move) {
    ASSERT_TRUE(player.WaitForTurn());
    ASSERT_TRUE(player.MakeMove());
  }
  // Waiting once more lets the events of the second move arrive before they are checked.
  player.WaitForTurn();

  const Names story{"Level_Music", "Board_Appear",  "Board_Switch_Forward",
                    "Tile_Popped", "Board_Match_1", "Board_TileBounced"};
  // The list is written in the expected order, so equality means that all six events occurred and
  // that their first occurrences follow this order. Repeats and other events in between do not
  // matter.
  EXPECT_EQ(FirstTimesOf(story), story);
  EXPECT_EQ(std::ranges::count(raised, "Board_Switch_Forward"), 2);
  EXPECT_THAT(output.played, IsSupersetOf({"swap", "pop", "match_1", "land"}));
  EXPECT_THAT(AudibleClips(), Contains(StartsWith("music_drennos")));
}

INSTANTIATE_TEST_SUITE_P(Manager, EachSoundManagerTest,
                         testing::Values("SoundManagerSonaru", "SoundManagerGlent"));

TEST_F(LevelSoundTest, LostLevelEndsWithGameOverMusic) {
  Choose("Vellumor", 1);
  LevelPlayer player(world);
  ASSERT_TRUE(player.WaitForTurn());
  EXPECT_THAT(AudibleClips(), Contains(StartsWith("music_vellumor")));
  // With a single move left, one MakeMove is enough to lose the level.
  Match3Manager::Instance()->ActiveBoard()->LoseCondition()->SetRemainingMoves(1);
  player.MakeMove();
  // The first entry is the board's music, so a second one means that the music has changed. The
  // extra second after it would reveal further requests.
  StepUntil([&] { return music.size() > 1; });
  StepSeconds(1);
  EXPECT_THAT(music, ElementsAre(StartsWith("Vellumor_Board_Music_"), "UI_Gameover_Music"));
}

TEST_F(LevelSoundTest, MissingPlanetMusicFallsBackToFirstPlanet) {
  // No bundle can be found in this folder, so loading the planet's board sounds fails with the
  // error announced below. The level must still ask for music, and it does so once, with a track
  // of the other planet.
  AssetBundleDownloadManager::Current().SetSourceAssetBundleDirectory("Nowhere");
  ExpectError("can not load asset 'VellumorBoard'");
  StartAudio();
  Choose("Vellumor", 1);
  LevelPlayer player(world);
  StepUntil([&] { return !music.empty(); });
  EXPECT_THAT(music, ElementsAre(StartsWith("Drennos_Board_Music_")));
}

TEST_F(LevelSoundTest, LevelCanOverrideItsMusic) {
  Choose("Drennos", 1);
  std::optional<Level> level = LevelDataController::GetCoreMemory(GameLevels::Active(), "Drennos", 0);
  // The key is a JSON list inside a string. With one entry there is no doubt which track must be
  // requested.
  level->musicKey = R"(["UI_Win_Music"])";
  level->musicKeyOverrided = true;
  // The changed level has to be in place before the LevelPlayer is created, since the music is
  // requested from then on.
  BlackBoard::Instance()->SetLevel(level);
  LevelPlayer player(world);
  StepUntil([&] { return !music.empty(); });
  EXPECT_THAT(music, ElementsAre("UI_Win_Music"));
}

TEST_F(LevelSoundTest, TilesAreSilentBeforeStartAndUseDefaults) {
  // The entries overlap on purpose. Both name an activation event, and the first one wins; the
  // first has no destruction event, so that of the second is used.
  Master().Object().Find<AutoAssignAudioEvents>()->specialTilesAudioEvents = {
      {{.created = "Table_Created", .activated = "First", .matched = "Never"}, 1},
      {{.activated = "Second", .destroyed = "Second"}, 1}};
  auto& library =
      *world.Instantiate(*FindTemplate("templates/board/QVTile_Bomb")).Find<BasicTileAudioLibrary>();
  const auto liveThrough = [&] {
    library.ReproduceCreatedAudio();
    library.ReproduceMatchAudio();
    library.ReproduceActivatedAudio();
    library.ReproduceDestroyedAudio();
  };
  // This pass comes before the game starts and must raise nothing. The same four calls after
  // OnStartGame raise three events: creation keeps the tile's default instead of "Table_Created",
  // and the match stays silent, so "Never" is not heard.
  liveThrough();
  Match3Logic::OnStartGame(0);
  liveThrough();
  EXPECT_THAT(raised, ElementsAre("Board_PowerTile_Created", "First", "Second"));
  EXPECT_EQ(library.freeFallCreated, "Board_PowerTile_Created");
}

TEST_F(LevelSoundTest, BlockersRegrowingTogetherMakeOneSound) {
  world.NewObject("Relay").Add<QvGameplayAudioEventsBroadcaster>();
  QuickSandBlockerTile sand;
  for (std::size_t times = 1; times <= 2; ++times) {
    // Three tiles regrow within one frame and must raise one event. The second round, three frames
    // later, must raise another, so merging is limited to a short time. The expected list has as
    // many copies of the name as there were rounds.
    for (int i = 0; i < 3; ++i) BlockerTile::OnHasBlockerRegenerated(sand);
    Step(3);
    EXPECT_EQ(raised, Names(times, "Board_Effect_RegenerateSand_Quicksand"));
  }
}

// QUORVANE_RECORDING=level.raw saves the sound as raw 32-bit floats: mono, 44100 Hz.
TEST_F(LevelSoundTest, WholeLevelDoesNotClip) {
  auto output = std::make_unique<MixedOutput>();
  const MixedOutput& mixed = *output;
  world.Get<Sounds>().SetOutput(std::move(output));
  StartAudio();
  Choose("Drennos", 1);
  LevelPlayer player(world);
  EXPECT_EQ(player.PlayToTheEnd(), LevelPlayer::WON);
  // Keeps mixing after the win, so that the closing sounds count towards the peak as well.
  StepSeconds(3);
  EXPECT_LT(mixed.Peak(), 1);
  // Shows that the level had bigger matches and a line effect, so the peak was not measured on a
  // quiet game.
  EXPECT_THAT(raised, IsSupersetOf({"Board_Match_2", "Effect_Line"}));
  // A float takes four bytes here, so one second of sound adds 44100 * 4 = 176400 bytes to the
  // file.
  if (const char* file = std::getenv("QUORVANE_RECORDING"))
    std::ofstream(file, std::ios::binary)
        .write(reinterpret_cast<const char*>(mixed.samples.data()), std::ssize(mixed.samples) * 4);
}

}  // namespace
}  // namespace qv
