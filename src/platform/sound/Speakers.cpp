#include <al.h>
#include <alc.h>
#include <alext.h>
#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <map>
#include <mutex>
#include <thread>
#include <utility>

#include "platform/base/Log.h"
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
  Stream(ALuint source, const SoundClip& clip, float time, bool loop)
      : loop(loop), source(source), clip(clip), decoder(clip) {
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
    // On a very busy machine the source has run dry, perhaps only now: what was left has then been heard, too.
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
  const SoundClip& clip;
  SoundDecoder decoder;
  std::vector<std::int16_t> piece;
  ALuint buffers[PIECES] = {};
  std::jthread thread;
};

// Swallows what is written to the console's errors while it lives. The sound libraries complain there of
// every device that they try in vain.
class QuietConsole {
 public:
  QuietConsole() {
    std::fflush(stderr);
    const int nowhere = open("/dev/null", O_WRONLY);
    if (nowhere < 0) return;
    console = dup(STDERR_FILENO);
    if (console >= 0) dup2(nowhere, STDERR_FILENO);
    close(nowhere);
  }
  ~QuietConsole() {
    if (console < 0) return;
    std::fflush(stderr);
    dup2(console, STDERR_FILENO);
    close(console);
  }

 private:
  int console = -1;
};

ALCdevice* OpenDeviceQuietly() {
  QuietConsole quiet;
  return alcOpenDevice(nullptr);
}

class Speakers final : public SoundOutput {
  // The clips leave room for a crowd of them. With most of it given back the game is as loud as others, and
  // the library's limiter holds what is then too much.
  static constexpr float LOUDNESS = 1.9f;

 public:
  Speakers() { Open(); }
  ~Speakers() override {
    FadeOut();
    Close();
  }

  bool IsOpen() const { return context; }

  void Prepare(const SoundClip& clip) override {
    if (!clip.IsLong()) BufferOf(clip);
  }

  void Forget(const SoundClip& clip) override {
    for (int voice = 0; voice < VOICES; ++voice)
      if (clips[voice] == &clip) End(voice);
    if (auto kept = shortSounds.extract(&clip)) alDeleteBuffers(1, &kept.mapped());
  }

  void Begin(int voice, const SoundClip& clip, float time, const VoiceSound& sound) override {
    if (!IsOpen()) return;
    End(voice);
    clips[voice] = &clip;
    ALuint source = sources[voice];
    if (clip.IsLong()) {
      streams[voice] = std::make_unique<Stream>(source, clip, time, sound.loop);
    } else {
      alSourcei(source, AL_BUFFER, static_cast<ALint>(BufferOf(clip)));
      alSourcef(source, AL_SEC_OFFSET, time);
    }
    Change(voice, sound);
    begun.push_back(source);
  }

  void Change(int voice, const VoiceSound& sound) override {
    ALuint source = sources[voice];
    if (streams[voice]) streams[voice]->loop = sound.loop;
    alSourcei(source, AL_LOOPING, sound.loop && !streams[voice]);
    alSourcef(source, AL_GAIN, sound.gain);
    alSourcef(source, AL_PITCH, sound.pitch);
    // The library's listener looks along -z.
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    alSource3f(source, AL_POSITION, sound.direction.x, sound.direction.y, -sound.direction.z);
  }

  void End(int voice) override {
    clips[voice] = nullptr;
    std::erase(begun, sources[voice]);
    streams[voice].reset();
    alSourceStop(sources[voice]);
    alSourcei(sources[voice], AL_BUFFER, 0);
  }

  bool EachFrame() override {
    if (!IsOpen()) return HasReturned();
    ALCint isConnected = ALC_TRUE;
    if (alcIsExtensionPresent(device, "ALC_EXT_disconnect"))
      alcGetIntegerv(device, ALC_CONNECTED, 1, &isConnected);
    if (!isConnected) {
      LogWarning("The sound device is gone: the game plays on without sound until it is back");
      Close();
      return false;
    }
    alSourcePlayv(static_cast<ALsizei>(begun.size()), begun.data());
    begun.clear();
    for (auto& stream : streams)
      if (stream) stream->ReportDamage();
    return false;
  }

 private:
  using Time = std::chrono::steady_clock;

  void Open() {
    device = OpenDeviceQuietly();
    const ALCint wishes[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
    context = device ? alcCreateContext(device, wishes) : nullptr;
    if (!context || !alcMakeContextCurrent(context)) return Close();
    alDistanceModel(AL_NONE);  // loudness comes with each voice
    alListenerf(AL_GAIN, LOUDNESS);
    alGenSources(VOICES, sources);
  }

  void Close() {
    for (int voice = 0; voice < VOICES; ++voice) End(voice);
    alDeleteSources(VOICES, sources);
    for (auto& [clip, buffer] : shortSounds) alDeleteBuffers(1, &buffer);
    shortSounds.clear();
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(std::exchange(context, nullptr));
    if (device) alcCloseDevice(std::exchange(device, nullptr));
  }

  // A sound server that restarts is back after a moment.
  bool HasReturned() {
    if (Time::now() < nextTry) return false;
    nextTry = Time::now() + std::chrono::seconds(1);
    Open();
    return IsOpen();
  }

  // What is cut off ends with a click.
  void FadeOut() {
    if (!IsOpen()) return;
    constexpr int STEPS = 5;
    for (int left = STEPS - 1; left >= 0; --left) {
      alListenerf(AL_GAIN, LOUDNESS * static_cast<float>(left) / STEPS);
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    // The last of it still has to be mixed, and is then on its way to the device.
    std::this_thread::sleep_for(std::chrono::milliseconds(20) + Latency());
  }

  std::chrono::nanoseconds Latency() const {
    const auto get =
        reinterpret_cast<LPALCGETINTEGER64VSOFT>(alcGetProcAddress(device, "alcGetInteger64vSOFT"));
    ALCint64SOFT latency = 0;
    if (get) get(device, ALC_DEVICE_LATENCY_SOFT, 1, &latency);
    return std::chrono::nanoseconds(latency);
  }

  ALuint BufferOf(const SoundClip& clip) {
    ALuint& buffer = shortSounds[&clip];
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

  ALCdevice* device = nullptr;
  ALCcontext* context = nullptr;
  Time::time_point nextTry;
  ALuint sources[VOICES] = {};
  // Heard from the end of the frame on: each sound that begins in it may still turn the others down.
  std::vector<ALuint> begun;
  const SoundClip* clips[VOICES] = {};
  std::unique_ptr<Stream> streams[VOICES];
  std::map<const SoundClip*, ALuint> shortSounds;
};

}  // namespace

std::unique_ptr<SoundOutput> OpenSpeakers() {
  if (auto speakers = std::make_unique<Speakers>(); speakers->IsOpen()) return speakers;
  LogWarning("There is no sound device: the game plays without sound");
  return std::make_unique<SilentOutput>();
}

}  // namespace qv
