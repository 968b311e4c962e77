#pragma once

#include <string>
#include <vector>

#include "platform/describe/ClassInfo.h"
#include "platform/describe/Json.h"

namespace qv {

class EnumNames;

// How points multiply in a cascade: up to a most, and until no tile was destroyed for some seconds.
struct Match3Settings {
  static void Describe(ClassDescription& is);
  float multiplierWait = 0;
  int maxMultiplier = 0;
};

// The sprite behind a picture's key.
struct AtlasImageSettings {
  static void Describe(ClassDescription& is);
  std::string name;
  std::string spriteName;
};

// The picture's key for an item that is shown with up to this quantity.
struct ItemsQuantityToImageSettings {
  static void Describe(ClassDescription& is);
  std::string name;
  int quantity = 0;
  std::string key;
};

// The sprites of tiles and colours, by the catalogues' numbers.
struct AtlasTileSettings {
  static void Describe(ClassDescription& is);
  int tile = 0;
  std::string spriteName;
};
struct AtlasColorSettings {
  static void Describe(ClassDescription& is);
  int color = 0;
  std::string spriteName;
};

// When the player is asked to rate the game, and where that is done.
struct RateSettings {
  static void Describe(ClassDescription& is);
  int minLevel = 0;  // -1 for never
  int minDaysToShow = 0;
  int minVersion = 0;
  int levelsWinThreshold = 0;
  std::string iosAppId;
  std::string androidAppId;
  std::string amazonAppId;
};

enum class LocalNotificationFormatSourceType { NONE, BRIVO_NAME, MAP };
const EnumNames& NamesOf(LocalNotificationFormatSourceType);
enum class LocalNotificationRepetitionType { NONE, DAY };
const EnumNames& NamesOf(LocalNotificationRepetitionType);

// A message that the device shows while the game is closed. Its text may have places for names.
struct LocalNotificationData {
  static void Describe(ClassDescription& is);
  std::string id;
  std::string message;                                           // a key of the texts
  std::vector<LocalNotificationFormatSourceType> formatSources;  // what fills those places, in their order
  LocalNotificationRepetitionType repetitionType = LocalNotificationRepetitionType::NONE;

  std::string GetMessage() const;
};

// One that is due some days after the player was last seen.
struct TemporizedLocalNotificationData : LocalNotificationData {
  static void Describe(ClassDescription& is);
  int days = 0;
};

// How chapters and robots are called in notifications.
struct NotificationChapterConversion {
  static void Describe(ClassDescription& is);
  std::string chapterName;
  std::string notificationMapName;
};
struct NotificationBrivoConversion {
  static void Describe(ClassDescription& is);
  std::string brivoName;
  std::string notificationBrivoName;
};

struct LocalNotificationSettings {
  static void Describe(ClassDescription& is);
  std::string notificationsTitle;  // a key of the texts
  std::vector<TemporizedLocalNotificationData> temporizedNotifications;
  LocalNotificationData livesRefilledNotification;
  LocalNotificationData gateUnlockNotification;
  std::vector<NotificationChapterConversion> chaptersConversions;
  std::vector<NotificationBrivoConversion> brivosConversions;

  std::string GetNotificationsTitle() const;
};

struct TipsSettings {
  static void Describe(ClassDescription& is);
  std::vector<std::string> scenesToIgnoreReset;
};

// Where the map says that more is to come; nowhere without a chapter.
struct ComingSoonSettings {
  static void Describe(ClassDescription& is);
  std::string chapterName;
  int levelNumber = 0;
};

// What it costs to skip a wait of up to so many minutes.
struct TimeCostGateJson {
  static void Describe(ClassDescription& is);
  int time = 0;
  int cost = 0;
};

// What holds for the whole game: lives, pictures, notifications, and the prices of impatience.
struct Settings {
  static void Describe(ClassDescription& is);

  // ---- Lives ----
  int maxLives = 0;
  int regenerationTimeInSeconds = 0;  // for one life
  int costOfLifeRefill = 0;

  // ---- Skipping the wait at a gate ----
  std::vector<TimeCostGateJson> costHardCoinsPerTime;
  int blockOfMinutesAfterLimit = 0;  // a wait beyond the last of them is paid in blocks
  int costPerBlock = 0;

  // ---- Pictures ----
  std::vector<AtlasImageSettings> atlasImageSettings;
  std::vector<ItemsQuantityToImageSettings> itemsQuantityToImageSettings;
  std::vector<AtlasTileSettings> atlasTileSettings;
  std::vector<AtlasColorSettings> atlasColorSettings;

  // ---- The rest ----
  Match3Settings match3Settings;
  RateSettings rateSettings;
  LocalNotificationSettings localNotificationSettings;
  TipsSettings tipSettings;
  ComingSoonSettings comingSoonSettings;
  int oldSavedGameDefaultSoftCoins = 0;  // for players whose progress comes from an older game
  bool enableTimeAntiCheating = false;   // the game's clock does not follow a turned device clock
  bool autoOpenMissionsPopup = false;
  int bundlesSize = 0;
  float timeUntilBuyWithHardCoins = 0;
  float costToBuyWithHardCoins = 0;

  // The picture's key for so many of an item; the item's own if none is named.
  std::string GetIconFromKeyAndQuantity(const std::string& key, int quantity) const;
  // The sprites of a picture's key, a kind of tile and a colour; empty if unknown.
  std::string GetSpriteNameFromKey(const std::string& key) const;
  std::string GetSpriteNameFromTile(int tile) const;
  std::string GetSpriteNameFromColor(int color) const;

  // The price of skipping a wait of this many minutes.
  int GetCostPerMinute(int minutes) const;
  // The prices of a text from a server; none if it holds no such list.
  static std::vector<TimeCostGateJson> DeserializeCostHardCoinsPerTime(const std::string& text);
};

}  // namespace qv
