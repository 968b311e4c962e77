/*
 * Plain data carriers for IAnalyticsEvents::Report: a caller fills one struct, the struct converts
 * to Any, and a back end picks its handling from the type held. Structs with the same fields share
 * a base, and the empty structs derived from it exist to give each event a type of its own. Those
 * shared bases are not alternatives of Any, and a new report can't be sent until it is added
 * there. Numbers and flags have defaults, so a back end can't tell a field left unset from one set
 * to the same value. A report owns its strings, so copying it copies them too.
 */
#pragma once

// All reports that the game can send, one struct each. The back ends convert them into the formats of their
// services.

#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace qv::Reports {

// ---- Session ----

struct AnalyticsUserData {
  std::string playerId;
  int hardCoins_balance = 0;
  int softCoins_balance = 0;
  // A list of pairs keeps the order in which the entries were added and doesn't stop a name from
  // appearing twice. Code that needs one balance for each name has to ensure that itself.
  std::vector<std::pair<std::string, int>> powerUps_balance;
  int maxLevel = 0;
  int maxLevelTier = 0;
  int overallTierTally = 0;
  int consecutiveFailCount = 0;
  bool facebookConnected = false;
  std::string planetName;
  // Nothing here makes the three notification flags exclude each other. Whoever fills the report
  // has to keep them consistent.
  bool notificationsNotPrompted = false;
  bool notificationsRejected = false;
  bool notificationsAccepted = false;
  int lastLevel = 0;
};
// Session_Start is the first alternative of Any, so a default-constructed Any holds a
// Session_Start with default fields. Keep that in mind before changing the order of the variant.
struct Session_Start : AnalyticsUserData {};
struct Session_End : AnalyticsUserData {};

struct PlayerInfo_SendPlayerInfo {
  std::string playerID;
  // One number for all power-ups, while the session reports hold a balance for each name.
  int powerUpBalance = 0;
  int hardCurrencyBalance = 0;
  int softCurrencyBalance = 0;
  int level = 0;
  std::string mapId;
};

struct TestImpression {
  std::string playerID;
  int control = 0;
  std::string test;
  int variant = 0;
  std::string description;
};

// ---- Levels ----

// The state of an attempt at a level. In reports, "tier" means the difficulty.
struct Attempt {
  std::string playerID;
  std::string mapID;
  int level = 0;
  int moves_remaining = 0;
  float percent_completed = 0;  // from 0 to 1
  int tier = 0;
  int num_powerups_used = 0;
  // Text here, but MissionMoment::missionID is an int, so the two need a conversion before they
  // can be compared.
  std::string missionId;
};
// These five differ in type alone. A back end can handle them with one function that takes an
// Attempt, but then has to pass the event's name separately, because the fields don't tell a win
// from a failure.
struct GameAction_Start : Attempt {};
struct GameAction_Fail : Attempt {};
struct GameAction_Success : Attempt {};
struct GameAction_SoftFail : Attempt {};
struct GameAction_Abandon : Attempt {};

// This is also an Attempt, so a visitor's overload for Attempt accepts power-up reports too and
// loses powerup_name. An overload for PowerUpMoment is the closer match and wins if both exist.
struct PowerUpMoment : Attempt {
  std::string powerup_name;
};
struct GameAction_UsePowerUp : PowerUpMoment {};
struct GameAction_ChargePowerUp : PowerUpMoment {};

struct Timing_Step_Timing {
  std::string playerID;
  // An int can't hold part of a minute, so 90 seconds has to be given as 1 or 2.
  int elapsed_time = 0;  // minutes
  std::string map_ID;
  int player_level = 0;
  int tier = 0;
};

// ---- Onboarding ----

struct AgeAnswer {
  std::string playerID;
  std::string age;
};
struct GameAction_AgeGate_Passed : AgeAnswer {};
struct GameAction_AgeGate_NoPassed : AgeAnswer {};

struct GameAction_Notification {
  std::string playerID;
  // Text and not a bool, so an answer that was never set stays empty and differs from a refusal.
  std::string accepted;
};

struct Funnel {
  std::string playerID;
  std::string version;
};
struct GameAction_FTUE_Start : Funnel {};
struct GameAction_FTUE_Step : Funnel {
  std::string wich_ftue;
  // Text, so convert it before sorting or comparing steps: as text, "10" comes before "9".
  std::string stepNumber;
};
struct GameAction_FTUE_End : Funnel {};

// ---- Missions ----

struct MissionMoment {
  std::string playerID;
  std::string mapID;
  int missionID = 0;
  std::string characterName;
  std::string type;
  int maxLevel = 0;
  int levelNumber = 0;
};
struct GameAction_Mission_Assigned : MissionMoment {};
struct GameAction_Mission_Progress : MissionMoment {
  // An overload for MissionMoment accepts this report as well, and the compiler gives no hint that
  // this field was dropped. The same goes for characterLevel below.
  float percentOfGoalCompleted = 0;
};
struct GameAction_Mission_Complete : MissionMoment {};
struct GameAction_Mission_RewardCollect : MissionMoment {};
struct GameAction_Character_LevelUp : MissionMoment {
  int characterLevel = 0;
};

// ---- Downloads ----

struct Download {
  std::string playerID;
  std::string dlcID;
};
struct GameAction_View_Dlc : Download {};
struct GameAction_Cancel_Dlc : Download {};
struct GameAction_Initiate_Dlc : Download {};
struct GameAction_Complete_Dlc : Download {};
struct GameAction_Fail_Dlc : Download {
  std::string failureReason;
};

// ---- Purchases and currencies ----

struct GameAction_Store_Visited {
  std::string playerID;
  std::string location_where_store_was_launched;
  std::string map_ID;
  int max_level = 0;
};

struct GameAction_Purchase_Restored {
  std::string playerID;
  std::string itemID;
};

struct PaymentAction {
  std::string playerID;
  std::string map_ID;
  std::string location_bought;
  int tier = 0;
  int quantity = 0;
  std::string productId;
  std::string productName;
  double productPrice = 0;
  std::string currency;
  // A float keeps about seven significant digits, so 123456.78 is stored as 123456.78125. Round it
  // before showing or comparing it; productPrice is a double and far more exact.
  float amount_paid = 0;
  bool isConsumable = false;
  int level = 0;
  std::string locale;
  std::string base64Receipt;
};

struct ReceiptValidation {
  std::string playerID;
  std::string itemId;
  std::string receiptId;
  // 0 is also the default, so a code that was never set looks the same as a code of 0.
  int errorCode = 0;
};

// This report and the next two have no playerID, so a back end that needs the player must get the
// ID elsewhere.
struct VirtualEconomy_UserPurchase {
  std::string item;
  std::string currency;
  int cost = 0;
  int quantity = 0;
};

struct VirtualEconomy_CurrencyGiven {
  std::string givenCurrency;
  double amount = 0;
  std::string reason;
};

struct VirtualEconomy_ItemPurchase {
  std::string item_name;
  int level = 0;
  std::string location;
};

// Common fields of the reports on currency that was bought, earned or spent.
struct CurrencyMove {
  std::string playerID;
  std::string currencyName;
  int level = 0;
  std::string location;
  int amount = 0;
  // Whole numbers are exact in a float up to 16777216; a balance of 16777217 becomes 16777216.
  float coinsBalance = 0;
  std::string purchaseLocationContext;
  std::string mapId;
  int levelTier = 0;
};
struct VirtualEconomy_CurrencyPurchase : CurrencyMove {
  std::string appStoreProductId;
  // The cost is text here, unlike PaymentAction::productPrice, so it has to be parsed before any
  // arithmetic.
  std::string appStoreCost;
  std::string appStoreCurrency;
  std::string appStoreId;
  std::string durability;
};
struct VirtualEconomy_CurrencyUsed : CurrencyMove {
  std::string item_coin_used_for;
  std::string itemCategory;
  // Declared separately in the purchase and the spending report, because earned currency has none.
  // Code that handles a plain CurrencyMove can't reach it.
  std::string durability;
};
struct VirtualEconomy_CurrencyEarned : CurrencyMove {};

// ---- Screens, offers and social features ----

struct Page_View {
  std::string screen_name;
  std::string from_location;
};

struct Navigation_Action {
  std::string button_pressed;
  std::string from_location;
  std::string to_location;
};

struct AdAction {
  std::string playerID;
  std::string placement;
  std::string action;
};
struct AdAction_FreeGiftAvailable : AdAction {};
struct AdAction_RateUs : AdAction {};

struct Viral {
  std::string playerID;
  std::string sent_location;
  std::string sent_item;
  std::string otherSocialID;
  int level = 0;
};
struct GameAction_Viral_Sent : Viral {};
struct GameAction_Viral_Received : Viral {};
struct GameAction_Viral_Request : Viral {};

// Reports without fields: the type held by Any is the whole message.
struct SocialFunctions_NotificationLauchApp {};
struct SocialFunctions_SubscribeNotificationAccepted {};
struct SocialFunctions_SubscribeNotificationDenied {};

// Back ends visit this variant, so a back end that does not handle every report fails to compile.
using Any = std::variant<
    Session_Start, Session_End, GameAction_Start, GameAction_Fail, GameAction_Success, GameAction_SoftFail,
    GameAction_Abandon, GameAction_UsePowerUp, GameAction_ChargePowerUp, GameAction_AgeGate_Passed,
    GameAction_AgeGate_NoPassed, GameAction_Notification, GameAction_FTUE_Start, GameAction_FTUE_Step,
    GameAction_FTUE_End, GameAction_Store_Visited, GameAction_Purchase_Restored, GameAction_Viral_Sent,
    GameAction_Viral_Received, GameAction_Viral_Request, GameAction_Mission_Assigned,
    GameAction_Mission_Progress, GameAction_Mission_Complete, GameAction_Mission_RewardCollect,
    GameAction_Character_LevelUp, GameAction_View_Dlc, GameAction_Cancel_Dlc, GameAction_Initiate_Dlc,
    GameAction_Complete_Dlc, GameAction_Fail_Dlc, PaymentAction, ReceiptValidation, Timing_Step_Timing,
    Page_View, Navigation_Action, AdAction_FreeGiftAvailable, AdAction_RateUs,
    SocialFunctions_NotificationLauchApp, SocialFunctions_SubscribeNotificationAccepted,
    SocialFunctions_SubscribeNotificationDenied, VirtualEconomy_UserPurchase, VirtualEconomy_CurrencyGiven,
    VirtualEconomy_ItemPurchase, VirtualEconomy_CurrencyPurchase, VirtualEconomy_CurrencyUsed,
    VirtualEconomy_CurrencyEarned, PlayerInfo_SendPlayerInfo, TestImpression>;

}  // namespace qv::Reports
