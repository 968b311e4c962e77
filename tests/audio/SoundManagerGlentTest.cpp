/*
 * Tests the manager named SoundManagerGlent from two sides. Events go through the master, which
 * loads lists of sounds on demand, so a first request often loads without being heard. Music,
 * snapshots and pools are called directly on the instance that Front returns. The last tests cover
 * a play queue, an older manager and the watcher of the device's own music player.
 */
#include "audio/PlayQueue.h"
#include "audio/StartAudio.h"
#include "audio/device/IPodPlayerEventsHandler.h"
#include "audio/glent/SoundManager5.h"
#include "audio/glent/SoundManagerGlent.h"
#include "audio/pools/AudioPoolManager.h"
#include "audio/pools/SoundManager.h"
#include "support/SoundTest.h"

namespace qv {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class SoundManagerGlentTest : public SoundTest {
 protected:
  SoundManagerGlentTest() {
    ChooseManager("SoundManagerGlent");
    Master();
  }
  static SoundManager5& Front() { return *SoundManager5::Instance(); }

  // Members are initialised before the constructor's body runs, so recording is already on when
  // Master is first called.
  const RecordingOutput& output = world.Get<Sounds>().Record();
};

TEST_F(SoundManagerGlentTest, LoadsListsOnDemandAndDropsUnusedOnes) {
  Raise("Board_Match_1");
  // The request above only starts loading the list. Once these frames have passed, the next
  // request is played, even though it carries STOP.
  Step(3);
  EXPECT_THAT(output.played, IsEmpty());
  Raise("Board_Match_1", EventOption::STOP);
  EXPECT_THAT(output.played, ElementsAre("match_1"));

  // The list is gone again, so the next request is silent. No frame passes before the one after
  // it, so this time the list must be ready at once.
  Master().CleanUnusedLists();
  Raise("Board_Match_2");  // not played, but it loads the list again
  Raise("Board_Match_3");
  EXPECT_THAT(output.played, ElementsAre("match_1", "match_3"));

  ExpectError("SoundEventList null");
  Raise("Nobody_Knows_This");
  Step(3);
}

TEST_F(SoundManagerGlentTest, SubstituteListPlaysItsOwnEvents) {
  for (int times = 0; times < 3; ++times) {
    // The first round is silent, the second plays music and wind, and the third plays the wind
    // alone. The third event has no sound in any round.
    for (const char* event : {"Vellumor_Map_Music", "VellumorMap_Wind", "VellumorMap_Unheard"}) Raise(event);
    Step(3);
  }
  // The first requests only load the lists, and music that is already playing is not restarted.
  EXPECT_THAT(output.played, ElementsAre("music_drennos_map", "map_wind", "map_wind"));
}

TEST_F(SoundManagerGlentTest, FreesClipsOfDroppedListsUnlessPlaying) {
  Raise("Board_Match_1");
  Step(3);
  Raise("Board_Match_1");
  // Both kinds of playback are covered: match_1 is played as a plain event and match_2 at an
  // object. The clip match_3 is loaded with the same list but never played, so it is the one that
  // must be freed.
  auto& speaker = world.NewObject("Speaker").Add<SoundSource>();
  AudioEventsBroadcaster::Send3DAudioEvent("Board_Match_2", &speaker);
  const Sounds& sounds = world.Get<Sounds>();
  EXPECT_TRUE(sounds.IsTemporary("match_3"));
  Master().CleanUnusedLists();
  Step(2);
  EXPECT_FALSE(sounds.IsTemporary("match_3"));
  EXPECT_THAT(AudibleClips(), ElementsAre("match_1", "match_2"));
}

TEST_F(SoundManagerGlentTest, PreloadsListsForEveryScene) {
  for (const char* chapter : {"Drennos", "Vellumor"}) {
    BlackBoard::Instance()->chapterName = chapter;
    for (const char* scene : {"1_Main", "2_BrivoBay", "3_Game"}) PreLoadSoundsForScene(scene);
    Step(10);
  }
  // Both chapters go through the same three scenes, yet a context is listed once, and none is
  // named after Vellumor.
  EXPECT_THAT(world.Find<SoundManagerGlent>()->ReloadedContexts(),
              ElementsAre("Board", "BrivoBay", "DrennosBoard", "DrennosLayout", "Level", "UI"));
}

TEST_F(SoundManagerGlentTest, MuteSurvivesSnapshotTransition) {
  Master().SetMusicMute(true);
  Front().snapshotData[3].masterSfxVolume = -20;
  Front().ToogleTransitionToSnapshotPause(true, 1);
  // Halfway through a transition of one second, the volume is halfway from 0 to -20, and the old
  // snapshot's name is still current. After 1.1 seconds the target must be reached exactly.
  StepSeconds(0.5f);
  EXPECT_NEAR(Front().GetSFXVolume(), -10, 1);
  EXPECT_EQ(Front().currentSnapshotName, "Default");
  StepSeconds(0.6f);
  EXPECT_EQ(Front().GetSFXVolume(), -20);
  EXPECT_TRUE(Master().IsMusicMute());

  // Muting effects pulls the master volume down to -80. Unmuting must bring back the snapshot's
  // -20, not the volume from before the transition.
  Master().SetSFXMute(true);
  EXPECT_EQ(Front().GetMasterVolume(), -80);
  Master().SetSFXMute(false);
  EXPECT_EQ(Front().GetSFXVolume(), -20);
  EXPECT_EQ(Front().GetMasterVolume(), -3);
}

TEST_F(SoundManagerGlentTest, CrossfadesMusicAndDoesNotRestartIt) {
  EXPECT_TRUE(Front().MusicFadeIn(Clip("music_hub"), 1, true, false));
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_hub"));
  // False means that nothing was started, because this track is already playing.
  EXPECT_FALSE(Front().MusicFadeIn(Clip("music_hub"), 1, true, false));
  Front().MusicFadeIn(Clip("music_splash"), 1, true, false);
  // Half of the one-second fade has passed, so the old and the new track overlap.
  StepSeconds(0.5f);
  EXPECT_THAT(AudibleClips(), ElementsAre("music_hub", "music_splash"));
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_splash"));
  Front().AllMusicFadeOut(1);
  EXPECT_THAT(AudibleClipsAfterFades(), IsEmpty());
}

TEST_F(SoundManagerGlentTest, FullPoolStopsOldestSoundButNoLoops) {
  AudioPoolManager& pool = *Front().slowMoChannel.audioPoolManager;  // has four sources
  pool.PlaySound(Clip("wings"), true);
  // The loop and the first three sounds fill the four sources. The fourth sound, "win", then takes
  // the source of "bomb", the oldest one that does not loop.
  for (const char* clip : {"bomb", "line", "star", "win"}) pool.PlaySound(Clip(clip));
  EXPECT_THAT(AudibleClips(), ElementsAre("line", "star", "win", "wings"));
  // These loops replace the three remaining sounds. Now four loops hold all four sources, and
  // since loops are not stopped for others, the next request fails with an error and a null
  // result.
  for (int i = 0; i < 3; ++i) pool.PlaySound(Clip("glider"), true);
  ExpectError("run out of audiosources");
  EXPECT_FALSE(pool.PlaySound(Clip("bomb")));

  SceneObject& robot = world.NewObject("Robot");
  // The robot gets a source of its own, so "hop" can play although the shared pool is full.
  pool.CreatePoolInObject(robot, 1, nullptr);
  EXPECT_EQ(&pool.PlaySound(Clip("hop"), false, &robot)->Object(), &robot);
  // One call ends all three gliders and leaves the other loop alone.
  pool.Stop(Clip("glider"), nullptr, true);
  EXPECT_THAT(AudibleClips(), ElementsAre("hop", "wings"));
}

TEST_F(SoundManagerGlentTest, QueuePlaysOncePerIntervalAcrossScenes) {
  auto& queue = Master().Object().Add<PlayQueue>();
  queue.InitializePlayQueue(Clip("land"), 0, 0.5f);
  // Makes three requests in one frame, which may add at most one play, and returns the total so
  // far. At first, 0.3 seconds are too short for the interval of 0.5. After a play, the next 0.3
  // seconds are again too short, but another 0.3 make 0.6, and the count rises to 2.
  const auto playsAfter = [&](float seconds) {
    StepSeconds(seconds);
    for (int i = 0; i < 3; ++i) queue.PlayQueued();
    Step(2);
    return output.played.size();
  };
  EXPECT_EQ(playsAfter(0.3f), 0u);
  EXPECT_EQ(playsAfter(3), 1u);
  EXPECT_EQ(playsAfter(0.3f), 1u);
  EXPECT_EQ(playsAfter(0.3f), 2u);
  // Lets a scene without content load. The queue sits on the master's object and must keep working
  // afterwards.
  world.buildScene = [](Scene&) { return true; };
  world.LoadScene("Nowhere");
  EXPECT_EQ(playsAfter(0.7f), 3u);
}

TEST_F(SoundManagerGlentTest, OlderManagerLowersEverythingButMusic) {
  // The two sources differ only in the name of their object, so the name is what exempts the first
  // from the manager's volume.
  const SoundSource& music = world.NewObject("MusicManager").Add<SoundSource>();
  const SoundSource& other = world.NewObject("Fountain").Add<SoundSource>();
  SoundManager& manager = *SoundManager::Instance();
  manager.volume = 0.5f;
  Step();
  EXPECT_EQ(music.volume, 1);
  EXPECT_EQ(other.volume, 0.5f);
  EXPECT_FALSE(manager.PlaySound(nullptr));
  // The requested volume is multiplied by the manager's: 0.5 * 0.5 = 0.25.
  EXPECT_EQ(manager.PlaySound(Clip("star"), 0.5f, 1, false)->volume, 0.25f);
}

TEST_F(SoundManagerGlentTest, ReportsChangesOfDeviceMusicPlayer) {
  EXPECT_FALSE(IPodPlayerEventsHandler::Instance());
  std::vector<bool> changes;
  IPodPlayerEventsHandler::OnIPodPlayStateChanged.Subscribe(&listening,
                                                            [&](bool on) { changes.push_back(on); });
  // The handler exists only once the simulated player has a state, even if that state is "not
  // playing".
  IPodPlayerEventsBinding::simulatedPlaying = false;
  ASSERT_TRUE(IPodPlayerEventsHandler::Instance());
  // The first state equals the initial one and the third repeats the second, so two of the four
  // steps are changes. The wait gives the handler time to notice each state.
  for (bool plays : {false, true, true, false}) {
    IPodPlayerEventsBinding::simulatedPlaying = plays;
    StepSeconds(3.1f);
  }
  // The simulated state is static and would otherwise carry over to later tests.
  IPodPlayerEventsBinding::simulatedPlaying.reset();
  EXPECT_THAT(changes, ElementsAre(true, false));
}

}  // namespace
}  // namespace qv
