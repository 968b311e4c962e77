#pragma once

#include <functional>

#include "economy/belongings/Lives.h"
#include "platform/object/Component.h"

namespace qv {

// Manages the player's lives. A level costs one life. Lives regenerate over time, even while the game is
// closed, and can be unlimited for a limited time. The time comes from SaveGame::Now, which ignores changes
// to the device's clock during play. LifeRules calculates the number of lives.
class HealthController : public Component {
 public:
  static constexpr const char* FULL_LIVES_KEY = "full_lives";
  static void Describe(ClassDescription& is);

  // Adds the lives that regenerated while the game was closed.
  void InitComponent() { CheckAndRefill(); }
  void WhenPaused(bool isPaused) override;
  void EachFrame() override;

  // ---- Number of lives ----

  // Returns the number of lives, after adding any that are due. This may save the game.
  int GetLivesLeft();
  bool IsLifeAtMax() const;
  bool IsInfiniteLivesActive();
  // Returns whether losing the current level costs nothing: the level didn't cost a life, the lives are full
  // again, or they are unlimited.
  bool IsLevelFree() { return isLevelFree || IsLifeAtMax() || IsInfiniteLivesActive(); }
  // Returns whether the player has a life or unlimited lives.
  bool CanPlay() { return GetLivesLeft() > 0 || IsInfiniteLivesActive(); }
  int GetSecondsToRefillLives() const;

  // Runs the action if the player can play. Otherwise raises OnMoreLivesWanted and returns false.
  bool ExecuteIfHasLives(const std::function<void()>& action);

  // ---- Changes ----

  // Spends a life and saves. While lives are unlimited, spends nothing. Returns false if there is no life
  // left.
  bool ConsumeLife();
  // Gives a life back and saves. Returns false if the lives are already full.
  bool RecoverLife();
  // FullRefill and IncrementLives don't save the game; the caller must do so.
  bool FullRefill();
  void IncrementLives(int ammount);
  // Starts unlimited lives or extends them by a number of minutes, and saves.
  void BuyInfiniteLives(int quantity);

  // ---- Texts for the interface ----

  std::string PrintLivesLeft();
  // Returns the time until the next life, the remaining time of unlimited lives, or a message that the lives
  // are full.
  std::string HealthTimeToString(bool& isUnlimited);
  std::string FullText() const;

  // ---- Events ----

  // Raised when the number of lives changes, and when IsInfiniteLivesActive detects that unlimited lives have
  // started or ended.
  inline static Event<> OnLivesValueChanged;
  // Raised when a running countdown has ended and added a life.
  inline static Event<> OnTimerReachedZero;
  inline static Event<> OnUnlimitedLivesActivated;
  // Raised when the player wants to play but has no life.
  inline static Event<> OnMoreLivesWanted;

  // Pass true to suppress OnTimerReachedZero up to and including the next frame.
  void SetIsZeroReached(bool setBool) { isZeroReached = setBool; }

 private:
  bool CheckAndRefill();
  void Change(int amount, bool saves);

  bool isZeroReached = true;           // true if no countdown is running or its end has been reported
  bool isInfiniteLivesActive = false;  // result of the last check
  // True if the current level didn't cost a life, because lives were unlimited or used up.
  bool isLevelFree = false;
};

}  // namespace qv
