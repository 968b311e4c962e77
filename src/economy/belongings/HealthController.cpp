/*
 * Keeps the number of lives and the refill time as a pair in the save. A change reads the pair,
 * lets LifeRules calculate a new one and stores it before any event is raised. CheckAndRefill adds
 * the lives that are due; it runs each frame, after a pause and before the number is used.
 * Unlimited lives are a separate end time that doesn't touch the pair.
 */
#include "economy/belongings/HealthController.h"

#include "app/PlayerSave.h"
#include "core/texts/Localization.h"
#include "core/texts/TimeTexts.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

Lives SavedLives() { return {PlayerSave::Card().health.Lives(), PlayerSave::Card().health.TimeToRefill()}; }

void StoreLives(Lives lives) {
  PlayerSave::Card().health.SetLives(lives.count);
  PlayerSave::Card().health.SetTimeToRefill(lives.refill);
}

bool AreLivesLoaded() { return QVManager::IsReady() && PlayerSave::IsLoaded(); }

}  // namespace

void HealthController::Describe(ClassDescription& is) { is.Named("HealthController"); }

void HealthController::WhenPaused(bool isPaused) {
  if (!isPaused && AreLivesLoaded()) CheckAndRefill();
}

void HealthController::EachFrame() {
  if (!AreLivesLoaded()) return;
  CheckAndRefill();
  // Rearms OnTimerReachedZero while lives are missing. With a maximum of 5, going from 3 to 4
  // raises the event and sets the flag; this line clears it again because 4 is below 5. At 5 it
  // stays set.
  isZeroReached = IsLifeAtMax();
}

bool HealthController::CheckAndRefill() {
  if (IsLifeAtMax()) return false;
  const Lives before = SavedLives();
  const Lives after = LifeRules::Active().At(before, SaveGame::Now());
  if (after == before) return false;
  StoreLives(after);
  PlayerSave::Save();
  // If only the refill time has changed, it is saved but no event is raised.
  if (after.count == before.count) return false;
  if (!std::exchange(isZeroReached, true)) OnTimerReachedZero();
  OnLivesValueChanged();
  return true;
}

// Updates the number of lives and the refill time before raising OnLivesValueChanged, because listeners read
// the number.
void HealthController::Change(int amount, bool saves) {
  const Lives before = SavedLives();
  StoreLives(LifeRules::Active().Changed(before, amount, SaveGame::Now()));
  if (saves) PlayerSave::Save();
  OnLivesValueChanged();
}

int HealthController::GetLivesLeft() {
  CheckAndRefill();
  return SavedLives().count;
}

// Lives count as full until the save is loaded, which keeps CheckAndRefill, RecoverLife and
// FullRefill from changing anything too early.
bool HealthController::IsLifeAtMax() const {
  return !PlayerSave::IsLoaded() || SavedLives().count >= LifeRules::Active().most;
}

bool HealthController::IsInfiniteLivesActive() {
  // Compare the end time but never clear it: the system clock may be wrong now and corrected later.
  const bool isActive = PlayerSave::Card().health.TimeToEndOfInfiniteLives() > SaveGame::Now();
  // The new state is stored before the event, so a listener that calls this method again doesn't
  // cause endless recursion.
  if (std::exchange(isInfiniteLivesActive, isActive) != isActive) OnLivesValueChanged();
  return isActive;
}

int HealthController::GetSecondsToRefillLives() const {
  if (!PlayerSave::IsLoaded()) return 0;
  const UtcTime refill = SavedLives().refill;
  // An int holds about 68 years in seconds. For a refill time further away, one refill period is
  // returned instead.
  const bool isBeyondNumbers =
      refill - SaveGame::Now() > std::chrono::seconds(std::numeric_limits<int>::max());
  return isBeyondNumbers ? LifeRules::Active().periodInSeconds : GetSeconds(refill);
}

bool HealthController::ExecuteIfHasLives(const std::function<void()>& action) {
  // Checked before the action runs, because the action may spend the last life and the result must
  // still be true.
  const bool mayPlay = CanPlay();
  if (mayPlay)
    action();
  else
    OnMoreLivesWanted();
  return mayPlay;
}

bool HealthController::ConsumeLife() {
  if (!AreLivesLoaded()) return false;
  CheckAndRefill();
  const bool isUnlimited = IsInfiniteLivesActive();
  // With 3 lives, the level costs one and isn't free. With none, it is marked free but the result
  // is false. With unlimited lives, it is free and the result is true.
  isLevelFree = isUnlimited || SavedLives().count < 1;
  if (isLevelFree) return isUnlimited;
  Change(-1, true);
  return true;
}

bool HealthController::RecoverLife() {
  if (IsLifeAtMax()) return false;
  Change(1, true);
  return true;
}

bool HealthController::FullRefill() {
  if (IsLifeAtMax()) return false;
  Change(LifeRules::Active().most, false);
  return true;
}

void HealthController::IncrementLives(int ammount) {
  if (ammount != 0) Change(ammount, false);
}

void HealthController::BuyInfiniteLives(int quantity) {
  if (quantity < 1) return;
  constexpr std::chrono::years LONGEST(50);
  SaveGame::Areas::Health& health = PlayerSave::Card().health;
  const UtcTime now = SaveGame::Now();
  // An end time in the past counts as zero, so the purchase starts now; with 30 minutes left,
  // buying 60 gives 90. Limiting both parts to 50 years keeps the sum within range.
  const auto left = std::clamp<UtcTime::duration>(health.TimeToEndOfInfiniteLives() - now, {}, LONGEST);
  const auto added = std::min<std::chrono::seconds>(std::chrono::minutes(quantity), LONGEST);
  health.SetTimeToEndOfInfiniteLives(now + left + added);
  PlayerSave::Save();
  // Raised only when unlimited lives start, not when they are extended.
  if (left == left.zero()) OnUnlimitedLivesActivated();
  IsInfiniteLivesActive();  // raises OnLivesValueChanged if the state has changed
}

std::string HealthController::PrintLivesLeft() {
  return IsInfiniteLivesActive() ? "∞" : ToText(GetLivesLeft());
}

std::string HealthController::HealthTimeToString(bool& isUnlimited) {
  isUnlimited = IsInfiniteLivesActive();
  if (isUnlimited) return GetStringFromTime(PlayerSave::Card().health.TimeToEndOfInfiniteLives());
  CheckAndRefill();
  return IsLifeAtMax() ? FullText() : GetStringFromTime(LifeRules::Active().NextLife(SavedLives()));
}

std::string HealthController::FullText() const { return Localization::Get(FULL_LIVES_KEY); }

}  // namespace qv
