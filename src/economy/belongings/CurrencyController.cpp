/*
 * Keeps no copy of the balances: it reads them from the save card each time, so listeners of the
 * change events see the new value.
 */
#include "economy/belongings/CurrencyController.h"

#include "app/PlayerSave.h"
#include "core/collections/Saturated.h"
#include "platform/describe/Describe.h"

namespace qv {

void CurrencyController::Describe(ClassDescription& is) { is.Named("CurrencyController"); }

int CurrencyController::HardCoins() const { return PlayerSave::Card().currency.GetHardCoins(); }
int CurrencyController::SoftCoins() const { return PlayerSave::Card().currency.GetSoftCoins(); }

// Takes a long long so that an increment such as 2147483647 + 5 doesn't overflow before Saturated
// converts it to the stored type.
bool CurrencyController::StoreHardCoins(long long balance) {
  PlayerSave::Card().currency.SetHardCoins(Saturated(balance));
  PlayerSave::Save();
  OnHardCoinsValueChanged();
  return true;
}

bool CurrencyController::StoreSoftCoins(long long balance) {
  PlayerSave::Card().currency.SetSoftCoins(Saturated(balance));
  PlayerSave::Save();
  OnSoftCoinsValueChanged();
  return true;
}

}  // namespace qv
