#pragma once

#include "characters/lists/AbstractAction.h"
#include "characters/lists/ActionCounter.h"
#include "characters/lists/IUICounterOwner.h"

namespace qv {

// Actions that control when the other actions run. They don't change any tiles.

struct WaitForBoardEventActionData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }
  void SetReadingDefaults() override { number = 0; }

  BoardEvents eventType = BoardEvents::None;  // only OnNewMove and OnGameStarted are supported
  int number = 1;
  std::string uiPrefab = ActionCounter::defaultUI;
};

// Waits for a number of moves by the player and shows how many are left. It continues to count while other
// actions run.
class WaitForBoardEventAction : public ActionWith<WaitForBoardEventActionData>, public IUICounterOwner {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  void OnEnter() override;
  void OnExit() override { BlockUI(true); }
  void DestroyComponent() override;

  UICounter* GetUICounter() const override { return uiCounter.Get(); }
  // Sets how many moves are left.
  void SetCurrentTurns(int turns);
  void BlockUI(bool isBlocked);

 private:
  void ManageEvent();
  void CreateUIPanel();
  void UpdateUICounter();

  ActionCounter uiCounter;
  int localIterations = 0;
  bool firstExecute = true;
};

struct ManageInternalVarActionData : AbstractActionData {
  static void Describe(ClassDescription& is);

  float initialVal = 0;
  float operation = 0;  // added to the count in each pass
  float finalVal = 0;
};

// Counts the passes through the list. The list always continues at once, but keySettedOnFinish is only set in
// the pass in which the count reaches finalVal.
class ManageInternalVarAction : public ActionWith<ManageInternalVarActionData> {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  void OnEnter() override;

 private:
  float value = 0;
};

struct DestroyCharacterActionData : AbstractActionData {
  static void Describe(ClassDescription& is);

  float delay = 0;  // seconds
};

// Permanently removes the character from the level.
class DestroyCharacterAction : public ActionWith<DestroyCharacterActionData> {
 public:
  static void Describe(ClassDescription& is);

  void OnEnter() override;

 private:
  Routine Leave();
};

}  // namespace qv
