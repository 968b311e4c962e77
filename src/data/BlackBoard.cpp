/*
 * Keeps the chosen level together with the state that belongs to it: SetLevel stores the record,
 * the index revision, a copy of the random generator and the goals in one go. IsLevelCurrent later
 * compares that revision. Scene events clear the loading flag and the UI lock.
 */
#include "data/BlackBoard.h"

#include "core/LevelHolds.h"
#include "data/config/AnalyticsSettings.h"
#include "data/levels/GameLevels.h"
#include "platform/describe/Describe.h"
#include "platform/screen/FramePace.h"

namespace qv {

void BlackBoard::Describe(ClassDescription& is) {
  is.Named("BlackBoard");
  is.Field("framesPerSecond", &BlackBoard::framesPerSecond);
  is.Field("pelmarPlatformConfig", &BlackBoard::pelmarPlatformConfig);
  is.Field("QEL", &BlackBoard::QEL);
}

const AnalyticsPelmarConfig* BlackBoard::Pelmar() const {
  return pelmarPlatformConfig ? pelmarPlatformConfig->GetConfig(PELMAR_PLATFORM_ID_ANDROID) : nullptr;
}

void BlackBoard::WhenCreated() {
  GetWorld().onSceneLoaded.Subscribe(this, [this](Scene&, LoadMode) { isLoadingLevel = false; });
  GetWorld().Get<FramePace>().framesPerSecond = framesPerSecond;
  // This object outlives the scene, so a lock it holds would otherwise carry over into the next
  // one.
  GetWorld().onActiveSceneChanged.Subscribe(this, [this](Scene&) { UnlockEventSystem(); });
  // Set before the event is raised, so that listeners already find IsReady true.
  ready = this;
  OnBlackBoardReady();
}

void BlackBoard::WhenDestroyed() {
  OnBlackBoardDestroyed();
  ReleaseInstance();
}

void BlackBoard::LockEventSystem() {
  if (!eventSystemLock.IsHolding()) eventSystemLock = Hold(LevelHolds::interfaceInput, this);
}

void BlackBoard::Reset() {
  levelNumber = 1;
  levelNumberToStart = -1;
  wasAlreadyCompleted = isFarthestLevel = cameFromGame = cameFromMap = isRestart = isWin = false;
}

void BlackBoard::SetLevel(std::optional<qv::Level> newLevel) {
  level = std::move(newLevel);
  revision = GameLevels::Revision();
  colorRandom = GetWorld().random;
  // Needs chapterName to be set beforehand, and colorRandom to be copied first, because counting
  // the goals starts from that generator.
  goals = level && SummarizeLevel ? SummarizeLevel(chapterName, *level) : Goals();
}

bool BlackBoard::IsLevelCurrent() const { return revision == GameLevels::Revision(); }

}  // namespace qv
