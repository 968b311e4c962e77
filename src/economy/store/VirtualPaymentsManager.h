#pragma once

#include <functional>
#include <optional>

#include "economy/store/VirtualItemsDatabase.h"
#include "platform/object/Component.h"

namespace qv {

// The store's counter: it hands over what was bought or given, takes the price, changes one currency into the
// other and opens gates. Whatever it changes is saved. Whoever takes a price and hands over the goods makes
// one deed of it: see PlayerSave.
class VirtualPaymentsManager : public Component {
 public:
  static constexpr const char* PARAM_BRIVO = "brivo";  // the robot whose power-up an item is
  static void Describe(ClassDescription& is);

  // That of the application's root.
  static VirtualPaymentsManager& Current();

  const VirtualItemsDatabase* database = nullptr;

  const VirtualItemConfig* GetVirtualItemConfigByVirtualItemId(VirtualItemIds id) const;
  const VirtualItemConfig* GetVirtualItemConfigById(const std::string& id) const;

  // ---- Handing over; amounts below 1 give nothing ----

  void AddVirtualProduct(VirtualItemIds id, int amount);
  // By the item's name in the rest of the game; nothing for a name that is no item.
  void AddVirtualProduct(const std::string& id, int amount);
  // No lock is lifted by an item.
  void RemoveLock(VirtualItemIds, int) {}

  // The same for what costs nothing.
  void GiftSoftCoins(int amount);
  void GiftHardCoins(int amount);
  void GiftPowerUp(const std::string& name, int amount) { AddVirtualProduct(name, amount); }
  inline static Event<int> OnGiftSoftCoins;
  inline static Event<int> OnGiftHardCoins;

  // A level listens to take the moves. With none, they are kept as a consumable.
  inline static Event<int> OnMovesGranted;
  inline static Event<const std::string&> OnPowerUpGranted;

  // ---- Paying ----

  int GetHardCoinsBalance() const;
  int GetSoftCoinsBalance() const;
  bool HasEnoughHardCoins(int requiredCoins) const { return GetHardCoinsBalance() >= requiredCoins; }
  bool HasEnoughSoftCoins(int requiredCoins) const { return GetSoftCoinsBalance() >= requiredCoins; }
  // All of it or nothing. An amount below 1 takes nothing, and counts as paid.
  bool ConsumeHardCoin(int amount);
  bool ConsumeSoftCoin(int amount);

  // Gems for one memory disc; -1 if the store names none.
  float GetSoftToHardCurrencyConversionFactor() const;
  // Rounded against the player. Nothing without a factor above 0: discs are then not for sale.
  std::optional<int> ConvertSoftCoinToHardCoin(int amount) const;
  std::optional<int> ConvertHardCoinToSoftCoin(int amount) const;

  // ---- Gates; levels count from 1 ----

  // -1 if there is no such level.
  int GetSoftGateCost(const std::string& chapterName, int levelNumber) const;
  // Opens it: its wait is over, and the chapter has one key more.
  void AddSoftGate(const std::string& chapterName, int levelNumber);

  struct Gate {
    std::string chapterName;
    int levelNumber = 0;
  };
  // Set by the map for as long as it is shown: its next gate, if it has one.
  std::function<std::optional<Gate>()> nextGateOfMap;
  // The keys that this gate still lacks, and the price of one; -1 without a gate, and for any other item.
  int GetLeftAmount(VirtualItemIds id) const;
  int GetVariableCost(VirtualItemIds id) const;

 private:
  void Grant(const VirtualItemConfig& item, int amount);
  void GrantPowerUp(const std::string& name, int amount);
  void GrantMoves(int amount);
  std::optional<Gate> GateOpenedBy(VirtualItemIds id) const;
};

}  // namespace qv
