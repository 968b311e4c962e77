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

// All that can be heard of one world: it keeps the time of the playing sources, gives them the voices of the
// output and tells these how loud they are. The clocks of the sounds run the same whether anybody hears them
// or not.
class Sounds : public WorldPart {
 public:
  explicit Sounds(World& world);
  ~Sounds() override;

  Mixer mixer;

  // Where the sounds go from now on; at first nowhere.
  void SetOutput(std::unique_ptr<SoundOutput> output);

  // Keeps a record of what is played instead of playing it, for tests.
  RecordingOutput& Record();

  // Loads clips ahead of their use, one a frame, and can be awaited. It succeeds if all of them are there in
  // the end.
  std::shared_ptr<Completion> Load(std::vector<std::string> paths);

  // True if this clip can be played without delay.
  bool IsLoaded(const std::string& path) const;

  // A clip that, unlike a resource, is freed when nobody holds it any more. Whoever plays it holds it. Null,
  // with a line in the log, if it is missing or damaged.
  std::shared_ptr<const SoundClip> Lend(const std::string& path);
  bool IsLent(const std::string& path) const { return lent.contains(path); }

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
  // The voice of a sound that came to its end may ring out.
  void Remove(SoundSource& source, bool ringsOut);
  void LoadNext();
  void MoveOn(SoundSource& source, float seconds);
  void GiveVoice(SoundSource& source);
  void FreeVoices();
  VoiceSound SoundOf(const SoundSource& source) const;

  World& world;
  std::map<std::string, std::shared_ptr<SoundClip>> lent;
  std::unique_ptr<SoundOutput> output;
  std::vector<SoundSource*> playing;  // in the order of their beginning; null where one ended in this frame
  std::array<SoundSource*, SoundOutput::VOICES> voices{};
  std::size_t lastVoice = 0;
  std::vector<SoundListener*> listeners;
  std::vector<Loading> loads;
};

}  // namespace qv
