/*
 * Turns reports into calls to the marketing SDK. Report visits the variant with a Table, whose
 * overloads pick an event name and build a Payload; SendEvent and UserUpdate then reduce the
 * payload to unique text pairs, log it and pass it on. Real purchases, item purchases and granted
 * currency also have typed SDK methods, which the Table calls directly. These paths all use SDK(),
 * which throws until Init has created the MarketingSdk object, so Init must come first.
 */
#include "analytics/backends/AnalyticsPelmar.h"

#include "analytics/backends/AnalyticsManager.h"
#include "core/GameNames.h"
#include "core/log/Debug.h"
#include "data/BlackBoard.h"
#include "data/config/AnalyticsSettings.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/storage/Preferences.h"

namespace qv {

namespace {

// Looks up each key among the pairs collected so far, so a repeated key keeps its first position
// but takes the last value: level=3, tier1=start, level=5 becomes level=5, tier1=start. Level,
// Mission and Money rely on this when they append their shared keys after a report's own.
MarketingSdk::Texts TextsOf(const AnalyticsPelmar::Payload& payload) {
  MarketingSdk::Texts texts;
  for (const auto& [key, text] : payload) {
    const auto known = std::ranges::find(texts, key, &MarketingSdk::Texts::value_type::first);
    if (known == texts.end())
      texts.emplace_back(key, text);
    else
      known->second = text;
  }
  return texts;
}

std::string Listed(const MarketingSdk::Texts& texts) {
  std::string list;
  for (const auto& [key, text] : texts) list += (list.empty() ? "" : "; ") + key + "=" + text;
  return list;
}

}  // namespace

// Visitor for Reports::Any: translates each report into calls to the service, with one overload per report.
struct AnalyticsPelmar::Table {
  AnalyticsPelmar& service;

  void Send(const std::string& name, const Payload& payload) const { service.SendEvent(name, payload); }
  // Rounds in steps of 10, for each percentage that this table sends: 0.37 becomes 40.
  static int Pct(float fraction) { return GetPercentCompletedFormated(fraction); }

  // clang-format off
  void operator()(const Reports::AnalyticsUserData& r) const {
    // Goes to UserUpdate instead of SendEvent. Several values are sent under more than one key:
    // both balances, lastLevel and each power-up. A power-up named bomb with a count of 3 gives
    // bomb_balance=3 and consumable.bomb_balance=3.
    Payload user{{"gems_balance", r.hardCoins_balance}, {"disc_balance", r.softCoins_balance}};
    for (const auto& [name, count] : r.powerUps_balance)
      user.insert(user.end(), {{name + "_balance", count}, {"consumable." + name + "_balance", count}});
    user.insert(user.end(),
        {{"max_level", r.maxLevel}, {"max_level_tier", r.maxLevelTier},
         {"overall_tier_tally", r.overallTierTally}, {"consecutive_fail_count", r.consecutiveFailCount},
         {"facebook_connected", r.facebookConnected}, {"planet_name", r.planetName},
         {"notifications_not_prompted", r.notificationsNotPrompted},
         {"notifications_rejected", r.notificationsRejected}, {"notifications_accepted", r.notificationsAccepted},
         {"last_level", r.lastLevel}, {"level", r.lastLevel},
         {"monetization.gems_balance", r.hardCoins_balance}, {"monetization.disc_balance", r.softCoins_balance}});
    service.UserUpdate(user);
  }

  // ---- Levels ----

  void Level(const char* action, const Reports::Attempt& r, const Payload& own, const std::string& tier2) const {
    // The report's own entries sit between two shared groups. Since the last value of a key wins,
    // own may replace map_ID and level_number, but not level, context, tier1 or tier2. The action
    // is used twice: "start" on map m1, level 12, gives the event action.start with level=12,
    // context=m1 and tier1=start.
    Payload all{{"map_ID", r.mapID}, {"level_number", r.level}};
    all.insert(all.end(), own.begin(), own.end());
    all.insert(all.end(), {{"level", r.level}, {"context", r.mapID}, {"tier1", action}, {"tier2", tier2}});
    Send(Format("action.{}", action), all);
  }
  static std::string Progress(const Reports::Attempt& r) {
    // Detail text for attempts that did not succeed, with the percentage in tens: tier hard,
    // mission m7 and 0.42 give "hard|m7|40".
    return Format("{0}|{1}|{2}", r.tier, r.missionId, Pct(r.percent_completed));
  }
  static Payload Result(const Reports::Attempt& r) {
    return {{"moves_remaining", r.moves_remaining}, {"level_tier", r.tier},
            {"number_powerups_used", r.num_powerups_used}, {"mission_ID", r.missionId}};
  }

  void operator()(const Reports::GameAction_Start& r) const {
    Level("start", r, {{"level_tier", r.tier}, {"mission_ID", r.missionId}}, Format("{0}|{1}", r.tier, r.missionId));
  }
  void operator()(const Reports::GameAction_Fail& r) const { Level("fail", r, Result(r), Progress(r)); }
  void operator()(const Reports::GameAction_Success& r) const {
    Level("success", r, Result(r), Format("{0}|{1}|{2}", r.tier, r.missionId, r.moves_remaining));
  }
  void operator()(const Reports::GameAction_SoftFail& r) const {
    Level("soft_fail", r, {{"percent_main_goal_complete", Pct(r.percent_completed)}, {"level_tier", r.tier},
                           {"mission_ID", r.missionId}}, Progress(r));
  }
  void operator()(const Reports::GameAction_Abandon& r) const {
    Level("abandon", r, {{"percent_main_goal_complete", Pct(r.percent_completed)}, {"level_tier", r.tier},
                         {"num_powerups_used", r.num_powerups_used}, {"mission_ID", r.missionId}}, Progress(r));
  }
  void operator()(const Reports::GameAction_UsePowerUp& r) const {
    Level("use_powerup", r, {{"percent_main_goal_complete", Pct(r.percent_completed)}, {"level_tier", r.tier},
                             {"power_up_name", r.powerup_name}}, Format("{0}|{1}", r.tier, r.powerup_name));
  }
  void operator()(const Reports::GameAction_ChargePowerUp& r) const {
    // Bypasses Level, so there is no context, tier1 or tier2. Map and power-up are part of the
    // event name instead: City and Bomb give game.city.bomb.earned. The tier's key is tier, not
    // level_tier.
    Send(Format("game.{0}.{1}.earned", ToLower(r.mapID), ToLower(r.powerup_name)),
         {{"level_number", r.level}, {"percent_main_goal_complete", Pct(r.percent_completed)}, {"tier", r.tier}});
  }
  void operator()(const Reports::Timing_Step_Timing& r) const {
    Send("timing", {{"elapsed_time", r.elapsed_time}, {"map_ID", r.map_ID}, {"player_level", r.player_level},
                    {"level_tier", r.tier}, {"context", r.map_ID}, {"step_number", "player_level"},
                    {"step_name", r.tier}});
  }

  // ---- Onboarding ----

  void operator()(const Reports::GameAction_AgeGate_Passed&) const { service.SendEvent("agegate.pass"); }
  void operator()(const Reports::GameAction_AgeGate_NoPassed&) const { service.SendEvent("agegate.nopass"); }
  void operator()(const Reports::GameAction_FTUE_Start& r) const { Send("funnel.ftue.start", {{"version", r.version}}); }
  void operator()(const Reports::GameAction_FTUE_Step& r) const {
    // The step is in the event name as well as in the payload, so each step is an event of its
    // own: step 3 named Match gives funnel.ftue.3_Match.
    Send(Format("funnel.ftue.{0}_{1}", r.stepNumber, r.wich_ftue),
         {{"version", r.version}, {"type", "ftue"}, {"step_number", r.stepNumber}, {"step_name", r.wich_ftue}});
  }
  void operator()(const Reports::GameAction_FTUE_End& r) const { Send("funnel.ftue.end", {{"version", r.version}}); }

  // ---- Missions ----

  static std::string Whose(const Reports::MissionMoment& r) {
    return Format("{0}|{1}|{2}", r.characterName, r.missionID, r.levelNumber);
  }
  void Mission(const char* action, const Reports::MissionMoment& r, const Payload& own = {}) const {
    // Works like Level: own goes between two shared groups, and the later group wins. Here
    // level_number comes from levelNumber and level from maxLevel, so the two can differ, whereas
    // Level sends one value under both keys.
    Payload all{{"map_ID", r.mapID}, {"mission_ID", r.missionID}, {"character_name", r.characterName},
                {"type", r.type}, {"level_number", r.levelNumber}};
    all.insert(all.end(), own.begin(), own.end());
    all.insert(all.end(),
        {{"level", r.maxLevel}, {"context", r.mapID}, {"tier1", action}, {"tier2", Whose(r)}, {"tier3", r.type}});
    Send(Format("action.{}", action), all);
  }

  void operator()(const Reports::GameAction_Mission_Assigned& r) const { Mission("mission_assigned", r); }
  void operator()(const Reports::GameAction_Mission_Progress& r) const {
    Mission("mission_progress", r, {{"percent_of_goal_completed", Pct(r.percentOfGoalCompleted)}});
  }
  void operator()(const Reports::GameAction_Mission_Complete& r) const { Mission("mission_complete", r); }
  void operator()(const Reports::GameAction_Mission_RewardCollect& r) const { Mission("mission_reward_collect", r); }
  void operator()(const Reports::GameAction_Character_LevelUp& r) const {
    // Built separately because Mission would also add mission_ID, type and tier3. The mission ID
    // still goes out as a part of tier2.
    Send("action.character_level_up",
         {{"map_ID", r.mapID}, {"level_number", r.levelNumber}, {"character_name", r.characterName},
          {"level", r.maxLevel}, {"context", r.mapID}, {"tier1", "character_level_up"}, {"tier2", Whose(r)}});
  }

  // ---- Downloads ----

  void Dlc(const char* action, const Reports::Download& r) const {
    // All download reports share the event name action.dlc and differ in the action, which is sent
    // twice, as action and as tier1.
    Send("action.dlc", {{"action", action}, {"dlc_id", r.dlcID}, {"context", r.dlcID}, {"tier1", action}});
  }

  void operator()(const Reports::GameAction_View_Dlc& r) const { Dlc("view", r); }
  void operator()(const Reports::GameAction_Cancel_Dlc& r) const { Dlc("cancel", r); }
  void operator()(const Reports::GameAction_Initiate_Dlc& r) const { Dlc("initiate", r); }
  void operator()(const Reports::GameAction_Complete_Dlc& r) const { Dlc("complete", r); }
  void operator()(const Reports::GameAction_Fail_Dlc& r) const {
    Send("action.dlc", {{"action", "fail"}, {"dlc_id", r.dlcID}, {"failure_reason", r.failureReason},
                        {"context", r.dlcID}, {"tier1", "fail"}});
  }

  // ---- Purchases and currencies ----

  void Money(const char* name, const Reports::CurrencyMove& r, Payload own) const {
    // own is a copy, so the shared entries can be appended to it directly. They come last and
    // therefore win over equal keys. Note that type holds the map ID and subtype the level tier.
    own.insert(own.end(),
        {{"level", r.level}, {"context", r.purchaseLocationContext}, {"type", r.mapId}, {"subtype", r.levelTier}});
    Send(name, own);
  }

  void operator()(const Reports::GameAction_Store_Visited& r) const {
    const std::string& place = r.location_where_store_was_launched;
    Send("action.store_launch", {{"location_where_store_was_launched", place}, {"map_ID", r.map_ID},
                                 {"max_level", r.max_level}, {"level", r.max_level}, {"context", r.map_ID},
                                 {"tier1", place}});
  }
  void operator()(const Reports::PaymentAction& r) const {
    // Uses the SDK's own purchase call instead of a named event. Only quantity, product ID, price
    // and currency reach the service; the other fields appear just in the log line. That line is
    // formatted even with logging off, because Trace checks logEvents itself.
    service.Trace(Format("SDK.Iap: playerID = {}. map_ID = {}. location_bought = {}. tier = {}. quantity = {}. "
                         "productId = {}. productName = {}. productPrice = {}. currency = {}. amount_paid = {}. "
                         "isConsumable = {}. level = {}. locale = {}",
                         r.playerID, r.map_ID, r.location_bought, r.tier, r.quantity, r.productId, r.productName,
                         r.productPrice, r.currency, r.amount_paid, r.isConsumable, r.level, r.locale));
    service.SDK().Iap(r.quantity, r.productId, r.productPrice, r.currency);
  }
  void operator()(const Reports::VirtualEconomy_UserPurchase& r) const {
    service.Trace(Format("SDK.Purchase: item = {}. currency = {}. cost = {}. quantity = {}",
                         r.item, r.currency, r.cost, r.quantity));
    service.SDK().Purchase(r.item, r.currency, r.cost, r.quantity);
  }
  void operator()(const Reports::VirtualEconomy_CurrencyGiven& r) const {
    service.Trace(Format("SDK.CurrencyGiven: givenCurrency = {}. amount = {}. reason = {}",
                         r.givenCurrency, r.amount, r.reason));
    service.SDK().CurrencyGiven(r.givenCurrency, r.amount);
  }
  void operator()(const Reports::VirtualEconomy_ItemPurchase& r) const {
    Send(Format("item_purchase.{0}", ToLower(r.item_name)), {{"level", r.level}, {"location", r.location}});
  }
  void operator()(const Reports::VirtualEconomy_CurrencyPurchase& r) const {
    Money("iap_custom", r, {{"product_id", r.appStoreProductId}, {"cost", r.appStoreCost}, {"quantity", r.amount},
                            {"local_currency", r.appStoreCurrency}, {"app_store", r.appStoreId},
                            {"durability", r.durability}});
  }
  void operator()(const Reports::VirtualEconomy_CurrencyUsed& r) const {
    // One use counts as a quantity of 1, and amount is sent as the cost with its sign unchanged;
    // AnalyticsQEL negates the same field.
    Money("purchase_custom", r, {{"item", r.item_coin_used_for}, {"cost", r.amount}, {"quantity", "1"},
                                 {"currency", r.currencyName}, {"durability", r.durability}});
  }
  void operator()(const Reports::VirtualEconomy_CurrencyEarned& r) const {
    Money("currency_given_custom", r, {{"givenCurrency", r.currencyName}, {"givenAmount", r.amount}});
  }

  // ---- Screens and offers ----

  void operator()(const Reports::Page_View& r) const {
    Send(Format("action.page_view.{0}", r.screen_name),
         {{"screen_name", r.screen_name}, {"from_location", r.from_location}, {"context", r.screen_name},
          {"tier1", r.from_location}});
  }
  void operator()(const Reports::AdAction_FreeGiftAvailable& r) const {
    Send("ad_action.free_gift_available", {{"placement", r.placement}, {"action", r.action}});
  }
  void operator()(const Reports::AdAction_RateUs& r) const {
    Send("ad_action.rate_us", {{"placement", r.placement}, {"action", r.action}});
  }
  void operator()(const Reports::SocialFunctions_NotificationLauchApp&) const {
    service.SendEvent("local_notification.launch_app");
  }
  void operator()(const Reports::SocialFunctions_SubscribeNotificationAccepted&) const {
    service.SendEvent("subscribe_notification.accept");
  }
  void operator()(const Reports::SocialFunctions_SubscribeNotificationDenied&) const {
    service.SendEvent("subscribe_notification.deny");
  }

  // ---- Not sent to this service ----

  void operator()(const Reports::GameAction_Notification&) const {}
  void operator()(const Reports::GameAction_Purchase_Restored&) const {}
  // The three GameAction_Viral reports convert to Reports::Viral, so this one overload covers
  // them.
  void operator()(const Reports::Viral&) const {}
  void operator()(const Reports::ReceiptValidation&) const {}
  void operator()(const Reports::Navigation_Action&) const {}
  void operator()(const Reports::PlayerInfo_SendPlayerInfo&) const {}
  void operator()(const Reports::TestImpression&) const {}
  // clang-format on
};

void AnalyticsPelmar::Init(AnalyticsManager& _manager) {
  IAnalyticsEvents::Init(_manager);
  if (pelmar) return;
  pelmar = manager->GetWorld().NewObject(goName, &manager->Object()).Add<MarketingSdk>();
  MarketingSdk::logLevel = MarketingSdk::LogLevel::FAILURE;

  // Pelmar() is dereferenced without a check, because AnalyticsManager::Init creates this class
  // only after it has found these settings.
  const AnalyticsPelmarConfig& config = *BlackBoard::Instance()->Pelmar();
  // Only the value 1 selects the trial setup. Platform settings, game ID and key switch together,
  // so one environment's ID is never paired with the other's key.
  const bool isTrial = Preferences::All().GetInt(GameNames::FORCE_DEV_ENVIRONMENT) == 1;
  pelmar->config = isTrial ? config.platformConfig : config.production_platformConfig;
  pelmar->Init(isTrial ? config.gameId : config.production_gameId,
               ServiceKey(isTrial ? config.apiKey : config.production_apiKey));
}

void AnalyticsPelmar::Report(const Reports::Any& report) { std::visit(Table{*this}, report); }

MarketingSdk& AnalyticsPelmar::SDK() const {
  // Turns a call that comes too early into an exception. On the way through
  // AnalyticsManager::Report, it is caught and logged there.
  if (!pelmar) throw std::logic_error("the marketing service is not initialised");
  return *pelmar;
}

void AnalyticsPelmar::SendEvent(const std::string& eventName, const std::optional<Payload>& payload) {
  // No payload and an empty payload differ: the first passes nullptr, the second a pointer to an
  // empty list. The pointer refers to a local variable, so it is valid only during the NamedEvent
  // call. Trace runs before SDK() can throw, so the log also shows an event that fails there.
  const MarketingSdk::Texts texts = TextsOf(payload.value_or(Payload()));
  Trace("Event: " + eventName + " - " + Listed(texts));
  SDK().NamedEvent(eventName, payload ? &texts : nullptr);
}

void AnalyticsPelmar::UserUpdate(const Payload& payload) {
  const MarketingSdk::Texts texts = TextsOf(payload);
  Trace("UserUpdate: " + Listed(texts));
  SDK().UserUpdate(texts);
}

// Rounds halves to even: 0.25 becomes 20.
int AnalyticsPelmar::GetPercentCompletedFormated(float fraction) {
  // The ends are reached early: 0.96 becomes 100 and 0.04 becomes 0. Nothing limits the range, so
  // 1.2 gives 120.
  return static_cast<int>(std::lrint(fraction * 10)) * 10;
}

void AnalyticsPelmar::Trace(const std::string& line) const {
  if (logEvents) Debug::Log("<color=yellow>[Analytics PELMAR] " + line + "</color>");
}

}  // namespace qv
