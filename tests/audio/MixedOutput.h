/*
 * Sums the decoded samples of the playing voices into one growing buffer, so that tests can
 * measure what a listener would get. Begin, Change and End only update the voice slots; EachFrame
 * then adds the next stretch of sound, so a change is heard from the following frame on. Voices
 * point into a cache of decoded clips that they share.
 */
#pragma once

#include <array>
#include <cmath>
#include <map>
#include <vector>

#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundOutput.h"

namespace qv {

// Returns the samples of a clip's first channel, from -1 to 1.
inline std::vector<float> SamplesOf(const SoundClip& clip) {
  const auto channels = static_cast<std::size_t>(clip.Channels());
  // One second more than the stated length leaves room if that length is slightly short. Read
  // tells how many values were really filled.
  std::vector<std::int16_t> all(static_cast<std::size_t>((clip.Length() + 1) * clip.Rate()) * channels);
  std::vector<float> samples(SoundDecoder(clip).Read(all.data(), all.size()) / channels);
  const std::int16_t* from = all.data();
  // Channels are interleaved, so stereo input is read at 0, 2, 4 and so on. Dividing by 32768 maps
  // the lowest 16-bit value to exactly -1.
  for (float *to = samples.data(), *end = to + samples.size(); to != end; from += channels)
    *to++ = *from / 32768.0f;
  return samples;
}

// Mixes the left channel of all voices without a limiter, at sixty frames per second.
class MixedOutput : public SoundOutput {
 public:
  static constexpr int RATE = 44100;

  std::vector<float> samples;

  void Begin(int voice, const SoundClip& clip, float time, const VoiceSound& sound) override {
    // An existing entry is left alone, so a clip is decoded once. Entries of a std::map do not
    // move when others are added, which keeps the pointers in the voices valid.
    auto [decoded, isNew] = clips.try_emplace(clip.path);
    if (isNew) decoded->second = SamplesOf(clip);
    voices[static_cast<std::size_t>(voice)] = {&decoded->second, time * RATE, clip.LoopStart() * RATE, sound};
  }
  void Change(int voice, const VoiceSound& sound) override {
    voices[static_cast<std::size_t>(voice)].sound = sound;
  }
  void End(int voice) override { voices[static_cast<std::size_t>(voice)].clip = nullptr; }

  bool EachFrame() override {
    const std::size_t begin = samples.size();
    // Appends 44100 / 60 = 735 zeros for the voices to add to.
    samples.resize(begin + RATE / 60);
    for (Voice& voice : voices) {
      for (std::size_t i = begin; voice.clip && i < samples.size(); ++i) {
        samples[i] += voice.sound.gain * (*voice.clip)[static_cast<std::size_t>(voice.place)];
        voice.place += voice.sound.pitch;
        // The place is fractional: with a pitch of 1.5 it goes 0, 1.5, 3, and the index is cut to
        // 0, 1, 3. Past the end, a loop goes on from its loop point within the same frame, while
        // other voices lose their clip, which ends the inner loop.
        if (voice.place < static_cast<double>(voice.clip->size())) continue;
        voice.place = voice.loopStart;
        if (!voice.sound.loop) voice.clip = nullptr;
      }
    }
    return false;
  }

  float Peak() const {
    float peak = 0;
    for (float sample : samples) peak = std::max(peak, std::abs(sample));
    return peak;
  }

 private:
  struct Voice {
    const std::vector<float>* clip = nullptr;
    double place = 0;
    double loopStart = 0;
    VoiceSound sound;
  };

  std::map<std::string, std::vector<float>> clips;
  std::array<Voice, VOICES> voices;
};

}  // namespace qv
