#include "data/levels/GameLevels.h"

#include <nlohmann/json.hpp>

#include "data/levels/LevelDataController.h"

namespace qv {

namespace {

// The records of a chapter, or null.
const Json* ChapterOf(const Json& index, const std::string& chapter) {
  const auto chapters = index.find("chapter");
  if (chapters == index.end()) return nullptr;
  const auto found = chapters->find(chapter);
  return found == chapters->end() ? nullptr : &*found;
}

}  // namespace

GameLevels::GameLevels(World&) {}
GameLevels::~GameLevels() = default;

const Json& GameLevels::InPlay() {
  GameLevels& levels = Current();
  if (!levels.index) Replace(LevelDataController::GetChaptersObject());
  return *levels.index;
}

void GameLevels::Replace(Json index) {
  GameLevels& levels = Current();
  levels.index = std::make_unique<Json>(std::move(index));
  levels.newest.reset();
  levels.waiting.clear();
  ++levels.edition;
}

void GameLevels::Renew(Json newer, const ChapterTest& mayChange) {
  const Json old = InPlay();
  Replace(newer);
  GameLevels& levels = Current();
  levels.newest = std::make_unique<Json>(std::move(newer));
  for (const std::string& chapter : LevelDataController::GetChapterNames(*levels.newest)) {
    const Json* records = ChapterOf(old, chapter);
    if (!records || *records == *ChapterOf(*levels.newest, chapter) || mayChange(chapter)) continue;
    levels.waiting.insert(chapter);
    levels.Change(chapter, old);
  }
}

bool GameLevels::TakeChapter(const std::string& chapter) {
  GameLevels& levels = Current();
  if (levels.waiting.erase(chapter) == 0) return false;
  levels.Change(chapter, *levels.newest);
  return true;
}

Json GameLevels::Awaited(const std::string& chapter) {
  const GameLevels& levels = Current();
  return levels.waiting.contains(chapter) ? *ChapterOf(*levels.newest, chapter) : Json();
}

bool GameLevels::TakeBack(const std::string& chapter) {
  const Json own = LevelDataController::GetChaptersObject();
  const Json* present = ChapterOf(InPlay(), chapter);
  const Json* records = ChapterOf(own, chapter);
  if (!present || !records || *present == *records) return false;
  GameLevels& levels = Current();
  if (!levels.newest) levels.newest = std::make_unique<Json>(*levels.index);
  levels.waiting.insert(chapter);
  levels.Change(chapter, own);
  return true;
}

int GameLevels::NewestVersion() {
  const Json& inPlay = InPlay();
  return LevelDataController::Version(Current().newest ? *Current().newest : inPlay);
}

void GameLevels::Change(const std::string& chapter, const Json& source) {
  (*index)["chapter"][chapter] = *ChapterOf(source, chapter);
  (*index)["version"] = LevelDataController::Version(*newest) - (waiting.empty() ? 0 : 1);
  ++edition;
}

}  // namespace qv
