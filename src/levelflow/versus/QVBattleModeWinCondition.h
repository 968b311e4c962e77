#pragma once

#include "board/goals/AbstractWinCondition.h"

namespace qv {

// Own so many cells of a board that a rival fights over. They count once the board has come to rest.
class QVBattleModeWinCondition : public AbstractWinCondition {
 public:
  static void Describe(ClassDescription& is);

  int battlePiecesToOwn = 50;
  // Who plays for the player, and who against.
  std::string player01Key;
  std::string player02Key;
  const Sprite* goalThumbnail = nullptr;
  int playerPieces = 0;

  // Below 0 while the player owns more than enough.
  int GetCurrentTilesToReach() const { return battlePiecesToOwn - playerPieces; }
  // What the player was told before the first move.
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
