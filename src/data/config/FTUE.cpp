/*
 * Links the records of the new-player rules and the analytics funnel to the text names of their
 * fields and enum values. Each Describe method pairs a name with a member pointer, and nested
 * records bring their own Describe: FTUE holds lists of tweaks, and each tweak carries a
 * ValidationData. The NamesOf overloads do the same for the conditions. SetFTUEConfig is the one
 * function here that changes data.
 */
#include "data/config/FTUE.h"

#include "core/log/Debug.h"
#include "platform/describe/Describe.h"

namespace qv {

void ValidationData::Describe(ClassDescription& is) {
  is.Field("chapterName", &ValidationData::chapterName);
  is.Field("levelNumber", &ValidationData::levelNumber);
  is.Field("isOnlyOne", &ValidationData::isOnlyOne);
  is.Field("isUntil", &ValidationData::isUntil);
  is.Field("isRanged", &ValidationData::isRanged);
  is.Field("fromLevel", &ValidationData::fromLevel);
  is.Field("onlyAfterLastLevel", &ValidationData::onlyAfterLastLevel);
  is.Field("onlyAfterWinLastLevel", &ValidationData::onlyAfterWinLastLevel);
}

void FTUEGameTweak::Describe(ClassDescription& is) {
  is.Field("gameCondition", &FTUEGameTweak::gameCondition);
  is.Field("parameters", &FTUEGameTweak::parameters);
  is.Field("validationData", &FTUEGameTweak::validationData);
}

void FTUEProgressionTweak::Describe(ClassDescription& is) {
  is.Field("progressionCondition", &FTUEProgressionTweak::progressionCondition);
  is.Field("parameters", &FTUEProgressionTweak::parameters);
  is.Field("validationData", &FTUEProgressionTweak::validationData);
  is.Field("blockMapFlow", &FTUEProgressionTweak::blockMapFlow);
}

void FTUE::Describe(ClassDescription& is) {
  is.Field("ftueGameTweaks", &FTUE::ftueGameTweaks);
  is.Field("ftueProgressionTweaks", &FTUE::ftueProgressionTweaks);
}

void FTUEConfig::Describe(ClassDescription& is) {
  is.Field("ftueVersion", &FTUEConfig::ftueVersion);
  is.Field("ftueSteps", &FTUEConfig::ftueSteps);
}

void Analytics::Describe(ClassDescription& is) { is.Field("ftueConfig", &Analytics::ftueConfig); }

// The parameter has no name because its type alone selects the overload. The names stand in the
// order of the enumerators, from MultiplierBlockedToOne at 0 to HideBoardAfterFreeFall at 12, so a
// new condition must be added at the same place in both lists.
const EnumNames& NamesOf(FTUEGameCondition) {
  static const EnumNames names{
      "MultiplierBlockedToOne",  "HideWinPopup",        "GiveNStars",
      "ForceSquareHints",        "HidePowerUps",        "HidePausePopup",
      "HideObjectivePanel",      "CancelShowGameUI",    "OverrideSendSpecifictTileToUI",
      "DisableFreeFallAtTheEnd", "ChangeHintsPriority", "CustomExitAfterWin",
      "HideBoardAfterFreeFall"};
  return names;
}

// HideAlbumButton carries its value explicitly because the enum skips 9: HideOffer is 8 and
// HideAlbumButton is 10. By position alone it would be 9, and the two audio events after it, 11
// and 12, would also be off by one.
const EnumNames& NamesOf(FTUEProgressionCondition) {
  static const EnumNames names{"SplashToGameLevel0",
                               "LockBasicUIBrivoBay",
                               "LockUIMemoryShard",
                               "LockUIGems",
                               "LockLives",
                               "LockTips",
                               "LoadMapInSpecificNode",
                               "OverrideLevelPopup",
                               "HideOffer",
                               {"HideAlbumButton", FTUEProgressionCondition::HideAlbumButton},
                               "SendAudioEvent",
                               "SendVOAudioEvent"};
  return names;
}

void Analytics::SetFTUEConfig(FTUEConfig newConfig) {
  // Replaces the version and the steps together, so no step of the previous funnel remains.
  ftueConfig = std::move(newConfig);
  // The version is read from the member because newConfig has already been moved from.
  Debug::Log("FTUE Config Updated to Version " + ftueConfig.ftueVersion, Color(0, 1, 0, 1), Debug::Important);
}

}  // namespace qv
