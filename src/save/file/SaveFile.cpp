#include "save/file/SaveFile.h"

#include "platform/base/Log.h"
#include "platform/storage/Durable.h"
#include "platform/storage/Files.h"

namespace qv::SaveGame {

namespace {
const std::string NEWEST_FILE = "";
const std::string PREVIOUS_FILE = ".previous";
}  // namespace

std::string SaveFile::NameOf(const std::string& kind) const {
  return (std::filesystem::path(folder) / ("SaveGame" + kind + ".json")).string();
}

std::optional<std::string> SaveFile::ReadLastGood(const Check& isGood) {
  damaged.clear();
  std::optional<std::string> text;
  for (const std::string& name : {NameOf(NEWEST_FILE), NameOf(PREVIOUS_FILE)}) {
    if (!Files::Data().Exists(name)) continue;
    text = Files::Data().Read(name);
    if (text && isGood(*text, name)) break;
    text.reset();
    damaged.push_back(name);
  }
  SetDamagedAside();
  return text;
}

bool SaveFile::Write(const std::string& text) {
  return SetDamagedAside() && WriteDurably(Files::Data(), NameOf(NEWEST_FILE), text, NameOf(PREVIOUS_FILE));
}

bool SaveFile::Delete() const {
  return Files::Data().Remove(NameOf(PREVIOUS_FILE)) && Files::Data().Remove(NameOf(NEWEST_FILE));
}

bool SaveFile::SetDamagedAside() {
  std::erase_if(damaged, [this](const std::string& name) {
    std::string aside;
    for (int number = 1; aside.empty() || Files::Data().Exists(aside); ++number)
      aside = NameOf(Format(".damaged-{}", number));
    const bool isMoved = Files::Data().Move(name, aside);
    if (isMoved) LogWarning("[QVMemoryCard] {} is set aside as {}", name, aside);
    return isMoved;
  });
  return damaged.empty();
}

}  // namespace qv::SaveGame
