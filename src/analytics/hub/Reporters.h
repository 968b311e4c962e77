#pragma once

// The smaller analytics reporters.

#include "analytics/hub/AnalyticsWrapperController.h"
#include "data/config/Store.h"
#include "ui/windows/WindowId.h"

namespace qv {

class WindowManager;

// Reports missions and the levels that characters gain through them.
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

// Reports gems and discs that are gained or spent, and visits to the store.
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

// Reports page views of windows and maps, requests to rate the game, and downloads.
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

  std::string brivoBayScreenName;  // the screen that is reported when the player returns from a map
};

// Reports the attribution data, which tells how the player found the game, and the A/B tests that they are
// part of.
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
  // Reports all A/B tests again.
  void HandleResourcesUpdatedCallback();

  // Returns false if the group is empty, which means that there is no test.
  static bool GetABTestInfo(const std::string& groupId, int& control, int& variant);

 private:
  void Configure();
};

}  // namespace qv
