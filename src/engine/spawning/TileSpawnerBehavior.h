#pragma once

#include <functional>

#include "board/AbstractBoardController.h"

namespace qv {

class AbstractTile;
class Match3BoardPiece;
class TileSpawnerController;

// Brings new tiles into its piece. Whenever there is room for one, it makes a tile just outside, behind a
// mask, and lets it fall in. First come the special tiles of the common queue, if this spawner takes them;
// then its own first-time rules, each once; then its other rules in turn.
class TileSpawnerBehavior : public AbstractTileSpawner {
 public:
  static void Describe(ClassDescription& is);

  // A spawner is ready.
  inline static Event<TileSpawnerBehavior&> OnTileSpawnerDetected;
  inline static Event<AbstractTile&> OnSpawnedTile;

  // Those of all boards that have been made ready, the oldest first.
  inline static std::vector<Ref<TileSpawnerBehavior>> allTileSpawners;

  void InitComponent() override;
  void WhenDestroyed() override { std::erase(allTileSpawners, Ref<TileSpawnerBehavior>(this)); }
  void MarkDestroying() override { isSpawnerDestroying = true; }
  void EachFrame() override;

  // Puts a spawner with the same rules on another piece.
  TileSpawnerBehavior& CopyTo(Match3BoardPiece& piece) const;

  Match3BoardPiece& BoardPiece() const { return *boardPiece; }
  // Where new tiles appear, in the board's space.
  vec3 SpawnPoint() const;
  // A tile that it has made is on its way in.
  bool IsSpawning() const;

  // Takes these out of its rules. Whom that leaves without any, or with a single colour, brings random tiles.
  void StopBringing(const std::function<bool(const RuleEntry&)>& isUnwanted);

  // The special tiles that it takes from the common queue. Adding leaves out what is there already.
  TileSpawnRule specialSpawnRule;
  void AddSpecialSpawnRule(const TileSpawnRule& rule);
  bool ContainsSpecialSpawnTileType(int tileType) const;

 private:
  void HandleOnStableBoard() { isFirstSpecialSpawnInThisTurn = true; }
  void HandleOnWinGame();

  bool CanSpawn() const;
  bool SpawnByCommonSpawnerRule();
  bool SpawnByFirstTimeRule();
  bool SpawnByNormalSpawnerRule();
  bool SpawnNewTile(TileSpawnRule& rule);
  void UseRandomTilesIfWithoutRules();

  Ref<Match3BoardPiece> boardPiece;
  Ref<TileSpawnerController> tileSpawnerController;
  std::size_t currentSpawnRuleIdx = 0;
  // Special tiles of one turn keep their distance: ordinary ones come between them.
  int localNormalTilesCountBeforeSpawn = 0;
  bool isFirstSpecialSpawnInThisTurn = true;
  bool isSpawnerDestroying = false;
  bool hasFailed = false;
};

}  // namespace qv
