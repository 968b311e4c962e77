#pragma once

#include <vector>

#include "board/goals/GoalData.h"

namespace qv {

class AbstractTile;
class ClassDescription;

// Offers a character the tiles that matter for one of the level's goals. A character's table names the finder
// for each kind of goal.
class AbstractActionForWinCondition {
 public:
  // The best list first. A tile that stands in a list twice is twice as likely to be picked.
  using Candidates = std::vector<std::vector<AbstractTile*>>;

  virtual ~AbstractActionForWinCondition() = default;
  virtual Candidates GetTargets(const GoalData& condition) const = 0;
};

// Wanted tiles that the player could match next; then any wanted ordinary tile; then any ordinary one.
class StealWinDestroyTiles : public AbstractActionForWinCondition {
 public:
  static void Describe(ClassDescription& is);
  Candidates GetTargets(const GoalData& condition) const override;
};

// The tiles of the wanted colours, and the templates of the wanted kinds.
class SpawnWinDestroyTiles : public AbstractActionForWinCondition {
 public:
  static void Describe(ClassDescription& is);
  Candidates GetTargets(const GoalData& condition) const override;
};

// The blockers that the player cannot break.
class DestroyInmortalBlocker : public AbstractActionForWinCondition {
 public:
  static void Describe(ClassDescription& is);
  Candidates GetTargets(const GoalData& condition) const override;
};

// Any ordinary tile.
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
