#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>

#include "platform/content/Resource.h"

struct OggVorbis_File;

namespace qv {

// A sound of the game: an Ogg Vorbis file of content/sounds/, found as a resource by its path without the
// ending, such as "ui/click".
class SoundClip : public Resource {
 public:
  // Makes a clip of a file's content, or logs what is wrong with it and returns null.
  static std::unique_ptr<SoundClip> FromFile(std::string content, const std::string& name);

  // The clip of this path, or null. A long one leaves its content on the disk until it is played.
  static std::unique_ptr<SoundClip> Load(const std::string& path);

  float Length() const { return length; }  // in seconds
  int Channels() const { return channels; }
  int Rate() const { return rate; }  // samples a second

  // Music and other long sounds are decoded while they play, a piece at a time.
  bool IsLong() const { return length > LONG_SECONDS; }

  // Empty if its file has gone meanwhile.
  std::string Content() const;

 private:
  static constexpr float LONG_SECONDS = 10;

  std::string content;
  std::filesystem::path file;  // in place of the content
  float length = 0;
  int channels = 0;
  int rate = 0;
};

// Turns the file of a sound into samples, from the beginning or from any other moment on.
class SoundDecoder {
 public:
  // The content must outlive the decoder.
  explicit SoundDecoder(const std::string& content);
  ~SoundDecoder();
  SoundDecoder(const SoundDecoder&) = delete;
  SoundDecoder& operator=(const SoundDecoder&) = delete;

  bool IsOpen() const { return isOpen; }
  int Channels() const;
  int Rate() const;
  double Length() const;

  void GoTo(double seconds);

  // Fills in up to this many samples, one channel's after the other's, and returns how many there were. 0 at
  // the end.
  std::size_t Read(std::int16_t* samples, std::size_t count);

  // Where it stands in the content; the library reads through this.
  struct Cursor {
    const std::string& content;
    std::size_t place = 0;
  };

 private:
  Cursor cursor;
  std::unique_ptr<OggVorbis_File> file;
  bool isOpen = false;
};

}  // namespace qv
