#pragma once

// The hub's smaller reporters.

#include "analytics/hub/AnalyticsWrapperController.h"
#include "data/config/Store.h"
#include "ui/windows/WindowId.h"

namespace qv {

class WindowManager;

// Missions, and the characters who rise by them.
class MissionReporter : public Reporter {
 public:
  static constexpr const char* MISSION_TYPE_PROGRESSION = "Progression";
  static constexpr const char* MISSION_TYPE_COLLECT = "Character";

  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  void SendMissionsActivate(const std::vector<std::string>& missionIds);
  void SendMissionsProgress(const std::string& missionId);
  void SendMissionsCompleted(const std::vector<std::string>& missionIds);
  void SendMissionsRewardCollected(const std::string& missionId);
  void SendCharacterLevelUp(const std::string& characterName, const std::string& missionId);
  Reports::MissionMoment MomentOf(const std::string& missionId) const;
};

// Gems and discs as they come and go, and visits of the store.
class EconomyReporter : public Reporter {
 public:
  static constexpr const char* VIRTUAL_HARD_CURRENCY_NAME = "gems";
  static constexpr const char* VIRTUAL_SOFT_CURRENCY_NAME = "discs";
  static constexpr const char* APP_STORE_ID_GOOGLE = "google";
  static constexpr const char* DURABILITY_CONSUM = "consum";
  static constexpr const char* SOFT_GATE_VIRTUAL_PAYMENT_ID = "gate";
  static constexpr const char* SOFT_GATE_CATEGORY = "gate";

  static void Describe(ClassDescription& is);

  void WhenCreated() override;

 private:
  using Name = const std::string&;

  void SendVisitStore();
  void HandleOnVirtualProductPurchased(Name virtualPaymentId, int cost);
  void HandleOnPurchasedSoftGate(VirtualPaymentCurrencyType currencyType, Name chapterName, int levelNumber,
                                 int cost);
  void HandleOnVirtualItemAdded(VirtualItemIds itemId, int amount);
  void SendSpent(Name virtualPaymentId, Name currencyName, Name itemCategory, int cost);
  void SendGift(Name currencyName, int amount);
  void SendCurrencyPurchased(Name currencyName, int amount);

  Reports::CurrencyMove MoveOf(Name currencyName, int amount) const;
  int GetCoinsByCurrencyName(Name currencyName) const;
  std::string GetCurrentSceneContextType() const;
};

// What the player gets to see: windows and maps as a chain of pages, the wish to be rated, and downloads.
class ScreenReporter : public Reporter {
 public:
  static constexpr const char* AD_ACTION_IMPRESSION = "impression";
  static constexpr const char* AD_ACTION_CLICK = "click";

  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  std::vector<WindowId> ignoredWindowsIdForPageViewEvent;

 private:
  void Follow(WindowManager& windows);
  void SendWindow(WindowId id);
  void HandleOnBrivoBayChangeState();
  void SendPageView(std::string screenName);
  void SendAdRateAction(const char* action);
  template <class Report>
  void SendDLC(const std::string& dlcId);

  std::string brivoBayScreenName;  // where the way back from a map leads
};

// Where the player came from, and which trials of the marketing they are part of.
class MarketingReporter : public Reporter {
 public:
  static constexpr const char* DEFAULT_REFERRERID = "organic";
  static constexpr const char* RES_ATT_PARAM_GROUP = "group";
  static constexpr const char* RES_ATT_PARAM_UID = "uid";
  static constexpr const char* RES_ATT_PARAM_DESC = "description";
  static constexpr const char* CONTROL_GROUP_ID = "1";

  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void HandleTirrelAttributionCallback(const std::string& data);
  // Reports every trial again.
  void HandleResourcesUpdatedCallback();

  // False for an empty group, which is no trial.
  static bool GetABTestInfo(const std::string& groupId, int& control, int& variant);

 private:
  void Configure();
};

}  // namespace qv
