/*
 * Stateless helpers that answer three kinds of question for creatures: whether a tile can be used
 * now, which tiles are still needed, and how to show copies and effects. PickWantedTiles gathers
 * open needs through OpenPairs, filters the board with IsPlainTarget and draws at random. The
 * visual helpers create objects in the current world, and the effect helpers also schedule their
 * destruction.
 */
#include "characters/creatures/CreatureTools.h"

#include "board/AbstractTile.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "characters/director/CollectTilesActionController.h"
#include "characters/flights/TravelNodes.h"
#include "core/objects/SpriteUtils.h"
#include "data/catalogues/TileTypeAsset.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "platform/particles/ParticleSystem.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// Combines what the other collecting characters need with what the first goal needs. A null
// `asking` excludes no collector.
std::vector<DestroyTilesPair> OpenPairs(const SceneObject* asking) {
  std::vector<DestroyTilesPair> pairs;
  for (const auto& collector : CollectTilesActionController::allCollectTilesActionController)
    if (collector && &collector->Object() != asking) pairs.push_back(collector->tilePair);
  AbstractWinCondition* all = Match3Manager::Instance()->WinConditions();
  const auto goals = all ? all->GetWinConditions() : std::vector<AbstractWinCondition*>();
  // Only the first goal counts, and only if it is a WinCollectTiles; the cast gives null for other
  // kinds.
  if (const auto* first = goals.empty() ? nullptr : dynamic_cast<WinCollectTiles*>(goals.front()))
    pairs.insert(pairs.end(), first->destroyTiles.begin(), first->destroyTiles.end());
  // Pairs that are already complete must go, or tiles would be chosen that nobody needs any more.
  std::erase_if(pairs, [](const DestroyTilesPair& pair) { return pair.Pending() < 1; });
  return pairs;
}

}  // namespace

bool IsAtRest(const AbstractTile& tile) {
  return tile.BoardPiece() && !tile.IsMarkedForDestruction() && !tile.IsMoving() && !tile.isTileSwitching &&
         !tile.IsDestroying() && !tile.IsBroken();
}

bool IsPlainTarget(const AbstractTile& tile) {
  return tile.tileType == TileKind::NORMAL && tile.CanBeTarget() && tile.Can(TileAbility::BE_DESTROYED);
}

Match3BoardPiece* PieceOf(const AbstractTile* tile) {
  return tile ? dynamic_cast<Match3BoardPiece*>(tile->BoardPiece()) : nullptr;
}

std::vector<Ref<AbstractTile>> PickWantedTiles(int most, const SceneObject* asking) {
  const std::vector<DestroyTilesPair> pairs = OpenPairs(asking);
  std::vector<Ref<AbstractTile>> candidates, chosen;
  for (AbstractTile* tile : GetTilesOnBoard(IsPlainTarget))
    for (const DestroyTilesPair& pair : pairs)
      if (pair.Matches(tile->tileType, tile->tileColor)) candidates.push_back(tile);
  // Stops early when the candidates run out, so the result can be shorter than `most`. It is empty
  // if `most` is zero or negative.
  while (!candidates.empty() && std::ssize(chosen) < most)
    chosen.push_back(World::Current().random.PickAndRemove(candidates));
  return chosen;
}

int TypeNamed(std::string_view name) { return TileTypeAsset::Get().GetTileByName(name); }

SceneObject* CopyLookOf(const AbstractTile& tile) {
  const auto* look = tile.Object().FindInTree<SpriteRenderer>();
  // The wider search is a fallback, used only if the first one finds no renderer at all.
  if (!look) look = tile.Object().FindInTree<SpriteRenderer>(Search::ALL);
  if (look && look->sprite) return &CopyTile(*look, look->Object());
  LogError("NO SPRITE FOUND FOR {}. Its sprite object may be disabled or missing", tile.OwnerName());
  return nullptr;
}

vec3 ToBoardPosition(const SceneObject& inScenery) {
  // Depth is dropped, so the result lies at z = 0.
  return {vec2(SceneryToBoard(inScenery.Place().Position())), 0};
}

SceneObject* PlayEffectOn(const Ref<SceneObject>& effect, SceneObject& carrier) {
  if (!effect) return nullptr;
  // The copy is a child of the carrier, so it moves along with it.
  SceneObject& copy = World::Current().Instantiate(*effect, &carrier);
  copy.Place().SetLocalPosition({0, 0, 0});
  copy.DestroyAfter(5);
  return &copy;
}

void LetFadeAway(SceneObject& effect) {
  float longestLife = 0;
  for (ParticleSystem* particles : effect.FindAllInTree<ParticleSystem>()) {
    // A rate of zero stops new particles while the existing ones live on. With maximum lifetimes
    // of 1.5 and 3, the effect is destroyed after 3. Without any particle system the delay is 0.
    particles->rate = 0;
    longestLife = std::max(longestLife, particles->lifetime.high);
  }
  effect.DestroyAfter(longestLife);
}

}  // namespace qv
