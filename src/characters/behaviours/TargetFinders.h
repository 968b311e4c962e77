#pragma once

#include <vector>

#include "board/goals/GoalData.h"

namespace qv {

class AbstractTile;
class ClassDescription;

// Finds the tiles that a character can target for one of the level's goals. An AssetActionForWinCondition
// lists which finder a character uses for each kind of goal.
class AbstractActionForWinCondition {
 public:
  // Lists of tiles, best list first. A tile that appears twice in a list is twice as likely to be picked.
  using Candidates = std::vector<std::vector<AbstractTile*>>;

  virtual ~AbstractActionForWinCondition() = default;
  virtual Candidates GetTargets(const GoalData& condition) const = 0;
};

// Finds the tiles that the goal needs and that the player could match next, then all normal tiles that the
// goal needs, then all normal tiles.
class StealWinDestroyTiles : public AbstractActionForWinCondition {
 public:
  static void Describe(ClassDescription& is);
  Candidates GetTargets(const GoalData& condition) const override;
};

// Finds the tiles of the colours that the goal needs, and the templates of the tile types that it needs.
class SpawnWinDestroyTiles : public AbstractActionForWinCondition {
 public:
  static void Describe(ClassDescription& is);
  Candidates GetTargets(const GoalData& condition) const override;
};

// Finds the blockers that the player can't break.
class DestroyInmortalBlocker : public AbstractActionForWinCondition {
 public:
  static void Describe(ClassDescription& is);
  Candidates GetTargets(const GoalData& condition) const override;
};

// Finds all normal tiles.
class SpawnDefault : public AbstractActionForWinCondition {
 public:
  static void Describe(ClassDescription& is);
  Candidates GetTargets(const GoalData& condition) const override;
};
class StealDefault : public SpawnDefault {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
