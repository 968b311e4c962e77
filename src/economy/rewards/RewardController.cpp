/*
 * Moves rewards from the inbox in the player's save to the receivers of coins, power-ups, lives
 * and characters. On the animated path, the routine SpawnRewards hands one waiting reward at a
 * time to a RewardBehaviour, whose Execute grants it, and then waits for canLoadNextReward. The
 * quiet path takes a reward out of the inbox itself and grants it through GrantWithoutAnimation
 * and GiveReward, which chooses the receiver by family. IsKnown guards the quiet path and
 * GiveReward, so that rewards this configuration can't grant end up in the inbox. InitComponent
 * must run first, because it connects the finish event to the flag.
 */
#include "economy/rewards/RewardController.h"

#include "app/PlayerSave.h"
#include "core/collections/ListExtensions.h"
#include "data/config/DataConf.h"
#include "data/levels/Level.h"
#include "economy/belongings/HealthController.h"
#include "economy/belongings/ItemController.h"
#include "economy/rewards/Chest.h"
#include "economy/store/VirtualItemsDatabase.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// Returns a copy, because granting removes rewards from the original list.
std::vector<Reward> RewardsWaitingAt(const std::string& location) {
  const std::vector<Reward>* waiting = PlayerSave::Card().inbox.GetRewardsFromLocation(location);
  // A null list becomes an empty one, so callers can loop without a check.
  return waiting ? *waiting : std::vector<Reward>();
}

}  // namespace

void RewardController::Describe(ClassDescription& is) { is.Named("RewardController"); }

void RewardController::InitComponent() {
  canLoadNextReward = false;
  // The event is static and shared by the animations, so this one subscription serves each new
  // instance that BeginShow creates.
  RewardBehaviour::FinishAsyncExecution.Subscribe(this, &RewardController::HandleFinishAsyncExecution);
}

// ---- The inbox ----

void RewardController::SendRewardToInbox(const Reward& reward, const std::string& location) {
  PlayerSave::Card().inbox.AddReward(location, reward);
}

// Takes the location by value, because the routine continues over several frames, when a caller's
// string may be gone.
Routine RewardController::SpawnRewards(std::string location) {
  const bool isKnown = PlayerSave::Card().inbox.ExistLocation(location);
  // This list fixes the order and the number of rewards for the whole run. A reward that arrives
  // under a new name during an animation waits for the next run.
  const std::vector<Reward> waiting = RewardsWaitingAt(location);
  OnRewardsBegin(static_cast<int>(waiting.size()));
  for (const Reward& reward : waiting) {
    // Null means that the reward is gone or has no animation. The loop then goes on to the next
    // reward without waiting a frame.
    const Ref<RewardBehaviour> show = BeginShow(location, reward.name);
    while (show && !canLoadNextReward) co_await NextFrame();
  }
  if (isKnown) co_await Seconds(1);
  // Raised even if nothing was waiting, so each OnRewardsBegin is followed by a completion once
  // the routine runs to its end.
  AllVisualBehavioursWasCompleted();
}

Ref<RewardBehaviour> RewardController::BeginShow(const std::string& location, const std::string& name) {
  // Check again, because the reward may have been granted without an animation while the previous one was
  // playing.
  const std::vector<Reward> waiting = RewardsWaitingAt(location);
  // Points into the local copy, so it remains valid when Execute removes the reward from the
  // inbox.
  const Reward* reward = FirstWith(waiting, &Reward::name, name);
  const Ref<RewardBehaviour> show = reward ? LoadRewardVisualBehaviour(name) : nullptr;
  if (!show) return nullptr;

  // Comes before Execute so that listeners can still change the behaviour, for example set
  // disableAnimation.
  OnBeforeExecute(*show);
  // Must be reset before Execute, not after it: an animation may raise FinishAsyncExecution while
  // Execute is still running, and a later reset would lose that signal.
  canLoadNextReward = false;
  // Stays true if Execute throws, so a failed animation doesn't block the rewards behind it.
  bool mayGoOn = true;
  CatchAndLog("a reward's animation", [&] {
    const Hold transaction = PlayerSave::BeginTransaction(this);
    mayGoOn = show->Execute(location, *reward);
  });
  // Combines with |= to keep a finish signal that came during Execute. If Execute returns false
  // and the signal already came, the flag remains true and SpawnRewards goes on at once.
  canLoadNextReward |= mayGoOn;
  return show;
}

RewardBehaviour* RewardController::LoadRewardVisualBehaviour(const std::string& name) {
  // The name becomes part of a template path, so a name that can't be a file name counts as having
  // no animation.
  if (!Level::IsFileName(name)) return nullptr;
  const auto* original = FindTemplate<RewardBehaviour>(
      Format("templates/{}{}{}", GameNames::ITEMS_PATH, name, GameNames::REWARDS_TYPE));
  return original ? &GetWorld().Instantiate(*original) : nullptr;
}

void RewardController::CheckRewardsQuietly(const std::string& onlyFamily) {
  // Spans the whole loop, around the transaction that LoadHiddenReward opens for each reward.
  const Hold transaction = PlayerSave::BeginTransaction(this);
  for (const std::string& location : PlayerSave::Card().inbox.GetAllLocations())
    for (const Reward& reward : RewardsWaitingAt(location))
      if (onlyFamily.empty() || reward.family == onlyFamily) LoadHiddenReward(reward, location);
  PlayerSave::Save();
}

// Takes copies, so the reward and location remain usable after RemoveReward has changed the inbox.
void RewardController::LoadHiddenReward(Reward reward, std::string location) {
  if (!IsKnown(reward))
    return LogWarning("Unknown reward \"{}\" in the family \"{}\", leaving it in the inbox", reward.name,
                      reward.family);
  // Begins before the removal so that removal and grant belong together. Otherwise a reward could
  // be lost if the game is killed between the two.
  const Hold transaction = PlayerSave::BeginTransaction(this);
  PlayerSave::Card().inbox.RemoveReward(location, reward.name);
  // The inbox stores chests of the same name as one reward with a quantity. Each chest must be opened
  // separately.
  constexpr int MAX_CHESTS = 1000;
  // A chest reward with quantity 3 is opened 3 times, one with 0 once, and one with 5000 only 1000
  // times. Other families are granted once, and their quantity is passed on with the reward.
  const int times = reward.family == GameNames::CHEST_FAMILY ? std::clamp(reward.quantity, 1, MAX_CHESTS) : 1;
  for (int given = 0; given < times; ++given) GrantWithoutAnimation(reward);
}

// ---- Single rewards ----

bool RewardController::IsKnown(const Reward& reward) const { return IsKnown(reward, DataConf::active); }

bool RewardController::IsKnown(const Reward& reward, const DataConf& configuration) {
  const std::string &name = reward.name, &family = reward.family;
  if (family == GameNames::CURRENCY_FAMILY)
    return name == GameNames::SOFT_COIN_KEY || name == GameNames::HARD_COIN_KEY;
  if (family == GameNames::CHEST_FAMILY) return FirstWith(configuration.items.boxes, &BoxesJson::name, name);
  if (family == GameNames::POWER_UP_FAMILY) {
    // Power-ups are looked up in the item database, not in the given configuration. Without the
    // database, they count as unknown.
    const auto* items = Resources::All().Find<VirtualItemsDatabase>("data/VirtualItemsDatabase");
    return items && items->GetVirtualItemConfigById(name);
  }
  if (family == GameNames::CHARACTER_FAMILY)
    return configuration.missionConf.GetPoolCharacterMissionFromCharacterKey(name);
  // Any other family is unknown, and so are consumables other than these two.
  return family == GameNames::CONSUMIBLE_FAMILY &&
         (name == GameNames::UNLIMITED_LIVES_KEY || name == GameNames::EXTRAMOVES_KEY);
}

void RewardController::Keep(const Reward& reward) {
  // A chest gets here only if the configuration has no box of its name. It is still kept like
  // other rewards.
  if (reward.family == GameNames::CHEST_FAMILY) LogError("Problema con los cofres");
  const std::string& chapter = reward.chapterName;
  SendRewardToInbox(reward, chapter.empty() ? PlayerSave::Card().user.GetCurrentMap() : chapter);
  PlayerSave::Save();
}

void RewardController::GiveReward(const Reward& reward) {
  // Must come first: the branches below rely on a known family and name.
  if (!IsKnown(reward)) return Keep(reward);
  if (reward.family == GameNames::CURRENCY_FAMILY)
    GiveCurrency(reward);
  else if (reward.family == GameNames::CHEST_FAMILY)
    GiveChest(reward);
  else if (reward.family == GameNames::POWER_UP_FAMILY)
    VirtualPaymentsManager::Current().GiftPowerUp(reward.name, reward.quantity);
  else if (reward.family == GameNames::CHARACTER_FAMILY)
    OnCharacterGiven(reward.name, reward.chapterName);
  else if (reward.family == GameNames::CONSUMIBLE_FAMILY)
    GiveConsumible(reward);
}

// Grants a reward without an animation. There is no popup to open a chest, so its contents are granted
// immediately.
void RewardController::GrantWithoutAnimation(const Reward& reward, int chestsAround) {
  constexpr int MAX_CHEST_DEPTH = 3;  // limits the recursion if the configuration puts a chest into itself
  // Known chests are opened here instead of in GiveReward, which would offer them to the listeners
  // of OnChestOpened.
  if (reward.family != GameNames::CHEST_FAMILY || !IsKnown(reward)) return GiveReward(reward);
  // A chest that contains itself is opened at depths 0, 1, 2 and 3. The one at depth 4 is dropped
  // without a grant.
  if (chestsAround > MAX_CHEST_DEPTH) return;
  const Hold transaction = PlayerSave::BeginTransaction(this);
  for (const Reward& content : OpenChest(reward.name)) GrantWithoutAnimation(content, chestsAround + 1);
}

void RewardController::GiveCurrency(const Reward& reward) {
  if (reward.name == GameNames::SOFT_COIN_KEY)
    VirtualPaymentsManager::Current().GiftSoftCoins(reward.quantity);
  if (reward.name == GameNames::HARD_COIN_KEY)
    VirtualPaymentsManager::Current().GiftHardCoins(reward.quantity);
}

void RewardController::GiveConsumible(const Reward& reward) {
  const QVManager& root = *QVManager::Instance();
  // Quantities of zero or less grant nothing.
  if (reward.quantity < 1) return;
  if (reward.name == GameNames::UNLIMITED_LIVES_KEY)
    root.healthController->BuyInfiniteLives(reward.quantity);
  else
    root.itemController->AddConsumible(reward.name, reward.quantity);
}

void RewardController::GiveChest(const Reward& reward) {
  if (!OnChestOpened.HasListeners()) return GrantWithoutAnimation(reward);
  // Opens one chest, whatever the quantity of the reward.
  OnChestOpened(reward.name, OpenChest(reward.name));
}

std::vector<Reward> RewardController::OpenChest(const std::string& name) {
  const ItemController& items = *QVManager::Instance()->itemController;
  // The result of GetBox is dereferenced, so the name must belong to a known chest. Both callers
  // check this with IsKnown first.
  std::vector<Reward> contents = DrawChest(*items.GetBox(name), GetWorld().random);
  // Replace power-ups that the player hasn't unlocked yet with their value in gems.
  for (Reward& content : contents)
    if (content.family == GameNames::POWER_UP_FAMILY && !items.ExistsPowerUp(content.name) &&
        IsKnown(content))
      content = {GameNames::HARD_COIN_KEY, items.GetHardCoinsValueForAnItem(content.name),
                 GameNames::CURRENCY_FAMILY};
  // An unknown power-up is not exchanged for gems. If it is granted here, GiveReward puts it into
  // the inbox.
  return contents;
}

}  // namespace qv
