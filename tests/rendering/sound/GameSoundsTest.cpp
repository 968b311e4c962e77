/*
 * Checks which sounds the game's audio events start and how music is faded. The tests send events
 * by name; the sound player turns them into voices, and a recording output, attached before the
 * game is registered, notes the sounds started and the current gains. Requests take effect during
 * the steps that follow, so each check comes after some steps.
 */
#include "platform/sound/Sounds.h"
#include "rendering/sound/GameSounds.h"
#include "startup/RegisterGame.h"
#include "support/TestWorld.h"

using namespace qv;

namespace {

class GameSoundsTest : public TestWorld {
 protected:
  GameSoundsTest() {
    RegisterGame();
    GameSounds::Instance();
    // Starts from silence, so that Loudest() sees only gains written later.
    output.voices.fill({.gain = 0});
    Step();
  }

  void Ask(const std::string& event) { AudioEventsBroadcaster::SendAudioEvent(event); }
  float Loudest() const {
    float loudest = 0;
    for (const VoiceSound& voice : output.voices) loudest = std::max(loudest, voice.gain);
    return loudest;
  }

  RecordingOutput& output = world.Get<Sounds>().Record();
};

TEST_F(GameSoundsTest, PlaysARowOfEqualEventsOnce) {
  // Many tiles can land together, but one sound is enough. The event without a sound is ignored.
  for (int i = 0; i < 9; ++i) Ask("Board_TileBounced");
  Ask("Board_Match_1");
  Ask("Nobody_Knows_This");
  Step(2);
  EXPECT_EQ(output.played, (std::vector<std::string>{"land", "match_1"}));
  EXPECT_TRUE(AudioEventsBroadcaster::IsPlaying("Board_Match_1"));

  StepSeconds(0.5f);
  Ask("Board_TileBounced");
  Step(2);
  EXPECT_EQ(output.played.back(), "land");
}

TEST_F(GameSoundsTest, FadesFromOnePieceOfMusicToTheNext) {
  const std::string level = "Drennos_Board_Music_1";
  AudioEventsBroadcaster::SendMusicEvent(level);
  Step(2);
  EXPECT_LT(Loudest(), 0.1f);
  StepSeconds(1);
  EXPECT_GT(Loudest(), 0.5f);

  // A level that follows at once goes on with its music.
  AudioEventsBroadcaster::SendMusicEvent(level, AudioOption::STOP);
  Step(5);
  EXPECT_FALSE(AudioEventsBroadcaster::IsPlaying(level));
  AudioEventsBroadcaster::SendMusicEvent(level);
  StepSeconds(1);
  // Only one start was recorded, so the second request took up the music that was still fading
  // out.
  EXPECT_EQ(output.played, std::vector<std::string>{"music_drennos"});

  AudioEventsBroadcaster::SendMusicEvent("UI_Win_Music");
  StepSeconds(1);
  EXPECT_FALSE(AudioEventsBroadcaster::IsPlaying(level));
  EXPECT_TRUE(AudioEventsBroadcaster::IsPlaying("UI_Win_Music"));
  EXPECT_EQ(output.played.back(), "win");
}

}  // namespace
