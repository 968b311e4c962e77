/*
 * Runs the sounds of a world once per frame: it advances the mixer, loads at most one requested
 * clip, moves each playing source on and then lets the output do its work. Sources enter through
 * Add and leave through Remove. A source's `voice` and its entry in `voices` refer to each other
 * and must be changed together. Losing a voice doesn't end a sound, whose time goes on in silence.
 */
#include "platform/sound/Sounds.h"

#include <algorithm>
#include <cmath>

#include "platform/content/ContentFolder.h"
#include "platform/content/Resources.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"
#include "platform/storage/Files.h"

namespace qv {

Sounds::Sounds(World& world) : world(world), output(std::make_unique<SilentOutput>()) {
  constexpr const char* FILE = "mixer.json";
  if (auto text = Files(ContentFile("")).Read(FILE)) mixer.Load(*text, FILE);
}

Sounds::~Sounds() = default;

void Sounds::SetOutput(std::unique_ptr<SoundOutput> newOutput) {
  output = std::move(newOutput);
  // Voice numbers mean nothing to the new output. Loops get a voice again in MoveOn, and other
  // sounds stay silent until they end.
  FreeVoices();
}

void Sounds::FreeVoices() {
  voices.fill(nullptr);
  for (SoundSource* source : playing)
    if (source) source->voice = -1;
}

RecordingOutput& Sounds::Record() {
  auto recording = std::make_unique<RecordingOutput>();
  // The output owns the recording, so this reference is valid until the next SetOutput.
  RecordingOutput& result = *recording;
  SetOutput(std::move(recording));
  return result;
}

// ---- Loading ----

std::shared_ptr<Completion> Sounds::Load(std::vector<std::string> paths) {
  auto done = std::make_shared<Completion>();
  loads.push_back({std::move(paths), done});
  return done;
}

bool Sounds::IsLoaded(const std::string& path) const { return Resources::All().IsLoaded<SoundClip>(path); }

void Sounds::LoadNext() {
  if (loads.empty()) return;
  Loading& load = loads.front();
  if (!load.paths.empty()) {
    const SoundClip* clip = Resources::All().Find<SoundClip>(load.paths.back());
    if (clip)
      output->Prepare(*clip);
    else
      load.foundAll = false;
    load.paths.pop_back();
  }
  if (!load.paths.empty()) return;
  // Moved out and erased before Finish, because code that reacts to it may call Load and change
  // the list.
  Loading finished = std::move(load);
  loads.erase(loads.begin());
  finished.done->Finish(finished.foundAll);
}

std::shared_ptr<const SoundClip> Sounds::LoadTemporary(const std::string& path) {
  if (auto found = temporaryClips.find(path); found != temporaryClips.end()) return found->second;
  std::shared_ptr<SoundClip> clip = SoundClip::Load(path);
  const std::string file = "sounds/" + path + ".ogg";
  // SoundClip::Load has already logged why a readable file is invalid, so only an unreadable one
  // is reported here.
  if (!clip && !ReadContent(file)) LogError("{}: sound not found", file);
  if (!clip) return nullptr;
  clip->path = path;
  return temporaryClips[path] = clip;
}

// ---- Playing ----

void Sounds::Add(SoundSource& source) {
  playing.push_back(&source);
  GiveVoice(source);
}

// Clears the entry instead of erasing it, because Run may be looping over the list by index. The
// source must be in the list.
void Sounds::Remove(SoundSource& source, bool ringsOut) {
  *std::find(playing.begin(), playing.end(), &source) = nullptr;
  if (source.voice < 0) return;
  voices[static_cast<std::size_t>(source.voice)] = nullptr;
  if (!ringsOut) output->End(source.voice);
  source.voice = -1;
}

// Takes the next free voice in turn. If there is none, takes the voice of the oldest sound that isn't a loop,
// because that sound would soon be over anyway.
void Sounds::GiveVoice(SoundSource& source) {
  // The number of voices stands for "none chosen yet". The search starts after the last voice
  // given, so one that still rings out is left alone for as long as possible. If loops hold all
  // voices, the source gets none.
  std::size_t chosen = voices.size();
  for (std::size_t i = 1; i <= voices.size() && chosen == voices.size(); ++i)
    if (std::size_t voice = (lastVoice + i) % voices.size(); !voices[voice]) chosen = voice;
  for (std::size_t i = 0; i < playing.size() && chosen == voices.size(); ++i)
    if (playing[i] && playing[i]->voice >= 0 && !playing[i]->loop)
      chosen = static_cast<std::size_t>(playing[i]->voice);
  if (chosen == voices.size()) return;
  if (voices[chosen]) voices[chosen]->voice = -1;
  lastVoice = chosen;
  voices[chosen] = &source;
  source.voice = static_cast<int>(chosen);
  output->Begin(source.voice, *source.playing, source.time, SoundOf(source));
}

void Sounds::Run() {
  float seconds = world.clock.realFrameTime;
  mixer.Advance(seconds);
  LoadNext();
  // Subscribers to the end of a sound may start another one. Its time starts with the next frame.
  for (std::size_t i = 0, count = playing.size(); i < count; ++i)
    if (playing[i]) MoveOn(*playing[i], seconds);
  std::erase(playing, nullptr);
  // A count of 1 means that only this map still holds the clip.
  std::erase_if(temporaryClips, [](const auto& entry) { return entry.second.use_count() == 1; });
  if (output->EachFrame()) FreeVoices();  // loops get new voices in the next frame
}

void Sounds::MoveOn(SoundSource& source, float seconds) {
  float length = source.playing->Length();
  // A sound started since the last step begins at its exact position. A negative pitch stops the
  // time instead of turning it back.
  if (!std::exchange(source.isNew, false)) source.time += seconds * std::max(source.pitch, 0.0f);
  if (source.time >= length - 1e-4f) {
    if (!source.loop) return source.End(true);
    const auto start = static_cast<float>(source.playing->LoopStart());
    // Keeps what went past the end: with a loop start of 2, a length of 10 and a time of 11, it
    // continues at 3.
    source.time = start + std::fmod(source.time - start, length - start);
  }
  if (source.voice >= 0)
    output->Change(source.voice, SoundOf(source));
  else if (source.loop)
    GiveVoice(source);
}

VoiceSound Sounds::SoundOf(const SoundSource& source) const {
  VoiceSound sound;
  sound.gain = std::max(source.volume, 0.0f) * mixer.Gain(source.group);
  sound.pitch = std::max(source.pitch, 0.01f);
  sound.loop = source.loop;
  if (!source.inSpace || listeners.empty()) {
    // The part ahead gives the direction a length of 1: a pan of 0.6 becomes (0.6, 0, 0.8).
    if (source.pan != 0)
      sound.direction = {source.pan, 0, std::sqrt(std::max(0.0f, 1 - source.pan * source.pan))};
    return sound;
  }
  Transform& ear = listeners.back()->Place();
  vec3 way = source.Place().Position() - ear.Position();
  float distance = glm::length(way);
  // The gain falls evenly between the distances: with 1 and 500, it is half at 250.5. The minimum
  // prevents a division by zero if both are equal.
  float span = std::max(source.farDistance - source.nearDistance, 0.001f);
  sound.gain *= std::clamp((source.farDistance - distance) / span, 0.0f, 1.0f);
  // Turns the way into the listener's own axes. At distance 0 there is no direction to compute.
  if (distance > 0) sound.direction = glm::inverse(ear.Rotation()) * way / distance;
  return sound;
}

}  // namespace qv
