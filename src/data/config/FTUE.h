#pragma once

#include <string>
#include <vector>

#include "platform/describe/ClassInfo.h"

namespace qv {

class EnumNames;

// Special rules in a new player's first levels.
enum class FTUEGameCondition {
  MultiplierBlockedToOne,
  HideWinPopup,
  GiveNStars,
  ForceSquareHints,
  HidePowerUps,
  HidePausePopup,
  HideObjectivePanel,
  CancelShowGameUI,
  OverrideSendSpecifictTileToUI,
  DisableFreeFallAtTheEnd,
  ChangeHintsPriority,
  CustomExitAfterWin,
  HideBoardAfterFreeFall
};
const EnumNames& NamesOf(FTUEGameCondition);

// Special rules for new players outside of levels.
enum class FTUEProgressionCondition {
  SplashToGameLevel0,
  LockBasicUIBrivoBay,
  LockUIMemoryShard,
  LockUIGems,
  LockLives,
  LockTips,
  LoadMapInSpecificNode,
  OverrideLevelPopup,
  HideOffer,
  HideAlbumButton = 10,
  SendAudioEvent,
  SendVOAudioEvent
};
const EnumNames& NamesOf(FTUEProgressionCondition);

// Defines when a rule applies: in a single level (isOnlyOne), up to a certain level (isUntil), or in a range
// of levels (isRanged).
struct ValidationData {
  static void Describe(ClassDescription& is);
  std::string chapterName;
  int levelNumber = 0;
  bool isOnlyOne = false;
  bool isUntil = false;
  bool isRanged = false;
  int fromLevel = 0;
  // These two conditions only work outside of levels. The first one applies once the planet has been
  // completed, except right after its last level has been won. The second one applies only at that moment.
  bool onlyAfterLastLevel = false;
  bool onlyAfterWinLastLevel = false;
};

struct FTUEGameTweak {
  static void Describe(ClassDescription& is);
  FTUEGameCondition gameCondition{-1};  // unknown values have no effect
  std::vector<std::string> parameters;
  ValidationData validationData;
};

struct FTUEProgressionTweak {
  static void Describe(ClassDescription& is);
  FTUEProgressionCondition progressionCondition{-1};  // unknown values have no effect
  std::vector<std::string> parameters;
  ValidationData validationData;
  bool blockMapFlow = false;
};

// The special rules for new players, within levels and outside of them.
struct FTUE {
  static void Describe(ClassDescription& is);
  std::vector<FTUEGameTweak> ftueGameTweaks;
  std::vector<FTUEProgressionTweak> ftueProgressionTweaks;
};

// The analytics funnel: steps such as LEVEL_1_COMPLETE, which are reported to measure how far new players
// get.
struct FTUEConfig {
  static void Describe(ClassDescription& is);
  std::string ftueVersion = "1";
  std::vector<std::string> ftueSteps;
};

struct Analytics {
  static void Describe(ClassDescription& is);
  FTUEConfig ftueConfig;

  void SetFTUEConfig(FTUEConfig newConfig);
};

}  // namespace qv
