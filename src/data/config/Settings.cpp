/*
 * Declares the data fields of the general settings and turns the loaded lists into answers: image
 * keys, sprites, localised texts and the price for skipping a wait. The image lookups scan their
 * lists on each call and fall back to the key itself or an empty string if no entry fits. A price
 * list can also be parsed from a server's text, but GetCostPerMinute uses costHardCoinsPerTime, so
 * a parsed list affects prices only once it is stored there.
 */
#include "data/config/Settings.h"

#include <algorithm>
#include <limits>
#include <nlohmann/json.hpp>

#include "core/files/TryGetValue.h"
#include "core/texts/Localization.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"

namespace qv {

void Match3Settings::Describe(ClassDescription& is) {
  is.Field("multiplierWait", &Match3Settings::multiplierWait);
  is.Field("maxMultiplier", &Match3Settings::maxMultiplier);
}

void AtlasImageSettings::Describe(ClassDescription& is) {
  is.Field("name", &AtlasImageSettings::name);
  is.Field("spriteName", &AtlasImageSettings::spriteName);
}

void ItemsQuantityToImageSettings::Describe(ClassDescription& is) {
  is.Field("name", &ItemsQuantityToImageSettings::name);
  is.Field("quantity", &ItemsQuantityToImageSettings::quantity);
  is.Field("key", &ItemsQuantityToImageSettings::key);
}

void AtlasTileSettings::Describe(ClassDescription& is) {
  is.Field("tile", &AtlasTileSettings::tile);
  is.Field("spriteName", &AtlasTileSettings::spriteName);
}

void AtlasColorSettings::Describe(ClassDescription& is) {
  is.Field("color", &AtlasColorSettings::color);
  is.Field("spriteName", &AtlasColorSettings::spriteName);
}

void RateSettings::Describe(ClassDescription& is) {
  is.Field("minLevel", &RateSettings::minLevel);
  is.Field("minDaysToShow", &RateSettings::minDaysToShow);
  is.Field("minVersion", &RateSettings::minVersion);
  is.Field("levelsWinThreshold", &RateSettings::levelsWinThreshold);
  is.Field("iosAppId", &RateSettings::iosAppId);
  is.Field("androidAppId", &RateSettings::androidAppId);
  is.Field("amazonAppId", &RateSettings::amazonAppId);
}

void LocalNotificationData::Describe(ClassDescription& is) {
  is.Field("id", &LocalNotificationData::id);
  is.Field("message", &LocalNotificationData::message);
  is.Field("formatSources", &LocalNotificationData::formatSources);
  is.Field("repetitionType", &LocalNotificationData::repetitionType);
}

void TemporizedLocalNotificationData::Describe(ClassDescription& is) {
  is.Extends<LocalNotificationData>();
  is.Field("days", &TemporizedLocalNotificationData::days);
}

void NotificationChapterConversion::Describe(ClassDescription& is) {
  is.Field("chapterName", &NotificationChapterConversion::chapterName);
  is.Field("notificationMapName", &NotificationChapterConversion::notificationMapName);
}

void NotificationBrivoConversion::Describe(ClassDescription& is) {
  is.Field("brivoName", &NotificationBrivoConversion::brivoName);
  is.Field("notificationBrivoName", &NotificationBrivoConversion::notificationBrivoName);
}

void LocalNotificationSettings::Describe(ClassDescription& is) {
  is.Field("notificationsTitle", &LocalNotificationSettings::notificationsTitle);
  is.Field("temporizedNotifications", &LocalNotificationSettings::temporizedNotifications);
  is.Field("livesRefilledNotification", &LocalNotificationSettings::livesRefilledNotification);
  is.Field("gateUnlockNotification", &LocalNotificationSettings::gateUnlockNotification);
  is.Field("chaptersConversions", &LocalNotificationSettings::chaptersConversions);
  is.Field("brivosConversions", &LocalNotificationSettings::brivosConversions);
}

void TipsSettings::Describe(ClassDescription& is) {
  is.Field("scenesToIgnoreReset", &TipsSettings::scenesToIgnoreReset);
}

void ComingSoonSettings::Describe(ClassDescription& is) {
  is.Field("chapterName", &ComingSoonSettings::chapterName);
  is.Field("levelNumber", &ComingSoonSettings::levelNumber);
}

void TimeCostGateJson::Describe(ClassDescription& is) {
  is.Field("time", &TimeCostGateJson::time);
  is.Field("cost", &TimeCostGateJson::cost);
}

// The strings are the names in the data and need not match the members: maxLives belongs to
// "MaxLives" and itemsQuantityToImageSettings to "ItemsQuanitityToImageSettings". Changing a
// string changes what the data has to contain.
void Settings::Describe(ClassDescription& is) {
  is.Field("MaxLives", &Settings::maxLives);
  is.Field("RegenerationTimeInSeconds", &Settings::regenerationTimeInSeconds);
  is.Field("CostOfLifeRefill", &Settings::costOfLifeRefill);
  is.Field("costHardCoinsPerTime", &Settings::costHardCoinsPerTime);
  is.Field("blockOfMinutesAfterLimit", &Settings::blockOfMinutesAfterLimit);
  is.Field("costPerBlock", &Settings::costPerBlock);
  is.Field("atlasImageSettings", &Settings::atlasImageSettings);
  is.Field("ItemsQuanitityToImageSettings", &Settings::itemsQuantityToImageSettings);
  is.Field("atlasTileSettings", &Settings::atlasTileSettings);
  is.Field("atlasColorSettings", &Settings::atlasColorSettings);
  is.Field("match3Settings", &Settings::match3Settings);
  is.Field("rateSettings", &Settings::rateSettings);
  is.Field("localNotificationSettings", &Settings::localNotificationSettings);
  is.Field("tipSettings", &Settings::tipSettings);
  is.Field("comingSoonSettings", &Settings::comingSoonSettings);
  is.Field("oldSavedGameDefaultSoftCoins", &Settings::oldSavedGameDefaultSoftCoins);
  is.Field("enableTimeAntiCheating", &Settings::enableTimeAntiCheating);
  is.Field("autoOpenMissionsPopup", &Settings::autoOpenMissionsPopup);
  is.Field("bundlesSize", &Settings::bundlesSize);
  is.Field("timeUntilBuyWithHardCoins", &Settings::timeUntilBuyWithHardCoins);
  is.Field("costToBuyWithHardCoins", &Settings::costToBuyWithHardCoins);
}

const EnumNames& NamesOf(LocalNotificationFormatSourceType) {
  static const EnumNames names{"NONE", "BRIVO_NAME", "MAP"};
  return names;
}

const EnumNames& NamesOf(LocalNotificationRepetitionType) {
  static const EnumNames names{"NONE", "DAY"};
  return names;
}

// Only looks up the text. formatSources is not used here, so filling the placeholders is left to
// the caller.
std::string LocalNotificationData::GetMessage() const { return Localization::Get(message); }

std::string LocalNotificationSettings::GetNotificationsTitle() const {
  return Localization::Get(notificationsTitle);
}

// Chooses the tier with the smallest quantity that still covers the requested one. With tiers for
// 20, 5 and 1 items, a quantity of 3 first selects 20, then 5, and skips 1. No tier covers 25, so
// the item's own key is returned.
std::string Settings::GetIconFromKeyAndQuantity(const std::string& key, int quantity) const {
  const ItemsQuantityToImageSettings* best = nullptr;
  // The tiers may be in any order. Because of the strict <, the first of two tiers with the same
  // quantity wins, and a tier for 9999 or more is never chosen.
  for (const ItemsQuantityToImageSettings& tier : itemsQuantityToImageSettings)
    if (tier.name == key && tier.quantity >= quantity && tier.quantity < (best ? best->quantity : 9999))
      best = &tier;
  return best ? best->key : key;
}

namespace {

// Returns the sprite of the first entry with this value, or an empty string.
template <class Entry, class Value>
std::string SpriteOf(const std::vector<Entry>& entries, Value Entry::*member, const Value& value) {
  auto entry = std::ranges::find(entries, value, member);
  return entry == entries.end() ? std::string() : entry->spriteName;
}

}  // namespace

std::string Settings::GetSpriteNameFromKey(const std::string& key) const {
  return SpriteOf(atlasImageSettings, &AtlasImageSettings::name, key);
}

std::string Settings::GetSpriteNameFromTile(int tile) const {
  return SpriteOf(atlasTileSettings, &AtlasTileSettings::tile, tile);
}

std::string Settings::GetSpriteNameFromColor(int color) const {
  return SpriteOf(atlasColorSettings, &AtlasColorSettings::color, color);
}

// The result is the price of the whole wait, not of one minute. Among the tiers that are long
// enough, the cheapest applies, even if it is not the shortest. With 60 minutes for 40 and 120
// minutes for 70, a wait of 90 minutes costs 70.
int Settings::GetCostPerMinute(int minutes) const {
  // Marks that no tier is long enough. Costs in the list have to stay below this number, otherwise
  // their tier is treated as not covering the wait.
  constexpr int NOT_COVERED = 99999;
  int lowestCost = NOT_COVERED;
  // Starts with time 0 and cost 0, so with an empty list the whole wait is charged in blocks.
  TimeCostGateJson longest;
  for (const TimeCostGateJson& tier : costHardCoinsPerTime) {
    if (tier.time > longest.time) longest = tier;
    if (tier.time >= minutes) lowestCost = std::min(lowestCost, tier.cost);
  }
  if (lowestCost != NOT_COVERED) return lowestCost;
  // Prevents a division by 0. Without a block length, longer waits cost as much as the longest
  // tier.
  if (blockOfMinutesAfterLimit <= 0) return longest.cost;
  // Integer division counts only complete blocks. If the longest tier is 120 minutes for 70 and a
  // block is 30 minutes for 10, a wait of 200 minutes has 80 / 30 = 2 blocks and costs 70 + 2 * 10
  // = 90.
  long long blocks = (static_cast<long long>(minutes) - longest.time) / blockOfMinutesAfterLimit;
  // blocks is a long long, so the price is calculated in that type and limited to the range of int
  // before the cast. Negative results become 0.
  return static_cast<int>(
      std::clamp<long long>(longest.cost + costPerBlock * blocks, 0, std::numeric_limits<int>::max()));
}

std::vector<TimeCostGateJson> Settings::DeserializeCostHardCoinsPerTime(const std::string& text) {
  Reading reading("costHardCoinsPerTime", Strictness::LENIENT);
  Json json;
  // value() throws for anything but an object, so the type is checked first. Problems recorded in
  // reading are not passed on; the caller only sees an empty list.
  if (!ParseJson(text, json, reading) || !json.is_object()) return {};
  const Json tiers = json.value("costHardCoinsPerTime", Json::array());
  // Checks all entries before reading any, so that one bad entry discards the whole list instead
  // of leaving a partial one.
  if (!tiers.is_array() || !std::ranges::all_of(tiers, [](const Json& tier) { return tier.is_object(); }))
    return {};
  std::vector<TimeCostGateJson> read;
  for (const Json& tier : tiers)
    read.push_back({TryGetValue(tier, "time", 60), TryGetValue(tier, "cost", 40)});
  return read;
}

}  // namespace qv
