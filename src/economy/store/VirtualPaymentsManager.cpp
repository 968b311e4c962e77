/*
 * Turns an item id and an amount into a change of the player's currencies, power-ups, lives, moves
 * or gates, and works out prices and conversions. Both AddVirtualProduct overloads look the item
 * up in the database and hand it to Grant, which checks the amount and picks the controller for
 * the item's type. Balances live in the controllers, not here. The key functions depend on
 * nextGateOfMap and report no gate while it is unset.
 */
#include "economy/store/VirtualPaymentsManager.h"

#include <cmath>

#include "app/PlayerSave.h"
#include "core/collections/Saturated.h"
#include "data/config/DataConf.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "economy/belongings/CurrencyController.h"
#include "economy/belongings/HealthController.h"
#include "economy/belongings/ItemController.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

CurrencyController& Currencies() { return *QVManager::Instance()->currencyController; }

// Clamps before rounding, because llround gives no usable result for a float outside the range of
// long long. The limit of 1e10 lies beyond the range of int, so Saturated still sees that a large
// value is too big.
int WholeCoins(float coins) { return Saturated(std::llround(std::clamp(coins, -1e10f, 1e10f))); }

std::optional<LevelSummary> LevelBehind(const VirtualPaymentsManager::Gate& gate) {
  // Gates count levels from 1 but the lookup counts from 0, so level 12 is read with index 11.
  if (gate.chapterName.empty() || gate.levelNumber < 1) return std::nullopt;
  return LevelDataController::GetMinimumInfoCoreMemory(GameLevels::Active(), gate.chapterName,
                                                       gate.levelNumber - 1);
}

// Returns the log prefix for reporting an invalid amount of this type, or null if it isn't reported.
const char* LogPrefixForAmount(VirtualItemTypes type) {
  using enum VirtualItemTypes;
  if (type == POWERUP) return "Power Up: ";
  if (type == LIFE || type == INFINITE_LIFES) return "Life:";
  return type == MOVES ? "Moves:" : nullptr;
}

}  // namespace

void VirtualPaymentsManager::Describe(ClassDescription& is) {
  is.Named("VirtualPaymentsManager");
  is.Needs({"database"});
  is.Field("database", &VirtualPaymentsManager::database);
}

VirtualPaymentsManager& VirtualPaymentsManager::Current() {
  Ref<VirtualPaymentsManager> found = QVManager::Instance()->Object().FindInTree<VirtualPaymentsManager>();
  return *found;
}

const VirtualItemConfig* VirtualPaymentsManager::GetVirtualItemConfigByVirtualItemId(
    VirtualItemIds id) const {
  return database->GetVirtualItemConfigByVirtualItemId(id);
}

const VirtualItemConfig* VirtualPaymentsManager::GetVirtualItemConfigById(const std::string& id) const {
  return database->GetVirtualItemConfigById(id);
}

// ---- Granting items ----

void VirtualPaymentsManager::AddVirtualProduct(VirtualItemIds id, int amount) {
  if (const VirtualItemConfig* item = GetVirtualItemConfigByVirtualItemId(id))
    Grant(*item, amount);
  else
    LogError("[VirtualPaymentsManager] The item database has no {}", NameOfItem(id));
}

void VirtualPaymentsManager::AddVirtualProduct(const std::string& id, int amount) {
  if (const VirtualItemConfig* item = GetVirtualItemConfigById(id)) Grant(*item, amount);
}

void VirtualPaymentsManager::Grant(const VirtualItemConfig& item, int amount) {
  const std::string name = NameOfItem(item.virtualPaymentId);
  if (amount < 1 || (item.type == VirtualItemTypes::POWERUP && item.id.empty())) {
    // Currencies, keys and locks have no prefix, so a bad amount for them ends here without a log
    // entry.
    if (const char* logPrefix = LogPrefixForAmount(item.type))
      LogError("[VirtualPaymetsManager] ERROR Purchase {} {} amount: {}", logPrefix, name, amount);
    return;
  }
  switch (item.type) {
    case VirtualItemTypes::HARD_CURRENCY:
      return void(Currencies().IncrementHardCoins(amount));
    case VirtualItemTypes::SOFT_CURRENCY:
      return void(Currencies().IncrementSoftCoins(amount));
    case VirtualItemTypes::POWERUP:
      return GrantPowerUp(item.id, amount);
    case VirtualItemTypes::LIFE:
      QVManager::Instance()->healthController->IncrementLives(amount);
      return PlayerSave::Save();
    case VirtualItemTypes::INFINITE_LIFES:
      return QVManager::Instance()->healthController->BuyInfiniteLives(amount);
    case VirtualItemTypes::MOVES:
      return GrantMoves(amount);
    case VirtualItemTypes::KEYS:  // the price covers all keys that the next gate still needs
      // The amount only has to be at least 1 here: 1 and 5 both lead to a single AddSoftGate call.
      // Without a next gate nothing is granted.
      if (const auto gate = GateOpenedBy(item.virtualPaymentId))
        AddSoftGate(gate->chapterName, gate->levelNumber);
      return;
    case VirtualItemTypes::LOCK:
      return RemoveLock(item.virtualPaymentId, amount);
    // Of the declared types, BRIVOPOWERUP is the one that ends up here.
    default:
      LogError(
          "[VirtualPaymentsManager] Wrong virtual payment configuration: virtualPaymentId = {} "
          ".unknown type = {}",
          name, NameOfItem(item.type));
  }
}

void VirtualPaymentsManager::GrantPowerUp(const std::string& name, int amount) {
  ItemController& items = *QVManager::Instance()->itemController;
  if (!items.NewPowerUp(name, amount)) items.IncrementUsesOfPowerUp(name, amount);
  PlayerSave::Save();
  OnPowerUpGranted(name);
}

void VirtualPaymentsManager::GrantMoves(int amount) {
  // A listener takes over the moves completely. Returning here keeps them from also being stored
  // as a consumable, which would grant them twice.
  if (OnMovesGranted.HasListeners()) return OnMovesGranted(amount);
  QVManager::Instance()->itemController->AddConsumible(GameNames::EXTRAMOVES_KEY, amount);
  PlayerSave::Save();
}

void VirtualPaymentsManager::GiftSoftCoins(int amount) {
  if (Currencies().IncrementSoftCoins(amount)) OnGiftSoftCoins(amount);
}

void VirtualPaymentsManager::GiftHardCoins(int amount) {
  if (Currencies().IncrementHardCoins(amount)) OnGiftHardCoins(amount);
}

// ---- Payments ----

int VirtualPaymentsManager::GetHardCoinsBalance() const { return Currencies().HardCoins(); }
int VirtualPaymentsManager::GetSoftCoinsBalance() const { return Currencies().SoftCoins(); }
bool VirtualPaymentsManager::ConsumeHardCoin(int amount) {
  // Amounts below 1 never reach the controller, so a negative price can't turn into a gain.
  return amount < 1 || Currencies().DecrementHardCoins(amount);
}
bool VirtualPaymentsManager::ConsumeSoftCoin(int amount) {
  return amount < 1 || Currencies().DecrementSoftCoins(amount);
}

float VirtualPaymentsManager::GetSoftToHardCurrencyConversionFactor() const {
  return DataConf::active.store.DeviceConfig().softToHardCurrencyConversionFactor;
}

std::optional<int> VirtualPaymentsManager::ConvertSoftCoinToHardCoin(int amount) const {
  const float factor = GetSoftToHardCurrencyConversionFactor();
  // isnormal rejects zero, infinity and NaN, which give no usable price; the sign test catches the
  // -1 of a store without a price.
  if (!std::isnormal(factor) || factor < 0) return std::nullopt;
  // Rounds the price up: at 0.25 gems per disc, 10 discs come to 2.5 and cost 3 gems.
  return WholeCoins(std::ceil(static_cast<float>(amount) * factor));
}

std::optional<int> VirtualPaymentsManager::ConvertHardCoinToSoftCoin(int amount) const {
  const float factor = GetSoftToHardCurrencyConversionFactor();
  if (!std::isnormal(factor) || factor < 0) return std::nullopt;
  // Rounds the yield down: at 0.4 gems per disc, 3 gems come to 7.5 and buy 7 discs.
  return WholeCoins(std::floor(static_cast<float>(amount) / factor));
}

// ---- Gates ----

int VirtualPaymentsManager::GetSoftGateCost(const std::string& chapterName, int levelNumber) const {
  const auto level = LevelBehind({chapterName, levelNumber});
  return level ? level->quantityKey : -1;
}

void VirtualPaymentsManager::AddSoftGate(const std::string& chapterName, int levelNumber) {
  if (chapterName.empty()) return;
  // RemoveGate takes the level's index from 0, AddKey its number from 1; for level 12 they get 11
  // and 12. Both changes come before the one Save, so they are written together.
  PlayerSave::Card().progression.RemoveGate(chapterName, SaveGame::MAIN_TRACK, levelNumber - 1);
  QVManager::Instance()->itemController->AddKey(chapterName, levelNumber);
  PlayerSave::Save();
}

std::optional<VirtualPaymentsManager::Gate> VirtualPaymentsManager::GateOpenedBy(VirtualItemIds id) const {
  const VirtualItemConfig* item = GetVirtualItemConfigByVirtualItemId(id);
  // Checks that nextGateOfMap is set, because calling an empty std::function throws.
  return item && item->type == VirtualItemTypes::KEYS && nextGateOfMap ? nextGateOfMap() : std::nullopt;
}

int VirtualPaymentsManager::GetLeftAmount(VirtualItemIds id) const {
  const auto gate = GateOpenedBy(id);
  if (!gate) return -1;
  const int needed =
      LevelDataController::GetTotalKeysCount(GameLevels::Active(), gate->chapterName, gate->levelNumber - 1);
  // Subtracts as long long, so the difference can't overflow an int before Saturated narrows it.
  // With 5 keys needed and 2 owned, 3 are left.
  return Saturated(0LL + needed - QVManager::Instance()->itemController->GetKeys(gate->chapterName));
}

int VirtualPaymentsManager::GetVariableCost(VirtualItemIds id) const {
  const auto gate = GateOpenedBy(id);
  const auto level = gate ? LevelBehind(*gate) : std::nullopt;
  return level ? level->costByKey : -1;
}

}  // namespace qv
