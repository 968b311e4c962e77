#pragma once

#include "platform/describe/EnumNames.h"

namespace qv {

// Every window and popup of the game. The numbers are stored in configurations: new ones go to the end.
// clang-format off
enum class WindowId {
  None, HomeMain, FacebookLogin, OptionsPopup, AgeConfirmMain, BrivoBayMain, HelpFriendsPopup,
  DailyRewardPopup, ShopPopup, MoreLivesPopup, AlbumPopup, MessagesPopup, LiveEventPopup, PausePopup,
  ObjectivePopup, BrivoInfo, RewardsPopup, FreeFallPopup, LevelInfoPopup, GameMain, Empty, WinPopup,
  LosePopup, ChargeBrivoPowerUpPopup, HeroicMemoryInfoPopup, SoftLosePopup, TutorialPopup, MapTutorialPopup,
  DialogPopup, GenericInfoPopup, M7VZTutorialPopup, BoxUpTutorialPopup, BoxDownTutorialPopup, InAppNotify,
  AboutPopup, BoxUptwoTutorialPopup, BuyBoosterPopup, DialogOkPopup, QuitLevelPopup, RatePopup,
  ConnectionLostPopup, LevelInfoPopup_FB, LevelInfoPopup_simple, M7VZTutorialPopup_alternative,
  PowerUpUnlockedPopup, MemoryUnlockedPopup, MemoryLockedPopup, PowerUpAchievePopup, BuzzsawUnlockPopup,
  LaserCanonUnlockPopup, KR6UnlockPopup, BlasterAchievePopup, BuzzsawAchievePopup, LaserCanonAchievePopup,
  KR6AchievePopup, ComingSoonPopup, HowToPlayPopup, MissionsPopup, CharacterDetailPopup,
  CharacterProgressPopup, BuySoftCoinPopup, NextPlanetPopup, CharacterDialoguePopup, CharacterTutorialPopup,
  BackgroundPopup, BoxMiddleTutorialPopup, Splash, SoftLosePopupConsumable, LoseMissionExpertPopup,
  MissionCyclePopup, BundlePromotionPopup, BottomBannerPopup, IconBannerPopup, InterstitialPopup,
  DataConflictPopup, BoxUptwoLevel0TutorialPopup, EventMain, EventLevelInfoPopup, EventLosePopup,
  EventSoftLosePopup, EventTitlePopup, EventWinPopup, LoadingPopup, J6W3AchievePopup, J6W3UnlockPopup,
  VirtualStorePopup
};
// clang-format on
const EnumNames& NamesOf(WindowId);

// Which variant of its content a window shows.
enum class WindowContext {
  None,
  Dialog_ExitApp,  // before a page opens in the browser
  DialogOk_PowerUpBought,
  Dialog_QuitLevel,
  Dialog_NoPossibleMatchedFound,
  Dialog_QuitApp,
  Lose_QuitLevel,
  Lose_OutOfMoves,
  Dialog_RetryLevel,
  UI_Android,
  UI_IOS
};
const EnumNames& NamesOf(WindowContext);

}  // namespace qv
