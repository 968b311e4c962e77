/*
 * Looks up the planet, robot and displayed number of the level in play from the save, the
 * blackboard and the configuration.
 */
#include "levelflow/ChapterInPlay.h"

#include <algorithm>

#include "app/PlayerSave.h"
#include "core/GameNames.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"

namespace qv {

std::string ChapterInPlay() {
  return PlayerSave::IsLoaded() ? PlayerSave::Card().user.GetCurrentMap()
                                : BlackBoard::Instance()->chapterName;
}

BrivoEnum RobotOfChapterInPlay() {
  const ChapterSettings* chapter = DataConf::inPlay.progression.GetChapterInfo(ChapterInPlay());
  // A planet without configuration gets KR6.
  return chapter ? chapter->brivo : BrivoEnum::KR6;
}

bool IsOpeningLevel() { return BlackBoard::Instance()->chapterName == GameNames::DRENNOSLEVEL0_MAP; }

int ShownLevelNumber() {
  const BlackBoard& board = *BlackBoard::Instance();
  // A negative levelNumberToStart counts as 0: level 4 is shown as 4 with -1, and as 14 with 10.
  return board.levelNumber + std::max(0, board.levelNumberToStart);
}

}  // namespace qv
