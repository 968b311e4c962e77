/*
 * Tests the manager that is used when a test chooses none, as the game reaches it: events,
 * buttons, map and interface libraries, and the spoken guide. Requests mostly pass through the
 * broadcaster to the master, and the tests then compare the events raised, the clips played or
 * still audible, and the gains of the mixer groups. Starting, fading and loading take time, so
 * most checks follow some steps. Reloading the preferences and restarting imitates a new run of
 * the game, in which only saved settings remain.
 */
#include "audio/AudioMixerManager.h"
#include "audio/StartAudio.h"
#include "audio/guide/M7VZAudiosManager.h"
#include "audio/libraries/ButtonClickSound.h"
#include "audio/libraries/EventSenders.h"
#include "audio/libraries/PlaceAudioLibraries.h"
#include "audio/sonaru/SonaruListener.h"
#include "core/bundles/AssetBundleDownloadManager.h"
#include "data/config/Store.h"
#include "map/hub/BrivoBayFSM.h"
#include "platform/content/ContentFolder.h"
#include "platform/interface/Button.h"
#include "support/SoundTest.h"
#include "ui/input/GUIInput.h"

namespace qv {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

class SoundManagerTest : public SoundTest {
 protected:
  static void Music(const std::string& state, EventOption option = EventOption::SWITCH) {
    AudioEventsBroadcaster::SendMusicEvent(state, option);
  }
  static M7VZAudiosManager& Guide() { return *M7VZAudiosManager::Instance(); }

  // Returns "MEV" for music, effects and voice, with a "-" for each that is muted.
  std::string Audible() {
    // The group "UI" represents all effects. The letters have fixed places, so a test can also
    // read its wanted settings from such a string, as in "M-V" for muted effects.
    return Format("{}{}{}", Gain("Music") > 0 ? "M" : "-", Gain("UI") > 0 ? "E" : "-",
                  Gain("VO") > 0 ? "V" : "-");
  }

  const RecordingOutput& output = world.Get<Sounds>().Record();
};

// ---- Events ----

TEST_F(SoundManagerTest, FirstRequestCreatesMasterAndIsPlayed) {
  // An empty name is dropped so early that not even the master is created. The next request
  // creates it and must not get lost on the way.
  Raise("");
  EXPECT_FALSE(MasterSoundManager::IsInstanceValid());
  // Nine requests within one frame make one sound. The unknown event further down is ignored
  // without an error.
  for (int i = 0; i < 9; ++i) Raise("Board_TileBounced");
  Raise("Board_Match_1");
  Raise("Nobody_Knows_This");
  EXPECT_THAT(output.played, ElementsAre("land", "match_1"));
  StepSeconds(0.3f);
  // The tolerance is about two frames at sixty per second.
  EXPECT_NEAR(AudioEventsBroadcaster::GetAudioTime("Board_Match_1"), 0.3f, 0.03f);
  // After 0.3 seconds the same event is no longer a duplicate, so it becomes the third sound.
  Raise("Board_TileBounced");
  EXPECT_EQ(output.played.size(), 3u);
}

TEST_F(SoundManagerTest, ReportsEndOfEventExactlyOnce) {
  Names over;
  const auto send = [&](const char* event, const char* mark) {
    // The mark is captured by value because the parameter no longer exists when the callback runs,
    // which is several frames later.
    AudioEventsBroadcaster::SendVOEvent(event, 0.1f, EventOption::PLAY, [&, mark] { over.push_back(mark); });
  };
  send("UI_Button_click", "first");
  // Repeats the first request within the same frame, so it is not played and its callback never
  // runs.
  send("UI_Button_click", "second");
  send("UI_Counting", "loop");
  StepSeconds(0.2f);
  EXPECT_THAT(over, IsEmpty());
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("counting"));
  // A loop has no end of its own. Its callback runs because of this stop.
  Raise("UI_Counting", EventOption::STOP);
  EXPECT_THAT(AudibleClipsAfterFades(), IsEmpty());
  EXPECT_THAT(over, ElementsAre("first", "loop"));
}

TEST_F(SoundManagerTest, PositionalSoundFollowsObjectAndEndsWithIt) {
  Master();
  // The wasp is far from this listener at first, so its loop is playing but has no gain. Moved to
  // 990, it is ten units away on the negative x side, which gives nearly full gain and a negative
  // direction.
  world.NewObject("Camera").Add<AudioListenerForSonaru>().Place().SetPosition({1000, 0, 0});
  SceneObject& wasp = world.NewObject("Wasp");
  auto& sender = wasp.Add<AudioSourceEventSender>();
  sender.eventName = "ZaskFighterFlyLoop";
  sender.sendAs3DSound = sender.stopOnDestry = sender.loop = true;
  StepSeconds(0.5f);
  ASSERT_THAT(output.played, ElementsAre("wings"));
  // Voices are numbered from 1 here: the wings have 1 and the interface sound sent below gets 2.
  EXPECT_EQ(output.voices[1].gain, 0);
  AudioEventsBroadcaster::Send3DAudioEvent("UI_FreeFall_KR6", &wasp);
  Step(2);
  EXPECT_EQ(output.voices[2].gain, 1) << "interface sounds must ignore the position";
  wasp.Place().SetPosition({990, 0, 0});
  Step(2);
  EXPECT_GT(output.voices[1].gain, 0.9f);
  EXPECT_LT(output.voices[1].direction.x, 0);
  // Because of stopOnDestry, destroying the object raises the event's name with "_Stop" added, and
  // that ends the loop.
  wasp.Destroy();
  EXPECT_THAT(AudibleClipsAfterFades(), IsEmpty());
  EXPECT_EQ(raised.back(), "ZaskFighterFlyLoop_Stop");
}

TEST_F(SoundManagerTest, MelodyAdvancesPerSoundAndResetsAfterPause) {
  const auto pitches = [&] {
    std::vector<float> heard;
    for (int i = 0; i < 3; ++i) {
      Raise("Board_Match");
      // A time of 0 picks the source that has just started, since older sounds may still be
      // playing. Three results in three rounds therefore mean one new sound each.
      for (const SoundSource* source : Master().Object().FindAllInTree<SoundSource>())
        if (source->IsPlaying() && source->Time() == 0) heard.push_back(source->pitch);
      StepSeconds(1);
    }
    return heard;
  };
  const std::vector<float> rising = pitches();
  ASSERT_EQ(rising.size(), 3u);
  EXPECT_EQ(rising[0], 1);
  EXPECT_GT(rising[1], rising[0]);
  EXPECT_GT(rising[2], rising[1]);
  // Together with the second at the end of the last round, this makes a pause of four seconds. One
  // second between sounds keeps the melody rising; four start it again at pitch 1.
  StepSeconds(3);
  EXPECT_EQ(pitches(), rising);
}

TEST_F(SoundManagerTest, EveryAcceptedClickMakesOneSound) {
  Master();
  world.NewObject("Plain").Add<Button>().Click();
  Button& special = world.NewObject("Collect").Add<Button>();
  auto& sound = special.Object().Add<ButtonClickSound>();
  sound.button = &special;
  sound.soundEvent = "UI_CollectButton";
  sound.markAsNotInteractableAfterFirstClick = true;
  Step();
  special.Click();
  // The first click has made the button unavailable, so this one must stay silent.
  special.Click();

  // Clicks can be rejected because windows are moving, or by restrictions, such as an open popup or a second
  // finger.
  struct Never : InputManager::InputRestriction {
    // False refuses the click.
    bool CheckRestriction() const override { return false; }
  };
  Button& refused = world.NewObject("Back").Add<Button>();
  auto& input = refused.Object().Add<InputWindowNavigation>();
  // The lock is removed again before the restriction is added, so the two refused clicks have
  // different causes, and both are tested alone.
  InputManager::Instance()->AddLockContext(InputManagerLockContext::WindowManagerAnimating);
  refused.Click();
  InputManager::Instance()->RemoveLockContext(InputManagerLockContext::WindowManagerAnimating);
  input.restrictions.push_back(std::make_unique<Never>());
  refused.Click();
  EXPECT_THAT(raised, ElementsAre("UI_Button_click", "UI_CollectButton"));
  // With nothing in the way, the same button makes its sound. This shows that the silence before
  // came from the refusals and not from a button that never worked.
  input.restrictions.clear();
  refused.Click();
  EXPECT_THAT(raised, ElementsAre("UI_Button_click", "UI_CollectButton", "UI_Button_click"));
}

// ---- Music ----

TEST_F(SoundManagerTest, MapAndUiLibrariesRaiseConfiguredEvents) {
  SceneObject& place = world.NewObject("Place");
  auto& map = place.Add<MapAudioLibrary>();
  map.levelMusic = "Level_Music";
  map.ReproduceMusicClip();
  // No event is configured for this trigger, nor for the goal below, so neither call raises
  // anything.
  map.ReproduceTriggerClip(0);
  const auto& hud = place.Add<GameUiAudioLibrary>();
  hud.ReproduceGoalReachedClip();
  hud.StartRepetitiveSound("UI_Counting");
  hud.StopRepetitiveSound("UI_Counting");
  EXPECT_THAT(raised, ElementsAre("Level_Music", "UI_Counting", "stop UI_Counting"));
}

TEST_F(SoundManagerTest, PlaysOneMusicTrackForEachPlace) {
  Music("MusicSplash");
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_splash"));

  // The player reaches the table in the hub. The title's window may only close, and stop its music, after the
  // hub has loaded.
  Raise("BrivoBayAmbience");
  // The map's music is requested while the hub's ambience is on, so the hub's music is heard and
  // the map's has to wait. It follows without a new request as soon as the ambience stops.
  Master().LoadAsset("VellumorMap", [] { Music("Vellumor_Map_Music"); });
  Music("MusicSplash", EventOption::STOP);
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_hub"));

  Raise("BrivoBayAmbience", EventOption::STOP);
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_vellumor_map"));

  Master().UnloadAsset("VellumorMap");
  Master().LoadAsset("VellumorBoard");
  Music("Vellumor_Board_Music_2");
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_vellumor_2"));
  Music("UI_Win_Music");
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("win"));

  // The music of a win continues while the map's sounds are loaded, but ends at the table in the hub.
  StepSeconds(Clip("win")->Length());
  Master().LoadAsset("VellumorMap");
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("win"));
  // If the track had been restarted by the loading, its time would still be before the loop point.
  EXPECT_GT(AudioEventsBroadcaster::GetAudioTime("UI_Win_Music"), Clip("win")->LoopStart());
  Raise("BrivoBayAmbience");
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_hub"));
  Raise("BrivoBayAmbience", EventOption::STOP);
  Music("Vellumor_Map_Music");
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_vellumor_map"));

  Music("Music", EventOption::STOP);
  Raise("BrivoBayAmbience");
  // The rewards' music takes precedence over the hub's. The map's does not: requesting it ends the
  // rewards, and the hub is heard again because its ambience is still on.
  Music("UI_Rewards_backgroundMusic");
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_rewards"));
  Music("Vellumor_Map_Music");
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_hub"));
}

TEST_F(SoundManagerTest, MusicContinuesIfRestartedImmediately) {
  const std::string level = "Drennos_Board_Music_1";
  Music(level);
  StepSeconds(2);
  Music(level, EventOption::STOP);
  // After five frames the track no longer counts as playing, but it is still fading out. The new
  // requests bring it back instead of starting it again, so the output has seen one start in
  // total.
  Step(5);
  EXPECT_FALSE(AudioEventsBroadcaster::IsPlaying(level));
  Music(level);
  Music(level);
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_drennos_1"));
  EXPECT_EQ(output.played.size(), 1u);
}

TEST_F(SoundManagerTest, MusicFadesSlowlyWithoutSuccessor) {
  Music("MusicSplash");
  StepSeconds(1);
  Music("MusicSplash", EventOption::STOP);
  // With nothing to follow, the fade lasts longer than the usual wait. Once the hub's music
  // starts, the old track has to give way within that wait.
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_splash"));
  Raise("BrivoBayAmbience");
  EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_hub"));
  Raise("BrivoBayAmbience", EventOption::STOP);
  StepSeconds(2.6f);
  EXPECT_THAT(AudibleClips(), IsEmpty());
}

// ---- Assets ----

TEST_F(SoundManagerTest, PlanetSoundsCanBeUnloadedAndReloaded) {
  // Counts the components below the master, which shows whether a visit leaves any behind.
  const auto objects = [&] { return Master().Object().FindAllInTree<Component>().size(); };
  world.Get<Sounds>().SetOutput(OpenSpeakers());  // real speakers stream music from its file
  StartAudio();
  // Requested once, before its asset is loaded. In each visit, loading the asset is enough to make
  // it audible, so the request outlives the unloading.
  Music("Vellumor_Map_Music");
  std::size_t afterFirstVisit = 0;
  for (int visit = 0; visit < 3; ++visit) {
    Master().LoadAsset("VellumorMap");
    // Loading twice and initialising again must not double the music or the objects.
    Master().LoadAsset("VellumorMap");
    Master().Init();
    EXPECT_TRUE(Master().IsAssetLoaded("VellumorMap"));
    EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_vellumor_map"));

    for (const std::string& name : Master().GetLoadedAssetsNames()) Master().UnloadAsset(name);
    EXPECT_THAT(AudibleClipsAfterFades(), ElementsAre("music_vellumor_map"))
        << "music must fade out slowly after its asset is unloaded";
    StepSeconds(2);
    EXPECT_THAT(AudibleClips(), IsEmpty());
    EXPECT_FALSE(world.Get<Sounds>().IsTemporary("music_vellumor_map"));
    EXPECT_FALSE(Master().IsAssetLoaded("VellumorMap"));
    EXPECT_TRUE(Master().ExistAudioEvent("UI_Button_click"));
    // The first visit may create objects that stay for good, so the count after it is the baseline
    // for the later ones.
    if (visit == 0) afterFirstVisit = objects();
    EXPECT_EQ(objects(), afterFirstVisit);
  }
  // A name stays in this list after unloading, once, however often it was loaded. IsAssetLoaded
  // tells whether the sounds are there.
  EXPECT_EQ(std::ranges::count(Master().GetLoadedAssetsNames(), "VellumorMap"), 1);
}

TEST_F(SoundManagerTest, LoadingFromMissingBundleStillCallsBack) {
  AssetBundleDownloadManager::Current().SetSourceAssetBundleDirectory("Nowhere");
  int answers = 0;
  ExpectError("can not load asset 'VellumorMap'");
  Master().LoadAsset("VellumorMap", [&] { ++answers; });
  // According to the preferences, the bundle has been downloaded before.
  Preferences::All().SetInt("sounds/vellumor", 1);
  ExpectError("sounds/vellumor");
  Master().LoadAsset("VellumorMap", [&] { ++answers; });
  ExpectError("The asset 'Vaskorium' not found");
  // An asset that is not known at all gets an error but no callback. Its callback would add 10, so
  // the total of 2 proves both that the two failed loads answered and that this one did not.
  Master().LoadAsset("Vaskorium", [&] { answers += 10; });
  Step(3);
  EXPECT_EQ(answers, 2);
}

TEST_F(SoundManagerTest, LogsMissingAndDamagedClipsOnce) {
  const Files& files = Files::Data();
  files.Write("more/audio/UI/bad.json",
              R"({"events": {"UI_Lost": {"clip": "lost"}, "UI_Torn": {"clip": "torn"}}})");
  // Keeps the first 90 bytes, so the file exists but can not be decoded, whereas "lost" has no
  // file at all.
  files.Write("more/sounds/torn.ogg", ReadContent("sounds/win.ogg")->substr(0, 90));
  const std::string folder = files.PathOf("more")->string();
  AddContentFolder(folder);
  ExpectError("lost.ogg");
  ExpectError("torn.ogg");
  int over = 0;
  // All four requests must report their end, even though nothing is heard. The log gets one line
  // for each clip, not for each request.
  for (const char* event : {"UI_Lost", "UI_Torn", "UI_Lost", "UI_Torn"}) {
    AudioEventsBroadcaster::SendAudioEvent(event, EventOption::PLAY, [&] { ++over; });
    Step(2);
  }
  RemoveContentFolder(folder);
  EXPECT_EQ(over, 4);
  EXPECT_EQ(std::ranges::count_if(log, [](auto& line) { return line.find(".ogg") != line.npos; }), 2);
}

// ---- Switches and snapshots ----

TEST_F(SoundManagerTest, MuteSettingsSurviveSnapshotsAndRestarts) {
  for (const std::string wanted : {"-EV", "M-V", "ME-", "---", "MEV"}) {
    StartAudio();
    Guide().SetVOMuted(wanted[2] == '-');
    Master().SetMusicMute(wanted[0] == '-');
    Master().SetSFXMute(wanted[1] == '-');
    EXPECT_EQ(Audible(), wanted);
    // Snapshots change the gains of the same groups, so going to pause and back could undo a mute.
    Master().audioMixerManager->ChangeToPausetSnaposhot();
    StepSeconds(0.2f);
    Master().audioMixerManager->ChangeToDefaultSnaposhot();
    StepSeconds(0.2f);
    EXPECT_EQ(Audible(), wanted);
    Preferences::All().Reload();  // as if the game had been killed
    Restart();
    StartAudio();
    // Nothing has been set since the restart, so these values come from the saved preferences.
    // Each round starts with the settings of the one before.
    EXPECT_EQ(Audible(), wanted);
    EXPECT_EQ(Master().IsSFXMute(), wanted[1] == '-');
  }
}

TEST_F(SoundManagerTest, PauseMufflesSoundUntilSceneChanges) {
  Master().audioMixerManager->ChangeToPausetSnaposhot();
  StepSeconds(0.2f);
  EXPECT_NEAR(Gain("Music"), 0.25f, 0.01f);
  EXPECT_EQ(Gain("BoardSfx"), 0);
  world.buildScene = [](Scene&) { return true; };
  // Nobody returns to the default snapshot here; the change of scene alone must do it.
  world.LoadScene("Nowhere");
  StepSeconds(0.2f);
  EXPECT_EQ(Gain("Music"), 1);
}

TEST_F(SoundManagerTest, KeepsMuteSettingsWithoutImplementation) {
  // Has to be set before the first request, since that creates the master from this template. The
  // master then exists without a manager behind it.
  FindTemplate<MasterSoundManager>("templates/Singleton/MasterSoundManager")->AutoInit = false;
  Raise("UI_Button_click");
  Master().SetMusicMute(true);
  // The setting has been stored, but there is no manager to ask for it. The one added by
  // ManualInit must adopt the stored value.
  EXPECT_THROW(Master().IsMusicMute(), std::invalid_argument);
  EXPECT_THAT(output.played, IsEmpty());
  Master().ManualInit(*FindTemplate<SoundManagerBase>("templates/audio/SoundManagerSonaru"));
  EXPECT_TRUE(Master().IsMusicMute());
}

TEST_F(SoundManagerTest, GuideKeepsFullVolumeAmongOtherSounds) {
  StartAudio();
  Guide().PlayVO("QVP_VO_7MVZ_Hello");
  StepSeconds(0.2f);
  for (const char* event : {"Board_Match_1", "Effect_Line", "Effect_Bomb_Burst", "Board_Cage_Break"})
    Raise(event);
  // While the guide speaks, a playing source has full volume exactly if it belongs to the voice
  // group. This also fails if the effects are not lowered.
  for (const SoundSource* source : Master().Object().FindAllInTree<SoundSource>())
    if (source->IsPlaying()) EXPECT_EQ(source->volume == 1, source->group == "VO") << source->clip->path;
}

// ---- The guide ----

TEST_F(SoundManagerTest, GuideLinesReplaceEachOtherWithoutRepeating) {
  StartAudio();
  Guide().LevelNoMoves();
  StepSeconds(0.2f);
  // The same line is still being spoken, so this request is ignored.
  Guide().LevelNoMoves();
  // The new line waits 0.3 seconds. After 0.2 the old one is still heard, and after 0.5 it has
  // been replaced.
  Guide().PlayVO("QVP_VO_7MVZ_Hello", 0.3f);
  StepSeconds(0.2f);
  EXPECT_THAT(AudibleClips(), ElementsAre("vo_out_of_moves"));
  StepSeconds(0.3f);
  EXPECT_THAT(AudibleClips(), ElementsAre("vo_hello"));
  EXPECT_EQ(output.played.size(), 2u);
}

TEST_F(SoundManagerTest, FirstTimeLinesPlayOncePerInstallation) {
  // Both runs trigger the same lines, but the list of raised events, which spans the restart, has
  // them once. The three items together add a single line.
  for (int start = 0; start < 2; ++start) {
    StartAudio();
    BrivoBayFSM::OnStartLoadingPlanet("Drennos");
    // The object's name is reduced to "Saw" for the key under which the first use is saved, as the
    // last check shows.
    Guide().FirstPUPUse("Saw Action(Clone)", "QVP_VO_7MVZ_FirstUse_Saw");
    for (auto item : {VirtualItemIds::PU_SAW, VirtualItemIds::PU_J6W3, VirtualItemIds::KEYS})
      Guide().ManageVirtualItemId(item);
    Guide().FirstGoldStars(2);  // has no effect, because no level has been chosen
    Step(2);
    Preferences::All().Reload();  // as if the game had been killed
    Restart();
  }
  EXPECT_THAT(raised, ElementsAre("QVP_VO_7MVZ_Drennos", "QVP_VO_7MVZ_FirstUse_Saw", "QVP_VO_7MVZ_Line_36"));
  EXPECT_EQ(Preferences::All().GetInt("FirstTime_Use_PUP_Saw"), 1);
}

TEST_F(SoundManagerTest, GuidePraisesThreeOfFiveWins) {
  StartAudio();
  for (int win = 0; win < 200; ++win) {
    Match3Logic::OnWinGame();
    // Ends the line, so that one still being spoken can not suppress the next.
    Guide().StopVO("QVP_VO_7MVZ_BeatsALevel");
  }
  Step(2);
  // Three fifths of 200 wins are 120. If the wins are independent, the standard deviation is about
  // 7, so a tolerance of 20 rarely fails by chance.
  EXPECT_NEAR(static_cast<double>(std::ranges::count(raised, "QVP_VO_7MVZ_BeatsALevel")), 120, 20);
}

}  // namespace
}  // namespace qv
