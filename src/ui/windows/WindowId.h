#pragma once

#include "platform/describe/EnumNames.h"

namespace qv {

// All windows and popups of the game. Their numbers are stored in configurations, so add new ones at the end.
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

// Selects the variant of a window's content.
enum class WindowContext {
  None,
  Dialog_ExitApp,  // shown before a page opens in the browser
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
