#include "data/BlackBoard.h"

#include "platform/describe/Describe.h"

namespace qv {

void BlackBoard::Describe(ClassDescription& is) { is.Named("BlackBoard"); }

void BlackBoard::WhenCreated() {
  GetWorld().onSceneLoaded.Subscribe(this, [this](Scene&, LoadMode) { isLoadingLevel = false; });
  ready = this;
  OnBlackBoardReady();
}

void BlackBoard::WhenDestroyed() {
  OnBlackBoardDestroyed();
  ReleaseInstance();
}

void BlackBoard::Reset() {
  levelNumber = 1;
  levelNumberToStart = -1;
  wasAlreadyCompleted = isFarthestLevel = cameFromGame = cameFromMap = isRestart = isWin = false;
}

void BlackBoard::SetLevel(std::optional<qv::Level> newLevel) {
  level = std::move(newLevel);
  goals = level && SummarizeLevel ? SummarizeLevel(chapterName, *level) : Goals();
}

}  // namespace qv
