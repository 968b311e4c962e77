/*
 * Simulates a shop whose products come from a content file and whose receipts are kept in a JSON
 * file. Requests go through Ask or AskFor, which take the work to do and a function for the
 * result. Purchase, QueryInventory and Consume each read the whole list of receipts afresh, and
 * the two that change it write it back as a whole. An empty optional stands for failure, as
 * opposed to an empty list.
 */
#include "platform/services/Billing.h"

#include <cmath>
#include <nlohmann/json.hpp>
#include <random>

#include "platform/base/ParseNumber.h"
#include "platform/content/ContentJson.h"
#include "platform/describe/Describe.h"
#include "platform/describe/JsonShape.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Files.h"
#include "platform/storage/KeptRecord.h"
#include "platform/system/Device.h"
#include "platform/system/NumberFormat.h"

namespace qv {

namespace {

constexpr const char* PRODUCTS_FILE = "billing.json";
constexpr const char* RECEIPTS_FILE = "Billing/receipts.json";

// A missing key or a value that isn't a string gives an empty text instead of an exception, so one
// odd entry doesn't make the whole list unreadable.
std::string TextOf(const Json& record, const char* key) {
  const auto value = record.find(key);
  return value != record.end() && value->is_string() ? value->get<std::string>() : "";
}

// Doesn't use the world's random numbers: a run with the same seed must not repeat an order ID.
std::string NewOrderId() {
  std::random_device chance;
  return Format("{}-{}", chance(), chance());
}

// The keys and the word "consumed" must match what ReceiptsIn looks for. Purchase relies on the
// result to tell whether the receipt was stored.
bool Keep(const Files& files, const std::vector<Billing::Receipt>& receipts) {
  Json list = Json::array();
  for (const Billing::Receipt& receipt : receipts)
    list.push_back({{"order", receipt.orderId},
                    {"product", receipt.productId},
                    {"payload", receipt.developerPayload},
                    {"state", receipt.isConsumed ? "consumed" : "owned"}});
  return files.Write(RECEIPTS_FILE, list.dump(2));
}

}  // namespace

// Signature covers exactly this text, so a change to the keys or the layout changes the signatures
// of existing receipts too. Whether the receipt is consumed isn't part of it.
std::string Billing::Receipt::SignedData() const {
  return Json{{"orderId", orderId}, {"productId", productId}}.dump();
}

// The signature isn't stored. It can be computed again after loading, because the payload is kept
// with the receipt.
std::string Billing::Receipt::Signature() const {
  return ToBase64(Hmac(Hash::SHA256, developerPayload, SignedData()));
}

void Billing::Product::Describe(ClassDescription& is) {
  is.Needs({"id"});
  is.Field("id", &Product::id);
  is.Field("title", &Product::title);
  is.Field("description", &Product::description);
  is.Field("price", &Product::price);
  is.AfterReading(&Product::CheckPrice);
}

void Billing::Product::CheckPrice(Reading& reading) {
  double amount = 0;
  // The test for finite numbers is needed because infinity and NaN would both pass the comparison
  // with 0.01. The constructor later converts the same text with atof, which can't report errors.
  if (!ParseNumber(price, amount) || !std::isfinite(amount) || amount < 0.01)
    reading.ReportProblem("expected a price such as \"1.49\", got \"{}\"", price);
}

std::vector<Billing::Product> Billing::ProductsInContent() {
  std::vector<Product> products;
  Reading reading(PRODUCTS_FILE);
  Json records;
  ReadContentJson(PRODUCTS_FILE, records, reading);
  if (!records.is_array()) {
    reading.ReportProblem("expected an array of products");
    return products;
  }
  for (std::size_t i = 0; i < records.size(); ++i) {
    Reading::Step step(reading, i);
    Product product;
    // A record that can't be read is left out, and the others are still offered.
    if (ReadRecord(records[i], product, reading)) products.push_back(std::move(product));
  }
  return products;
}

Billing::Billing(World& world) : SimulatedService(world), products(ProductsInContent()) {
  std::string region = world.Get<Device>().Locale();
  // Turns a locale such as de_DE into de-DE for FormatNumber.
  std::ranges::replace(region, '_', '-');
  // Prices are in play dollars. XXX is the official code for "no currency".
  for (Product& product : products) {
    product.formattedPrice = "P$ " + FormatNumber(std::atof(product.price.c_str()), 2, region);
    product.currencyCode = "XXX";
  }
}

void Billing::Init(Owner* caller, const std::string& publicKey, Answer answer) {
  // The key itself isn't checked, only that there is one. Without it the answer is false, even if
  // the request was heard.
  Ask(caller, {}, [=, hasKey = !publicKey.empty()](bool isHeard) { answer(isHeard && hasKey); });
}

void Billing::RequestProducts(Owner* caller, std::vector<std::string> ids,
                              Reply<std::vector<Product>> reply) {
  Ask(caller, {}, [=, this](bool isHeard) {
    if (!isHeard) return reply(std::nullopt);
    // Hides the member of the same name, which Find still searches. Unknown IDs are skipped, so
    // the reply can be shorter than the request, or empty. Each copy gets the ID that was asked
    // for: "test.coins" finds "coins" but is returned as "test.coins", so that the caller
    // recognises it.
    std::vector<Product> products;
    for (const std::string& id : ids)
      if (const Product* product = Find(id)) products.emplace_back(*product).id = id;
    reply(products);
  });
}

void Billing::Purchase(Owner* caller, std::string productId, std::string developerPayload,
                       Reply<Receipt> reply) {
  // Looked up in advance, so that the work below needs only its own copies and not this object.
  const bool isSold = Find(productId) != nullptr;
  const auto sell = [=, files = Files::Data()]() -> std::optional<Receipt> {
    auto receipts = ReceiptsIn(files);
    // If the receipts can't be read, nothing is written, so the existing file isn't replaced by a
    // list with just the new receipt.
    if (!receipts || !isSold) return std::nullopt;
    receipts->push_back({NewOrderId(), productId, developerPayload});
    // A receipt that couldn't be saved counts as a failed purchase, since QueryInventory would not
    // find it later.
    return Keep(files, *receipts) ? std::optional(receipts->back()) : std::nullopt;
  };
  AskFor<Receipt>(caller, sell, [=, this, twice = answersTwice](std::optional<Receipt> receipt) {
    if (receipt) onPurchased(*receipt);
    reply(receipt);
    // Callers must cope with getting the same receipt twice. onPurchased is still raised only
    // once, before the first reply.
    if (twice) reply(receipt);
  });
}

void Billing::QueryInventory(Owner* caller, Reply<std::vector<Receipt>> reply) {
  const auto gather = [files = Files::Data()] {
    auto owned = ReceiptsIn(files);
    if (owned) std::erase_if(*owned, [](const Receipt& receipt) { return receipt.isConsumed; });
    return owned;
  };
  AskFor<std::vector<Receipt>>(caller, gather, std::move(reply));
}

void Billing::Consume(std::string orderId) {
  const auto consume = [orderId, files = Files::Data()] {
    auto receipts = ReceiptsIn(files);
    if (!receipts) return false;
    // The |= keeps receipts that are already consumed as they are, so consuming one twice changes
    // nothing, and neither does an unknown ID. Consumed receipts stay in the file, and
    // QueryInventory filters them out.
    for (Receipt& receipt : *receipts) receipt.isConsumed |= receipt.orderId == orderId;
    return Keep(files, *receipts);
  };
  // There is no caller and no reply, so a failure to save isn't reported from here.
  Ask(nullptr, consume, {});
}

// In a test environment, the IDs of the products have a prefix.
const Billing::Product* Billing::Find(std::string_view id) const {
  constexpr std::string_view TRIAL = "test.";
  if (id.starts_with(TRIAL)) id.remove_prefix(TRIAL.size());
  const auto product = std::ranges::find(products, id, &Product::id);
  // Points into products, so it is valid only while that vector stays unchanged.
  return product == products.end() ? nullptr : &*product;
}

std::optional<std::vector<Billing::Receipt>> Billing::ReceiptsIn(const Files& files) {
  const std::optional<Json> records = ReadKeptRecord(files, RECEIPTS_FILE, Json::array());
  // Passed on as a failure, not as an empty list, so that callers don't overwrite receipts they
  // couldn't read.
  if (!records) return std::nullopt;
  std::vector<Receipt> receipts;
  for (const Json& record : *records)
    receipts.push_back({TextOf(record, "order"), TextOf(record, "product"), TextOf(record, "payload"),
                        TextOf(record, "state") == "consumed"});
  return receipts;
}

}  // namespace qv
