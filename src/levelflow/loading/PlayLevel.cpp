/*
 * Writes the chosen chapter and level number to the shared BlackBoard, from which the level loader
 * reads them, and can load the game scene straight afterwards. The choice must be complete before
 * that scene loads.
 */
#include "levelflow/loading/PlayLevel.h"

#include "app/QVManager.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "levelflow/loading/LevelLayouts.h"
#include "platform/storage/Preferences.h"

namespace qv {

void ChooseLevel(const std::string& chapter, int number) {
  // Layouts stored by the content updater may be newer than the built-in ones.
  const bool isStored =
      QVManager::IsReady() && Preferences::All().GetInt(chapter + GameNames::LEVELS_POSTFIX) > 0;
  if (!isStored) UnpackLevelLayouts(chapter);
  BlackBoard& board = *BlackBoard::Instance();
  // Clear the previous level, so that QVLevelLoader::FindLevel looks up the new one.
  board.SetLevel(std::nullopt);
  board.chapterName = chapter;
  board.levelNumber = number;
  board.levelNumberToStart = DataConf::active.progression.GetNodeNumberToStart(chapter);
}

void PlayLevel(const std::string& chapter, int number) {
  ChooseLevel(chapter, number);
  BlackBoard::Instance()->GetWorld().LoadScene(GameNames::GAME_SCENE);
}

}  // namespace qv
