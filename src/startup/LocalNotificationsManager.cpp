/*
 * Hands delayed notifications to the platform when the app is paused or about to quit, and
 * withdraws them when it resumes. Schedule works out the delays in seconds from the save and the
 * settings, Send drops what can't or needn't be sent, and Cancel walks through the ids.
 * Preferences record which ids are scheduled and how many reminders there were, so Cancel also
 * works in the next run, and a quit that follows a pause doesn't send anything twice.
 */
#include "startup/LocalNotificationsManager.h"

#include <cmath>

#include "app/QVManager.h"
#include "app/device/AndroidPermissions.h"
#include "core/texts/Localization.h"
#include "core/texts/TimeTexts.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "economy/belongings/Lives.h"
#include "map/gates/GatesController.h"
#include "platform/describe/Describe.h"
#include "platform/services/Notifications.h"
#include "platform/storage/Preferences.h"
#include "save/QVMemoryCard.h"

namespace qv {

namespace {

// Holds the number of reminders from the last Schedule, so that Cancel doesn't depend on the
// settings, which may list a different number by then.
constexpr const char* REMINDERS_KEY = "LocalScheduledNotificationsNumber";
constexpr double SECONDS_OF_A_DAY = 86400;

// Returns the key of the preference that is 1 while this notification is scheduled.
std::string ScheduledKey(int id) { return Format("LocalNotification{}", id); }

const LocalNotificationSettings& NotificationSettings() {
  return DataConf::active.settings.localNotificationSettings;
}

}  // namespace

std::string LocalNotificationRequestData::ToString() const {
  return Format("Title: {} Message: {} Delay: {} repeatInterval: {}", Title, Message, Delay,
                NameOf(repeatInterval));
}

void LocalNotificationsManager::Describe(ClassDescription& is) {
  is.Named("LocalNotificationsManager");
  is.Field("root", &LocalNotificationsManager::root, is.FROM_OBJECT);
}

void LocalNotificationsManager::WhenCreated() {
  if (!root) return LogError("[LocalNotificationsManager] - There is no root");
  root->OnBeforeApplicationQuit.Subscribe(this, [this] { Schedule(); });
}

// A pause before the game is ready also ends in Cancel, since there is no save to schedule from.
void LocalNotificationsManager::WhenPaused(bool isPaused) {
  if (isPaused && QVManager::IsReady())
    Schedule();
  else
    Cancel();
}

// The quit event gets here without the check in WhenPaused, so readiness is tested again before
// the save is touched.
void LocalNotificationsManager::Schedule() const {
  if (!QVManager::IsReady() || !root->memoryCard->IsLoaded()) return;
  const LocalNotificationSettings& settings = NotificationSettings();
  const SaveGame::Areas::Health& health = root->memoryCard->health;
  if (health.Lives() < LifeRules::Active().most)
    Send(Lives_fulfilled, settings.livesRefilledNotification, GetSeconds(health.TimeToRefill()));
  if (root->gatesController)
    Send(Live_unlock_gate, settings.gateUnlockNotification, root->gatesController->GetTimeToUnlockGate());

  // Each reminder takes an id by its position in the list, even if Send drops it: three reminders
  // get the ids 3, 4 and 5. One with 2 days is delayed by 2 * 86400 = 172800 seconds.
  int count = 0;
  for (const TemporizedLocalNotificationData& reminder : settings.temporizedNotifications)
    Send(Scheduled_temporized + count++, reminder, reminder.days * SECONDS_OF_A_DAY);
  Preferences::All().SetInt(REMINDERS_KEY, count);
}

void LocalNotificationsManager::Send(int id, const LocalNotificationData& data, double delay) const {
  if (data.message.empty() || delay <= 0 || !AndroidPermissions::NotificationsGranted()) return;
  // Already scheduled and not cancelled since.
  if (Preferences::All().GetInt(ScheduledKey(id)) == 1) return;
  const LocalNotificationRequestData request{NotificationSettings().GetNotificationsTitle(), MessageOf(data),
                                             delay, data.repetitionType};
  // Rounds up to whole seconds so that the notification doesn't come early: 90.2 becomes 91. The
  // flag below is set only on success, so a failed attempt is repeated by the next Schedule.
  const std::chrono::seconds wait(std::llround(std::ceil(request.Delay)));
  if (GetWorld().Get<Notifications>().Send({id, request.Title, request.Message, {245, 147, 49, 255}}, wait))
    Preferences::All().SetInt(ScheduledKey(id), 1);
}

// Covers the two fixed ids and the reminders: with a stored count of 3, end is 6 and the ids 1 to
// 5 are cancelled. Deleting the flags matters as much, because Send skips an id whose flag is
// still 1.
void LocalNotificationsManager::Cancel() const {
  const int end = Scheduled_temporized + Preferences::All().GetInt(REMINDERS_KEY);
  for (int id = Lives_fulfilled; id < end; ++id) {
    GetWorld().Get<Notifications>().Cancel(id);
    Preferences::All().Delete(ScheduledKey(id));
  }
}

std::string LocalNotificationsManager::MessageOf(const LocalNotificationData& data) const {
  using enum LocalNotificationFormatSourceType;
  if (data.formatSources.empty()) return data.GetMessage();
  std::vector<std::string> names;
  // The names keep the order of the sources. An unknown source adds an empty text, so the names
  // after it don't move to another placeholder.
  for (const auto source : data.formatSources)
    names.push_back(source == MAP ? MapName() : source == BRIVO_NAME ? BrivoName() : "");
  return Localization::GetFormattedWith(data.message, names);
}

std::string LocalNotificationsManager::MapName() const {
  // Use the last planet that the player has unlocked, because the next gate is there. The current map in the
  // save may only be the one selected in the hub.
  std::string chapter = DEFAULT_MAP_NAME;
  // The last match wins, so this relies on the order of chapterSettings: with the first two
  // planets unlocked and the third locked, the second is used. A planet without progress counts as
  // locked.
  for (const ChapterSettings& planet : DataConf::active.progression.chapterSettings) {
    const auto* way = root->memoryCard->progression.GetProgression(planet.name, SaveGame::MAIN_TRACK);
    if (way && !way->isLocked && !planet.isComingSoon) chapter = planet.name;
  }
  // The default name goes through this conversion too; a name without an entry is shown as it is.
  for (const auto& [name, key] : NotificationSettings().chaptersConversions)
    if (name == chapter) return Localization::Get(key);
  return chapter;
}

// Unlike in MapName, the default is returned directly, without a conversion.
std::string LocalNotificationsManager::BrivoName() const {
  const std::string& brivo = BlackBoard::Instance()->brivoSelectedName;
  if (brivo.empty()) return DEFAULT_BRIVO_NAME;
  for (const auto& [name, key] : NotificationSettings().brivosConversions)
    if (name == brivo) return Localization::Get(key);
  return brivo;
}

}  // namespace qv
