#pragma once

#include "platform/object/Component.h"

namespace qv {

// Reads and changes the player's two balances: gems (hard currency) and discs (soft currency). Each change is
// saved before its event is raised. Amounts below 1 are rejected, and so is spending more than the balance.
class CurrencyController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Nothing to initialise, because the balances are stored in the save.
  void InitComponent() {}

  int HardCoins() const;
  bool SetHardCoins(int value) { return value > 0 && StoreHardCoins(value); }
  bool IncrementHardCoins(int value) { return value > 0 && StoreHardCoins(0LL + HardCoins() + value); }
  bool DecrementHardCoins(int value) {
    return value > 0 && value <= HardCoins() && StoreHardCoins(HardCoins() - value);
  }

  int SoftCoins() const;
  bool SetSoftCoins(int value) { return value > 0 && StoreSoftCoins(value); }
  bool IncrementSoftCoins(int value) { return value > 0 && StoreSoftCoins(0LL + SoftCoins() + value); }
  bool DecrementSoftCoins(int value) {
    return value > 0 && value <= SoftCoins() && StoreSoftCoins(SoftCoins() - value);
  }

  inline static Event<> OnHardCoinsValueChanged;
  inline static Event<> OnSoftCoinsValueChanged;
  Event<> OnCurrencyControllerDestroy;

  void WhenDestroyed() override { OnCurrencyControllerDestroy(); }

 private:
  bool StoreHardCoins(long long balance);
  bool StoreSoftCoins(long long balance);
};

}  // namespace qv
