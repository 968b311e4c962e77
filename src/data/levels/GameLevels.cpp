/*
 * Keeps the active levels index and, during an update, the newest one beside it. UpdateTo switches
 * to the newer index but puts back the old records of chapters that may not change yet, and
 * ActivateChapter later brings in the records that match a chapter's boards. Both finish with
 * Change, which needs index and newest to be set and waiting to be up to date.
 */
#include "data/levels/GameLevels.h"

#include <nlohmann/json.hpp>

#include "data/levels/LevelDataController.h"

namespace qv {

GameLevels::GameLevels(World&) {}
GameLevels::~GameLevels() = default;

const Json& GameLevels::Active() {
  GameLevels& levels = Current();
  if (!levels.index) Replace(LevelDataController::GetChaptersObject());
  return *levels.index;
}

void GameLevels::Replace(Json index) {
  GameLevels& levels = Current();
  levels.index = std::make_unique<Json>(std::move(index));
  levels.newest.reset();
  levels.waiting.clear();
  ++levels.revision;
}

void GameLevels::UpdateTo(Json newer, const ChapterTest& mayChange) {
  // This must be a copy, since Replace destroys the index that Active refers to.
  const Json old = Active();
  Replace(newer);
  GameLevels& levels = Current();
  levels.newest = std::make_unique<Json>(std::move(newer));
  for (const std::string& chapter : LevelDataController::GetChapterNames(*levels.newest)) {
    const Json* records = LevelDataController::ChapterOf(old, chapter);
    // A chapter without old records is new and takes effect at once.
    if (!records || *records == *LevelDataController::ChapterOf(*levels.newest, chapter) ||
        mayChange(chapter))
      continue;
    levels.waiting.insert(chapter);
    levels.Change(chapter, old);
  }
}

bool GameLevels::ActivateChapter(const std::string& chapter, const Json& source) {
  const Json* present = LevelDataController::ChapterOf(Active(), chapter);
  const Json* records = LevelDataController::ChapterOf(source, chapter);
  GameLevels& levels = Current();
  // A waiting chapter goes on even if its records are unchanged, since its arrival can end the
  // wait and raise the version.
  if (!present || !records || (*present == *records && !levels.waiting.contains(chapter))) return false;
  // Copied before Change modifies the active index, so that the newest records are not lost.
  if (!levels.newest) levels.newest = std::make_unique<Json>(*levels.index);
  if (*records == *LevelDataController::ChapterOf(*levels.newest, chapter))
    levels.waiting.erase(chapter);
  else
    levels.waiting.insert(chapter);
  levels.Change(chapter, source);
  return true;
}

const Json& GameLevels::Newest() {
  const Json& active = Active();
  return Current().newest ? *Current().newest : active;
}

// While chapters are waiting, the version stays one below the newest: 11 instead of 12, until the
// last one arrives.
void GameLevels::Change(const std::string& chapter, const Json& source) {
  (*index)["chapter"][chapter] = *LevelDataController::ChapterOf(source, chapter);
  (*index)["version"] = LevelDataController::Version(*newest) - (waiting.empty() ? 0 : 1);
  ++revision;
}

}  // namespace qv
