#include "screens/hub/counters/CurrencyCounters.h"

#include "app/PlayerSave.h"
#include "economy/belongings/CurrencyController.h"
#include "economy/rewards/RewardController.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "platform/interface/Label.h"
#include "platform/particles/ParticleSystem.h"
#include "screens/rewards/shows/HardCoinsReward.h"
#include "screens/rewards/shows/SoftCoinsReward.h"

namespace qv {

void CurrencyCounter::Describe(ClassDescription& is) {
  is.Field("counter", &CurrencyCounter::counter, is.FROM_TREE);
  is.Field("button", &CurrencyCounter::button, is.FROM_OBJECT);
  is.Field("particles", &CurrencyCounter::particles);
}

void CurrencyCounter::WhenCreated() {
  OnBalanceChanged().Subscribe(this, [this] {
    if (!awaitsFlights) Refresh();
  });
  RewardController::OnRewardsBegin.Subscribe(this, [this](int) { AwaitFlights(true); });
  RewardController::OnRewardsCompleted.Subscribe(this, [this] { AwaitFlights(false); });
  OnFlownIn().Subscribe(this, &CurrencyCounter::Refresh);
}

void CurrencyCounter::AwaitFlights(bool await) {
  awaitsFlights = await;
  if (!await) Refresh();
}

void CurrencyCounter::Freeze(bool frozen) {
  isFrozen = frozen;
  if (!awaitsFlights) Refresh();
}

void CurrencyCounter::SetButtonInteractable(bool interactable) { button->SetInteractable(interactable); }

void CurrencyCounter::Refresh() {
  if (isFrozen) return;
  const int before = shown;
  Show(Balance());
  if (particles && shown > before) particles->Play();
}

void CurrencyCounter::Show(int amount) {
  shown = amount;
  counter->text = ToText(amount);
}

void GemsUIController::Describe(ClassDescription& is) {
  is.Extends<CurrencyCounter>();
  is.Named("GemsUIController");
  is.Field("icon", &GemsUIController::icon);
}

int GemsUIController::Balance() const {
  return PlayerSave::IsLoaded() ? PlayerSave::Card().currency.GetHardCoins() : 0;
}

Event<>& GemsUIController::OnBalanceChanged() const { return CurrencyController::OnHardCoinsValueChanged; }

Event<>& GemsUIController::OnFlownIn() const { return HardCoinsReward::OnCreditRewardReached; }

void MemoryShardUIController::Describe(ClassDescription& is) {
  is.Extends<CurrencyCounter>();
  is.Named("MemoryShardUIController");
}

void MemoryShardUIController::WhenCreated() {
  CurrencyCounter::WhenCreated();
  TutorialMemoryShardReward::OnMemoryShardRewardReached.Subscribe(this,
                                                                  [this] { UpdateMemoryShardCounter(); });
}

int MemoryShardUIController::Balance() const {
  return PlayerSave::IsLoaded() ? PlayerSave::Card().currency.GetSoftCoins() : 0;
}

Event<>& MemoryShardUIController::OnBalanceChanged() const {
  return CurrencyController::OnSoftCoinsValueChanged;
}

Event<>& MemoryShardUIController::OnFlownIn() const { return SoftCoinsReward::OnMemoryShardRewardReached; }

}  // namespace qv
