#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "platform/object/World.h"
#include "platform/sound/Mixer.h"
#include "platform/sound/SoundOutput.h"

namespace qv {

class SoundClip;
class SoundListener;
class SoundSource;

// All sounds of one world. This class advances the playing sources, gives them voices of the output, and sets
// each voice's volume. A sound's time advances in the same way whether it can be heard or not.
class Sounds : public WorldSubsystem {
 public:
  explicit Sounds(World& world);
  ~Sounds() override;

  Mixer mixer;

  // Sets the output for all sounds. Until then, they are silent.
  void SetOutput(std::unique_ptr<SoundOutput> output);

  // Records what is played instead of playing it, for tests.
  RecordingOutput& Record();

  // Loads clips before they are needed, one per frame. The result can be awaited, and succeeds if all clips
  // were found.
  std::shared_ptr<Completion> Load(std::vector<std::string> paths);

  // Whether this clip can be played without delay.
  bool IsLoaded(const std::string& path) const;

  // Returns a clip that, unlike a resource, is freed once all copies of this pointer are gone, so keep one
  // while the clip plays. If the clip is missing or damaged, logs the reason and returns null.
  std::shared_ptr<const SoundClip> LoadTemporary(const std::string& path);
  bool IsTemporary(const std::string& path) const { return temporaryClips.contains(path); }

  Phase When() const override { return Phase::DRAWING; }
  void Run() override;

 private:
  friend class SoundListener;
  friend class SoundSource;

  struct Loading {
    std::vector<std::string> paths;
    std::shared_ptr<Completion> done;
    bool foundAll = true;
  };

  void Add(SoundSource& source);
  // If ringsOut is true, the output may finish playing a sound that has come to its end.
  void Remove(SoundSource& source, bool ringsOut);
  void LoadNext();
  void MoveOn(SoundSource& source, float seconds);
  void GiveVoice(SoundSource& source);
  void FreeVoices();
  VoiceSound SoundOf(const SoundSource& source) const;

  World& world;
  std::map<std::string, std::shared_ptr<SoundClip>> temporaryClips;
  std::unique_ptr<SoundOutput> output;
  // The playing sounds, in the order in which they started. An entry is null if its sound has just ended.
  std::vector<SoundSource*> playing;
  std::array<SoundSource*, SoundOutput::VOICES> voices{};
  std::size_t lastVoice = 0;
  std::vector<SoundListener*> listeners;
  std::vector<Loading> loads;
};

}  // namespace qv
