#pragma once

#include "board/goals/AbstractWinCondition.h"

namespace qv {

// Goal: clear a number of layered floors, or all of them.
class WinIlluminablesOn : public AbstractWinCondition {
 public:
  static void Describe(ClassDescription& is);

  int targetIlluminations = 0;
  bool hasToFillAll = false;
  int currentIlluminations = 0;
  const Sprite* thumbnail = nullptr;

  void InitComponent() override;
  std::string CheckErrors() const override;
  bool Check() override { return currentIlluminations >= targetIlluminations; }
  float CalculateObjectiveProgress() const override;
  const Sprite* GetThumbnail(int) const override { return thumbnail; }
  int GetObjectivesLeft() const override;
  WinConditionStatusData GetWinConditionStatus() const override;
  void UpdateMinimumWinRequirement() override { currentIlluminations = 0; }
  void InitializeGoalInfo() override;

 private:
  int CountFloors() const;
};

// Goal: uncover all symbols that are buried in the board.
class WinFindSymbols : public AbstractWinCondition {
 public:
  static void Describe(ClassDescription& is);

  int targetBrivosToFind = 0;  // replaced by the number of symbols on the board
  int currentBrivosFound = 0;
  const Sprite* goalThumbnail = nullptr;

  // Sets the counter to which the symbols fly.
  void SetGoalFrame(SceneObject& frame) const;
  bool AllBrivosFound() const { return currentBrivosFound >= targetBrivosToFind; }

  void InitComponent() override;
  std::string CheckErrors() const override;
  bool Check() override { return AllBrivosFound(); }
  float CalculateObjectiveProgress() const override;
  const Sprite* GetThumbnail(int) const override { return goalThumbnail; }
  std::vector<GoalData> GetCondition() override { return {{{}, {currentBrivosFound}}}; }
  int GetObjectivesLeft() const override;
  void InitializeGoalInfo() override;

 private:
  std::string Text() const;
};

}  // namespace qv
