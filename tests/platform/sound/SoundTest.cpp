/*
 * Checks sounds from the decoding of files up to the audio library. MakeFile encodes a hum in
 * memory, and the fixture's NewSource turns it into a clip and a source that plays it. Many tests
 * replace the output by a recording one and then read which clips began and with what gain,
 * direction and loop flag on each voice. Others look at the mixer, at loading and streaming, or
 * send sound through the real library into a file or to a server that does not answer.
 */
#include <arpa/inet.h>
#include <sys/socket.h>
#include <vorbis/vorbisenc.h>

#include <chrono>
#include <cstdlib>
#include <cstring>
#include <thread>

#include "platform/base/Worker.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/Resources.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"
#include "platform/sound/Sounds.h"
#include "support/TestWorld.h"

using namespace qv;

namespace {

// Samples per second of the generated files, so a hum of 12 seconds takes 96,000 samples.
constexpr int RATE = 8000;

// Returns an Ogg Vorbis file with a low hum of this length.
std::string MakeFile(float seconds) {
  // The objects build on each other: the state points to the info and the block to the state. They
  // are therefore cleared in the opposite order at the end.
  vorbis_info info;
  vorbis_info_init(&info);
  vorbis_encode_init_vbr(&info, 1, RATE, 0.1f);
  vorbis_comment comment;
  vorbis_comment_init(&comment);
  vorbis_dsp_state state;
  vorbis_analysis_init(&state, &info);
  vorbis_block block;
  vorbis_block_init(&state, &block);
  ogg_stream_state stream;
  ogg_stream_init(&stream, 1);

  std::string file;
  ogg_page page;
  // Copies the current page at once, because its header and body point into memory of the stream
  // that later calls reuse.
  auto write = [&] {
    file.append(reinterpret_cast<char*>(page.header), static_cast<std::size_t>(page.header_len));
    file.append(reinterpret_cast<char*>(page.body), static_cast<std::size_t>(page.body_len));
  };
  ogg_packet packets[3];
  vorbis_analysis_headerout(&state, &comment, &packets[0], &packets[1], &packets[2]);
  // The three header packets must precede the sound. Flushing them closes their page, so that the
  // sound starts on a new one, as Ogg Vorbis demands.
  for (ogg_packet& packet : packets) ogg_stream_packetin(&stream, &packet);
  while (ogg_stream_flush(&stream, &page)) write();

  int samples = static_cast<int>(seconds * RATE);
  float* buffer = vorbis_analysis_buffer(&state, samples)[0];
  // A step of 0.2 radians at 8000 samples per second gives a tone of about 255 Hz, at half of the
  // full amplitude.
  for (int i = 0; i < samples; ++i) buffer[i] = std::sin(static_cast<float>(i) * 0.2f) * 0.5f;
  vorbis_analysis_wrote(&state, samples);
  // Writing zero samples marks the end of the stream. Without it the encoder would keep waiting
  // for more and hold back the last blocks.
  vorbis_analysis_wrote(&state, 0);
  // Each block goes through the analysis and the bitrate management before its packets reach the
  // stream. Full pages are written on the way, and the flush after the loop writes the remainder.
  while (vorbis_analysis_blockout(&state, &block) == 1) {
    vorbis_analysis(&block, nullptr);
    vorbis_bitrate_addblock(&block);
    while (vorbis_bitrate_flushpacket(&state, packets)) ogg_stream_packetin(&stream, packets);
    while (ogg_stream_pageout(&stream, &page)) write();
  }
  while (ogg_stream_flush(&stream, &page)) write();

  ogg_stream_clear(&stream);
  vorbis_block_clear(&block);
  vorbis_dsp_clear(&state);
  vorbis_comment_clear(&comment);
  vorbis_info_clear(&info);
  return file;
}

class SoundTest : public TestWorld {
 protected:
  // The member sounds is initialised before this body runs, so the mixer is there to be loaded.
  SoundTest() { sounds.mixer.Load(MIXER, "a mixer"); }

  SoundSource& NewSource(const std::string& path, float seconds) {
    auto& source = world.NewObject("Source").Add<SoundSource>();
    auto& resources = Resources::All();
    // While a clip is loaded under this path, it is used again and the length passed here has no
    // effect. Tests that need two lengths must use two paths.
    if (!resources.IsLoaded<SoundClip>(path))
      resources.Add(path, SoundClip::FromFile(MakeFile(seconds), path));
    source.clip = resources.Find<SoundClip>(path);
    return source;
  }

  // Board lies within Effects, so a fader on Effects acts on it as well. Levels are in decibels:
  // -20 is a gain of 0.1.
  static constexpr const char* MIXER = R"({
    "groups": {"Master": {"Music": {}, "Effects": {"Board": {}}}},
    "snapshots": {"Default": {}, "Pause": {"Music": -20, "Board": -80}}})";

  Sounds& sounds = world.Get<Sounds>();
};

using Names = std::vector<std::string>;

}  // namespace

TEST_F(SoundTest, PlaysForItsLengthInRealTime) {
  SoundSource& source = NewSource("hum", 2);
  std::vector<bool> ends;
  source.onEnded.Subscribe(&source, [&](bool finished) { ends.push_back(finished); });
  // Game time stands still, yet the sound must run through its 2 seconds, so it has to follow real
  // time.
  world.clock.timeScale = 0;
  source.Play();
  StepSeconds(1.99f);
  EXPECT_TRUE(source.IsPlaying());
  // Allows 1.95 to 1.99, since the source may lag slightly behind the clock.
  EXPECT_NEAR(source.Time(), 1.97f, 0.02f);
  Step(3);
  EXPECT_FALSE(source.IsPlaying());

  // At double pitch the clip lasts 1 second. It is heard for 0.5 + 0.45 = 0.95 seconds, as the 5
  // seconds of the pause do not count, and so is still playing.
  source.pitch = 2;
  source.Play();
  StepSeconds(0.5f);
  source.Pause();
  StepSeconds(5);
  source.Resume();
  StepSeconds(0.45f);
  EXPECT_TRUE(source.IsPlaying());
  // Set with only 0.05 seconds left, so the flag must take effect on a sound that has already
  // begun.
  source.loop = true;
  StepSeconds(10);
  EXPECT_TRUE(source.IsPlaying());
  source.Stop();
  // The first sound ran to its end and reported true, the second was stopped and reported false.
  // Pausing and looping report nothing.
  EXPECT_EQ(ends, (std::vector<bool>{true, false}));
}

TEST_F(SoundTest, OnlyActiveObjectsPlay) {
  RecordingOutput& heard = sounds.Record();
  SoundSource& source = NewSource("hum", 2);
  source.Object().SetActive(false);
  source.Play();
  EXPECT_FALSE(source.IsPlaying());
  source.playsWhenEnabled = true;
  source.Object().SetActive(true);
  EXPECT_TRUE(source.IsPlaying());
  source.Object().Destroy();
  Step();
  // A single entry shows that the call to Play on the inactive object did not reach the output.
  // The sound that did got voice 1, which falls silent once its object is destroyed.
  EXPECT_EQ(heard.played, Names{"hum"});
  EXPECT_EQ(heard.voices[1].gain, 0);
}

TEST_F(SoundTest, SnapshotsBlendInRealTimeAndKeepFaders) {
  Mixer& mixer = sounds.mixer;
  world.clock.timeScale = 0;
  mixer.SetFader("Effects", Mixer::MUTED);
  EXPECT_TRUE(mixer.BlendTo("Pause", 1));
  EXPECT_EQ(mixer.Snapshot(), "Pause");
  StepSeconds(0.5f);
  // Halfway, Music is at -10 dB, a gain of about 0.32. The blend is thus linear in decibels; a
  // blend of the gains 1 and 0.1 would give 0.55.
  EXPECT_NEAR(mixer.Gain("Music"), std::pow(10, -10 / 20.0f), 0.02f);
  StepSeconds(0.6f);
  EXPECT_NEAR(mixer.Gain("Music"), 0.1f, 1e-4f);
  EXPECT_EQ(mixer.Gain("Board"), 0);
  mixer.BlendTo("Default", 0);
  EXPECT_EQ(mixer.Gain("Music"), 1);
  // The snapshot is back to Default, but the fader of Effects still mutes the group inside it.
  // Snapshots and faders are kept apart.
  EXPECT_EQ(mixer.Gain("Board"), 0);
  EXPECT_EQ(mixer.Fader("Effects"), Mixer::MUTED);
  // Board itself is at 0 dB again, so its gain is that of Effects: 10 to the power of -20/20, or
  // 0.1.
  mixer.SetFader("Effects", -20);
  EXPECT_NEAR(mixer.Gain("Board"), 0.1f, 1e-4f);

  ExpectError("\"the mixer\": the snapshot \"Pause\" uses the unknown group \"Musik\"");
  ExpectError("no snapshot \"Underwater\"");
  EXPECT_FALSE(
      mixer.Load(R"({"groups": {"Master": {}}, "snapshots": {"Pause": {"Musik": 0}}})", "the mixer"));
  EXPECT_FALSE(mixer.BlendTo("Underwater", 0));
  // The rejected text must leave the groups loaded before untouched.
  EXPECT_EQ(mixer.Groups(), (Names{"Master", "Music", "Effects", "Board"}));
}

TEST_F(SoundTest, PositionalSoundsDependOnDistanceAndDirection) {
  RecordingOutput& heard = sounds.Record();
  SoundSource& source = NewSource("hum", 2);
  source.inSpace = true;
  source.farDistance = 21;
  source.Place().SetPosition({11, 0, 0});
  auto& ear = world.NewObject("Ear").Add<SoundListener>();
  source.Play();
  // Distance 11 lies midway between 1, where the gain is full as checked below, and the far
  // distance of 21.
  EXPECT_NEAR(heard.voices[1].gain, 0.5f, 1e-4f);
  EXPECT_NEAR(heard.voices[1].direction.x, 1, 1e-4f);
  // The source is now 1 unit away along z, so the gain rises to 1 and the direction turns from x
  // to z. The change needs a step to reach the output.
  ear.Place().SetPosition({11, 0, -1});
  Step();
  EXPECT_NEAR(heard.voices[1].gain, 1, 1e-4f);
  EXPECT_NEAR(heard.voices[1].direction.z, 1, 1e-4f);
}

TEST_F(SoundTest, LoopsKeepTheirVoicesWhenTooManyPlay) {
  RecordingOutput& heard = sounds.Record();
  SoundSource& music = NewSource("music", 2);
  music.loop = true;
  music.Play();
  std::vector<SoundSource*> others;
  // With the music, there are six sounds more than voices, so some have to go without one.
  for (int i = 0; i < SoundOutput::VOICES + 5; ++i) {
    others.push_back(&NewSource("hum", 1));
    others.back()->Play();
  }
  Step();
  EXPECT_TRUE(others.front()->IsPlaying());
  // The music was played first and got voice 1. If a later hum had taken that voice, its loop flag
  // would be false.
  EXPECT_TRUE(heard.voices[1].loop);
  // The hums last 1 second and must end on time, whether or not they had a voice.
  StepSeconds(1.1f);
  EXPECT_FALSE(others.back()->IsPlaying());
}

TEST_F(SoundTest, LoopsResumeAfterDeviceReturns) {
  // Records like its base, notes where the latest sound began, and can report that the device is
  // back. The exchange in EachFrame clears isBack, so the return is reported for a single frame.
  struct Flickering : RecordingOutput {
    float from = 0;
    bool isBack = false;
    void Begin(int voice, const SoundClip& clip, float time, const VoiceSound& sound) override {
      RecordingOutput::Begin(voice, clip, from = time, sound);
    }
    bool EachFrame() override { return std::exchange(isBack, false); }
  };
  auto output = std::make_unique<Flickering>();
  // Taken before the pointer is moved away. The object stays at its address, but belongs to sounds
  // from then on.
  Flickering& heard = *output;
  sounds.SetOutput(std::move(output));
  SoundSource& music = NewSource("music", 9);
  music.loop = true;
  music.Play();
  NewSource("hum", 9).Play();
  StepSeconds(3);
  heard.isBack = true;
  Step(2);
  // Only the loop begins again, and near second 3, where it would be by now. The hum is not
  // repeated although its 9 seconds are not over.
  EXPECT_EQ(heard.played, (Names{"music", "hum", "music"}));
  EXPECT_NEAR(heard.from, 3, 0.05f);
}

TEST_F(SoundTest, RejectsDamagedFilesWithReason) {
  std::string file = MakeFile(1);
  ExpectError("\"text\": not an Ogg Vorbis file");
  ExpectError("\"short\": the file is incomplete");
  ExpectError("\"broken\": the file is damaged");
  EXPECT_FALSE(SoundClip::FromFile("text", "text"));
  EXPECT_FALSE(SoundClip::FromFile(file.substr(0, file.size() - 100), "short"));
  // One changed bit keeps the length but breaks the checksum of an Ogg page, which tells a damaged
  // file from a truncated one.
  file[file.size() - 50] = static_cast<char>(file[file.size() - 50] ^ 1);
  EXPECT_FALSE(SoundClip::FromFile(file, "broken"));
}

TEST_F(SoundTest, LoadsClipsInAdvance) {
  NewSource("hum", 1);
  EXPECT_TRUE(sounds.IsLoaded("hum"));
  auto found = sounds.Load({"hum"});
  auto missing = sounds.Load({"hum", "no/such/sound"});
  Step(3);
  EXPECT_TRUE(found->Succeeded());
  // One missing sound makes the whole request fail, but it still ends, so nobody waits for it
  // forever.
  EXPECT_TRUE(missing->IsOver() && !missing->Succeeded());
  EXPECT_FALSE(sounds.IsLoaded("no/such/sound"));
}

TEST_F(SoundTest, ShippedSoundsAreValid) {
  for (const std::string& file : ListContent("sounds")) {
    if (!file.ends_with(".ogg")) continue;
    EXPECT_TRUE(SoundClip::FromFile(*ReadContent(file), file));
  }
  Mixer mixer;
  EXPECT_TRUE(mixer.Load(*Files(ContentFile("")).Read("mixer.json"), "mixer.json"));
  EXPECT_EQ(mixer.Snapshot(), "Default");
}

TEST_F(SoundTest, StreamsMusicFromFile) {
  const std::string name = "sounds/music_hub.ogg", whole = *ReadContent(name);
  const auto samples = [](const SoundClip& clip, double from) {
    // A fresh decoder for each call keeps the positions of the two clips and of the two readings
    // independent.
    SoundDecoder decoder(clip);
    decoder.GoTo(from);
    std::vector<std::int16_t> read(20000);
    read.resize(decoder.Read(read.data(), read.size()));
    return read;
  };
  // The same sound in two ways: read from the disk in pieces, and decoded from bytes in memory.
  // Both must give identical samples, at the start as well as after a jump.
  const auto music = SoundClip::Load("music_hub"), kept = SoundClip::FromFile(whole, name);
  ASSERT_TRUE(music && music->IsLong());
  EXPECT_EQ(music->Length(), kept->Length());
  for (double second : {0.0, 30.5}) EXPECT_EQ(samples(*music, second), samples(*kept, second));

  // A damaged part is skipped, but a truncated file is rejected.
  Files folder(Files::Data().Folder() / "music");
  std::string scratched = whole;
  scratched[20000] = static_cast<char>(scratched[20000] ^ 1);
  folder.Write("sounds/scratched.ogg", scratched);
  folder.Write("sounds/cut.ogg", whole.substr(0, whole.size() - 100));
  Files::WaitUntilWritten();  // long sounds are read from the disk
  AddContentFolder(folder.Folder());
  ExpectError("\"sounds/cut.ogg\": the file is incomplete");
  const auto found = SoundClip::Load("scratched");
  ASSERT_TRUE(found);
  // Holds more than the whole clip: cutting Length() + 1 down to whole seconds still leaves at
  // least Length(). The factors are two channels and 44,100 samples per second.
  std::vector<std::int16_t> all(static_cast<std::size_t>(found->Length() + 1) * 2 * 44100);
  SoundDecoder decoder(*found);
  const std::size_t heard = decoder.Read(all.data(), all.size());
  decoder.ReportDamage();
  // The count covers both channels, hence the division by 2. The changed bit may cost less than 2
  // seconds of sound.
  EXPECT_GT(static_cast<float>(heard) / 2 / 44100, found->Length() - 2);
  EXPECT_EQ(log.back(), "The sound \"\" is partly damaged");
  EXPECT_FALSE(SoundClip::Load("cut"));
  RemoveContentFolder(folder.Folder());
}

// Uses the real audio library, with a device that writes its output to a file.
TEST_F(SoundTest, SpeakersPlayShortAndLongSounds) {
  const std::string folder = Files::Data().Folder().string();
  Files::Data().Write("device.conf", "sample-type = int16\n[wave]\nfile = " + folder + "/heard");
  Files::WaitUntilWritten();  // the library reads the file itself
  setenv("ALSOFT_CONF", (folder + "/device.conf").c_str(), true);
  setenv("ALSOFT_DRIVERS", "wave", true);
  std::size_t read = 100;  // skips the file's header
  // Looks only at samples added since the last call, because read keeps its place between calls.
  // The short sleep gives the library time to write more.
  const auto isHeard = [&] {
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    const std::string bytes = Files::Data().Read("heard").value_or("");
    std::int16_t loudest = 0;
    for (; read + sizeof(loudest) <= bytes.size(); read += sizeof(loudest)) {
      std::int16_t sample = 0;
      std::memcpy(&sample, &bytes[read], sizeof(sample));
      loudest = std::max(loudest, sample);
    }
    // The hum peaks at half of the full range, about 16,000 in 16 bits, so 3000 leaves a wide
    // margin above silence.
    return loudest > 3000;
  };
  sounds.SetOutput(OpenSpeakers());
  for (float length : {1, 12}) {
    SoundSource& source = NewSource(ToText(length), length);
    source.loop = true;
    source.Play();
    // Starting 0.1 seconds before the end makes the sound go round: what is heard after the
    // skipped part can only come from the next pass.
    for (float from : {0.0f, length - 0.1f}) {
      source.SetTime(from);
      // The position may now lie beyond the end of the file. isHeard then finds nothing until
      // enough has been written.
      read += 48000;  // skips a quarter of a second, in which the loop restarts
      EXPECT_TRUE(StepUntil(isHeard)) << length << " from " << from;
    }
    source.Stop();
  }
}

// Runs in a separate process, since it leaves a hanging thread behind.
TEST_F(SoundTest, DoesNotWaitForSoundServer) {
  const auto play = [&] {
    // A server that accepts every connection and never answers.
    sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof(place);
    const int server = socket(AF_INET, SOCK_STREAM, 0);
    // The port is still 0, so the system picks a free one, and getsockname reads it back for the
    // address below.
    bind(server, reinterpret_cast<sockaddr*>(&place), size);
    // Nothing calls accept. The system completes waiting connections by itself, so the client
    // connects and then gets no reply.
    listen(server, 5);
    getsockname(server, reinterpret_cast<sockaddr*>(&place), &size);
    setenv("ALSOFT_DRIVERS", "pulse", true);
    setenv("PULSE_SERVER", Format("tcp:127.0.0.1:{}", ntohs(place.sin_port)).c_str(), true);

    const auto begin = std::chrono::steady_clock::now();
    sounds.SetOutput(OpenSpeakers());
    NewSource("hum", 1).Play();
    Step(10);
    sounds.SetOutput(std::make_unique<SilentOutput>());
    const bool isSoon = std::chrono::steady_clock::now() - begin < std::chrono::seconds(10);
    // Leaves without running destructors or exit handlers, which might wait for the hanging
    // thread. Success needs both a quick return and a task that was really abandoned.
    std::_Exit(isSoon && Worker::HasAbandonedTasks() ? 0 : 1);
  };
  // In this style the child process starts the test program anew instead of going on from a fork,
  // which would copy only one of its threads.
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  EXPECT_EXIT(play(), testing::ExitedWithCode(0), "");
}
