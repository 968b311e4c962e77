#pragma once

#include "board/spawning/TileSpawnRule.h"
#include "platform/object/Component.h"

namespace qv {

class TileSpawnerBehavior;

// The special tiles that are still to come in a level, whichever spawner brings them. Whoever wants some puts
// a rule here, once for each tile; the next spawner that takes such tiles uses it up.
class TileSpawnerController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // A rule that brings nothing is ignored.
  void AddCommonTileSpawnRule(const std::shared_ptr<TileSpawnRule>& rule, int number);
  // The rule whose turn it is, or null.
  std::shared_ptr<TileSpawnRule> GetFirstTileSpawnRule() const;
  void RemoveFirstTileSpawnRule();
  // None of its tiles comes any more.
  void RemoveCommonTileSpawnRule(const TileSpawnRule& rule);
  // How many tiles of this rule are still to come.
  int GetCommonTileSpawnRuleCount(const TileSpawnRule& rule) const;
  const TileSpawnRule::List& CommonSpawnList() const { return commonSpawnList; }
  // Those that may take them: the spawners of the board that is shown.
  std::vector<TileSpawnerBehavior*> SpawnersOnBoard() const;

 private:
  TileSpawnRule::List commonSpawnList;
};

}  // namespace qv
