#pragma once

#include "board/goals/AbstractWinCondition.h"

namespace qv {

// Goal: own a number of the cells that a rival competes for. The goal only counts as met once the board is
// stable or no moves are left.
class QVBattleModeWinCondition : public AbstractWinCondition {
 public:
  static void Describe(ClassDescription& is);

  int battlePiecesToOwn = 50;
  // Keys of the player's character and of the rival.
  std::string player01Key;
  std::string player02Key;
  const Sprite* goalThumbnail = nullptr;
  int playerPieces = 0;

  // Negative if the player owns more cells than required.
  int GetCurrentTilesToReach() const { return battlePiecesToOwn - playerPieces; }
  // Returns the number that was displayed before the first move.
  int TilesToReachAtFirst() const { return battlePiecesToOwn - piecesAtFirst; }

  void InitComponent() override;
  std::string CheckErrors() const override;
  bool Check() override;
  float CalculateObjectiveProgress() const override;
  const Sprite* GetThumbnail(int) const override { return goalThumbnail; }
  std::vector<GoalData> GetCondition() override { return {{{}, {GetCurrentTilesToReach()}}}; }
  WinConditionStatusData GetWinConditionStatus() const override;
  void InitializeGoalInfo() override { OnCreateAndInitializeGoalInfo(*this, "", false, nullptr); }

 private:
  void CountPieces();
  void CustomUpdateGoalInfo();
  void HandleOnStableBoard();
  bool IsDecided() const;

  int oldPlayerPieces = 0;
  int piecesAtFirst = 0;
  bool canWin = false;
};

}  // namespace qv
