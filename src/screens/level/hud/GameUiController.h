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

// What the player sees around the board, at the root of the scene "Game UI". Its parts count the moves, the
// goals and the score by themselves; it brings them in and out, and opens the level's popups when their
// moments come.
class GameUiController : public Component, public ILevelInterface, public IBackKeyPlace {
 public:
  static void Describe(ClassDescription& is);

  // That of the level that is played, or null.
  static GameUiController* Current();

  // Moves have been added, this many.
  inline static Event<int> OnUiTurnsNeedRefresh;
  // The moves have become few.
  inline static Event<> OnSetAsLastTurns;

  void WhenCreated() override;
  void WhenStarted() override;
  void WhenPaused(bool paused) override;
  void WhenDestroyed() override { ResetPowerUpsInput(); }
  void InitComponent() override;
  bool IsInitialized() const { return initialized; }
  Camera& UiCamera() const;

  // ---- Coming and going ----
  void DoShowGameUI(bool quickEntry) override;
  void DoHideGameUI() override;
  // It does not come in. Forced, it is gone at once.
  void CancelShowGameUI(bool force);
  void ShowScoreContainer(bool visible);

  // ---- Play ----
  const std::vector<Ref<AbstractWinCondition>>& CurrentWinConditions() const { return currentWinConditions; }
  void UpdateTurnsAnimated(int turnsToAdd);

  // ---- The boosters' buttons, counted from 0; other numbers are passed over: PowerUpButtons.cpp ----
  void AddPowerUp(SceneObject& button);
  // Opens the drawer in which they stand, for a lesson about one of them.
  void OpenPowerUps() const;
  SceneObject* GetPowerUpGameObject(int index) const;
  int GetPowerUpGameObjectCount() const { return static_cast<int>(powerUpsGameObjects.size()); }
  // The stock has changed.
  void CheckPowerUpStatus() const;
  // A locked button stays as it is.
  void ActivatePowerUp(int index, bool playGlow);
  void DeactivatePowerUp(int index) { SwitchPowerUp(index, false); }
  void ActivateAllPowerUps() { SwitchPowerUps(true); }
  void DeactivateAllPowerUps() { SwitchPowerUps(false); }
  bool GetPowerUpActivation(int index) const;
  static bool IsLockedPowerUp(const SceneObject& button);
  // With a quantity above 0, the button shows that.
  void PlayPowerUpGlowAnimation(int index, int quantity);
  void StopPowerUpGlowAnimation(int index);
  void ShowPowerUpCancelButton() const;
  void HidePowerUpCancelButton() const;
  // Presses are heard again after as many of the second as there were of the first.
  void DisablePowerUpsInput() { SetPowerUpsInputLock(powerUpsInputLock + 1); }
  void EnablePowerUpsInput() { SetPowerUpsInputLock(powerUpsInputLock - 1); }
  void ResetPowerUpsInput() { SetPowerUpsInputLock(0); }
  bool IsPowerUpsInputEnabled() const { return powerUpsInputLock < 1; }

  // ---- The pause ----
  void TogglePausePanel();
  void EnablePauseButton() { SwitchPauseButton(true); }
  void DisablePauseButton() { SwitchPauseButton(false); }
  bool MayPause() const override;

  // ---- The end ----
  // The next time that the moves run out, the level waits for the answer to an offer of more.
  void OfferMovesWhenTheyRunOut();
  void ShowSoftLosePanel();
  void HandleOnWinGame() override;
  void HandleOnFreeFallFinished() override;
  void HandleOnLevelLoadFailed() override { Start(ApologiseAndLeave()); }

  // ---- Set by content ----
  Ref<SceneObject> upperCanvas;
  Ref<SceneObject> bottomContainer;  // the boosters, with all that belongs to them
  Ref<SceneObject> pausebuttonContainer;
  Ref<SceneObject> fastForward;  // says that the free fall can be hurried
  Ref<Label> levelText;
  Ref<SceneObject> expertMark;  // beside it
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
  float timeToShowSoftLose = 2;  // seconds from the last move to the offer

  bool isReady = false;             // it is connected with the level
  bool turnsPanelIsLocked = false;  // the moves change without a jolt
  bool avoidWinPopup = false;       // a won level leads straight back to the hub

 private:
  void FitCanvas(vec2 pixels) const;
  void FollowLevel();
  void ShowBoard();
  void InitPowerUps();
  template <class T>
  T* OfPowerUp(int index) const;
  void SwitchPowerUp(int index, bool on) const;
  void SwitchPowerUps(bool on) const;
  void SetPowerUpsInputLock(int count);
  void SwitchPauseButton(bool on) const;
  bool ShowFinishPanelBeforeFreeFall();
  Routine DelayedShowSoftLosePanel();
  Routine ShowWinPopup();
  Routine ApologiseAndLeave();

  std::vector<Ref<AbstractWinCondition>> currentWinConditions;
  Subscription firstEntry;
  std::set<int> powerUpGlowing;
  int powerUpsInputLock = 0;
  bool initialized = false;
  bool haveWon = false;
  bool alreadyShowingEndPanel = false;
};

}  // namespace qv
