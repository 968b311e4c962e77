#pragma once

#include <atomic>
#include <cstdint>
#include <cstdio>
#include <memory>
#include <string>
#include <string_view>

#include "platform/content/Resource.h"

struct OggVorbis_File;

namespace qv {

// A sound of the game: an Ogg Vorbis file of content/sounds/, found as a resource by its path without the
// ending, such as "ui/click". Music stays on the disk, and is read from there while it plays.
class SoundClip : public Resource {
 public:
  // Makes a clip of a file's content, or logs what is wrong with it and returns null.
  static std::unique_ptr<SoundClip> FromFile(std::string content, const std::string& name);

  // The clip of this path, or null. Of music only the two ends are looked at.
  static std::unique_ptr<SoundClip> Load(const std::string& path);

  float Length() const { return length; }  // in seconds
  int Channels() const { return channels; }
  int Rate() const { return rate; }  // samples a second

  // A piece may begin with something that is heard once: when it loops, it goes back to this second. It
  // stands in the file's comment "LOOPSTART", in samples.
  double LoopStart() const { return loopStart; }

  // How much of a crowd this sound is, where a match of three tiles is 1. That comes from the comment
  // "LEVEL", in decibels.
  float Loudness() const { return loudness; }

  // Music and other long sounds are decoded while they play, a piece at a time.
  bool IsLong() const { return length > LONG_SECONDS; }

  // What is kept of it in memory. All copies of a clip share it, and no other has the same.
  const std::shared_ptr<const std::string>& Content() const { return content; }

  // Its file from the beginning, to be closed by the caller. Null if it has gone meanwhile.
  std::FILE* Open() const;

 private:
  static constexpr float LONG_SECONDS = 10;

  // Looks for faults from this byte of the file on, and takes over how it sounds. Logs what is wrong.
  bool Examine(const std::string& name, long from);

  std::shared_ptr<const std::string> content = std::make_shared<std::string>();
  std::string file;  // in place of the content
  float length = 0;
  double loopStart = 0;
  float loudness = 1;
  int channels = 0;
  int rate = 0;
};

// Turns a sound into samples, from the beginning or from any other moment on.
class SoundDecoder {
 public:
  // The clip must outlive the decoder.
  explicit SoundDecoder(const SoundClip& clip);
  ~SoundDecoder();
  SoundDecoder(const SoundDecoder&) = delete;
  SoundDecoder& operator=(const SoundDecoder&) = delete;

  bool IsOpen() const { return isOpen; }
  int Channels() const;
  int Rate() const;
  double Length() const;

  // The number in a comment of the file, such as "LEVEL=-19", or else this.
  double Comment(std::string_view name, double otherwise) const;

  void GoTo(double seconds);

  // Fills in up to this many samples, one channel's after the other's, and returns how many there were. 0 at
  // the end. Damaged places are left out. Any thread may read.
  std::size_t Read(std::int16_t* samples, std::size_t count);

  // Tells the log of damaged places that were read since the last call.
  void ReportDamage();

 private:
  const SoundClip& clip;
  std::unique_ptr<OggVorbis_File> file;
  bool isOpen = false;
  std::atomic<bool> hasMetDamage = false;
};

}  // namespace qv
