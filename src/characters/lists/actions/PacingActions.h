#pragma once

#include "characters/lists/AbstractAction.h"
#include "characters/lists/ActionCounter.h"
#include "characters/lists/IUICounterOwner.h"

namespace qv {

// The actions that decide when the others run, and touch no tile.

struct WaitForBoardEventActionData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }
  void SetReadingDefaults() override { number = 0; }

  BoardEvents eventType = BoardEvents::None;  // only moves and starts of boards ever come
  int number = 1;
  std::string uiPrefab = ActionCounter::defaultUI;
};

// Waits for so many of the player's moves, and shows how many are left. It counts on while others run.
class WaitForBoardEventAction : public ActionWith<WaitForBoardEventActionData>, public IUICounterOwner {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  void OnEnter() override;
  void OnExit() override { BlockUI(true); }
  void DestroyComponent() override;

  UICounter* GetUICounter() const override { return uiCounter.Get(); }
  // So many are left from now on.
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
  float operation = 0;  // is added each time
  float finalVal = 0;
};

// Counts how often the list comes by. It always hands on at once, but notes its finish only at the final
// value.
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

// The character leaves the level for good.
class DestroyCharacterAction : public ActionWith<DestroyCharacterActionData> {
 public:
  static void Describe(ClassDescription& is);

  void OnEnter() override;

 private:
  Routine Leave();
};

}  // namespace qv
