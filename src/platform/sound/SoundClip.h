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

// A sound: an Ogg Vorbis file in content/sounds/, found as a resource by its path without the extension, such
// as "ui/click". Music is streamed from disk.
class SoundClip : public Resource {
 public:
  // Creates a clip from a file's content. If the content is invalid, logs the reason and returns null.
  static std::unique_ptr<SoundClip> FromFile(std::string content, const std::string& name);

  // Loads the clip with this path, or returns null. For large files such as music, only the beginning and the
  // end are checked.
  static std::unique_ptr<SoundClip> Load(const std::string& path);

  float Length() const { return length; }  // in seconds
  int Channels() const { return channels; }
  int Rate() const { return rate; }  // samples per second

  // The time in seconds to which the clip returns when it loops, because its beginning may be an intro that
  // is only played once. Read from the file's comment "LOOPSTART", which is in samples.
  double LoopStart() const { return loopStart; }

  // The loudness of this sound, relative to that of a match of three tiles. Read from the file's comment
  // "LEVEL", which is in decibels.
  float Loudness() const { return loudness; }

  // Whether the clip is decoded piece by piece while it plays, like music.
  bool IsLong() const { return length > LONG_SECONDS; }

  // The file's content, if it is kept in memory. All copies of a clip share this pointer, and no other clip
  // has the same one.
  const std::shared_ptr<const std::string>& Content() const { return content; }

  // Opens the clip's file, which the caller must close. Returns null if it no longer exists.
  std::FILE* Open() const;

 private:
  static constexpr float LONG_SECONDS = 10;

  // Checks the file from this byte on, and reads the clip's properties. If the file is invalid, logs the
  // reason and returns false.
  bool Examine(const std::string& name, long from);

  std::shared_ptr<const std::string> content = std::make_shared<std::string>();
  std::string file;  // the file's path, if the content isn't kept in memory
  float length = 0;
  double loopStart = 0;
  float loudness = 1;
  int channels = 0;
  int rate = 0;
};

// Decodes a sound into samples, starting at any point in time.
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

  // Returns the number from a comment of the file, such as "LEVEL=-19", or `otherwise` if there is none.
  double Comment(std::string_view name, double otherwise) const;

  void GoTo(double seconds);

  // Reads up to this many samples, with the channels interleaved, and returns how many there were, or 0 at
  // the end. Damaged parts are skipped. May be called on any thread.
  std::size_t Read(std::int16_t* samples, std::size_t count);

  // Logs a warning if damaged parts have been read since the last call.
  void ReportDamage();

 private:
  const SoundClip& clip;
  std::unique_ptr<OggVorbis_File> file;
  bool isOpen = false;
  std::atomic<bool> hasMetDamage = false;
};

}  // namespace qv
