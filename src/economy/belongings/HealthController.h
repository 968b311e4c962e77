#pragma once

#include <functional>

#include "economy/belongings/Lives.h"
#include "platform/object/Component.h"

namespace qv {

// The player's lives. A level costs one, and each comes back after a while by the trusted clock, also while
// the game is closed; for some time they can be unlimited. How they count is said by LifeRules.
class HealthController : public Component {
 public:
  static constexpr const char* FULL_LIVES_KEY = "full_lives";
  static void Describe(ClassDescription& is);

  // Adds the lives that came back while the game was closed.
  void InitComponent() { CheckAndRefill(); }
  void WhenPaused(bool isPaused) override;
  void EachFrame() override;

  // ---- How many there are ----

  // Adds those that are due first, and may save.
  int GetLivesLeft();
  bool IsLifeAtMax() const;
  bool IsInfiniteLivesActive();
  // Losing the level costs nothing: it has taken no life, or that one is back, or lives are unlimited.
  bool IsLevelFree() { return isLevelFree || IsLifeAtMax() || IsInfiniteLivesActive(); }
  // Has a life, or needs none.
  bool CanPlay() { return GetLivesLeft() > 0 || IsInfiniteLivesActive(); }
  int GetSecondsToRefillLives() const;

  // Runs the action if a level can be begun; else asks for the offer of more lives, and is false.
  bool ExecuteIfHasLives(const std::function<void()>& action);

  // ---- Changes ----

  // Spends one and saves; unlimited lives spend nothing. False if there is none.
  bool ConsumeLife();
  // Gives one back and saves. False if none is missing.
  bool RecoverLife();
  // These two leave the saving to their caller.
  bool FullRefill();
  void IncrementLives(int ammount);
  // Begins or extends a time of unlimited lives by some minutes, and saves.
  void BuyInfiniteLives(int quantity);

  // ---- As the player reads them ----

  std::string PrintLivesLeft();
  // The time to the next life, or that of unlimited lives; or that they are full.
  std::string HealthTimeToString(bool& isUnlimited);
  std::string FullText() const;

  // ---- Events ----

  // The count has changed, or lives were found to have become unlimited, or no longer so.
  inline static Event<> OnLivesValueChanged;
  // A countdown that was running has brought its life.
  inline static Event<> OnTimerReachedZero;
  inline static Event<> OnUnlimitedLivesActivated;
  // The player wants to play and has no life.
  inline static Event<> OnMoreLivesWanted;

  // Says that the end of the countdown needs no announcing.
  void SetIsZeroReached(bool setBool) { isZeroReached = setBool; }

 private:
  bool CheckAndRefill();
  void Change(int amount, bool saves);

  bool isZeroReached = true;           // no countdown runs, or its end has been announced
  bool isInfiniteLivesActive = false;  // when it was last asked
  bool isLevelFree = false;            // its first move found lives unlimited, or none
};

}  // namespace qv
