#pragma once

#include "data/levels/WinConditionSerializers.h"

namespace qv {

class MultipleWinConditions;

// Makes the living goals of a board out of what the levels index asks for.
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
