#include "platform/sound/SoundClip.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstring>

#include "platform/base/Log.h"
#include "platform/content/ContentFolder.h"
#include "platform/storage/Files.h"

namespace qv {

namespace {

std::size_t ReadPart(void* target, std::size_t size, std::size_t count, void* source) {
  auto& cursor = *static_cast<SoundDecoder::Cursor*>(source);
  std::size_t bytes = std::min(size * count, cursor.content.size() - cursor.place);
  std::memcpy(target, cursor.content.data() + cursor.place, bytes);
  cursor.place += bytes;
  return size ? bytes / size : 0;
}

int Seek(void* source, ogg_int64_t offset, int from) {
  auto& cursor = *static_cast<SoundDecoder::Cursor*>(source);
  auto size = static_cast<ogg_int64_t>(cursor.content.size());
  if (from == SEEK_CUR) offset += static_cast<ogg_int64_t>(cursor.place);
  if (from == SEEK_END) offset += size;
  if (offset < 0 || offset > size) return -1;
  cursor.place = static_cast<std::size_t>(offset);
  return 0;
}

long Tell(void* source) { return static_cast<long>(static_cast<SoundDecoder::Cursor*>(source)->place); }

// The file is a chain of pages, each with a checksum; the last one says that it is the last. The decoder
// would play a broken chain without a word.
const char* FaultOf(const std::string& content) {
  ogg_sync_state pages;
  ogg_sync_init(&pages);
  constexpr std::size_t BITE = 16 * 1024;  // so that no music is copied whole
  ogg_page page;
  bool isWhole = false;
  int found = 0;
  for (std::size_t place = 0; place < content.size() && found == 0; place += BITE) {
    const std::size_t bytes = content.copy(ogg_sync_buffer(&pages, BITE), BITE, place);
    ogg_sync_wrote(&pages, static_cast<long>(bytes));
    while ((found = ogg_sync_pageout(&pages, &page)) > 0) isWhole = ogg_page_eos(&page);
  }
  ogg_sync_clear(&pages);
  if (found < 0) return "a part of it is damaged";
  return isWhole ? nullptr : "it breaks off";
}

}  // namespace

std::unique_ptr<SoundClip> SoundClip::FromFile(std::string content, const std::string& name) {
  auto clip = std::make_unique<SoundClip>();
  clip->content = std::move(content);
  SoundDecoder decoder(clip->content);
  const char* fault = decoder.IsOpen() ? FaultOf(clip->content) : "it is no Ogg Vorbis file";
  if (!fault && decoder.Channels() > 2) fault = "it has more than two channels";
  if (!fault && decoder.Length() <= 0) fault = "it is empty";
  if (fault) {
    LogError("Cannot load the sound \"{}\": {}", name, fault);
    return nullptr;
  }
  clip->length = static_cast<float>(decoder.Length());
  clip->channels = decoder.Channels();
  clip->rate = decoder.Rate();
  return clip;
}

std::unique_ptr<SoundClip> SoundClip::Load(const std::string& path) {
  const std::string name = "sounds/" + path + ".ogg";
  auto content = ReadContent(name);
  auto clip = content ? FromFile(std::move(*content), name) : nullptr;
  if (clip && clip->IsLong()) {
    clip->file = ContentFile(name);
    std::string().swap(clip->content);
  }
  return clip;
}

std::string SoundClip::Content() const {
  return file.empty() ? content : Files(file.parent_path()).Read(file.filename().string()).value_or("");
}

SoundDecoder::SoundDecoder(const std::string& content)
    : cursor{content}, file(std::make_unique<OggVorbis_File>()) {
  isOpen = ov_open_callbacks(&cursor, file.get(), nullptr, 0, {ReadPart, Seek, nullptr, Tell}) == 0;
}

SoundDecoder::~SoundDecoder() {
  if (isOpen) ov_clear(file.get());
}

int SoundDecoder::Channels() const { return ov_info(file.get(), -1)->channels; }
int SoundDecoder::Rate() const { return static_cast<int>(ov_info(file.get(), -1)->rate); }
double SoundDecoder::Length() const { return ov_time_total(file.get(), -1); }

void SoundDecoder::GoTo(double seconds) {
  if (isOpen) ov_time_seek(file.get(), std::clamp(seconds, 0.0, Length()));
}

std::size_t SoundDecoder::Read(std::int16_t* samples, std::size_t count) {
  constexpr int LITTLE_ENDIAN_ORDER = 0, BYTES = sizeof(std::int16_t), SIGNED = 1;
  std::size_t filled = 0;
  while (filled < count) {
    long bytes =
        ov_read(file.get(), reinterpret_cast<char*>(samples + filled),
                static_cast<int>((count - filled) * BYTES), LITTLE_ENDIAN_ORDER, BYTES, SIGNED, nullptr);
    if (bytes <= 0) break;
    filled += static_cast<std::size_t>(bytes) / BYTES;
  }
  return filled;
}

}  // namespace qv
