/*
 * Finds, builds, checks and unpacks the layouts of levels. A file with content in the data folder
 * takes precedence over a template, and building and damage checks both use FindBuiltInLayout to
 * apply that rule. If a file turns out not to be JSON, the levels of the whole chapter are
 * discarded through LevelPacks. UnpackLevelLayouts fills the folder from a zip and remembers the
 * hash of that zip in the preferences, to recognise later whether the folder is up to date.
 */
#include "levelflow/loading/LevelLayouts.h"

#include <algorithm>
#include <cctype>
#include <nlohmann/json.hpp>

#include "app/updates/LevelPacks.h"
#include "board/layout/LayoutBuilder.h"
#include "data/layout/BoardInfo.h"
#include "data/levels/Level.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/Template.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/Reading.h"
#include "platform/object/World.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Files.h"
#include "platform/storage/Preferences.h"
#include "platform/storage/Zip.h"

namespace qv {

namespace {

const std::string FOLDER = "Levels/";

}  // namespace

const SceneObject* FindBuiltInLayout(const std::string& chapter, const Level& level) {
  const std::string name = chapter + "/" + level.description;
  // Both names become part of a path, so they are checked before the file is looked up. A file of
  // size 0 doesn't hide the template.
  const bool mayBeBuiltIn = Level::IsFileName(chapter) && Level::IsFileName(level.description) &&
                            Files::Data().Size(FOLDER + name + ".json") == 0;
  return mayBeBuiltIn ? FindTemplate("templates/Game/Puzzles/Levels/" + name) : nullptr;
}

SceneObject* BuildLevelLayout(const std::string& chapter, const Level& level, bool isActive) {
  if (!Level::IsFileName(chapter) || !Level::IsFileName(level.description)) {
    LogError("Invalid level name \"{}/{}\"", chapter, level.description);
    return nullptr;
  }
  const std::string name = chapter + "/" + level.description;
  // A missing file and an empty one both give an empty text here and fall back to the template.
  const std::string text = Files::Data().Read(FOLDER + name + ".json").value_or("");
  if (text.empty()) {
    const SceneObject* builtIn = FindBuiltInLayout(chapter, level);
    if (!builtIn) LogError("Missing layout for the level {}", name);
    return builtIn ? &World::Current().Instantiate(*builtIn) : nullptr;
  }
  const auto layout = layout::LevelInfo::CreateLevelFromString(text, name);
  if (!layout) {
    // Only text that can't be parsed as JSON discards the chapter. Well-formed JSON that isn't a
    // valid layout just returns null.
    if (ParseJsonOrNull(text).is_null()) LevelPacks::DiscardLevels(chapter);
    return nullptr;
  }
  return layout::ToGameObject(*layout, level.description,
                              layout::CreatePrefabsFromNames(layout->GetRequiredPrefabs()), isActive);
}

void DiscardDamagedLayouts(const std::string& chapter, const Level& level) {
  const std::string name = FOLDER + chapter + "/" + level.description + ".json";
  // Unlike in BuildLevelLayout, a missing file must be told apart from an empty one, because a
  // missing file isn't damage.
  const std::optional<std::string> text = Files::Data().Read(name);
  // A power cut can leave an empty file, which counts as damaged.
  if (!text || FindBuiltInLayout(chapter, level)) return;
  Json layout;
  Reading reading(name);
  if (!ParseJson(*text, layout, reading)) LevelPacks::DiscardLevels(chapter);
}

bool UnpackLevelLayouts(const std::string& chapter) {
  // The file for "Drennos Level 0" is called drennosLevel0Levels.zip.
  std::string pack = chapter + "Levels.zip";
  std::erase(pack, ' ');
  // The suffix guarantees a first character, even for an empty chapter. The cast is needed because
  // tolower is undefined for negative char values.
  pack.front() = static_cast<char>(std::tolower(static_cast<unsigned char>(pack.front())));
  const std::string bytes = ReadContent("levels/" + pack).value_or("");

  // Replace layouts that were unpacked by an older version of the game, but keep downloaded ones.
  const std::string unpacked = "UNPACKED_" + pack;
  // Any change to the zip's bytes changes the hash, so no separate version number is needed.
  const std::string hash = ToHex(HashOf(Hash::SHA256, bytes));
  Preferences& preferences = Preferences::All();
  // Without a stored hash, an existing folder wasn't recorded as unpacked here, so it is treated
  // as downloaded and kept.
  const bool isDownloaded = !preferences.Exists(unpacked);
  if (Files::Data().FolderExists(FOLDER + chapter) && (isDownloaded || preferences.GetText(unpacked) == hash))
    return true;

  const auto zip = Zip::Open(bytes, pack);
  if (!zip || !zip->ExtractTo(Files::Data(), FOLDER + chapter)) return false;
  // Store the hash only after the extraction has succeeded, or a failed one would pass as up to
  // date.
  preferences.SetText(unpacked, hash);
  preferences.Save();
  return true;
}

}  // namespace qv
