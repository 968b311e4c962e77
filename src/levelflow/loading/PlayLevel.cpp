#include "levelflow/loading/PlayLevel.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/BlackBoard.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "levelflow/loading/LevelLayouts.h"

namespace qv {

void PlayLevel(std::string chapter, int number) {
  const Json& index = GameLevels::InPlay();
  const std::vector<std::string> chapters = LevelDataController::GetChapterNames(index);
  auto place = std::find(chapters.begin(), chapters.end(), chapter);
  if (place != chapters.end() && number > LevelDataController::GetCoreLevelsCount(index, chapter)) {
    chapter = ++place == chapters.end() ? chapters.front() : *place;
    number = 1;
  }
  UnpackLevelLayouts(chapter);
  BlackBoard& board = *BlackBoard::Instance();
  board.SetLevel(std::nullopt);
  board.chapterName = chapter;
  board.levelNumber = number;
  board.GetWorld().LoadScene("3_Game");
}

}  // namespace qv
