#pragma once

#include <string>
#include <vector>

#include "platform/describe/ClassInfo.h"
#include "platform/describe/Json.h"

namespace qv {

class EnumNames;

// The score multiplier for cascades. It is limited to maxMultiplier, and reset if no match is destroyed for
// multiplierWait seconds.
struct Match3Settings {
  static void Describe(ClassDescription& is);
  float multiplierWait = 0;
  int maxMultiplier = 0;
};

// Maps an image key to a sprite.
struct AtlasImageSettings {
  static void Describe(ClassDescription& is);
  std::string name;
  std::string spriteName;
};

// The image key that is used for an item up to this quantity.
struct ItemsQuantityToImageSettings {
  static void Describe(ClassDescription& is);
  std::string name;
  int quantity = 0;
  std::string key;
};

// The sprites of tile types and colours. Both are identified by their numbers in the catalogues.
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

// Defines when the player is asked to rate the game. Also contains the game's ids in the app stores.
struct RateSettings {
  static void Describe(ClassDescription& is);
  int minLevel = 0;  // the first level after which the player is asked, or -1 for never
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

// A notification that is displayed by the device while the game is closed. Its text may contain placeholders
// for names.
struct LocalNotificationData {
  static void Describe(ClassDescription& is);
  std::string id;
  std::string message;  // localisation key
  // What to insert for the placeholders, in order.
  std::vector<LocalNotificationFormatSourceType> formatSources;
  LocalNotificationRepetitionType repetitionType = LocalNotificationRepetitionType::NONE;

  std::string GetMessage() const;
};

// A notification that is displayed if the player has not played for some days.
struct TemporizedLocalNotificationData : LocalNotificationData {
  static void Describe(ClassDescription& is);
  int days = 0;
};

// The localisation keys for the names of planets and robots in notifications.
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
  std::string notificationsTitle;  // localisation key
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

// After this level, the map announces that more levels are coming soon. A levelNumber that does not exist,
// such as -1, means the last level of the planet. If chapterName is empty, there is no announcement.
struct ComingSoonSettings {
  static void Describe(ClassDescription& is);
  std::string chapterName;
  int levelNumber = 0;
};

// The price for skipping a wait of up to `time` minutes.
struct TimeCostGateJson {
  static void Describe(ClassDescription& is);
  int time = 0;
  int cost = 0;
};

// General settings: lives, images, notifications and the prices for skipping waits.
struct Settings {
  static void Describe(ClassDescription& is);

  // ---- Lives ----
  int maxLives = 0;
  int regenerationTimeInSeconds = 0;  // per life
  int costOfLifeRefill = 0;

  // ---- Skipping the wait at a gate ----
  std::vector<TimeCostGateJson> costHardCoinsPerTime;
  // If a wait is longer than all entries of costHardCoinsPerTime, the additional time is charged in blocks of
  // this length.
  int blockOfMinutesAfterLimit = 0;
  int costPerBlock = 0;

  // ---- Images ----
  std::vector<AtlasImageSettings> atlasImageSettings;
  std::vector<ItemsQuantityToImageSettings> itemsQuantityToImageSettings;
  std::vector<AtlasTileSettings> atlasTileSettings;
  std::vector<AtlasColorSettings> atlasColorSettings;

  // ---- Other settings ----
  Match3Settings match3Settings;
  RateSettings rateSettings;
  LocalNotificationSettings localNotificationSettings;
  TipsSettings tipSettings;
  ComingSoonSettings comingSoonSettings;
  // The number of discs for a player whose save was converted from the earlier release, if the calculated
  // number is negative.
  int oldSavedGameDefaultSoftCoins = 0;
  // Whether to ignore changes to the device's clock while the game is running.
  bool enableTimeAntiCheating = false;
  bool autoOpenMissionsPopup = false;
  int bundlesSize = 0;
  float timeUntilBuyWithHardCoins = 0;
  float costToBuyWithHardCoins = 0;

  // Returns the image key for an item in this quantity. If there is no special one, returns the item's own
  // key.
  std::string GetIconFromKeyAndQuantity(const std::string& key, int quantity) const;
  // Return the sprite for an image key, a tile type or a colour. If there is none, return an empty string.
  std::string GetSpriteNameFromKey(const std::string& key) const;
  std::string GetSpriteNameFromTile(int tile) const;
  std::string GetSpriteNameFromColor(int color) const;

  // Returns the price for skipping a wait of this many minutes.
  int GetCostPerMinute(int minutes) const;
  // Parses a price list sent by a server. Returns an empty list if the text is invalid.
  static std::vector<TimeCostGateJson> DeserializeCostHardCoinsPerTime(const std::string& text);
};

}  // namespace qv
