/*
 * Keeps the gem and disc counters in step with the save. The base class decides when the label may
 * change, and the derived classes supply the balance and the events. Balance changes go through
 * UpdateFromBalance, which is blocked while rewards are handed out. Arriving rewards call Refresh
 * directly, which only freezing can block.
 */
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

void CurrencyCounter::WhenCreated() {
  RewardController::OnRewardsBegin.Subscribe(this, [this](int) { SetAwaitsFlights(true); });
  RewardController::OnRewardsCompleted.Subscribe(this, [this] { SetAwaitsFlights(false); });
}

void CurrencyCounter::SetAwaitsFlights(bool await) {
  awaitsFlights = await;
  // Does nothing if await is true. If it is false, the label catches up with changes that were
  // held back.
  UpdateFromBalance();
}

void CurrencyCounter::Freeze(bool frozen) {
  isFrozen = frozen;
  UpdateFromBalance();
}

void CurrencyCounter::SetButtonInteractable(bool interactable) { button->SetInteractable(interactable); }

void CurrencyCounter::UpdateFromBalance() {
  // If the balance goes from 10 to 15 while rewards are handed out, the label stays at 10. The
  // next arrival calls Refresh, which prints the whole balance, 15, and not just that reward's
  // share.
  if (!awaitsFlights) Refresh();
}

void CurrencyCounter::Refresh() {
  if (!isFrozen) counter->text = ToText(Balance());
}

void GemsUIController::Describe(ClassDescription& is) {
  is.Named("GemsUIController");
  is.Field("hardCoinsCounter", &GemsUIController::counter, is.FROM_TREE);
  is.Field("gemsTransform", &GemsUIController::root);
  is.Field("hardCoinsButton", &GemsUIController::button, is.FROM_OBJECT);
  is.Field("icon", &GemsUIController::icon);
}

void GemsUIController::WhenCreated() {
  // The override replaces the base method, so without this call the counter would miss the start
  // and end of the rewards.
  CurrencyCounter::WhenCreated();
  CurrencyController::OnHardCoinsValueChanged.Subscribe(this, &GemsUIController::UpdateFromBalance);
  HardCoinsReward::OnCreditRewardReached.Subscribe(this, &GemsUIController::UpdateGemsCounter);
}

int GemsUIController::Balance() const {
  return PlayerSave::IsLoaded() ? PlayerSave::Card().currency.GetHardCoins() : 0;
}

void MemoryShardUIController::Describe(ClassDescription& is) {
  is.Named("MemoryShardUIController");
  is.Field("softCoinsCounter", &MemoryShardUIController::counter, is.FROM_TREE);
  is.Field("shardsTransform", &MemoryShardUIController::root);
  is.Field("softCoinsButton", &MemoryShardUIController::button, is.FROM_OBJECT);
  is.Field("shardsParticles", &MemoryShardUIController::shardsParticles);
}

void MemoryShardUIController::WhenCreated() {
  CurrencyCounter::WhenCreated();
  CurrencyController::OnSoftCoinsValueChanged.Subscribe(this, &MemoryShardUIController::UpdateFromBalance);
  for (Event<>* hasFlownIn :
       {&SoftCoinsReward::OnMemoryShardRewardReached, &TutorialMemoryShardReward::OnMemoryShardRewardReached})
    hasFlownIn->Subscribe(this, &MemoryShardUIController::UpdateMemoryShardCounter);
}

void MemoryShardUIController::UpdateMemoryShardCounter() {
  // UpdateFromBalance would drop this update, because discs arrive while awaitsFlights is set.
  Refresh();
  if (shardsParticles) shardsParticles->Play();
}

int MemoryShardUIController::Balance() const {
  return PlayerSave::IsLoaded() ? PlayerSave::Card().currency.GetSoftCoins() : 0;
}

}  // namespace qv
