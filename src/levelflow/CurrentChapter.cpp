/*
 * Combines the save, the blackboard and the active configuration to tell which planet, robot and
 * level number apply now.
 */
#include "levelflow/CurrentChapter.h"

#include <algorithm>

#include "app/PlayerSave.h"
#include "core/GameNames.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"

namespace qv {

std::string CurrentChapter() {
  return PlayerSave::IsLoaded() ? PlayerSave::Card().user.GetCurrentMap()
                                : BlackBoard::Instance()->chapterName;
}

BrivoEnum RobotOfCurrentChapter() {
  const ChapterSettings* chapter = DataConf::active.progression.GetChapterInfo(CurrentChapter());
  // GetChapterInfo can return null, in which case KR6 stands in.
  return chapter ? chapter->brivo : BrivoEnum::KR6;
}

bool IsOpeningLevel() { return BlackBoard::Instance()->chapterName == GameNames::DRENNOSLEVEL0_MAP; }

int ShownLevelNumber() {
  const BlackBoard& board = *BlackBoard::Instance();
  // The start number is only ever added, not subtracted: 7 with a start of 20 gives 27, but 7 with
  // -1 stays 7.
  return board.levelNumber + std::max(0, board.levelNumberToStart);
}

}  // namespace qv
