#pragma once

// The events that the marketing wrapper supports. A field that contains an empty string or -1 counts as not
// set. Most unset fields are omitted from the payload.

#include <concepts>
#include <memory>
#include <optional>
#include <string>

#include "platform/describe/Json.h"

namespace qv {

class IAnalytics {
 public:
  virtual ~IAnalytics() = default;

  // Returns the event's payload.
  virtual Json Serialize() const = 0;
  // Returns the event's name.
  virtual std::string GetPelmarEvent() const = 0;
  // Returns the payload as JSON text.
  virtual std::string ToString() const;
};

// Additional entries for a payload, copied from a JSON object.
class CustomEntries {
 public:
  CustomEntries() = default;
  CustomEntries(const Json& entries);

  // Throws if the payload already contains one of the keys.
  void AddTo(Json& payload) const;
  void ReplaceIn(Json& payload) const;

 private:
  std::shared_ptr<const Json> entries;
};

// An event whose constructor takes the fields in the order of their declaration. Trailing fields may be
// omitted:
//
//   ActionAnalytics("start", "level", 7)
template <class Fields>
class GameAnalytics : public IAnalytics, public Fields {
 public:
  template <class... Values>
  explicit GameAnalytics(const Values&... values) : Fields{values...} {}

  // Replaces all fields. Omitted ones get their default values.
  template <class... Values>
  void Init(const Values&... values) {
    static_cast<Fields&>(*this) = Fields{values...};
  }

  Json Serialize() const override;
  std::string GetPelmarEvent() const override;
};

namespace Records {

using Text = std::string;

struct Action {
  Text tier1, subEvent;
  int level = -1;
  Text tier2, tier3, tier4, context, message;
  CustomEntries custom;
};

struct AdAction {
  Text creative, placement, type, referralStoreVersion;
  CustomEntries custom;
};

struct CurrencyGiven {
  Text given_currency;
  float given_amount = 0;
  int level = -1;
  Text context, type, subtype, subtype2;
  CustomEntries custom;
};

struct Error {
  Text reason, type, context;
  CustomEntries custom;
};

struct FailedReceipt {
  static constexpr const char* Context = "IAP";
  Text productId, error;
};

struct FunnelSteps {
  Text type;
  int stepNumber = 0;
  Text stepName, message;
  CustomEntries custom;
};

struct GenericString {
  Text action, message;
};

struct GenericWrapper {
  Text action;
  const Json* payload = nullptr;  // owned by the caller; must outlive the record
};

struct IAP {
  enum IAPStore { APPLE, GOOGLE, UNKNOWN_STORE };

  Text productId;
  float cost = 0;
  int quantity = 0;
  Text local_currency;
  IAPStore app_store = APPLE;
  Text durability;
  int level = -1;
  Text context, type, subtype;
};

struct NavigationAction {
  Text buttonPressed, fromLocation, toLocation, module;
  int order = -1;
  CustomEntries custom;
};

struct Purchase {
  Text item;
  float cost = 0;
  int quantity = -1;
  Text currency, durability;
  int level = -1;
  Text context, type, subtype, subtype2;
};

struct TestImpression {
  Text testName;
  int shardNumber = 0;
  bool isApplied = false;
};

struct Timing {
  int elapsedTime = 0;
  Text context;
  int stepNumber = -1;
  Text stepName;
  CustomEntries custom;
};

}  // namespace Records

using ActionAnalytics = GameAnalytics<Records::Action>;
using AdActionAnalytics = GameAnalytics<Records::AdAction>;
using CurrencyGivenAnalytics = GameAnalytics<Records::CurrencyGiven>;
using ErrorAnalytics = GameAnalytics<Records::Error>;
using FailedReceiptAnalytics = GameAnalytics<Records::FailedReceipt>;
using FunnelStepsAnalytics = GameAnalytics<Records::FunnelSteps>;
using GenericStringAnalytics = GameAnalytics<Records::GenericString>;
using GenericWrapperAnalytics = GameAnalytics<Records::GenericWrapper>;
using IAPAnalytics = GameAnalytics<Records::IAP>;
using NavigationActionAnalytics = GameAnalytics<Records::NavigationAction>;
using TestImpressionAnalytics = GameAnalytics<Records::TestImpression>;
using TimingAnalytics = GameAnalytics<Records::Timing>;

// An event for a purchase. Its quantity may be omitted, although it is not the last field.
class PurchaseAnalytics : public GameAnalytics<Records::Purchase> {
 public:
  using GameAnalytics::GameAnalytics;
  PurchaseAnalytics(const auto& item, const float& cost, const auto& currency,
                    const auto& durability) requires std::convertible_to<decltype(currency), std::string>
      : GameAnalytics(item, cost, -1, currency, durability) {}
};

// Base class for custom timing events. Override the three virtual methods.
class GameTimingAnalytics : public IAnalytics {
 public:
  virtual std::string location() const { return ""; }
  virtual float elapsedTime() const { return 0; }
  virtual std::optional<std::string> result() const { return std::nullopt; }

  Json Serialize() const override;
  std::string GetPelmarEvent() const override { return "timing_action." + location(); }
};

}  // namespace qv
