/*
 * Creates tiles for one board piece and drops them in. EachFrame first asks CanSpawn and then
 * tries the three sources in order until one yields a tile, so a frame creates at most one. They
 * share SpawnNewTile, which places the tile, starts its fall and raises OnSpawnedTile. A queued
 * special rule or a first-time rule is taken off its list only after that has succeeded, so a
 * failed attempt can be repeated. InitComponent has to run first, since it finds the piece and
 * provides a random rule if there are no others.
 */
#include "engine/spawning/TileSpawnerBehavior.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/IMatchEngine.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "engine/flow/Match3Logic.h"
#include "engine/gravity/FallRules.h"
#include "engine/gravity/TileGravityController.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "engine/spawning/TileSpawnerController.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"

namespace qv {

void TileSpawnerBehavior::Describe(ClassDescription& is) { is.Named("TileSpawnerBehavior"); }

void TileSpawnerBehavior::InitComponent() {
  // boardPiece is empty only before the first initialisation, so a repeated call does not list the
  // spawner twice. This test therefore has to stay ahead of the assignment.
  if (!boardPiece) allTileSpawners.push_back(this);
  boardPiece = Object().Find<Match3BoardPiece>();
  boardPiece->SetIsTileSpawner(true);
  tileSpawnerController = GetWorld().Find<TileSpawnerController>();
  UseRandomTilesIfWithoutRules();
  for (const auto& rule : tileSpawnRules)
    if (!rule->ownerList) rule->ownerList = &tileSpawnRules;
  Match3Logic::OnStableBoard.Subscribe(this, &TileSpawnerBehavior::HandleOnStableBoard);
  Match3Logic::OnWinGame.Subscribe(this, &TileSpawnerBehavior::HandleOnWinGame);
  OnTileSpawnerDetected(*this);
}

void TileSpawnerBehavior::UseRandomTilesIfWithoutRules() {
  if (!tileSpawnRules.empty()) return;
  auto rule = std::make_shared<TileSpawnRule>();
  rule->ruleEntries.emplace_back(0);
  tileSpawnRules.push_back(rule);
}

TileSpawnerBehavior& TileSpawnerBehavior::CopyTo(Match3BoardPiece& piece) const {
  auto& copy = piece.Object().Add<TileSpawnerBehavior>();
  const auto copyRules = [](const TileSpawnRule::List& from, TileSpawnRule::List& to) {
    for (const auto& rule : from) {
      // Each rule is cloned, so that removing entries from one spawner's rules leaves the other's
      // alone. The owner must be set here, because InitComponent only fills in missing owners and
      // would leave a pointer to the original's list as it is.
      to.push_back(std::make_shared<TileSpawnRule>(*rule));
      to.back()->ownerList = &to;
    }
  };
  copyRules(firstTimeSpawnRules, copy.firstTimeSpawnRules);
  copyRules(tileSpawnRules, copy.tileSpawnRules);
  copy.specialSpawnRule = specialSpawnRule;
  copy.canSpawnMissionTiles = canSpawnMissionTiles;
  copy.currentSpawnRuleIdx = currentSpawnRuleIdx;
  // Comes after the rules have been copied. On an empty list, InitComponent would add the random
  // rule, and the copied ones would end up behind it.
  copy.InitComponent();
  return copy;
}

void TileSpawnerBehavior::RemoveSpawnEntries(const std::function<bool(const RuleEntry&)>& isUnwanted) {
  std::vector<RuleEntry> left;
  bool hasLost = false;
  for (const auto& rule : tileSpawnRules) {
    hasLost |= std::erase_if(rule->ruleEntries, isUnwanted) > 0;
    left.insert(left.end(), rule->ruleEntries.begin(), rule->ruleEntries.end());
  }
  // Without a loss the rules stay as they are, even if they were set up with a single colour from
  // the start.
  if (!hasLost) return;
  // Remaining ordinary entries with colours 1 and 1 lead to a reset, while 1 and 2 do not, nor
  // does any entry with a random colour or another type. If nothing remains, all_of is true
  // without calling this lambda, so front() is not used on an empty list and the rules are cleared
  // as well.
  const auto isOfOneColor = [&left](const RuleEntry& entry) {
    return entry.RuleTileType() == TileKind::NORMAL && !entry.randomColor &&
           entry.RuleTileColor() == left.front().RuleTileColor();
  };
  // A column of a single colour would match forever, and a rule without entries would block the others.
  if (std::ranges::all_of(left, isOfOneColor)) tileSpawnRules.clear();
  std::erase_if(tileSpawnRules, [](const auto& rule) { return rule->ruleEntries.empty(); });
  // The list may have become shorter, so the old index could lie beyond its end.
  currentSpawnRuleIdx = 0;
  UseRandomTilesIfWithoutRules();
}

// Creates only ordinary tiles from now on, for the free fall after the win.
void TileSpawnerBehavior::HandleOnWinGame() {
  firstTimeSpawnRules.clear();
  tileSpawnRules.clear();
  currentSpawnRuleIdx = 0;
  UseRandomTilesIfWithoutRules();
}

// ---- Where and when ----

vec3 TileSpawnerBehavior::SpawnPoint() const {
  // Slightly less than one cell away from the piece.
  return boardPiece->LocalPosition() + boardPiece->Upstream() * 0.9f;
}

bool TileSpawnerBehavior::CanSpawn() const {
  const IMatchEngine* engine = IMatchEngine::Current();
  return boardPiece && !isSpawnerDestroying && engine && engine->IsPlayRunning() &&
         !BoardShuffleController::IsBoardReshuffling() && boardPiece->AllowTileFalling() &&
         FallRules::HasRoom(*boardPiece);
}

bool TileSpawnerBehavior::IsSpawning() const {
  // A tile that reserves the piece but already belongs to a piece is not a new one, so it does not
  // count.
  const AbstractTile* coming = boardPiece ? boardPiece->ReservedByTile() : nullptr;
  return coming && !coming->BoardPiece();
}

void TileSpawnerBehavior::EachFrame() {
  if (CanSpawn() && !SpawnByCommonSpawnerRule() && !SpawnByFirstTimeRule()) SpawnByNormalSpawnerRule();
}

// ---- Which tile ----

bool TileSpawnerBehavior::SpawnByCommonSpawnerRule() {
  const auto rule = tileSpawnerController ? tileSpawnerController->GetFirstTileSpawnRule() : nullptr;
  // If an entry asks for 3 normal tiles, the first special tile after the board has settled may
  // come at once, but the next one from this spawner has to wait for three ordinary tiles. One
  // entry that passes is enough for the whole rule to be used.
  auto isItsTurn = [this](const RuleEntry& entry) {
    return (isFirstSpecialSpawnInThisTurn ||
            localNormalTilesCountBeforeSpawn >= entry.normalTilesSpawnedBeforeSpawnInSameTurn) &&
           ContainsSpecialSpawnTileType(entry.RuleTileType());
  };
  // Only the front of the shared queue is considered. If this spawner does not accept it, the
  // spawner carries on with its own rules and the queue stays unchanged. SpawnNewTile must be the
  // last condition, because it really creates a tile.
  if (!rule || std::ranges::none_of(rule->ruleEntries, isItsTurn) || !SpawnNewTile(*rule)) return false;
  tileSpawnerController->RemoveFirstTileSpawnRule();
  isFirstSpecialSpawnInThisTurn = false;
  localNormalTilesCountBeforeSpawn = 0;
  return true;
}

bool TileSpawnerBehavior::SpawnByFirstTimeRule() {
  if (firstTimeSpawnRules.empty()) return false;
  // Holds its own shared_ptr, so the rule stays alive through the call and the removal, even if
  // the list lets go of it earlier.
  const auto rule = firstTimeSpawnRules.front();
  if (!SpawnNewTile(*rule)) return false;
  std::erase(firstTimeSpawnRules, rule);
  ++localNormalTilesCountBeforeSpawn;
  return true;
}

bool TileSpawnerBehavior::SpawnByNormalSpawnerRule() {
  if (tileSpawnRules.empty()) return false;
  const auto rule = tileSpawnRules[currentSpawnRuleIdx];
  if (!SpawnNewTile(*rule)) return false;
  // If this was the rule's last execution, it is no longer in the list.
  auto place = std::ranges::find(tileSpawnRules, rule);
  // With three rules and index 1, the index moves to 2 if the rule is still listed. If the rule
  // has dropped out, its successor has moved up to index 1, so the index stays. If the last rule
  // drops out at index 2, the list has 2 entries left and the index wraps to 0.
  if (place != tileSpawnRules.end()) ++currentSpawnRuleIdx;
  if (currentSpawnRuleIdx >= tileSpawnRules.size()) currentSpawnRuleIdx = 0;
  ++localNormalTilesCountBeforeSpawn;
  return true;
}

bool TileSpawnerBehavior::SpawnNewTile(TileSpawnRule& rule) {
  AbstractTile* tile = rule.SpawnNewTile(false);
  if (!tile) {
    // Log this only once, as spawners retry every frame.
    if (!std::exchange(hasFailed, true))
      LogWarning("[TileSpawnerBehavior] - SpawnNewTileInQueue: Error spawning new Tile! {0}",
                 boardPiece->BoardPosition().ToString());
    return false;
  }
  // The tile has to be at its starting point before the fall begins. Listeners of OnSpawnedTile
  // therefore receive a tile that is placed and has been told to fall.
  tile->Place().SetLocalPosition(SpawnPoint());
  tile->gravity->FallIntoBoard(*boardPiece, true);
  OnSpawnedTile(*tile);
  return true;
}

// ---- Special tiles ----

bool TileSpawnerBehavior::ContainsSpecialSpawnTileType(int tileType) const {
  // Colour plays no part: accepting a type means accepting it in every colour.
  return std::ranges::any_of(specialSpawnRule.ruleEntries,
                             [=](const RuleEntry& entry) { return entry.RuleTileType() == tileType; });
}

void TileSpawnerBehavior::AddSpecialSpawnRule(const TileSpawnRule& rule) {
  // The check is repeated after each addition, so if `rule` itself holds two entries of one type,
  // only the first is added.
  for (const RuleEntry& entry : rule.ruleEntries)
    if (!ContainsSpecialSpawnTileType(entry.RuleTileType())) specialSpawnRule.ruleEntries.push_back(entry);
}

}  // namespace qv
