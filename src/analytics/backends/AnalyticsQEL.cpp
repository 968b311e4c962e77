/*
 * Turns reports into JSON events for the QEL SDK. Report visits the variant with a Table; its
 * overloads fill a Json map, many of them through Action, which adds the shared keys of a
 * game_action event. SendEvent is the one way out: it adds the method key, logs the map if logging
 * is on and calls the SDK. Init must come first, since it creates the QELComponent and starts the
 * SDK with the settings of the current platform.
 */
#include "analytics/backends/AnalyticsQEL.h"

#include <nlohmann/json.hpp>

#include "analytics/backends/AnalyticsManager.h"
#include "core/log/Debug.h"
#include "data/BlackBoard.h"
#include "platform/describe/Describe.h"

namespace qv {

void QELComponent::Describe(ClassDescription& is) { is.Named("QELComponent"); }

void QELComponent::Init(const AnalyticsQELConfig::QELPlatformConfig& config) {
  Config = config;
  const std::string key = ServiceKey(config.key), secret = ServiceKey(config.secret);
  // The settings are kept in any case, but the SDK starts only if key, secret and bundle ID are
  // all present; an empty one ends the method without an error. An empty app version doesn't stop
  // it.
  if (key.empty() || secret.empty() || config.bundleId.empty()) return;
  SDK().initWithAnalyticsKeySecretAppInfo(this, key, secret, config.bundleId, config.appVersion);
}

// Visitor for Reports::Any: translates each report into an event, with one overload per report.
struct AnalyticsQEL::Table {
  AnalyticsQEL& service;

  static std::string L(int level) { return GetFormatedLevel(level); }
  // Whole percentages, unlike the steps of 10 in AnalyticsPelmar: 0.37 becomes 37.
  static int P(float fraction) { return GetPercentCompletedFormated(fraction); }
  template <class First, class... Rest>
  static std::string Joined(const First& first, const Rest&... rest) {
    // A fold over the remaining arguments that puts an underscore before each: "hard", "m7" and 42
    // give hard_m7_42. With one argument, the result is its text alone.
    return (ToText(first) + ... + ("_" + ToText(rest)));
  }
  static Json Item(const std::string& id, int count = 1) {
    // nlohmann::json reads a braced list as an object if each element is a pair that starts with a
    // string; the nested maps in this table rely on that. The count goes out as text, so Item("x")
    // has the item_count "1".
    return {{"item_id", id}, {"item_count", ToText(count)}};
  }

  void Send(const char* name, Json map) const { service.SendEvent(name, std::move(map)); }
  void Action(const std::string& player, const std::string& context, const char* action,
              const Json& own) const {
    // own may replace context and action, because update overwrites existing keys, but not
    // player_id, which is set last.
    Json map{{"context", context}, {"action", action}};
    map.update(own);
    map["player_id"] = player;
    Send("game_action", std::move(map));
  }

  // clang-format off
  void operator()(const Reports::Session_Start& r) const { service.SendUserInfo(r.playerId); }
  void operator()(const Reports::PlayerInfo_SendPlayerInfo& r) const {
    // silver carries the power-up balance and gold the soft currency, both as text. The score
    // joins the map and the formatted level.
    Send("player_info",
         {{"soft_currency", {{"silver", ToText(r.powerUpBalance)}, {"gold", ToText(r.softCurrencyBalance)}}},
          {"hard_currency", {{"gems", ToText(r.hardCurrencyBalance)}}},
          {"score", Joined(r.mapId, L(r.level))}, {"player_id", r.playerID}});
  }
  void operator()(const Reports::TestImpression& r) const {
    Send("test_impression", {{"control", r.control}, {"test", r.test}, {"variant", r.variant},
                             {"message", r.description}, {"player_id", r.playerID}});
  }

  // ---- Levels ----

  void Level(const char* action, const Reports::Attempt& r, const std::string& type, const Json& message) const {
    // The map becomes the context, and the caller joins the details into type, for example
    // hard_m7_42 in Unfinished. A success ends with the moves left instead of the percentage.
    Action(r.playerID, r.mapID, action, {{"type", type}, {"message", message}, {"level", L(r.level)}});
  }
  void Unfinished(const char* action, const Reports::Attempt& r) const {
    Level(action, r, Joined(r.tier, r.missionId, P(r.percent_completed)), r.num_powerups_used);
  }

  void operator()(const Reports::GameAction_Start& r) const {
    Level("game_start", r, Joined(r.tier, r.missionId), r.num_powerups_used);
  }
  void operator()(const Reports::GameAction_Success& r) const {
    Level("success", r, Joined(r.tier, r.missionId, r.moves_remaining), r.num_powerups_used);
  }
  void operator()(const Reports::GameAction_Fail& r) const { Unfinished("fail", r); }
  void operator()(const Reports::GameAction_SoftFail& r) const { Unfinished("soft_fail", r); }
  void operator()(const Reports::GameAction_Abandon& r) const { Unfinished("abandon", r); }
  void operator()(const Reports::GameAction_UsePowerUp& r) const {
    Level("use_powerup", r, Joined(r.tier, r.powerup_name), "");
  }
  void operator()(const Reports::GameAction_ChargePowerUp& r) const {
    Level("charge_powerup", r, Joined(r.tier, r.powerup_name), "");
  }
  void operator()(const Reports::Timing_Step_Timing& r) const {
    Send("step_timing", {{"location", Joined(r.map_ID, L(r.player_level), r.tier)},
                         {"elapsed_time", r.elapsed_time}, {"player_id", r.playerID}});
  }

  // ---- Onboarding ----

  void operator()(const Reports::GameAction_AgeGate_Passed& r) const {
    // level is a flag here, 1 for passed and 0 for not passed, and no game level, so L isn't used.
    // The age goes out as type.
    Action(r.playerID, "age_gate", "pass", {{"type", r.age}, {"level", 1}});
  }
  void operator()(const Reports::GameAction_AgeGate_NoPassed& r) const {
    Action(r.playerID, "age_gate", "no_pass", {{"type", r.age}, {"level", 0}});
  }
  void operator()(const Reports::GameAction_Notification& r) const {
    Action(r.playerID, "notification", "notification", {{"type", r.accepted}});
  }
  void operator()(const Reports::GameAction_FTUE_Step& r) const {
    Action(r.playerID, "ftue", "ftue", {{"type", Joined(r.stepNumber, r.wich_ftue)}, {"level", r.version}});
  }

  // ---- Missions ----

  static std::string Whose(const Reports::MissionMoment& r) {
    // Becomes the context of the mission events, which thus have map, character, mission and level
    // in one text, for example m1_Fox_m7_12.
    return Joined(r.mapID, r.characterName, r.missionID, r.levelNumber);
  }
  void Mission(const char* action, const Reports::MissionMoment& r, const std::string& type) const {
    Action(r.playerID, Whose(r), action, {{"type", type}, {"level", r.maxLevel}});
  }

  void operator()(const Reports::GameAction_Mission_Assigned& r) const { Mission("mission_assigned", r, r.type); }
  void operator()(const Reports::GameAction_Mission_Progress& r) const {
    Mission("mission_progress", r, Joined(r.type, P(r.percentOfGoalCompleted)));
  }
  void operator()(const Reports::GameAction_Mission_Complete& r) const { Mission("mission_complete", r, r.type); }
  void operator()(const Reports::GameAction_Mission_RewardCollect& r) const {
    Mission("mission_reward_collect", r, r.type);
  }
  void operator()(const Reports::GameAction_Character_LevelUp& r) const {
    Action(r.playerID, Whose(r), "character_level_up", {{"level", r.maxLevel}});
  }

  // ---- Downloads ----

  void Dlc(const char* action, const Reports::Download& r) const {
    Action(r.playerID, "dlc", action, {{"type", r.dlcID}});
  }

  void operator()(const Reports::GameAction_View_Dlc& r) const { Dlc("view_dlc", r); }
  void operator()(const Reports::GameAction_Cancel_Dlc& r) const { Dlc("cancel_dlc", r); }
  void operator()(const Reports::GameAction_Initiate_Dlc& r) const { Dlc("initiate_dlc", r); }
  void operator()(const Reports::GameAction_Complete_Dlc& r) const { Dlc("complete_dlc", r); }
  void operator()(const Reports::GameAction_Fail_Dlc& r) const {
    // Calls Action directly because Dlc has no parameter for the failure reason.
    Action(r.playerID, "dlc", "fail_dlc", {{"type", r.dlcID}, {"message", r.failureReason}});
  }

  // ---- Purchases and currencies ----

  void Money(const char* action, const Reports::CurrencyMove& r, int amount, const std::string& item,
             const std::string& type) const {
    // The amount is a parameter because its sign depends on the direction: buying or earning 50
    // sends 50, using 50 sends -50. The balance goes out as text, but the amount as a number.
    Send("in_app_currency_action",
         {{"action", action}, {"currency", r.currencyName}, {"amount", amount}, {"item", Item(item)},
          {"context", Joined(r.mapId, r.location, r.levelTier)}, {"balance", ToText(r.coinsBalance)},
          {"type", type}, {"level", L(r.level)}, {"player_id", r.playerID}});
  }

  void operator()(const Reports::GameAction_Store_Visited& r) const {
    Action(r.playerID, "store", "store_launch", {{"type", r.location_where_store_was_launched}});
  }
  void operator()(const Reports::GameAction_Purchase_Restored& r) const {
    Action(r.playerID, "purchase", "restored", {{"type", r.itemID}});
  }
  void operator()(const Reports::PaymentAction& r) const {
    // The amount paid is negated, in line with the sign that Money gets for spending. With a
    // floating-point amount, 0 - x turns zero into 0, where -x would give -0.
    Send("payment_action",
         {{"currency", r.currency}, {"locale", r.locale}, {"amount_paid", ToText(0 - r.amount_paid)},
          {"item", Item(r.productId, r.quantity)}, {"type", r.productName},
          {"subtype", r.isConsumable ? "consumable" : "durable"},
          {"context", Joined(r.map_ID, r.location_bought, r.tier)}, {"level", L(r.level)},
          {"player_id", r.playerID}});
  }
  void operator()(const Reports::ReceiptValidation& r) const {
    Send("failed_receipt", {{"player_id", r.playerID}, {"context", "IAP"}, {"action", "failed_receipt"},
                            {"type", r.itemId}, {"message", r.receiptId}, {"level", r.errorCode}});
  }
  void operator()(const Reports::VirtualEconomy_CurrencyPurchase& r) const {
    Money("buy", r, r.amount, r.appStoreProductId, r.currencyName);
  }
  void operator()(const Reports::VirtualEconomy_CurrencyUsed& r) const {
    // type is the item category here, but the currency for buy and earn.
    Money("use", r, -r.amount, r.item_coin_used_for, r.itemCategory);
  }
  void operator()(const Reports::VirtualEconomy_CurrencyEarned& r) const {
    // The item is made up from amount and currency: 50 and gems give 50_gems.
    Money("earn", r, r.amount, Joined(r.amount, r.currencyName), r.currencyName);
  }

  // ---- Screens, offers and social features ----

  void Ad(const char* creative, const Reports::AdAction& r) const {
    Send("ad_action", {{"creative", creative}, {"placement", r.placement}, {"type", r.action},
                       {"player_id", r.playerID}});
  }
  void Viral(const char* action, const Reports::Viral& r) const {
    // sent_location becomes the context and the other player's social ID the message. The three
    // overloads that call this differ only in the action.
    Action(r.playerID, r.sent_location, action,
           {{"type", r.sent_item}, {"message", r.otherSocialID}, {"level", L(r.level)}});
  }

  void operator()(const Reports::Page_View& r) const {
    // Neither this event nor navigation_action carries a player ID.
    Send("page_view", {{"location", r.screen_name}, {"message", r.from_location}});
  }
  void operator()(const Reports::Navigation_Action& r) const {
    Send("navigation_action", {{"button_pressed", r.button_pressed}, {"from_location", r.from_location},
                               {"to_location", r.to_location}});
  }
  void operator()(const Reports::AdAction_FreeGiftAvailable& r) const { Ad("free_gift_available", r); }
  void operator()(const Reports::AdAction_RateUs& r) const { Ad("rate_us", r); }
  void operator()(const Reports::GameAction_Viral_Sent& r) const { Viral("viral_sent", r); }
  void operator()(const Reports::GameAction_Viral_Received& r) const { Viral("viral_received", r); }
  void operator()(const Reports::GameAction_Viral_Request& r) const { Viral("viral_request", r); }

  // ---- Not sent to this service ----

  void operator()(const Reports::Session_End&) const {}
  void operator()(const Reports::GameAction_FTUE_Start&) const {}
  void operator()(const Reports::GameAction_FTUE_End&) const {}
  void operator()(const Reports::SocialFunctions_NotificationLauchApp&) const {}
  void operator()(const Reports::SocialFunctions_SubscribeNotificationAccepted&) const {}
  void operator()(const Reports::SocialFunctions_SubscribeNotificationDenied&) const {}
  void operator()(const Reports::VirtualEconomy_UserPurchase&) const {}
  void operator()(const Reports::VirtualEconomy_CurrencyGiven&) const {}
  void operator()(const Reports::VirtualEconomy_ItemPurchase&) const {}
  // clang-format on
};

void AnalyticsQEL::Init(AnalyticsManager& _manager) {
  IAnalyticsEvents::Init(_manager);
  if (initialized) return;
  // initialized is set last, so if a step throws, another call to Init tries again; this check
  // then reuses the component that is already there.
  if (!qel) qel = manager->GetWorld().NewObject(goName, &manager->Object()).Add<QELComponent>();
  qel->Init(BlackBoard::Instance()->QEL->GetCurrentPlatformConfig());
  if (AnalyticsManager::IsLogged()) SDK().SetDebugLogging(true);
  initialized = true;
}

void AnalyticsQEL::Report(const Reports::Any& report) { std::visit(Table{*this}, report); }

void AnalyticsQEL::SendUserInfo(const std::string& playerId) {
  SendEvent("user_info", {{"user_id", playerId}, {"user_id_domain", "pelmar"}});
}

void AnalyticsQEL::SendEvent(const std::string& eventName, Json map) {
  // Set here for each event, so the event name replaces a method key that the map may already
  // have. map is this method's own copy, so the caller's data stays unchanged.
  map["method"] = eventName;
  if (logEvents) {
    std::string entries;
    for (const auto& [key, value] : map.items())
      entries += (entries.empty() ? "" : "; ") + key + "=" + ToJsonLine(value);
    Debug::Log("<color=cyan>[Analytics QEL] Event: " + eventName + " - " + entries + "</color>");
  }
  SDK().LogAnalyticsEventWithContext(eventName, map);
}

// Rounds halves to even.
int AnalyticsQEL::GetPercentCompletedFormated(float fraction) {
  // 0.125 gives 12 and 0.996 gives 100, so a value of 100 doesn't prove that the goal was reached.
  return static_cast<int>(std::lrint(fraction * 100));
}

}  // namespace qv
