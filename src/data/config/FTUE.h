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

// The levels in which a rule applies. This can be a single level, all levels up to a certain one, a range of
// levels, or all levels after the last level of a chapter has been reached or won.
struct ValidationData {
  static void Describe(ClassDescription& is);
  std::string chapterName;
  int levelNumber = 0;
  bool isOnlyOne = false;
  bool isUntil = false;
  bool isRanged = false;
  int fromLevel = 0;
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

// The steps that are reported to analytics, to measure how far new players get.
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
