/*
 * Implements the three ways to show a reward in the popup: a row of simple items, a chest that
 * throws out its contents, and a character's card. The popup awaits Show, Tapped and Exit in that
 * order. Chests and cards send their rewards off in Exit, but simple items stay in the row until
 * CloseAll launches them at the very end. Each class raises onTakeOff before its flights, so that
 * the background is out of the way by then.
 */
#include "screens/rewards/popup/RewardsPopupItems.h"

#include "app/PlayerSave.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/bundles/BundleAssets.h"
#include "data/config/DataConf.h"
#include "data/levels/Level.h"
#include "economy/belongings/ItemController.h"
#include "platform/animate/Animator.h"
#include "platform/animate/Tweens.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/LayoutGroup.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/HubMissions.h"
#include "screens/rewards/items/RewardItems.h"
#include "screens/rewards/popup/RewardChestController.h"
#include "screens/rewards/popup/RewardsPopup.h"
#include "ui/localisation/Localize.h"

namespace qv {

namespace {

// Returns null for names that would lead out of the folder, because the names come from the configuration.
template <class T>
const T* FindItemTemplate(const std::string& name) {
  return Level::IsFileName(name) ? FindTemplate<T>(Format("templates/{}{}", GameNames::ITEMS_PATH, name))
                                 : nullptr;
}

bool IsInBundle(const std::string& bundle) {
  // An empty name means that there is no bundle to load from, and the caller stays with the
  // template it already has.
  return !bundle.empty() && !DataConf::active.assetBundles.IsAtlasExcluded(bundle);
}

void HideName(const Ref<SimpleReward>& item) {
  if (auto* name = item->Object().FindInTree<Localize>()) name->Object().SetActive(false);
}

// The flights are already running, so awaiting them in turn takes as long as the slowest: flights
// of 1, 3 and 2 seconds end after 3 seconds, not 6. The vector is passed by value to keep the
// handles in the coroutine's own frame.
Routine UntilAllHaveLanded(std::vector<RoutineRef> flights) {
  for (const RoutineRef& flight : flights) co_await flight;
}

}  // namespace

void AbstractRewardsPopupItem::Describe(ClassDescription& is) {
  is.Field("configuration", &AbstractRewardsPopupItem::configuration);
  is.Field("plainItem", &AbstractRewardsPopupItem::plainItem);
}

// The type is tested before the name, so a character counts as one whatever it is called. Names
// that match neither key fall through to the power-up cases, which therefore also serve other
// currencies and consumables.
BaseReward::Cases AbstractRewardsPopupItem::CheckExitCase(const BaseReward& reward, bool fromChest) {
  using enum BaseReward::Cases;
  if (dynamic_cast<const CharacterReward*>(&reward))
    return fromChest ? CharactersFromChest : CharactersFromUi;
  if (reward.RewardName() == GameNames::HARD_COIN_KEY) return fromChest ? GemsFromChest : GemsFromUi;
  if (reward.RewardName() == GameNames::UNLIMITED_LIVES_KEY) return fromChest ? LivesFromChest : LivesFromUi;
  return fromChest ? PowerUpFromChest : PowerUpFromUi;
}

SimpleReward& AbstractRewardsPopupItem::MakeItem(const Reward& reward, SceneObject& parent) {
  const auto* own = FindItemTemplate<SimpleReward>(reward.name + GameNames::REWARD_POSTFIX_KEY);
  SimpleReward& item = GetWorld().Instantiate(own ? *own : *plainItem, &parent);
  item.Object().name = "SimpleRewardItem";
  item.SetReward(reward.name, reward.quantity, reward.family);
  if (auto* name = item.Object().FindInTree<Localize>())
    name->TranslateKey(RewardsPopupWindowView::NameKey(reward.name));
  item.SetTrigger("SimpleRewardEnter");
  AudioEventsBroadcaster::SendAudioEvent("UI_Rewards_coinExpValue");
  return item;
}

// Returns while the flight is still under way. Callers can thus launch several rewards before they
// await the first.
RoutineRef AbstractRewardsPopupItem::Launch(BaseReward& reward, bool fromChest) {
  return Start(reward.MoveTo(configuration.Get(), CheckExitCase(reward, fromChest)));
}

// ---- Items ----

void RewardsPopupSimple::Describe(ClassDescription& is) {
  is.Extends<AbstractRewardsPopupItem>();
  is.Named("RewardsPopupSimple");
  is.Field("simpleRewardContainer", &RewardsPopupSimple::simpleRewardContainer);
  is.Field("placeholder", &RewardsPopupSimple::placeholder);
  is.Field("animator", &RewardsPopupSimple::animator, is.FROM_OBJECT);
}

// Slots are added but never removed, so a call with a smaller count only works out the scale
// again.
void RewardsPopupSimple::PrepopulateSimpleRewards(int count) {
  while (std::ssize(placeholders) < count)
    placeholders.push_back(GetWorld().Instantiate(*placeholder, simpleRewardContainer.Get()));
  // Enlarge a row of one or two items, and shrink long rows to fit on the screen.
  constexpr float MAX_SCALE = 1.7f;
  const float room = simpleRewardContainer->Rect()->Size().x;
  // Has to be read after the slots were added, or the new ones wouldn't count towards the width.
  const float needed = simpleRewardContainer->Find<HorizontalLayout>()->PreferredSize().x;
  // In a room of 1000, a row that needs 1250 is scaled to 0.8. A row that needs 500 would get 2,
  // which is cut to 1.7.
  simpleRewardContainer->Place().SetLocalScale(vec3(std::min(room / needed, MAX_SCALE)));
}

Routine RewardsPopupSimple::Show(RewardsObtained entry) {
  // Prepare has normally reserved enough slots. This call makes sure that the index used below
  // exists even if it hasn't.
  PrepopulateSimpleRewards(static_cast<int>(simpleRewards.size()) + 1);
  // The size before the insertion is the index of the free slot: the third item goes into
  // placeholders[2].
  simpleRewards.push_back(MakeItem(entry.rewards.front(), *placeholders[simpleRewards.size()]));
  if (placeholders.size() == 1) HideName(simpleRewards.back());  // the popup's subtitle already shows it
  co_return;
}

void RewardsPopupSimple::StepAside(bool aside) { animator->Set("Aside", aside); }

Routine RewardsPopupSimple::CloseAll() {
  if (simpleRewards.empty()) co_return;
  // If the row is already in place, there is no return animation whose end could be awaited.
  if (animator->Get("Aside") != 0) {
    StepAside(false);
    co_await animator->StateEnded("Return");
  }
  onTakeOff();
  std::vector<RoutineRef> flights;
  // Empties the row from its end. The random gaps stagger the launches, but the flights overlap,
  // because they are only awaited after the loop.
  for (; !simpleRewards.empty(); simpleRewards.pop_back()) {
    HideName(simpleRewards.back());
    flights.push_back(Launch(*simpleRewards.back(), false));
    co_await RealSeconds(GetWorld().looks.Range(0.1f, 0.3f));
  }
  co_await UntilAllHaveLanded(flights);
}

// ---- Chests ----

void RewardsPopupChest::Describe(ClassDescription& is) {
  is.Extends<AbstractRewardsPopupItem>();
  is.Named("RewardsPopupChest");
  is.Field("modelContainerTransform", &RewardsPopupChest::modelContainerTransform);
  is.Field("rewardsTransform", &RewardsPopupChest::rewardsTransform);
}

Routine RewardsPopupChest::Show(RewardsObtained entry) {
  // Stored before the early returns below. Without a known box or a model no chest appears, but
  // Tapped still lays out the contents from this copy.
  rewardsObtained = entry;
  const BoxesJson* known = QVManager::Instance()->itemController->GetBox(entry.name);
  if (!known) co_return;
  // The copy lives in the coroutine's frame, so it doesn't depend on the pointer staying valid
  // during the waits below.
  const BoxesJson box = *known;

  // The routine and the callback share ownership of this result, so the callback can write to it
  // even if the routine is gone. It starts with the built-in template, which stays in use if the
  // bundle yields nothing.
  const auto model =
      std::make_shared<const RewardChestController*>(FindItemTemplate<RewardChestController>(box.prefabName));
  const auto take = [model](const Template* found) {
    if (found) *model = found->Root().Find<RewardChestController>();
  };
  if (IsInBundle(box.assetBundle) && !DataConf::active.assetBundles.IsRewardExcluded(box.assetBundle))
    co_await BundleAssets::WaitGetAssetFromBundleAsync<Template>(box.assetBundle, box.prefabName, take);
  if (!*model) {
    LogError("Chest not found: " + entry.name);
    co_return;
  }
  chestController = GetWorld().Instantiate(**model, modelContainerTransform.Get());
  co_await chestController->EnterChest();
}

Routine RewardsPopupChest::Tapped() {
  if (chestController) co_await chestController->OpenChest();
  co_await PlayRewardsOutOfChest();
}

Routine RewardsPopupChest::PlayRewardsOutOfChest() {
  constexpr float WIDEST_STEP = 150;
  const auto count = static_cast<float>(rewardsObtained.rewards.size());
  // Four rewards on a width of 400 get a step of 100 and land at -150, -50, 50 and 150, centred on
  // 0. Few rewards stay at most 150 apart. The lower limit of 1 avoids a division by zero for an
  // empty chest.
  const float step = std::min(WIDEST_STEP, rewardsTransform->Rect()->Size().x / std::max(count, 1.0f));
  float across = -step * (count - 1) / 2;
  Tween leap;
  for (const Reward& content : rewardsObtained.rewards) {
    SimpleReward& item = MakeItem(content, *rewardsTransform);
    simpleRewards.push_back(item);
    // Must come before the tween, which starts from the current position: the item leaps out of
    // the chest to its place in the row.
    item.Place().SetPosition(modelContainerTransform->Place().Position());
    // The second coordinate bends the row into a curve: an item at 150 is offset by -30, one at 50
    // by -10.
    leap = MoveAnchoredTo(item, {across, -std::abs(across) / 5}, 0.4f).Ease(OUT_BACK);
    across += step;
    co_await RealSeconds(0.15f);
  }
  // Only the last leap is awaited. All take equally long and start one after another, so the
  // others have ended by then.
  co_await leap;
}

Routine RewardsPopupChest::Exit() {
  AudioEventsBroadcaster::SendAudioEvent(CHEST_EXIT_AUDIO);
  if (chestController) chestController->Disappear();
  // Gives the chest's exit a head start before the titles and the background disappear.
  co_await RealSeconds(0.75f);
  onTakeOff();
  std::ranges::for_each(simpleRewards, HideName);  // the names would cover the map
  co_await RealSeconds(1);

  std::vector<RoutineRef> flights;
  // The exchange leaves an empty list behind for the next chest, while the loop works on the old
  // one.
  for (const Ref<SimpleReward>& item : std::exchange(simpleRewards, {}))
    flights.push_back(Launch(*item, true));
  co_await UntilAllHaveLanded(flights);
  if (chestController) chestController->Object().Destroy();
  // The next chest may have no model. With the pointer cleared, Tapped and Exit then skip the
  // controller instead of using the destroyed one.
  chestController = nullptr;
}

// ---- Characters ----

void RewardsPopupCharacter::Describe(ClassDescription& is) {
  is.Extends<AbstractRewardsPopupItem>();
  is.Named("RewardsPopupCharacter");
  is.Field("card", &RewardsPopupCharacter::card);
}

Routine RewardsPopupCharacter::Show(RewardsObtained entry) {
  // Use the portrait if the planet's album has no picture.
  const auto picture = std::make_shared<const Sprite*>(
      Level::IsFileName(entry.name) ? Resources::All().Find<Sprite>("portraits/" + entry.name) : nullptr);
  // The album depends on the player's current map, so the same character can get a different
  // picture on another planet.
  const std::string album = GameNames::BUNDLE_PREFIX + ToLower(PlayerSave::Card().user.GetCurrentMap());
  // As with the chest's model, a failed lookup leaves the fallback in place.
  const auto take = [picture](const Sprite* found) {
    if (found) *picture = found;
  };
  co_await BundleAssets::WaitGetAssetFromBundleAsync<Sprite>(album, GameNames::CHARACTER_PREFIX + entry.name,
                                                             take);

  characterReward = GetWorld().Instantiate(*card, &Object());
  characterReward->InitComponent(entry.name, *picture);
  AudioEventsBroadcaster::SendAudioEvent("UI_RewardCards");
  // Show must not end earlier, because the popup asks for a tap as soon as it does.
  co_await StateEnd(characterReward->Object().Find<Animator>(), "CharacterRewardEnter");
}

Routine RewardsPopupCharacter::Exit() {
  onTakeOff();
  co_await Launch(*characterReward, false);
  // The character was already granted at the first tap, but the album's notification waits until
  // the card has landed. The hub's window is looked up afresh after that wait.
  if (const BrivoBayWindow* window = BrivoBayWindow::Current()) window->missions->UpdateAlbumNotification();
}

}  // namespace qv
