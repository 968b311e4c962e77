/*
 * Runs the rewards popup from its parameters to its closing. The configurator hands the title and
 * rewards to the view, which must happen before the view starts, because Prepare reads them.
 * Prepare finds out what the chests contain, PresentAll then shows each known reward through the
 * item class for its family, and the first tap in that sequence grants the whole list in one save
 * transaction. After the last reward the simple items fly to their counters and the popup closes.
 */
#include "screens/rewards/popup/RewardsPopup.h"

#include "app/PlayerSave.h"
#include "audio/AudioMixerManager.h"
#include "audio/MasterSoundManager.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/log/Debug.h"
#include "economy/rewards/RewardController.h"
#include "map/hub/BrivoBayFSM.h"
#include "platform/animate/Animator.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "screens/hub/counters/CurrencyCounters.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/store/FramingScreens.h"
#include "ui/localisation/Localize.h"

namespace qv {

namespace {

// GrantAll switches this on and WindowHidden switches it off again, so the two calls belong
// together. Without the hub's window there are no counters to tell.
void LetCountersAwaitFlights(bool await) {
  const BrivoBayWindow* window = BrivoBayWindow::Current();
  if (!window) return;
  window->gemsUiController->SetAwaitsFlights(await);
  window->memoryShardUiController->SetAwaitsFlights(await);
}

}  // namespace

void RewardsPopupWindowView::Describe(ClassDescription& is) {
  is.Named("RewardsPopupWindowView");
  is.Field("rewardsPopupChest", &RewardsPopupWindowView::rewardsPopupChest, is.FROM_TREE);
  is.Field("rewardsPopupSimple", &RewardsPopupWindowView::rewardsPopupSimple, is.FROM_TREE);
  is.Field("rewardsPopupCharacter", &RewardsPopupWindowView::rewardsPopupCharacter, is.FROM_TREE);
  is.Field("titleAnimator", &RewardsPopupWindowView::titleAnimator);
  is.Field("title", &RewardsPopupWindowView::title);
  is.Field("subtitle", &RewardsPopupWindowView::subtitle);
  is.Field("tapToOpen", &RewardsPopupWindowView::tapToOpen);
  is.Field("tapToOpenText", &RewardsPopupWindowView::tapToOpenText);
  is.Field("tapToCollectText", &RewardsPopupWindowView::tapToCollectText);
  is.Field("closeInstructions", &RewardsPopupWindowView::closeInstructions);
  is.Method("TapZone", &RewardsPopupWindowView::TapZone);
}

std::string RewardsPopupWindowView::NameKey(const std::string& reward) {
  std::string key = LOCALIZATION_NAME;
  // Replaces the three characters of the placeholder, so "Magnet" becomes
  // "rewardpopup_header_magnet".
  return key.replace(key.find("{0}"), 3, ToLower(reward));
}

void RewardsPopupWindowView::Configure(const std::string& titleKey, std::vector<Reward> given) {
  rewards = std::move(given);
  Localize::Show(title, titleKey);
}

void RewardsPopupWindowView::WhenStarted() {
  // All item classes share this handler, so the titles and the background make way whichever kind
  // takes off. Present brings the titles back for the next reward.
  for (auto* item : Object().FindAllInTree<AbstractRewardsPopupItem>())
    item->onTakeOff.Subscribe(this, &RewardsPopupWindowView::HideBackground);
  Prepare();
  Start(PresentAll());
}

// Determines the contents of all chests. Only listens to OnChestOpened during this function, because a chest
// inside a chest isn't shown. That chest is opened later, when it is granted.
void RewardsPopupWindowView::Prepare() {
  if (rewards.empty()) Debug::Log("No hay rewards");
  // The handler writes to the last entry of rewardsObtained. This relies on the entry being added
  // before GiveReward is called, and on the event being raised before GiveReward returns.
  Subscription draws = RewardController::OnChestOpened.Subscribe(
      this, [this](const std::string&, const std::vector<Reward>& contents) {
        rewardsObtained.back().rewards = contents;
      });
  int simpleOnes = 0;
  const Ref<RewardController> giver = QVManager::Instance()->rewardController;
  for (const Reward& reward : rewards) {
    const bool isKnown = giver->IsKnown(reward);
    simpleOnes += isKnown && ItemFor(reward.family) == rewardsPopupSimple.Get();
    // An entry starts with the reward itself as its contents. For a chest the handler then
    // replaces them, so a chest with two items inside ends up with those two rewards and no longer
    // lists the chest. Unknown rewards are kept too, with wasAdded false.
    rewardsObtained.push_back({reward.name, reward.family, isKnown, {reward}});
    if (isKnown && reward.family == GameNames::CHEST_FAMILY) giver->GiveReward(reward);
  }
  draws.End();
  // Three currencies and a chest reserve three slots, so the row has its final layout before the
  // first item appears.
  rewardsPopupSimple->PrepopulateSimpleRewards(simpleOnes);
}

// Null means that the popup has no way to show this family. PresentAll skips such an entry, but
// GrantAll still passes it to the reward controller.
AbstractRewardsPopupItem* RewardsPopupWindowView::ItemFor(const std::string& family) const {
  if (family == GameNames::CHEST_FAMILY) return rewardsPopupChest.Get();
  if (family == GameNames::CHARACTER_FAMILY) return rewardsPopupCharacter.Get();
  const bool isSimple = family == GameNames::CONSUMIBLE_FAMILY || family == GameNames::CURRENCY_FAMILY ||
                        family == GameNames::POWER_UP_FAMILY;
  return isSimple ? rewardsPopupSimple.Get() : nullptr;
}

Routine RewardsPopupWindowView::PresentAll() {
  for (const RewardsObtained& entry : rewardsObtained)
    if (AbstractRewardsPopupItem* item = ItemFor(entry.family); item && entry.wasAdded)
      co_await Present(entry, item);
  // If there was nothing to show, still wait for a tap, because the code that opened the popup relies on
  // OnTap.
  if (!wasTapped) co_await AwaitTap(tapToCollectText);

  OnCollect();
  // The popup stays open until the simple items have landed, because closing it comes after this
  // wait.
  co_await rewardsPopupSimple->CloseAll();
  Exitpopups();
}

Routine RewardsPopupWindowView::Present(RewardsObtained entry, AbstractRewardsPopupItem* item) {
  const bool isChest = item == rewardsPopupChest.Get();
  titleAnimator->Set("Hidden", false);
  Localize::Show(subtitle, NameKey(entry.name));
  rewardsPopupSimple->StepAside(item != rewardsPopupSimple.Get());

  co_await item->Show(entry);
  const Ref<SceneObject> hint = isChest ? tapToOpenText : tapToCollectText;
  co_await AwaitTap(hint);
  co_await item->Tapped();
  // A chest takes two taps: the one above opened it, and this one sends its contents off.
  if (isChest) {
    closeInstructions->SetActive(true);
    co_await AwaitTap(tapToCollectText);
    closeInstructions->SetActive(false);
  }
  co_await item->Exit();
}

Routine RewardsPopupWindowView::AwaitTap(Ref<SceneObject> hint) {
  // Buttons don't work until the entry animation has ended.
  while (WindowManager::Instance()->IsAnimating()) co_await NextFrame();
  // The button is active just while a tap is awaited, so tapping during an animation doesn't skip
  // the next step.
  tapToOpen->SetActive(true);
  hint->SetActive(true);
  co_await onTapped;
  tapToOpen->SetActive(false);
  hint->SetActive(false);
  // exchange returns the old value, so GrantAll runs at the first tap and not at later ones,
  // whether they come from another reward or from the same chest.
  if (!std::exchange(wasTapped, true)) GrantAll();
}

void RewardsPopupWindowView::GrantAll() {
  // Without a loaded save nothing is granted, and OnTap isn't raised either.
  if (!PlayerSave::IsLoaded()) return;
  LetCountersAwaitFlights(true);
  // The hold lasts until the function returns, so the transaction is still open while the
  // listeners of OnTap run and when Save is called.
  const Hold transaction = PlayerSave::BeginTransaction(this);
  for (const RewardsObtained& entry : rewardsObtained) {
    if (!entry.wasAdded) Debug::Log("Reward no activada");
    // For a chest these are the contents recorded by Prepare, so the player gets what the popup
    // shows instead of a new draw.
    for (const Reward& reward : entry.rewards) QVManager::Instance()->rewardController->GiveReward(reward);
  }
  OnTap();
  PlayerSave::Save();
}

void RewardsPopupWindowView::HideBackground() {
  titleAnimator->Set("Hidden", true);
  BackgroundPopUpWindowLogic::HideBackground();
}

void RewardsPopupWindowView::Exitpopups() {
  // Needed here as well, because onTakeOff is never raised if no reward could be shown.
  HideBackground();
  WindowManager::Instance()->ClosePopup(WindowId::RewardsPopup);
  if (auto* sound = dynamic_cast<MasterSoundManager*>(AudioEventsBroadcaster::Master()))
    sound->audioMixerManager->ChangeToDefaultSnaposhot();
  if (BrivoBayFSM* hub = BrivoBayFSM::Current(); hub && hub->IsFsmInPlanetState()) hub->PlayPlanetMusic();
}

void RewardsPopupConfigurator::Describe(ClassDescription& is) { is.Named("RewardsPopupConfigurator"); }

void RewardsPopupConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* title = configuration.Get<std::string>(0);
  const auto* rewards = configuration.Get<std::vector<Reward>>(1);
  // If either parameter is null, the view keeps its empty list. It then logs that there are no
  // rewards and just waits for a tap.
  if (title && rewards) Object().Find<RewardsPopupWindowView>()->Configure(*title, *rewards);
}

void RewardsPopupWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("RewardsPopupWindowLogic");
}

void RewardsPopupWindowLogic::WindowHidden(Window& window) {
  QuorvaneWindowLogic::WindowHidden(window);
  // Done on hiding and not after the flights, so the counters are released even if the sequence
  // didn't run to its end.
  LetCountersAwaitFlights(false);
  OnClose();
}

}  // namespace qv
