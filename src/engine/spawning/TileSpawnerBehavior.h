#pragma once

#include <functional>

#include "board/AbstractBoardController.h"

namespace qv {

class AbstractTile;
class Match3BoardPiece;
class TileSpawnerController;

// Spawns new tiles into its piece. Whenever there is room, it creates a tile just outside the piece, behind a
// mask, and lets it fall in. Special tiles from the shared queue in TileSpawnerController come first, if this
// spawner accepts them. They are followed by firstTimeSpawnRules, each of which is used once, and then by
// tileSpawnRules in rotation.
class TileSpawnerBehavior : public AbstractTileSpawner {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a spawner has been initialised.
  inline static Event<TileSpawnerBehavior&> OnTileSpawnerDetected;
  inline static Event<AbstractTile&> OnSpawnedTile;

  // All spawners that have been initialised, on any board, oldest first.
  inline static std::vector<Ref<TileSpawnerBehavior>> allTileSpawners;

  void InitComponent() override;
  void WhenDestroyed() override { std::erase(allTileSpawners, Ref<TileSpawnerBehavior>(this)); }
  void MarkDestroying() override { isSpawnerDestroying = true; }
  void EachFrame() override;

  // Adds a spawner with the same rules to another piece.
  TileSpawnerBehavior& CopyTo(Match3BoardPiece& piece) const;

  Match3BoardPiece& BoardPiece() const { return *boardPiece; }
  // The position at which new tiles are created, in the board's local space.
  vec3 SpawnPoint() const;
  // Whether a tile that it has created is still entering the piece.
  bool IsSpawning() const;

  // Removes the unwanted entries from its rules. If no entries are left, or only ones of a single colour, the
  // spawner creates random tiles instead.
  void RemoveSpawnEntries(const std::function<bool(const RuleEntry&)>& isUnwanted);

  // The special tiles that this spawner accepts from the shared queue. AddSpecialSpawnRule skips types that
  // are already accepted.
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
  // Counts the ordinary tiles since the last special one. Within a turn, special tiles are separated by
  // ordinary ones.
  int localNormalTilesCountBeforeSpawn = 0;
  bool isFirstSpecialSpawnInThisTurn = true;
  bool isSpawnerDestroying = false;
  bool hasFailed = false;
};

}  // namespace qv
