#pragma once

#include "data/levels/WinConditionSerializers.h"

namespace qv {

class MultipleWinConditions;

// Creates a board's goal components from the goals in the levels index.
class GoalBuilder : public WinConditionVisitor {
 public:
  explicit GoalBuilder(MultipleWinConditions& board) : board(board) {}

  // Replaces all goals of the board.
  void Build(const Objectives& objectives);

  void Visit(const WinCollectSerializer& goal) override;
  void Visit(const WinCollectSequentialSerializer& goal) override;
  void Visit(const WinDestroyTilesSerializer& goal) override;
  void Visit(const WinScoreSerializer& goal) override;
  void Visit(const QVDropWinSerializer& goal) override;
  void Visit(const WinIlluminableSerializer& goal) override;
  void Visit(const QVFindSymbolsSerializer& goal) override;
  void Visit(const QVBattleModeWinSerializer& goal) override;

 private:
  MultipleWinConditions& board;
};

}  // namespace qv
