#include <al.h>
#include <alc.h>
#include <alext.h>
#include <alsa/asoundlib.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdlib>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "platform/base/Log.h"
#include "platform/base/Worker.h"
#include "platform/content/ContentFolder.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundOutput.h"

namespace qv {

namespace {

ALenum Format(const SoundClip& clip) { return clip.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16; }

void Fill(ALuint buffer, const SoundClip& clip, const std::vector<std::int16_t>& samples, std::size_t count) {
  alBufferData(buffer, Format(clip), samples.data(), static_cast<ALsizei>(count * sizeof(std::int16_t)),
               clip.Rate());
}

// A long sound on its way to a voice, decoded a little ahead of what is heard. A thread of its own keeps that
// lead, as a frame may take longer than it lasts.
class Stream {
 public:
  Stream(ALuint source, const SoundClip& played, float time, bool loop)
      : loop(loop), source(source), clip(played), decoder(clip) {
    if (!decoder.IsOpen()) LogWarning("The sound \"{}\" can no longer be read", clip.path);
    piece.resize(static_cast<std::size_t>(clip.Rate() / PIECES_A_SECOND * clip.Channels()));
    decoder.GoTo(time);
    alSourceRewind(source);  // not yet begun, which the thread tells from having run dry
    alGenBuffers(PIECES, buffers);
    Queue(buffers[0]);
    thread = std::jthread([this](std::stop_token end) { KeepLead(end); });
  }
  ~Stream() {
    thread.request_stop();
    thread.join();
    alSourceStop(source);
    alSourcei(source, AL_BUFFER, 0);
    alDeleteBuffers(PIECES, buffers);
  }

  void ReportDamage() { decoder.ReportDamage(); }

  std::atomic<bool> loop;

 private:
  static constexpr int PIECES = 8;
  static constexpr int PIECES_A_SECOND = 4;

  void KeepLead(const std::stop_token& end) {
    for (int i = 1; i < PIECES && !end.stop_requested(); ++i) Queue(buffers[i]);
    std::mutex mutex;
    std::unique_lock lock(mutex);
    std::condition_variable_any pause;
    while (!end.stop_requested()) {
      pause.wait_for(lock, end, std::chrono::milliseconds(100), [] { return false; });
      Refill();
    }
  }

  void Refill() {
    ALint waiting = 0, heard = 0, state = 0;
    alGetSourcei(source, AL_BUFFERS_QUEUED, &waiting);
    alGetSourcei(source, AL_BUFFERS_PROCESSED, &heard);
    Replace(heard);
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    if (waiting == 0 || state != AL_STOPPED) return;
    // On a very busy machine the source has run dry, perhaps only now: then what was left was heard, too.
    Replace(waiting - heard);
    alSourcePlay(source);
  }

  // The first pieces of the queue make way for the next ones.
  void Replace(int count) {
    for (; count > 0; --count) {
      ALuint buffer = 0;
      alSourceUnqueueBuffers(source, 1, &buffer);
      Queue(buffer);
    }
  }

  void Queue(ALuint buffer) {
    std::size_t count = decoder.Read(piece.data(), piece.size());
    if (count < piece.size() && loop) {
      decoder.GoTo(clip.LoopStart());
      count += decoder.Read(piece.data() + count, piece.size() - count);
    }
    if (count == 0) return;
    Fill(buffer, clip, piece, count);
    alSourceQueueBuffers(source, 1, &buffer);
  }

  ALuint source;
  const SoundClip clip;
  SoundDecoder decoder;
  std::vector<std::int16_t> piece;
  ALuint buffers[PIECES] = {};
  std::jthread thread;
};

void Ignore(const char*, int, const char*, int, const char*, ...) {}

// The sound libraries complain on the console of every device that they try in vain. And they would stay with
// the one that they began with when headphones come, unless PulseAudio is told in a file that the sound may
// move, and PipeWire that it belongs to no certain device. This comes before all threads, as the environment
// may not change beside them.
[[maybe_unused]] const int SETTINGS[] = {
    setenv("ALSOFT_LOGLEVEL", "0", false), setenv("ALSOFT_CONF", ContentFile("alsoft.conf").c_str(), false),
    setenv("PIPEWIRE_PROPS", "{ target.object = null }", false), snd_lib_error_set_handler(Ignore)};

// What a voice plays, and from which second on.
struct Part {
  std::shared_ptr<const SoundClip> clip;  // a copy of its own each time that the voice begins
  float time = 0;
  VoiceSound sound;
};
using Parts = std::array<Part, SoundOutput::VOICES>;

// The system's sound device. Every word with it may wait for the sound server, for half a minute or for good,
// so it is only spoken to beside the game.
class SoundDevice {
  // The clips leave room for a crowd of them. With most of it given back the game is as loud as others, and
  // the library's limiter holds what is then too much.
  static constexpr float LOUDNESS = 1.9f;

 public:
  bool isNew = false;  // it has come, or come back, since the game last asked

  void Open() {
    device = alcOpenDevice(nullptr);
    const ALCint wishes[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
    context = device ? alcCreateContext(device, wishes) : nullptr;
    nextTry = Time::now() + std::chrono::seconds(1);
    if (!context || !alcMakeContextCurrent(context)) return Close();
    alDistanceModel(AL_NONE);  // loudness comes with each voice
    alListenerf(AL_GAIN, LOUDNESS);
    alGenSources(SoundOutput::VOICES, sources);
    isNew = true;
  }

  void Close() {
    for (std::size_t voice = 0; voice < parts.size(); ++voice) End(voice);
    alDeleteSources(SoundOutput::VOICES, sources);
    for (auto& [content, buffer] : shortSounds) alDeleteBuffers(1, &buffer);
    shortSounds.clear();
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(std::exchange(context, nullptr));
    if (device) alcCloseDevice(std::exchange(device, nullptr));
  }

  bool IsOpen() const { return context; }

  // Lets just this be heard from now on.
  void Play(const Parts& wanted) {
    if (!IsOpen()) {
      // A sound server that restarts is back after a moment.
      if (Time::now() >= nextTry) Open();
      return;
    }
    ALCint isConnected = ALC_TRUE;
    if (alcIsExtensionPresent(device, "ALC_EXT_disconnect"))
      alcGetIntegerv(device, ALC_CONNECTED, 1, &isConnected);
    if (!isConnected) {
      LogWarning("The sound device is gone: the game plays on without sound until it is back");
      return Close();
    }
    std::vector<ALuint> begun;
    for (std::size_t voice = 0; voice < parts.size(); ++voice) {
      const Part& part = wanted[voice];
      if (part.clip != parts[voice].clip) {
        End(voice);
        if (part.clip) begun.push_back(Begin(voice, part));
      }
      if (part.clip) Change(voice, part.sound);
    }
    alSourcePlayv(static_cast<ALsizei>(begun.size()), begun.data());
    for (auto& stream : streams)
      if (stream) stream->ReportDamage();
    FreeReturnedClips();
  }

  // Gets ready to play this clip without delay.
  void Prepare(const SoundClip& clip) {
    if (IsOpen() && !clip.IsLong()) BufferOf(clip);
  }

  // What is cut off ends with a click.
  void FadeOut() {
    if (!IsOpen()) return;
    constexpr int STEPS = 5;
    for (int left = STEPS - 1; left >= 0; --left) {
      alListenerf(AL_GAIN, LOUDNESS * static_cast<float>(left) / STEPS);
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    // The last of it still has to be mixed, and is then on its way to the device. A server that has stood
    // still may be many seconds behind.
    constexpr std::chrono::nanoseconds LONGEST_WAY = std::chrono::milliseconds(300);
    std::this_thread::sleep_for(std::chrono::milliseconds(20) + std::min(Latency(), LONGEST_WAY));
  }

 private:
  using Time = std::chrono::steady_clock;

  ALuint Begin(std::size_t voice, const Part& part) {
    parts[voice] = part;
    ALuint source = sources[voice];
    if (part.clip->IsLong()) {
      streams[voice] = std::make_unique<Stream>(source, *part.clip, part.time, part.sound.loop);
    } else {
      alSourcei(source, AL_BUFFER, static_cast<ALint>(BufferOf(*part.clip)));
      alSourcef(source, AL_SEC_OFFSET, part.time);
    }
    return source;
  }

  void Change(std::size_t voice, const VoiceSound& sound) {
    ALuint source = sources[voice];
    if (streams[voice]) streams[voice]->loop = sound.loop;
    alSourcei(source, AL_LOOPING, sound.loop && !streams[voice]);
    alSourcef(source, AL_GAIN, sound.gain);
    alSourcef(source, AL_PITCH, sound.pitch);
    // The library's listener looks along -z.
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    alSource3f(source, AL_POSITION, sound.direction.x, sound.direction.y, -sound.direction.z);
  }

  void End(std::size_t voice) {
    parts[voice] = {};
    streams[voice].reset();
    alSourceStop(sources[voice]);
    alSourcei(sources[voice], AL_BUFFER, 0);
  }

  std::chrono::nanoseconds Latency() const {
    const auto get =
        reinterpret_cast<LPALCGETINTEGER64VSOFT>(alcGetProcAddress(device, "alcGetInteger64vSOFT"));
    ALCint64SOFT latency = 0;
    if (get) get(device, ALC_DEVICE_LATENCY_SOFT, 1, &latency);
    return std::chrono::nanoseconds(latency);
  }

  ALuint BufferOf(const SoundClip& clip) {
    ALuint& buffer = shortSounds[clip.Content()];
    if (buffer) return buffer;
    std::vector<std::int16_t> samples(
        static_cast<std::size_t>((clip.Length() + 1) * clip.Rate() * clip.Channels()));
    SoundDecoder decoder(clip);
    const std::size_t count = decoder.Read(samples.data(), samples.size());
    decoder.ReportDamage();
    alGenBuffers(1, &buffer);
    Fill(buffer, clip, samples, count);
    return buffer;
  }

  // Those that only this device still knows.
  void FreeReturnedClips() {
    std::erase_if(shortSounds, [](const auto& entry) {
      if (entry.first.use_count() > 1) return false;
      alDeleteBuffers(1, &entry.second);
      return true;
    });
  }

  ALCdevice* device = nullptr;
  ALCcontext* context = nullptr;
  Time::time_point nextTry;
  ALuint sources[SoundOutput::VOICES] = {};
  Parts parts;
  std::unique_ptr<Stream> streams[SoundOutput::VOICES];
  std::map<std::shared_ptr<const std::string>, ALuint> shortSounds;  // by the content of their clips
};

// Notes down what is to be heard, and hands it to the device once a frame. While that one is still busy, or
// hangs, the game goes on, and a later frame says what is to be heard by then.
class Speakers final : public SoundOutput {
 public:
  Speakers() {
    worker.Give([device = device] {
      device->Open();
      if (!device->IsOpen()) LogWarning("There is no sound device: the game plays without sound");
    });
  }

  // With a sound server that is well, this takes a fifth of a second.
  ~Speakers() override {
    worker.Give([device = device] {
      device->FadeOut();
      device->Close();
    });
    worker.WaitUntilIdle(std::chrono::milliseconds(500));
  }

  void Prepare(const SoundClip& clip) override { ahead.push_back(clip); }

  void Begin(int voice, const SoundClip& clip, float time, const VoiceSound& sound) override {
    parts[static_cast<std::size_t>(voice)] = {std::make_shared<const SoundClip>(clip), time, sound};
  }
  void Change(int voice, const VoiceSound& sound) override {
    parts[static_cast<std::size_t>(voice)].sound = sound;
  }
  void End(int voice) override { parts[static_cast<std::size_t>(voice)] = {}; }

  bool EachFrame() override {
    if (!worker.IsIdle()) return false;
    const bool isNew = std::exchange(device->isNew, false);
    if (isNew) parts = {};
    worker.Give([device = device, parts = parts, ahead = std::exchange(ahead, {})] {
      device->Play(parts);
      for (const SoundClip& clip : ahead) device->Prepare(clip);
    });
    return isNew;
  }

 private:
  Worker worker;
  std::shared_ptr<SoundDevice> device = std::make_shared<SoundDevice>();
  Parts parts;
  std::vector<SoundClip> ahead;
};

}  // namespace

std::unique_ptr<SoundOutput> OpenSpeakers() { return std::make_unique<Speakers>(); }

}  // namespace qv
