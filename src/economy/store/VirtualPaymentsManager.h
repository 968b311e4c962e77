#pragma once

#include <functional>
#include <optional>

#include "economy/store/VirtualItemsDatabase.h"
#include "platform/object/Component.h"

namespace qv {

// Grants items that were bought or given, takes payments in the game's currencies, converts between them and
// opens gates. Every change is saved. Callers that take a payment and grant items must do both in one
// transaction; see PlayerSave::BeginTransaction.
class VirtualPaymentsManager : public Component {
 public:
  // Name of the item parameter that contains the robot of a power-up.
  static constexpr const char* PARAM_BRIVO = "brivo";
  static void Describe(ClassDescription& is);

  // Returns the instance in the root's object tree.
  static VirtualPaymentsManager& Current();

  const VirtualItemsDatabase* database = nullptr;

  const VirtualItemConfig* GetVirtualItemConfigByVirtualItemId(VirtualItemIds id) const;
  const VirtualItemConfig* GetVirtualItemConfigById(const std::string& id) const;

  // ---- Granting items; amounts below 1 are ignored ----

  void AddVirtualProduct(VirtualItemIds id, int amount);
  // Grants the item with this VirtualItemConfig::id. Does nothing if there is none.
  void AddVirtualProduct(const std::string& id, int amount);
  // Does nothing, because there are no items that remove locks.
  void RemoveLock(VirtualItemIds, int) {}

  // These functions grant items for free. For coins, they also raise an event.
  void GiftSoftCoins(int amount);
  void GiftHardCoins(int amount);
  void GiftPowerUp(const std::string& name, int amount) { AddVirtualProduct(name, amount); }
  inline static Event<int> OnGiftSoftCoins;
  inline static Event<int> OnGiftHardCoins;

  // Raised when moves are granted, so that a running level can add them. If there are no listeners, they are
  // saved as a consumable.
  inline static Event<int> OnMovesGranted;
  inline static Event<const std::string&> OnPowerUpGranted;

  // ---- Payments ----

  int GetHardCoinsBalance() const;
  int GetSoftCoinsBalance() const;
  bool HasEnoughHardCoins(int requiredCoins) const { return GetHardCoinsBalance() >= requiredCoins; }
  bool HasEnoughSoftCoins(int requiredCoins) const { return GetSoftCoinsBalance() >= requiredCoins; }
  // Both functions take either the whole amount or nothing. Amounts below 1 take nothing and return true.
  bool ConsumeHardCoin(int amount);
  bool ConsumeSoftCoin(int amount);

  // Returns the price of one disc in gems, or -1 if the store defines none.
  float GetSoftToHardCurrencyConversionFactor() const;
  // Both functions round in the game's favour. They return nullopt if the conversion factor is not positive,
  // which means that discs are not for sale.
  std::optional<int> ConvertSoftCoinToHardCoin(int amount) const;
  std::optional<int> ConvertHardCoinToSoftCoin(int amount) const;

  // ---- Gates; level numbers start at 1 ----

  // Returns the price in discs of the gate to a level, or -1 if the level doesn't exist.
  int GetSoftGateCost(const std::string& chapterName, int levelNumber) const;
  // Opens the gate: ends its waiting time and adds a key to the planet.
  void AddSoftGate(const std::string& chapterName, int levelNumber);

  struct Gate {
    std::string chapterName;
    int levelNumber = 0;
  };
  // Returns the next gate of the map, if any. The map sets this function while it is shown.
  std::function<std::optional<Gate>()> nextGateOfMap;
  // GetLeftAmount returns how many keys the next gate still needs, GetVariableCost the price of one key. Both
  // return -1 if there is no gate or if the item isn't a key.
  int GetLeftAmount(VirtualItemIds id) const;
  int GetVariableCost(VirtualItemIds id) const;

 private:
  void Grant(const VirtualItemConfig& item, int amount);
  void GrantPowerUp(const std::string& name, int amount);
  void GrantMoves(int amount);
  std::optional<Gate> GateOpenedBy(VirtualItemIds id) const;
};

}  // namespace qv
