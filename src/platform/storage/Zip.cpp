/*
 * Reads ZIP archives from memory and builds new ones in memory, using libzip. An opened archive
 * shares ownership of its bytes, because libzip reads them in place whenever an entry is needed.
 * Reading one entry by name and unpacking a whole archive both go through ReadAt, which applies
 * the size limits while it unpacks. Unpacking also checks where each entry would land and gives it
 * only what is left of the total size. The writer just collects names and contents until Finish
 * packs them all at once.
 */
#include "platform/storage/Zip.h"

#include <sys/stat.h>
#include <zip.h>

#include <algorithm>

#include "platform/base/Log.h"

namespace qv {

namespace {

// Deflate levels run from 1, the fastest, to 9, the smallest.
constexpr int COMPRESSION_LEVEL = 3;

// libzip can't create empty archives, although they are valid.
constexpr std::string_view EMPTY_ARCHIVE("PK\5\6\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0\0", 22);

}  // namespace

std::optional<Zip> Zip::Open(std::string bytes, std::string name, std::string password) {
  // libzip doesn't copy this buffer, so it must stay at the same address for as long as the
  // archive is open.
  auto kept = std::make_shared<const std::string>(std::move(bytes));
  zip_error_t error;
  zip_error_init(&error);
  zip_source_t* source = zip_source_buffer_create(kept->data(), kept->size(), 0, &error);
  zip_t* archive = source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr;
  if (!archive) {
    LogError("Cannot open the archive \"{}\": {}", name, zip_error_strerror(&error));
    // The archive takes over the source only if opening succeeds, so after a failure it must be
    // freed here.
    if (source) zip_source_free(source);
  }
  zip_error_fini(&error);
  if (!archive) return std::nullopt;
  if (!password.empty()) zip_set_default_password(archive, password.c_str());

  Zip opened;
  opened.name = std::move(name);
  // The deleter holds a copy of the pointer to the bytes, so they outlive the archive. Discarding
  // closes it without writing anything.
  opened.archive.reset(archive, [kept](zip_t* closing) { zip_discard(closing); });
  return opened;
}

std::optional<Zip> Zip::OpenFile(const Files& files, std::string_view fileName, std::string password) {
  auto bytes = files.Read(fileName);
  if (bytes) return Open(std::move(*bytes), std::string(fileName), std::move(password));
  LogError("Cannot open the archive \"{}\": file not found", fileName);
  return std::nullopt;
}

std::string Zip::NameAt(std::uint64_t index) const {
  const char* entry = zip_get_name(archive.get(), index, ZIP_FL_ENC_GUESS);
  return entry ? entry : "";
}

std::vector<std::string> Zip::Entries() const {
  std::vector<std::string> names;
  zip_int64_t count = zip_get_num_entries(archive.get(), 0);
  for (zip_int64_t i = 0; i < count; ++i) {
    std::string entry = NameAt(static_cast<std::uint64_t>(i));
    // Names that end in a slash stand for folders and have no content to read.
    if (!entry.empty() && !entry.ends_with('/')) names.push_back(std::move(entry));
  }
  return names;
}

bool Zip::Contains(std::string_view entry) const {
  return zip_name_locate(archive.get(), std::string(entry).c_str(), 0) >= 0;
}

void Zip::Refuse(std::string_view entry, std::string_view reason) const {
  LogError("Cannot extract \"{}\" from the archive \"{}\": {}", entry, name, reason);
}

std::optional<std::string> Zip::Read(std::string_view entry) const {
  zip_int64_t index = zip_name_locate(archive.get(), std::string(entry).c_str(), 0);
  if (index >= 0) return ReadAt(static_cast<std::uint64_t>(index), limits.entryBytes);
  Refuse(entry, "entry not found");
  return std::nullopt;
}

std::optional<std::string> Zip::ReadAt(std::uint64_t index, std::uint64_t maxBytes) const {
  std::string entry = NameAt(index);
  auto refused = [&](std::string_view reason) {
    Refuse(entry, reason);
    return std::nullopt;
  };

  zip_stat_t about;
  if (zip_stat_index(archive.get(), index, 0, &about) != 0) return refused("the entry is damaged");
  // The caller's limit can only tighten the limit for one entry: with 10 bytes left and 100
  // allowed, 10 counts.
  std::uint64_t most = std::min(maxBytes, limits.entryBytes);
  // Tiny entries may compress extremely well, so the ratio only matters above a minimum size. With
  // a ratio of 100 and a minimum of 1000, an entry of 5 packed bytes may grow to 1000 bytes, not
  // just 500.
  std::uint64_t plausible = std::max(about.comp_size * limits.ratio, limits.ratioCountsFrom);

  std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(archive.get(), index, 0),
                                                         zip_fclose);
  if (!file) return refused(zip_strerror(archive.get()));

  // The size that the archive states may be false, so count the unpacked bytes.
  std::string content;
  char part[64 << 10];
  while (true) {
    zip_int64_t size = zip_fread(file.get(), part, sizeof(part));
    if (size < 0) return refused(zip_file_strerror(file.get()));
    if (size == 0) return content;
    content.append(part, static_cast<std::size_t>(size));
    // Checking after each part means that at most 64 KiB too much is unpacked before an entry is
    // refused. An entry of exactly the allowed size passes.
    if (content.size() > most) return refused("the entry is too large");
    if (content.size() > plausible) return refused("the compression ratio is too high");
  }
}

bool Zip::IsLink(std::uint64_t index) const {
  zip_uint8_t system = 0;
  zip_uint32_t attributes = 0;
  zip_file_get_external_attributes(archive.get(), index, 0, &system, &attributes);
  // Archives made on Unix keep the file mode in the upper 16 bits, so 0120777 there marks a link.
  // If the attributes can't be read, both values stay 0 and the entry doesn't count as a link.
  return system == ZIP_OPSYS_UNIX && S_ISLNK(attributes >> 16);
}

bool Zip::ExtractTo(const Files& files, std::string_view folderName) const {
  if (!ExtractQuicklyTo(files, folderName)) return false;
  // The path exists, because the extraction above fails without it. One flush at the end covers
  // all the files.
  Files(*files.PathOf(folderName)).FlushAll();
  return true;
}

// Entries with a forbidden path and links are skipped without making the result false. An entry
// that can't be read or written ends the extraction, and the files written before it stay.
bool Zip::ExtractQuicklyTo(const Files& files, std::string_view folderName) const {
  auto folder = files.PathOf(folderName);
  if (!folder) {
    LogError("Cannot extract the archive \"{}\" to \"{}\": the path is outside the allowed folder", name,
             folderName);
    return false;
  }
  Files target(*folder);
  std::uint64_t left = limits.totalBytes;
  // A count of -1 would turn into a huge number when converted to unsigned.
  auto count = static_cast<std::uint64_t>(std::max<zip_int64_t>(0, zip_get_num_entries(archive.get(), 0)));
  for (std::uint64_t i = 0; i < count; ++i) {
    std::string entry = NameAt(i);
    if (entry.ends_with('/')) continue;
    if (entry.starts_with('/') || !target.PathOf(entry) || target.PathOf(entry) == folder) {
      Refuse(entry, "the path is outside the allowed folder");
      continue;
    }
    if (IsLink(i)) {
      Refuse(entry, "links are not allowed");
      continue;
    }
    auto content = ReadAt(i, left);
    if (!content || !target.WriteQuickly(entry, *content)) return false;
    // This can't drop below zero, because ReadAt refuses anything larger than what is left. After
    // 30 of 100 bytes, the next entry may have at most 70.
    left -= content->size();
  }
  return true;
}

void ZipWriter::Add(std::string entry, std::string content, std::time_t changedAt) {
  // A time of 0 means that the time is unknown, and the current time is used.
  entries.push_back({std::move(entry), std::move(content), changedAt ? changedAt : std::time(nullptr)});
}

void ZipWriter::AddFolder(const Files& files, std::string_view folderName) {
  auto folder = files.PathOf(folderName);
  if (!folder) return LogError("Cannot pack \"{}\": the path is outside the allowed folder", folderName);
  Files source(*folder);
  for (const std::string& file : source.List())
    if (auto content = source.Read(file)) Add(file, std::move(*content), source.ChangedAt(file));
}

std::optional<std::string> ZipWriter::Finish() {
  if (entries.empty()) return std::string(EMPTY_ARCHIVE);
  zip_error_t error;
  zip_error_init(&error);
  zip_source_t* result = zip_source_buffer_create(nullptr, 0, 0, &error);
  zip_source_keep(result);  // closing the archive releases one reference, but the bytes are read after that
  zip_t* archive = zip_open_from_source(result, ZIP_CREATE | ZIP_TRUNCATE, &error);
  bool works = archive != nullptr;
  for (const Entry& entry : entries) {
    if (!works) break;
    // The content isn't copied, and libzip reads it only in zip_close, so the entries must not
    // change until then.
    zip_source_t* source = zip_source_buffer(archive, entry.content.data(), entry.content.size(), 0);
    zip_int64_t index = zip_file_add(archive, entry.name.c_str(), source, ZIP_FL_ENC_UTF_8);
    works = index >= 0;
    if (!works) {
      // The archive owns the source only once it has been added.
      zip_source_free(source);
      break;
    }
    auto place = static_cast<zip_uint64_t>(index);
    zip_set_file_compression(archive, place, ZIP_CM_DEFLATE, COMPRESSION_LEVEL);
    zip_file_set_mtime(archive, place, entry.changedAt, 0);
    if (!password.empty())
      works = zip_file_set_encryption(archive, place, ZIP_EM_AES_256, password.c_str()) == 0;
  }
  // A successful zip_close frees the archive, so it must not be used afterwards. A failed one
  // leaves it open, and it has to be discarded.
  if (!works || zip_close(archive) != 0) {
    LogError("Cannot create an archive: {}", archive ? zip_strerror(archive) : zip_error_strerror(&error));
    if (archive) zip_discard(archive);
    zip_source_free(result);
    return std::nullopt;
  }

  std::string bytes;
  zip_stat_t about;
  if (zip_source_stat(result, &about) == 0 && zip_source_open(result) == 0) {
    bytes.resize(about.size);
    zip_source_read(result, bytes.data(), bytes.size());
    zip_source_close(result);
  }
  zip_source_free(result);
  return bytes;
}

}  // namespace qv
