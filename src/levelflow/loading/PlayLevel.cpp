#include "levelflow/loading/PlayLevel.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "app/QVManager.h"
#include "data/BlackBoard.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "levelflow/loading/LevelLayouts.h"
#include "platform/storage/Preferences.h"

namespace qv {

void PlayLevel(std::string chapter, int number) {
  const Json& index = GameLevels::InPlay();
  const std::vector<std::string> chapters = LevelDataController::GetChapterNames(index);
  auto place = std::find(chapters.begin(), chapters.end(), chapter);
  if (place != chapters.end() && number > LevelDataController::GetCoreLevelsCount(index, chapter)) {
    chapter = ++place == chapters.end() ? chapters.front() : *place;
    number = 1;
  }
  // What the content updater has stored may be newer than what comes with the game.
  const bool isStored =
      QVManager::IsReady() && Preferences::All().GetInt(chapter + GameNames::LEVELS_POSTFIX) > 0;
  if (!isStored) UnpackLevelLayouts(chapter);
  BlackBoard& board = *BlackBoard::Instance();
  board.SetLevel(std::nullopt);
  board.chapterName = chapter;
  board.levelNumber = number;
  board.GetWorld().LoadScene("3_Game");
}

}  // namespace qv
