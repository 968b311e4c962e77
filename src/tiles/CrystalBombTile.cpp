/*
 * Launches a crystal bomb's effect and picks targets when asked for one or for up to three. Both
 * requests go through FindValidTargets, where tiles added by event handlers take precedence over
 * the level's search, and then mark what they choose. For strategies, the board's goals are looked
 * up in the table of winConditionAction, and candidates that can't be targeted are filtered out.
 */
#include "tiles/CrystalBombTile.h"

#include <algorithm>

#include "board/Match3BoardRenderer.h"
#include "board/goals/AbstractWinCondition.h"
#include "core/log/Debug.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/ITargetSearch.h"

namespace qv {

namespace {

constexpr Color SEARCH_LOG_COLOR{1, 1, 0, 1};

void LogNoTarget() {
  Debug::Log("Couldn't find a posible target for CrystalBombTile.", SEARCH_LOG_COLOR, Debug::Important);
}

}  // namespace

void CrystalBombTile::Describe(ClassDescription& is) {
  is.Extends<TriggerTile>();
  is.Named("CrystalBombTile");
  is.Field("winConditionAction", &CrystalBombTile::winConditionAction);
}

void CrystalBombTile::InitComponent() {
  TriggerTile::InitComponent();
  isManualTileTarget = false;
  OnCrystalBombTileCreated(*this);
}

// ---- Going off ----

void CrystalBombTile::RaiseEventTileSwitchAnimBegan(AbstractTile* neighbour) {
  TriggerTile::RaiseEventTileSwitchAnimBegan(neighbour);
  // A partner without colour leaves 0 here, which SelectAndStartDestroySequence later replaces
  // with a colour from the board.
  destroyColor = neighbour ? neighbour->tileColor : tileColor;
}

void CrystalBombTile::RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour) {
  // Must come first: if the partner is lost, the base call clears isTriggerCombined, and without
  // that SelectAndStartDestroySequence wouldn't launch anything.
  TriggerTile::RaiseEventTileSwitchAnimEnded(neighbour);
  // The bomb was set off during the swap and relied on the pair's effect. Its partner no longer exists, so
  // launch the bomb's own effect.
  if (IsDestroying() && !IsGone() && useDestroyEffect) SelectAndStartDestroySequence();
}

void CrystalBombTile::TriggerTileAbility() {
  affectsGravity = false;
  SelectAndStartDestroySequence();
  OnCrystalBombTileDestroyed(*this);
}

void CrystalBombTile::SelectAndStartDestroySequence() {
  if (destroyColor == 0) destroyColor = ChooseDestroyColor();
  // If the tile is part of a pair, the rule for the pair launches the effect.
  if (!isTriggerCombined) LaunchEffect();
}

// ---- Targets ----

std::vector<AbstractTile*> CrystalBombTile::FindValidTargets() {
  targetGoalPicture = nullptr;
  // Tiles left from an earlier search would otherwise pass for new manual targets.
  manualTargetsForCryB.clear();
  OnCrystalBombSeeksManualTargets(*this);
  if (!manualTargetsForCryB.empty()) {
    isManualTileTarget = true;
    // The exchange empties the member, so no raw pointers stay behind after this search.
    return std::exchange(manualTargetsForCryB, {});
  }
  Debug::Log("----- TRYING TO FIND CANDIDATES", SEARCH_LOG_COLOR);
  ITargetSearch* aiSearchController = ITargetSearch::Current();
  // Without a level search the result is empty, which both callers treat as having no target.
  if (!aiSearchController) return {};
  std::vector<AbstractTile*> found = aiSearchController->GetTargets();
  targetGoalPicture = aiSearchController->TargetGoalPicture();
  return found;
}

void CrystalBombTile::Take(AbstractTile& target) {
  target.cantBeTarget = true;
  // A swap may have set destroyColor to the partner's colour; a power tile as target puts the
  // bomb's own colour back.
  if (target.isTrigger) destroyColor = tileColor;
}

AbstractTile* CrystalBombTile::GetBestTarget() {
  const std::vector<AbstractTile*> candidates = FindValidTargets();
  if (candidates.empty()) {
    LogNoTarget();
    return nullptr;
  }
  // The list is ordered best first, so the front is the choice.
  AbstractTile& target = *candidates.front();
  Take(target);
  if (isManualTileTarget) OnCrystalBombChooseManualTarget(*this, target);
  return &target;
}

std::vector<Ref<AbstractTile>> CrystalBombTile::GetBestThreeTargets() {
  std::vector<Ref<AbstractTile>> targets;
  while (targets.size() < 3) {
    // Searches again for each pick, because Take has marked the previous one since. If the third
    // search finds nothing, the two targets so far are returned.
    const std::vector<AbstractTile*> candidates = FindValidTargets();
    if (candidates.empty()) break;
    Take(*targets.emplace_back(GetWorld().random.Pick(candidates)));
  }
  if (targets.empty()) LogNoTarget();
  return targets;
}

// ---- For strategies ----

std::vector<CrystalBombTile::Strategy> CrystalBombTile::GetActionFromWinCondition() const {
  const Match3BoardRenderer* played = Match3BoardRenderer::Active();
  // Without an active board or goals the result is empty, without even the basic strategy.
  if (!played || !played->winConditions) return {};
  const std::vector<AbstractWinCondition*> goals = played->winConditions->GetWinConditions();
  const std::vector<GoalData> conditions = played->winConditions->GetCondition();
  std::vector<Strategy> strategies;
  if (winConditionAction)
    for (const auto& pair : winConditionAction->pairs) {
      // The position of a goal in the first list is used as the index of its data in the second: a
      // goal found at position 2 takes conditions.at(2). The two lists must therefore have the
      // same order.
      const auto goal =
          std::ranges::find(goals, pair.winCondition, [](const auto* each) { return each->Info().name; });
      if (goal != goals.end())
        strategies.push_back({conditions.at(static_cast<std::size_t>(goal - goals.begin())), pair.action});
    }
  // This also covers a missing winConditionAction. With no conditions at all, a default GoalData
  // is passed along.
  if (strategies.empty())
    strategies.push_back({conditions.empty() ? GoalData() : conditions.front(), "CrystalActionBasicTiles"});
  return strategies;
}

void CrystalBombTile::FilterAndCleanCandidates(CandidateLists& candidates) {
  // A rank that loses all its tiles stays as an empty list, so the other ranks keep their index.
  for (std::vector<AbstractTile*>& rank : candidates)
    std::erase_if(rank, [](const AbstractTile* tile) { return !IsValidTarget(tile); });
}

}  // namespace qv
