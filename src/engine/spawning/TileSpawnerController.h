#pragma once

#include "board/spawning/TileSpawnRule.h"
#include "platform/object/Component.h"

namespace qv {

class TileSpawnerBehavior;

// The shared queue of special tiles that the spawners of a level still have to create. To request tiles, add
// a rule once for each tile. The next spawner that accepts such tiles takes the rule from the queue.
class TileSpawnerController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Ignores rules without entries.
  void AddCommonTileSpawnRule(const std::shared_ptr<TileSpawnRule>& rule, int number);
  // Returns the next rule, or null.
  std::shared_ptr<TileSpawnRule> GetFirstTileSpawnRule() const;
  void RemoveFirstTileSpawnRule();
  // Removes all entries for this rule from the queue.
  void RemoveCommonTileSpawnRule(const TileSpawnRule& rule);
  // Returns how many tiles of this rule are still in the queue.
  int GetCommonTileSpawnRuleCount(const TileSpawnRule& rule) const;
  const TileSpawnRule::List& CommonSpawnList() const { return commonSpawnList; }
  // Returns the spawners of the board that is shown.
  std::vector<TileSpawnerBehavior*> SpawnersOnBoard() const;

 private:
  TileSpawnRule::List commonSpawnList;
};

}  // namespace qv
