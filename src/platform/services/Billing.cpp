#include "platform/services/Billing.h"

#include <nlohmann/json.hpp>
#include <random>

#include "platform/content/ContentFolder.h"
#include "platform/describe/ParseJson.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Files.h"
#include "platform/system/Device.h"
#include "platform/system/NumberFormat.h"

namespace qv {

namespace {

constexpr const char* SHELVES_FILE = "billing.json";
constexpr const char* RECEIPTS_FILE = "Billing/receipts.json";

// The records of a text that is a list of them; nothing if it is none.
std::optional<std::vector<Json>> RecordsOf(const std::string& text) {
  const Json list = ParseJsonOrNull(text);
  return list.is_array() ? std::optional<std::vector<Json>>(list) : std::nullopt;
}

std::string TextOf(const Json& record, const char* key) {
  const auto value = record.find(key);
  return value != record.end() && value->is_string() ? value->get<std::string>() : "";
}

// Not by the world's chance: a run with the same seed must not repeat an order.
std::string NewOrderId() {
  std::random_device chance;
  return Format("{}-{}", chance(), chance());
}

}  // namespace

std::string Billing::Receipt::SignedData() const {
  return Json{{"orderId", orderId}, {"productId", productId}}.dump();
}

std::string Billing::Receipt::Signature() const {
  return ToBase64(Hmac(Hash::SHA256, developerPayload, SignedData()));
}

Billing::Billing(World& world) : Counterpart(world) {
  const auto records = RecordsOf(ReadContent(SHELVES_FILE).value_or(""));
  if (!records) LogError("{} is damaged", SHELVES_FILE);
  std::string region = world.Get<Device>().Locale();
  std::ranges::replace(region, '_', '-');
  for (const Json& record : records.value_or(std::vector<Json>())) {
    const std::string price = TextOf(record, "price");
    // Play dollars, under the code that stands for no currency at all.
    shelves.push_back({TextOf(record, "id"), TextOf(record, "title"), TextOf(record, "description"), price,
                       "P$ " + FormatNumber(std::atof(price.c_str()), 2, region), "XXX", ""});
  }
}

template <class Result>
void Billing::AskFor(Owner* asker, std::function<std::optional<Result>()> work, Reply<Result> reply) {
  const auto result = std::make_shared<std::optional<Result>>();
  Ask(
      asker, [=] { return (*result = work()).has_value(); },
      [=](bool succeeded) { reply(succeeded ? *result : std::nullopt); });
}

void Billing::Init(Owner* asker, const std::string& publicKey, Answer answer) {
  const auto isServed = [hasKey = !publicKey.empty()] { return hasKey; };
  Ask(asker, isServed, std::move(answer));
}

void Billing::RequestProducts(Owner* asker, std::vector<std::string> ids, Reply<std::vector<Product>> reply) {
  const auto gather = [this, ids] {
    std::vector<Product> products;
    for (const std::string& id : ids)
      if (const Product* product = Find(id)) products.emplace_back(*product).id = id;
    return products;
  };
  AskFor<std::vector<Product>>(asker, gather, std::move(reply));
}

void Billing::Purchase(Owner* asker, std::string productId, std::string developerPayload,
                       Reply<Receipt> reply) {
  const auto sell = [=, this]() -> std::optional<Receipt> {
    if (!Find(productId)) return std::nullopt;
    std::vector<Receipt> receipts = Receipts();
    receipts.push_back({NewOrderId(), productId, developerPayload});
    if (!Keep(receipts)) return std::nullopt;
    onPurchased(receipts.back());
    return receipts.back();
  };
  AskFor<Receipt>(asker, sell, [reply, twice = answersTwice](std::optional<Receipt> receipt) {
    reply(receipt);
    if (twice) reply(receipt);
  });
}

void Billing::QueryInventory(Owner* asker, Reply<std::vector<Receipt>> reply) {
  const auto gather = [this] {
    std::vector<Receipt> owned = Receipts();
    std::erase_if(owned, [](const Receipt& receipt) { return receipt.isConsumed; });
    return owned;
  };
  AskFor<std::vector<Receipt>>(asker, gather, std::move(reply));
}

void Billing::Consume(std::string orderId) {
  const auto consume = [this, orderId] {
    std::vector<Receipt> receipts = Receipts();
    for (Receipt& receipt : receipts) receipt.isConsumed |= receipt.orderId == orderId;
    return Keep(receipts);
  };
  Ask(nullptr, consume, {});
}

// A product of a test environment is sold like the real one.
const Billing::Product* Billing::Find(std::string_view id) const {
  constexpr std::string_view TRIAL = "test.";
  if (id.starts_with(TRIAL)) id.remove_prefix(TRIAL.size());
  const auto product = std::ranges::find(shelves, id, &Product::id);
  return product == shelves.end() ? nullptr : &*product;
}

std::vector<Billing::Receipt> Billing::Receipts() const {
  std::vector<Receipt> receipts;
  const std::optional<std::string> text = Files::Data().Read(RECEIPTS_FILE);
  if (!text) return receipts;
  const auto records = RecordsOf(*text);
  if (!records) return Files::Data().SetAside(RECEIPTS_FILE), receipts;
  for (const Json& record : *records)
    receipts.push_back({TextOf(record, "order"), TextOf(record, "product"), TextOf(record, "payload"),
                        TextOf(record, "state") == "consumed"});
  return receipts;
}

bool Billing::Keep(std::span<const Receipt> receipts) const {
  Json list = Json::array();
  for (const Receipt& receipt : receipts)
    list.push_back({{"order", receipt.orderId},
                    {"product", receipt.productId},
                    {"payload", receipt.developerPayload},
                    {"state", receipt.isConsumed ? "consumed" : "owned"}});
  return Files::Data().Write(RECEIPTS_FILE, list.dump(2));
}

}  // namespace qv
