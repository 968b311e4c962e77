/*
 * Holds the queue of special tiles that spawners share. A spawner reads the front rule, tries to
 * create its tile and removes the rule only on success, so reading and removing are separate
 * steps.
 */
#include "engine/spawning/TileSpawnerController.h"

#include <algorithm>

#include "engine/spawning/TileSpawnerBehavior.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void TileSpawnerController::Describe(ClassDescription& is) { is.Named("TileSpawnerController"); }

void TileSpawnerController::AddCommonTileSpawnRule(const std::shared_ptr<TileSpawnRule>& rule, int number) {
  // Each wanted tile takes one place in the queue: adding A with 2 and then B with 1 gives A, A,
  // B. A rule without entries is refused because no spawner would accept it, and it would hold up
  // those behind it.
  if (!rule || rule->ruleEntries.empty() || number < 1) return;
  commonSpawnList.insert(commonSpawnList.end(), static_cast<std::size_t>(number), rule);
}

std::shared_ptr<TileSpawnRule> TileSpawnerController::GetFirstTileSpawnRule() const {
  return commonSpawnList.empty() ? nullptr : commonSpawnList.front();
}

void TileSpawnerController::RemoveFirstTileSpawnRule() {
  if (!commonSpawnList.empty()) commonSpawnList.erase(commonSpawnList.begin());
}

void TileSpawnerController::RemoveCommonTileSpawnRule(const TileSpawnRule& rule) {
  // Compares addresses, not contents, and drops all waiting places of this rule at once.
  std::erase_if(commonSpawnList, [&](const auto& waiting) { return waiting.get() == &rule; });
}

int TileSpawnerController::GetCommonTileSpawnRuleCount(const TileSpawnRule& rule) const {
  return static_cast<int>(
      std::ranges::count(commonSpawnList, &rule, [](const auto& waiting) { return waiting.get(); }));
}

std::vector<TileSpawnerBehavior*> TileSpawnerController::SpawnersOnBoard() const {
  return GetWorld().FindAll<TileSpawnerBehavior>();
}

}  // namespace qv
