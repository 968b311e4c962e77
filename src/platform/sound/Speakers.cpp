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

// Streams a long sound to a voice. A separate thread decodes it a little ahead of what is heard, so that a
// slow frame doesn't interrupt the sound.
class Stream {
 public:
  Stream(ALuint source, const SoundClip& played, float time, bool loop)
      : loop(loop), source(source), clip(played), decoder(clip) {
    if (!decoder.IsOpen()) LogWarning("The sound \"{}\" can no longer be read", clip.path);
    piece.resize(static_cast<std::size_t>(clip.Rate() / PIECES_A_SECOND * clip.Channels()));
    decoder.GoTo(time);
    // Puts the source into its initial state. The thread can distinguish this from the stopped state of a
    // source that has run out of data.
    alSourceRewind(source);
    alGenBuffers(PIECES, buffers);
    Queue(buffers[0]);
    thread = std::jthread([this](std::stop_token end) { DecodeAhead(end); });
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

  void DecodeAhead(const std::stop_token& end) {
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
    // The source has run out of data, which can happen on a very busy machine. It may have stopped only now,
    // so the remaining buffers have been played, too.
    Replace(waiting - heard);
    alSourcePlay(source);
  }

  // Refills the first buffers of the queue and moves them to its end.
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

// Settings for the sound libraries. Without them, the libraries would log an error for every device that they
// fail to open, and would keep using the first device when headphones are plugged in. The file alsoft.conf
// allows PulseAudio to switch to another device, and PIPEWIRE_PROPS does the same for PipeWire. All this is
// set before any thread starts, because it isn't safe to change the environment while other threads are
// running.
[[maybe_unused]] const int SETTINGS[] = {
    setenv("ALSOFT_LOGLEVEL", "0", false), setenv("ALSOFT_CONF", ContentFile("alsoft.conf").c_str(), false),
    setenv("PIPEWIRE_PROPS", "{ target.object = null }", false), snd_lib_error_set_handler(Ignore)};

// What a voice plays, and from which position in seconds.
struct Part {
  // Copied each time the voice starts, so that a new pointer shows that it has started again.
  std::shared_ptr<const SoundClip> clip;
  float time = 0;
  VoiceSound sound;
};
using Parts = std::array<Part, SoundOutput::VOICES>;

// The system's sound device. Every call to it may wait for the sound server, for half a minute or forever, so
// it is only used on a worker thread.
class SoundDevice {
  // The clips are quiet enough for many to play at the same time. This gain makes the game as loud as others,
  // and OpenAL's limiter handles the peaks.
  static constexpr float LOUDNESS = 1.9f;

 public:
  bool isNew = false;  // the device has appeared or come back since the game last asked

  void Open() {
    device = alcOpenDevice(nullptr);
    const ALCint wishes[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
    context = device ? alcCreateContext(device, wishes) : nullptr;
    nextTry = Time::now() + std::chrono::seconds(1);
    if (!context || !alcMakeContextCurrent(context)) return Close();
    alDistanceModel(AL_NONE);  // the gain of each voice already depends on its distance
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

  // Updates the device, so that it plays exactly these parts.
  void Play(const Parts& wanted) {
    if (!IsOpen()) {
      // A sound server that restarts is soon back, so try again.
      if (Time::now() >= nextTry) Open();
      return;
    }
    ALCint isConnected = ALC_TRUE;
    if (alcIsExtensionPresent(device, "ALC_EXT_disconnect"))
      alcGetIntegerv(device, ALC_CONNECTED, 1, &isConnected);
    if (!isConnected) {
      LogWarning("Lost the sound device, continuing without sound until it is back");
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

  // Prepares a clip, so that it can be played without delay.
  void Prepare(const SoundClip& clip) {
    if (IsOpen() && !clip.IsLong()) BufferOf(clip);
  }

  // Fades out all sounds, because cutting them off causes a click.
  void FadeOut() {
    if (!IsOpen()) return;
    constexpr int STEPS = 5;
    for (int left = STEPS - 1; left >= 0; --left) {
      alListenerf(AL_GAIN, LOUDNESS * static_cast<float>(left) / STEPS);
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    // The last samples still have to be mixed and sent to the device. A sound server that has been blocked
    // may be many seconds behind, so the wait is limited.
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
    // OpenAL's listener looks along -z, so flip the sign.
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

  // Frees the clips that nothing else uses any more.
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
  std::map<std::shared_ptr<const std::string>, ALuint> shortSounds;  // by their clips' content
};

// Stores what should be heard, and passes it to the device once a frame. While the device is busy or hangs,
// the game continues, and the next update contains what should be heard by then.
class Speakers final : public SoundOutput {
 public:
  Speakers() {
    worker.Give([device = device] {
      device->Open();
      if (!device->IsOpen()) LogWarning("No sound device found, continuing without sound");
    });
  }

  // With a working sound server, this takes a fifth of a second.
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
