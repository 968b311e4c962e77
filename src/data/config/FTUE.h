#pragma once

#include <string>
#include <vector>

#include "platform/describe/ClassInfo.h"

namespace qv {

class EnumNames;

// What can be different in a player's first levels.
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

// What can be different between them.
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

// Where such a thing holds: in one level, up to one, within a range, or once a chapter's last level was
// reached or won.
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
  FTUEGameCondition gameCondition{-1};  // one that this version doesn't know does nothing
  std::vector<std::string> parameters;
  ValidationData validationData;
};

struct FTUEProgressionTweak {
  static void Describe(ClassDescription& is);
  FTUEProgressionCondition progressionCondition{-1};  // likewise
  std::vector<std::string> parameters;
  ValidationData validationData;
  bool blockMapFlow = false;
};

// How the game is eased for those who play it for the first time.
struct FTUE {
  static void Describe(ClassDescription& is);
  std::vector<FTUEGameTweak> ftueGameTweaks;
  std::vector<FTUEProgressionTweak> ftueProgressionTweaks;
};

// The steps by which we see how far new players come.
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
