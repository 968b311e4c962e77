/*
 * Loads Ogg Vorbis sounds and decodes them into 16-bit samples. FromFile and Load both end in
 * Examine, which opens a decoder on the new clip, checks its pages and copies its properties, so a
 * clip that fails is never handed out. A clip has either its content in memory or a path on disk,
 * and Open hides the difference from the decoder and the page check. Each decoder opens the clip
 * anew, so it has its own position.
 */
#include "platform/sound/SoundClip.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <filesystem>

#include "platform/base/Log.h"
#include "platform/content/ContentFolder.h"

namespace qv {

namespace {

// Larger files are not kept in memory.
constexpr std::uintmax_t MAX_CACHED_BYTES = 128 * 1024;
// An Ogg page has at most 27 + 255 + 255 * 255 = 65307 bytes, so the last 64 KiB of a file hold
// its whole last page.
constexpr long MAX_PAGE_BYTES = 64 * 1024;

// Checks an Ogg file from the byte `from` to its end. Returns what is wrong with it, or null. An Ogg file is
// a sequence of pages. Each page has a checksum, and the last one is flagged as the end. The decoder doesn't
// report damaged or missing pages. `from` may be inside a page.
const char* ErrorOf(const SoundClip& clip, long from) {
  constexpr std::size_t BITE = 16 * 1024;
  std::FILE* file = clip.Open();
  if (!file) return "file not found";
  ogg_sync_state pages;
  ogg_sync_init(&pages);
  ogg_page page;
  bool isInsidePage = from > 0, isDamaged = false, isWhole = false;
  std::fseek(file, from, SEEK_SET);
  while (const std::size_t bytes = std::fread(ogg_sync_buffer(&pages, BITE), 1, BITE, file)) {
    ogg_sync_wrote(&pages, static_cast<long>(bytes));
    while (const int found = ogg_sync_pageout(&pages, &page)) {
      // A negative result means that bytes were skipped to find the next page. That is expected
      // once if reading began inside a page, and counts as damage otherwise.
      isDamaged |= found < 0 && !isInsidePage;
      // Overwritten by each result, so the last one decides. An end flag in the middle of the file
      // isn't enough.
      isWhole = found > 0 && ogg_page_eos(&page);
      isInsidePage = false;
    }
  }
  ogg_sync_clear(&pages);
  std::fclose(file);
  if (isDamaged) return "the file is damaged";
  return isWhole ? nullptr : "the file is incomplete";
}

}  // namespace

std::unique_ptr<SoundClip> SoundClip::FromFile(std::string content, const std::string& name) {
  auto clip = std::make_unique<SoundClip>();
  clip->content = std::make_shared<std::string>(std::move(content));
  return clip->Examine(name, 0) ? std::move(clip) : nullptr;
}

std::unique_ptr<SoundClip> SoundClip::Load(const std::string& path) {
  const std::string name = "sounds/" + path + ".ogg", file = ContentFile(name);
  std::error_code missing;
  const std::uintmax_t size = std::filesystem::file_size(file, missing);
  // A missing file isn't logged here, unlike an invalid one, so a caller that needs a message must
  // log it.
  if (missing) return nullptr;
  if (size <= MAX_CACHED_BYTES) {
    auto content = ReadContent(name);
    return content ? FromFile(std::move(*content), name) : nullptr;
  }
  auto clip = std::make_unique<SoundClip>();
  clip->file = file;
  // The size is above 128 KiB here, so the start can't be negative. A file of 200 KiB is checked
  // from byte 139264 on.
  return clip->Examine(name, static_cast<long>(size) - MAX_PAGE_BYTES) ? std::move(clip) : nullptr;
}

bool SoundClip::Examine(const std::string& name, long from) {
  SoundDecoder decoder(*this);
  // The order matters: the channels and the length can only be asked of an open decoder, so these
  // tests are skipped after a fault.
  const char* fault = decoder.IsOpen() ? ErrorOf(*this, from) : "not an Ogg Vorbis file";
  if (!fault && decoder.Channels() > 2) fault = "more than two channels are not supported";
  if (!fault && decoder.Length() <= 0) fault = "the file is empty";
  if (fault) {
    LogError("Cannot load the sound \"{}\": {}", name, fault);
    return false;
  }
  constexpr double LEVEL_OF_A_MATCH = -19;
  length = static_cast<float>(decoder.Length());
  // With LOOPSTART=441000 at 44100 samples per second, this is 10 seconds. A value outside the
  // clip becomes 0, because looping needs a part of the clip to repeat.
  loopStart = decoder.Comment("LOOPSTART", 0) / decoder.Rate();
  if (loopStart < 0 || loopStart >= decoder.Length()) loopStart = 0;
  // Turns decibels into a factor: LEVEL=-13 is 6 dB above the reference and gives about 2, and a
  // file without the comment gives 1.
  loudness =
      static_cast<float>(std::pow(10, (decoder.Comment("LEVEL", LEVEL_OF_A_MATCH) - LEVEL_OF_A_MATCH) / 20));
  channels = decoder.Channels();
  rate = decoder.Rate();
  return true;
}

std::FILE* SoundClip::Open() const {
  if (!file.empty()) return std::fopen(file.c_str(), "rbe");
  // The stream reads the string in place, so the content must outlive it.
  return fmemopen(const_cast<char*>(content->data()), content->size(), "rb");
}

SoundDecoder::SoundDecoder(const SoundClip& clip) : clip(clip), file(std::make_unique<OggVorbis_File>()) {
  std::FILE* source = clip.Open();
  isOpen = source && ov_open_callbacks(source, file.get(), nullptr, 0, OV_CALLBACKS_DEFAULT) == 0;
  // Once opened, the decoder owns the file and ov_clear closes it. After a failure it is still
  // ours to close.
  if (source && !isOpen) std::fclose(source);
}

SoundDecoder::~SoundDecoder() {
  if (isOpen) ov_clear(file.get());
}

int SoundDecoder::Channels() const { return ov_info(file.get(), -1)->channels; }
int SoundDecoder::Rate() const { return static_cast<int>(ov_info(file.get(), -1)->rate); }
double SoundDecoder::Length() const { return ov_time_total(file.get(), -1); }

double SoundDecoder::Comment(std::string_view name, double otherwise) const {
  const vorbis_comment& all = *ov_comment(file.get(), -1);
  for (int i = 0; i < all.comments; ++i) {
    const std::string_view comment(all.user_comments[i], static_cast<std::size_t>(all.comment_lengths[i]));
    // The equals sign must follow directly, so "LEVEL" doesn't match "LEVELS=3". Text that isn't a
    // number leaves the value unchanged, and of several matches the last number wins.
    if (comment.starts_with(name) && comment.substr(name.size()).starts_with('='))
      std::from_chars(comment.data() + name.size() + 1, comment.data() + comment.size(), otherwise);
  }
  return otherwise;
}

void SoundDecoder::GoTo(double seconds) {
  if (isOpen) ov_time_seek(file.get(), std::clamp(seconds, 0.0, Length()));
}

std::size_t SoundDecoder::Read(std::int16_t* samples, std::size_t count) {
  constexpr int LITTLE_ENDIAN_ORDER = 0, BYTES = sizeof(std::int16_t), SIGNED = 1;
  std::size_t filled = 0;
  while (filled < count) {
    // One call may return less than requested, so the loop goes on until the buffer is full.
    // Errors other than a hole end it like the end of the file.
    long bytes =
        ov_read(file.get(), reinterpret_cast<char*>(samples + filled),
                static_cast<int>((count - filled) * BYTES), LITTLE_ENDIAN_ORDER, BYTES, SIGNED, nullptr);
    if (bytes == OV_HOLE) {
      hasMetDamage = true;
      continue;
    }
    if (bytes <= 0) break;
    filled += static_cast<std::size_t>(bytes) / BYTES;
  }
  return filled;
}

void SoundDecoder::ReportDamage() {
  // Reading and clearing the flag in one step keeps damage that another thread meets meanwhile for
  // the next call.
  if (hasMetDamage.exchange(false)) LogWarning("The sound \"{}\" is partly damaged", clip.path);
}

}  // namespace qv
