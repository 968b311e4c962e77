/*
 * Decides when to ask for a rating and keeps its state in the preferences. IsTimeToShowRate
 * compares the current day and win count with those stored by ShowRate. OpenRateUrl stores the
 * configured minVersion, which stops further requests until that number changes. Without an app id
 * in the active configuration, no request is due and no page opens.
 */
#include "app/device/AppRater.h"

#include "app/QVManager.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Preferences.h"
#include "platform/system/Calendar.h"
#include "platform/system/Device.h"
#include "save/QVMemoryCard.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

constexpr const char* LAST_RATE_DAY = "Rate_AppLastRate";
constexpr const char* LAST_RATE_WINS = "Rate_AppLastRate_Wins";
constexpr const char* RATE_DONE = "Rate_AppRateDone";
constexpr const char* RATE_NEVER = "Rate_AppRateNever";

// Counts whole days in UTC since 1 January 2013, so 3 January 2013 gives 2. The preferences hold
// such numbers, so a different start date would distort the waiting period of existing players.
int DayNumber() {
  using namespace std::chrono;
  const UtcTime now = World::Current().Get<Calendar>().Now();
  return static_cast<int>(floor<days>(now - sys_days(2013y / January / 1)).count());
}

int TotalWins() { return QVManager::Instance()->memoryCard->user.GetTotalWins(); }

// Returns the settings for rating requests, or null if the configuration has none.
const RateSettings* RatingRules() {
  const RateSettings& rules = DataConf::active.settings.rateSettings;
  return rules.androidAppId.empty() ? nullptr : &rules;
}

}  // namespace

bool AppRater::IsTimeToShowRate() {
  const RateSettings* rules = RatingRules();
  const Preferences& preferences = Preferences::All();
  if (!rules || rules->minLevel == -1 || BlackBoard::Instance()->levelNumber < rules->minLevel) return false;
  if (preferences.GetInt(RATE_DONE) == rules->minVersion || preferences.GetInt(RATE_NEVER) == 1) return false;
  // Reaching either limit is enough. Until a day has been stored, -1 is used: on day 4000 the
  // difference is 4001, so a minDaysToShow of 3 is met at once.
  return DayNumber() - preferences.GetInt(LAST_RATE_DAY, -1) >= rules->minDaysToShow ||
         TotalWins() - preferences.GetInt(LAST_RATE_WINS) >= rules->levelsWinThreshold;
}

void AppRater::ShowRate() {
  // Both values are stored before the popup opens, so the limits start afresh whatever the player
  // answers.
  Preferences::All().SetInt(LAST_RATE_DAY, DayNumber());
  Preferences::All().SetInt(LAST_RATE_WINS, TotalWins());
  Preferences::All().Save();
  WindowManager::Instance()->NavigateTo(WindowId::RatePopup, std::nullopt, ExecuteIfReady);
  OnRateShowed();
}

void AppRater::OpenRateUrl() {
  const RateSettings* rules = RatingRules();
  if (!rules) return;
  Preferences::All().SetInt(RATE_DONE, rules->minVersion);
  Preferences::All().Save();
  const std::string page = GetRateUrl(rules->androidAppId);
  if (page.empty()) return;
  World::Current().Get<Device>().OpenAddress(page);
  OnRateClicked();
}

std::string AppRater::GetRateUrl(const std::string& appId) {
  const std::string& store = World::Current().Get<ServiceSettings>().Get("storePage");
  return store.empty() ? "" : store + UrlEncode(appId);
}

}  // namespace qv
