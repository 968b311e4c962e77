#include "levelflow/loading/LevelLayouts.h"

#include <algorithm>
#include <cctype>

#include "board/layout/LayoutBuilder.h"
#include "data/layout/BoardInfo.h"
#include "data/levels/Level.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/Template.h"
#include "platform/object/World.h"
#include "platform/storage/Files.h"
#include "platform/storage/Zip.h"

namespace qv {

namespace {

const std::string FOLDER = "Levels/";

}  // namespace

SceneObject* BuildLevelLayout(const std::string& chapter, const Level& level) {
  if (!Level::IsFileName(chapter) || !Level::IsFileName(level.description)) {
    LogError("A level cannot be called \"{}/{}\"", chapter, level.description);
    return nullptr;
  }
  const std::string name = chapter + "/" + level.description;
  const std::string text = Files::Data().Read(FOLDER + name + ".json").value_or("");
  if (text.empty()) {
    const SceneObject* builtIn = FindTemplate("templates/Game/Puzzles/Levels/" + name);
    if (!builtIn) LogError("There is no layout for the level {}", name);
    return builtIn ? &World::Current().Instantiate(*builtIn) : nullptr;
  }
  const auto layout = layout::LevelInfo::CreateLevelFromString(text, name);
  if (!layout) return nullptr;
  return layout::ToGameObject(*layout, level.description,
                              layout::CreatePrefabsFromNames(layout->GetRequiredPrefabs()));
}

bool UnpackLevelLayouts(const std::string& chapter) {
  if (Files::Data().FolderExists(FOLDER + chapter)) return true;
  // "Drennos Level 0" comes as drennosLevel0Levels.zip.
  std::string pack = chapter + "Levels.zip";
  std::erase(pack, ' ');
  pack.front() = static_cast<char>(std::tolower(static_cast<unsigned char>(pack.front())));
  const auto zip = Zip::Open(ReadContent("levels/" + pack).value_or(""), pack);
  return zip && zip->ExtractTo(Files::Data(), FOLDER + chapter);
}

}  // namespace qv
