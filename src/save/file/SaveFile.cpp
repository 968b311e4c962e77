#include "save/file/SaveFile.h"

#include "platform/base/Log.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Durable.h"
#include "platform/storage/Files.h"

namespace qv::SaveGame {

namespace {
const std::string NEWEST_FILE = "";
const std::string PREVIOUS_FILE = ".previous";

// The checksum is the last member of the file's JSON object. It is ignored when the save is parsed.
const std::string CHECKSUM = ",\n\t\n\t\"checksum\":\"";
const std::string END = "\n}";

std::string WithChecksum(std::string text) {
  if (!text.ends_with(END)) return text;
  const std::string checksum = CHECKSUM + ToHex(HashOf(Hash::MD5, text)) + '"';
  return text.insert(text.size() - END.size(), checksum);
}

// A file without a checksum is valid: earlier versions of the game did not write one, and users can remove it
// when they edit a save.
bool HasWrongChecksum(const std::string& text) {
  const std::size_t begin = text.rfind(CHECKSUM);
  return begin != text.npos && text != WithChecksum(text.substr(0, begin) + END);
}

}  // namespace

std::string SaveFile::NameOf(const std::string& kind) const {
  return (std::filesystem::path(folder) / ("SaveGame" + kind + ".json")).string();
}

bool SaveFile::CanBeRead() const {
  std::error_code error;
  for (const std::string& kind : {NEWEST_FILE, PREVIOUS_FILE})
    if (Files::Data().Read(NameOf(kind), error) || error) break;
  return !error;
}

std::optional<std::string> SaveFile::ReadLastGood(const Check& isGood) {
  damaged.clear();
  std::optional<std::string> best;
  // First look for a file with a correct checksum. Only then accept one with a wrong checksum: a corrupted
  // save may lack a whole planet, while the previous save is usually only slightly older.
  for (const bool isFlawed : {false, true})
    for (const std::string& name : {NameOf(NEWEST_FILE), NameOf(PREVIOUS_FILE)}) {
      if (best && !isFlawed) continue;
      std::error_code error;
      std::optional<std::string> text = Files::Data().Read(name, error);
      if (error && !best) throw std::system_error(error, "Cannot read \"" + name + '"');
      if (!text || HasWrongChecksum(*text) != isFlawed) continue;
      if (!best && isGood(*text, name))
        best = std::move(text);
      else
        damaged.push_back(name);
    }
  QuarantineDamaged();
  return best;
}

std::error_code SaveFile::Write(const std::string& text) {
  if (!QuarantineDamaged()) return std::make_error_code(std::errc::io_error);
  return WriteDurably(Files::Data(), NameOf(NEWEST_FILE), WithChecksum(text), NameOf(PREVIOUS_FILE));
}

bool SaveFile::Delete() const {
  return Files::Data().Remove(NameOf(PREVIOUS_FILE)) && Files::Data().Remove(NameOf(NEWEST_FILE));
}

bool SaveFile::QuarantineDamaged() {
  std::erase_if(damaged, [this](const std::string& name) {
    std::string aside;
    for (int number = 1; aside.empty() || Files::Data().Exists(aside); ++number)
      aside = NameOf(Format(".damaged-{}", number));
    const bool isMoved = Files::Data().Move(name, aside);
    if (isMoved) LogWarning("[QVMemoryCard] {} is damaged, renamed it to {}", name, aside);
    return isMoved;
  });
  return damaged.empty();
}

}  // namespace qv::SaveGame
