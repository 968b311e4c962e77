#pragma once

#include <set>
#include <vector>

#include "levelflow/ILevelInterface.h"
#include "platform/object/Component.h"
#include "ui/input/GUIInput.h"

namespace qv {

class AbstractWinCondition;
class Animator;
class AnimatorObserver;
class Camera;
class GameUiAudioLibrary;
class GameUIScoreGamoObject;
class GoalArea;
class InBoardMessageController;
class Label;
class MovesCounter;

// The interface around the board, at the root of the scene "Game UI". Its parts update the moves, the goals
// and the score by themselves. This class shows and hides the interface, and opens the level's popups when
// they are due.
class GameUiController : public Component, public ILevelInterface, public IBackKeyPlace {
 public:
  static void Describe(ClassDescription& is);

  // Returns the interface of the current level, or null.
  static GameUiController* Current();

  // Raised with the number of moves that have been added.
  inline static Event<int> OnUiTurnsNeedRefresh;
  // Raised when only a few moves are left.
  inline static Event<> OnSetAsLastTurns;

  void WhenCreated() override;
  void WhenStarted() override;
  void WhenPaused(bool paused) override;
  void WhenDestroyed() override { ResetPowerUpsInput(); }
  void InitComponent() override;
  bool IsInitialized() const { return initialized; }
  Camera& UiCamera() const;

  // ---- Showing and hiding ----
  void DoShowGameUI(bool quickEntry) override;
  void DoHideGameUI() override;
  // Cancels the entry animation. If `force` is true, the interface disappears at once.
  void CancelShowGameUI(bool force);
  void ShowScoreContainer(bool visible);

  // ---- Play ----
  const std::vector<Ref<AbstractWinCondition>>& CurrentWinConditions() const { return currentWinConditions; }
  void UpdateTurnsAnimated(int turnsToAdd);

  // ---- Booster buttons (PowerUpButtons.cpp); indices start at 0, and invalid ones are ignored ----
  void AddPowerUp(SceneObject& button);
  // Opens the drawer with the boosters, for a tutorial about one of them.
  void OpenPowerUps() const;
  SceneObject* GetPowerUpGameObject(int index) const;
  int GetPowerUpGameObjectCount() const { return static_cast<int>(powerUpsGameObjects.size()); }
  // Updates all buttons. Call it after the stock has changed.
  void CheckPowerUpStatus() const;
  // Locked buttons are left unchanged.
  void ActivatePowerUp(int index, bool playGlow);
  void DeactivatePowerUp(int index) { SwitchPowerUp(index, false); }
  void ActivateAllPowerUps() { SwitchPowerUps(true); }
  void DeactivateAllPowerUps() { SwitchPowerUps(false); }
  bool GetPowerUpActivation(int index) const;
  static bool IsLockedPowerUp(const SceneObject& button);
  // If `quantity` is above 0, the button shows it.
  void PlayPowerUpGlowAnimation(int index, int quantity);
  void StopPowerUpGlowAnimation(int index);
  void ShowPowerUpCancelButton() const;
  void HidePowerUpCancelButton() const;
  // A counted lock: each call of DisablePowerUpsInput needs one of EnablePowerUpsInput.
  void DisablePowerUpsInput() { SetPowerUpsInputLock(powerUpsInputLock + 1); }
  void EnablePowerUpsInput() { SetPowerUpsInputLock(powerUpsInputLock - 1); }
  void ResetPowerUpsInput() { SetPowerUpsInputLock(0); }
  bool IsPowerUpsInputEnabled() const { return powerUpsInputLock < 1; }

  // ---- Pause ----
  void TogglePausePanel();
  void EnablePauseButton() { SwitchPauseButton(true); }
  void DisablePauseButton() { SwitchPauseButton(false); }
  bool MayPause() const override;

  // ---- End of the level ----
  // Offers more moves the next time they run out. The level waits for the player's answer.
  void OfferMovesWhenTheyRunOut();
  void ShowSoftLosePanel();
  void HandleOnWinGame() override;
  void HandleOnFreeFallFinished() override;
  void HandleOnLevelLoadFailed() override { Start(ShowLoadErrorAndLeave()); }

  // ---- Set by content ----
  Ref<SceneObject> upperCanvas;
  Ref<SceneObject> bottomContainer;  // the boosters and everything around them
  Ref<SceneObject> pausebuttonContainer;
  Ref<SceneObject> fastForward;  // hint that the free fall after a win can be sped up
  Ref<Label> levelText;
  Ref<SceneObject> expertMark;  // only shown at expert difficulty
  Ref<MovesCounter> turnsIndicator;
  Ref<GoalArea> goals;
  Ref<GameUIScoreGamoObject> goalScore;
  Ref<InBoardMessageController> inBoardMessageController;
  std::vector<Ref<SceneObject>> powerUpsGameObjects;
  Ref<SceneObject> powerUpsCancelButton;
  Ref<Animator> gameUiAnimator;
  Ref<AnimatorObserver> uiAnimatorObserver;
  std::string animatorIdleState = "Base Layer.UI_Idle";
  Ref<GameUiAudioLibrary> audioLibrary;
  float timeToShowSoftLose = 2;  // seconds between the last move and the offer of more moves

  bool isReady = false;             // whether InitComponent has succeeded
  bool turnsPanelIsLocked = false;  // if true, the counter doesn't bounce when the number of moves changes
  bool avoidWinPopup = false;  // if true, the game returns to the hub after a win without showing the popup

 private:
  void FitCanvas(vec2 pixels) const;
  void FollowLevel();
  void ShowBoard();
  void InitPowerUps();
  template <class T>
  T* GetPowerUpComponent(int index) const;
  void SwitchPowerUp(int index, bool on) const;
  void SwitchPowerUps(bool on) const;
  void SetPowerUpsInputLock(int count);
  void SwitchPauseButton(bool on) const;
  bool ShowFinishPanelBeforeFreeFall();
  Routine DelayedShowSoftLosePanel();
  Routine ShowWinPopup();
  Routine ShowLoadErrorAndLeave();

  std::vector<Ref<AbstractWinCondition>> currentWinConditions;
  Subscription firstEntry;
  std::set<int> powerUpGlowing;
  int powerUpsInputLock = 0;
  bool initialized = false;
  bool haveWon = false;
  bool alreadyShowingEndPanel = false;
};

}  // namespace qv
