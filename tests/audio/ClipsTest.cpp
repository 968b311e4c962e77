/*
 * Checks the sound data itself rather than the game's use of it. One test decodes the clips named
 * in the event tables and measures their edges, peak and loudness; the other raises many effects
 * over music and examines the peak of their sum. Both work on floats for which 1 is full scale, so
 * the thresholds are fractions of that.
 */
#include <span>

#include "audio/EventTable.h"
#include "audio/MixedOutput.h"
#include "platform/content/ContentFolder.h"
#include "support/SoundTest.h"

namespace qv {
namespace {

using ClipsTest = SoundTest;

// Compares neighbours, so 0.1, 0.3, -0.2 gives 0.5. Fewer than two samples give 0.
float SteepestStep(std::span<const float> samples) {
  float steepest = 0;
  for (std::size_t i = 1; i < samples.size(); ++i)
    steepest = std::max(steepest, std::abs(samples[i] - samples[i - 1]));
  return steepest;
}

// The loudness and peak of a sound. Measuring every sixteenth sample is precise enough.
struct Levels {
  explicit Levels(const std::vector<float>& samples) {
    double energy = 0;
    for (std::size_t i = 0; i < samples.size(); i += 16) {
      energy += samples[i] * samples[i];
      peak = std::max(peak, std::abs(samples[i]));
    }
    // One sample in sixteen was summed, so the factor 16 estimates the full sum. A constant 0.1
    // has a mean square of 0.01, which is -20 decibels.
    decibels = 10 * std::log10(energy * 16 / static_cast<double>(samples.size()));
  }
  double decibels = 0;
  float peak = 0;
};

TEST_F(ClipsTest, HaveNoClicksAtEndsOrLoopPoint) {
  const std::string vellumor = ContentFile("bundles/sounds/vellumor");
  AddContentFolder(vellumor);
  std::set<std::string> seen;
  for (const auto& [event, sound] : ReadEventTables("audio")) {
    // Events can share a clip. The insertion fails for a name seen before, so a clip is measured
    // once.
    if (sound.clip.empty() || !seen.insert(sound.clip).second) continue;
    SCOPED_TRACE(sound.clip);
    EXPECT_TRUE(world.Get<Sounds>().mixer.HasGroup(sound.group));
    const SoundClip* clip = Clip(sound.clip);
    ASSERT_TRUE(clip);
    const std::vector<float> samples = SamplesOf(*clip);
    const Levels levels(samples);
    EXPECT_LT(levels.peak, 0.6f);
    if (sound.loop) {
      const std::span all(samples);
      // The part from the loop point to the end is what repeats. A loop start of 2 seconds at
      // 44100 Hz leaves out the first 88200 samples.
      const std::span repeated =
          all.subspan(static_cast<std::size_t>(std::lround(clip->LoopStart() * clip->Rate())));
      // At the seam, the last sample is followed by the first of the repeated part. That jump
      // passes if it is hardly steeper than the steps the wave makes anyway near both ends. The
      // repeated part must have at least 500 samples.
      const float usualStep = std::max(SteepestStep(repeated.first(500)), SteepestStep(repeated.last(500)));
      EXPECT_LE(std::abs(repeated.front() - repeated.back()), usualStep + 0.002f);
    } else {
      EXPECT_LT(std::abs(samples.front()), 0.01f);
      EXPECT_LT(std::abs(samples.back()), 0.001f);
    }
    // Music with an intro, which loops from a later point, is exempt from these two limits.
    if (sound.loop && sound.IsMusic() && clip->LoopStart() == 0) {
      EXPECT_GE(clip->Length(), 90);
      EXPECT_NEAR(levels.decibels, -27, 1.5);  // for comparison, a match has -19 decibels
    }
  }
  RemoveContentFolder(vellumor);
}

TEST_F(ClipsTest, TwentySoundsAtOnceDoNotClip) {
  auto output = std::make_unique<MixedOutput>();
  // The reference is taken before the move, because the pointer is null afterwards.
  const MixedOutput& mixed = *output;
  world.Get<Sounds>().SetOutput(std::move(output));
  AudioEventsBroadcaster::SendMusicEvent("UI_Win_Music");
  for (const char* event : {"Effect_Bomb_Burst",
                            "Effect_ColorBomb_End",
                            "Effect_ColorBombPair_End",
                            "Effect_Line",
                            "Effect_ColorBomb_Charge",
                            "Board_DirectionalActivate",
                            "Board_Match_1",
                            "Board_Match_2",
                            "Board_Match_3",
                            "Board_Match_4",
                            "Board_Match_5",
                            "Board_PowerTile_Created",
                            "Tile_Metal_Destroyed",
                            "Board_MetalGemBlocker_Destroyed",
                            "Tile_GlaivronMatched",
                            "Board_SurpriseBlocker_Destroyed",
                            "ZaskFighterDestroyed",
                            "DrennosLayout_ThuddoBrivo_Shoot",
                            "UI_Target_Reached",
                            "UI_Goal_Reached"})
    Raise(event);
  // Twenty effects and the music. No time passes between the requests, so they overlap fully, and
  // the peak below is that of the whole crowd.
  EXPECT_EQ(AudibleClips().size(), 21u);
  StepSeconds(1.5f);
  RecordProperty("peak", std::to_string(mixed.Peak()));
  EXPECT_LT(mixed.Peak(), 1);
  // Without a lower bound, an output that mixed nothing would pass too.
  EXPECT_GT(mixed.Peak(), 0.4f);
}

}  // namespace
}  // namespace qv
