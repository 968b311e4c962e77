/*
 * Gives each event record its name and its JSON payload. A typical Serialize chains Entries calls,
 * which drop optional fields that are unset, and closes with Adding, Replacing or all, which
 * decides whether and how the caller's custom entries are merged. GenericWrapperAnalytics passes
 * on the caller's JSON instead, and GameTimingAnalytics builds its object from virtual methods.
 * ToString prints what Serialize returns, so both must work before an event can be logged as text.
 */
#include "analytics/marketing/EventRecords.h"

#include <nlohmann/json.hpp>

#include "platform/base/Text.h"
#include "platform/services/Journal.h"

namespace qv {

namespace {

// Indexed by IAPStore, so the order must match that enum: GOOGLE is 1 and gives "google".
constexpr std::array STORE_NAMES{"apple", "google", "unknown_store"};

// Builds a payload. Put adds any value, Given only a value that is set.
struct Entries {
  Entries& Put(const char* key, Json value) {
    all[key] = std::move(value);
    return *this;
  }
  Entries& Given(const char* key, const std::string& text) { return text.empty() ? *this : Put(key, text); }
  // A number below least is left out. With the default of 0, level -1 is dropped and level 0 is
  // kept.
  Entries& Given(const char* key, int number, int least = 0) {
    return number < least ? *this : Put(key, number);
  }

  // Must come last in the chain, so that AddTo can compare the custom keys with the fields already
  // put in. A field that was left out as unset leaves its key free for a custom entry.
  Json Adding(const CustomEntries& custom) {
    custom.AddTo(all);
    return all;
  }
  // Here a custom entry wins over a field with the same key, for example a custom "reason" in an
  // error event.
  Json Replacing(const CustomEntries& custom) {
    custom.ReplaceIn(all);
    return all;
  }

  Json all = Json::object();
};

}  // namespace

std::string IAnalytics::ToString() const { return ToJsonLine(Serialize()); }

// The JSON is copied once, and copies of this object then share it. That works because the pointer
// is to const, so no copy can change the entries of another.
CustomEntries::CustomEntries(const Json& entries) : entries(std::make_shared<const Json>(entries)) {}

void CustomEntries::AddTo(Json& payload) const {
  // A default-constructed object holds no JSON, which is the normal case for records without
  // custom data.
  if (!entries) return;
  for (const auto& [key, value] : entries->items()) {
    // Entries that precede the duplicate are already in payload when this throws.
    if (payload.contains(key)) throw std::invalid_argument(Format("duplicate key \"{}\"", key));
    payload[key] = value;
  }
}

void CustomEntries::ReplaceIn(Json& payload) const {
  if (!entries) return;
  for (const auto& [key, value] : entries->items()) payload[key] = value;
}

template <>
std::string ActionAnalytics::GetPelmarEvent() const {
  // A subEvent of "start" gives "action.start".
  return subEvent.empty() ? "action" : "action." + subEvent;
}
template <>
Json ActionAnalytics::Serialize() const {
  return Entries()
      .Put("tier1", tier1)
      .Given("level", level)
      .Given("tier2", tier2)
      .Given("tier3", tier3)
      .Given("tier4", tier4)
      .Given("context", context)
      .Given("message", message)
      .Adding(custom);
}

template <>
std::string AdActionAnalytics::GetPelmarEvent() const {
  return "ad_action";
}
template <>
Json AdActionAnalytics::Serialize() const {
  return Entries()
      .Put("creative", creative)
      .Put("placement", placement)
      .Put("type", type)
      .Given("referralstore_version", referralStoreVersion)
      .Adding(custom);
}

template <>
std::string CurrencyGivenAnalytics::GetPelmarEvent() const {
  return "currency_given_custom";
}
template <>
Json CurrencyGivenAnalytics::Serialize() const {
  return Entries()
      .Put("given_currency", given_currency)
      .Put("given_amount", given_amount)
      .Given("level", level)
      .Given("context", context)
      .Given("type", type)
      .Given("subtype", subtype)
      .Given("subtype2", subtype2)
      .Adding(custom);
}

template <>
std::string ErrorAnalytics::GetPelmarEvent() const {
  return "error";
}
template <>
Json ErrorAnalytics::Serialize() const {
  return Entries().Put("reason", reason).Given("type", type).Given("context", context).Replacing(custom);
}

template <>
std::string FailedReceiptAnalytics::GetPelmarEvent() const {
  return "failed_receipt";
}
template <>
Json FailedReceiptAnalytics::Serialize() const {
  return Entries().Put("context", Context).Put("product_id", productId).Put("error", error).all;
}

template <>
std::string FunnelStepsAnalytics::GetPelmarEvent() const {
  // Steps up to 9 get a leading zero, so that 03 sorts before 12 as text. Type "intro", step 3 and
  // name "map" give "funnel.intro.03.map".
  return Format("funnel.{}.{}{}.{}", type, stepNumber <= 9 ? "0" : "", stepNumber, stepName);
}
template <>
Json FunnelStepsAnalytics::Serialize() const {
  return Entries()
      .Put("type", type)
      .Put("step_number", stepNumber)
      .Put("step_name", stepName)
      .Given("message", message)
      .Adding(custom);
}

template <>
std::string GenericStringAnalytics::GetPelmarEvent() const {
  return action;
}
template <>
Json GenericStringAnalytics::Serialize() const {
  // Without a message this is an empty object, not null, so LogAction passes the service an empty
  // list instead of a null pointer.
  return Entries().Given("message", message).all;
}

template <>
std::string GenericWrapperAnalytics::GetPelmarEvent() const {
  return action;
}
template <>
Json GenericWrapperAnalytics::Serialize() const {
  // The caller's JSON is read anew on each call and copied into the result. A null pointer gives
  // null JSON, for which LogAction sends the event without a payload.
  return payload ? *payload : Json();
}

template <>
std::string IAPAnalytics::GetPelmarEvent() const {
  return "IAP_custom";
}
template <>
Json IAPAnalytics::Serialize() const {
  // The lookup with at() throws std::out_of_range if app_store holds a value outside the table.
  // Cost and quantity are written even when they are 0.
  return Entries()
      .Put("product_id", productId)
      .Put("cost", cost)
      .Put("quantity", quantity)
      .Put("local_currency", local_currency)
      .Put("app_store", STORE_NAMES.at(app_store))
      .Put("durability", durability)
      .Given("level", level)
      .Given("context", context)
      .Given("type", type)
      .Given("subtype", subtype)
      .all;
}

template <>
std::string NavigationActionAnalytics::GetPelmarEvent() const {
  return "navigation_action";
}
template <>
Json NavigationActionAnalytics::Serialize() const {
  return Entries()
      .Put("button_pressed", buttonPressed)
      .Given("from_location", fromLocation)
      .Given("to_location", toLocation)
      .Given("module", module)
      .Given("order", order)
      .Replacing(custom);
}

template <>
std::string GameAnalytics<Records::Purchase>::GetPelmarEvent() const {
  return "purchase_custom";
}
template <>
Json GameAnalytics<Records::Purchase>::Serialize() const {
  // Unlike in the IAP event, quantity is optional: the short PurchaseAnalytics constructor passes
  // -1, which drops the key.
  return Entries()
      .Put("item", item)
      .Put("cost", cost)
      .Given("quantity", quantity)
      .Put("currency", currency)
      .Put("durability", durability)
      .Given("level", level)
      .Given("context", context)
      .Given("type", type)
      .Given("subtype", subtype)
      .Given("subtype2", subtype2)
      .all;
}

template <>
std::string TestImpressionAnalytics::GetPelmarEvent() const {
  return "test_impression";
}
template <>
Json TestImpressionAnalytics::Serialize() const {
  // The flag is written as a number, so flattening gives the digit 1 or 0 instead of the text of a
  // boolean.
  return Entries()
      .Put("test_name", testName)
      .Put("shard_number", shardNumber)
      .Put("applied", isApplied ? 1 : 0)
      .all;
}

template <>
std::string TimingAnalytics::GetPelmarEvent() const {
  return "timing";
}
template <>
Json TimingAnalytics::Serialize() const {
  // The lower bound of 1 drops step_number for 0 as well as for the default of -1.
  return Entries()
      .Put("elapsed_time", elapsedTime)
      .Put("context", context)
      .Given("step_number", stepNumber, 1)
      .Given("step_name", stepName)
      .Replacing(custom);
}

// Subclasses supply the values through elapsedTime and result. Both are called again for each
// serialization, so a running clock can give the log line and the sent event different times.
Json GameTimingAnalytics::Serialize() const {
  Json payload{{"elapsed_time", elapsedTime()}};
  // Without an outcome the key is absent, but an outcome with empty text is still written.
  if (const auto outcome = result()) payload["result"] = *outcome;
  return payload;
}

}  // namespace qv
