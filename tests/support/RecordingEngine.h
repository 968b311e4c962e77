/*
 * Stands in for the match engine and keeps what it is told in public fields, which a test can read
 * afterwards. Its answers are fixed or come from fields that the test can set, so they do not
 * depend on chance. The constructor and destructor set and clear the shared current pointer, so
 * only one such engine should exist at a time.
 */
#pragma once

#include <vector>

#include "board/AbstractTile.h"
#include "board/IMatchEngine.h"
#include "board/Match3BoardPiece.h"

namespace qv {

// A mock match engine that records what the board reports. It is the current engine for as long as it exists.
class RecordingEngine : public IMatchEngine {
 public:
  RecordingEngine() { current = this; }
  ~RecordingEngine() { current = nullptr; }

  std::vector<Ref<AbstractTile>> created;
  std::vector<Ref<AbstractTile>> destroyed;
  std::vector<Ref<Match3BoardPiece>> spawners;
  std::vector<int> shownPoints;
  TileSpawnRule::List immediateSpawnList;
  int boardChecks = 0;
  Board* initialized = nullptr;
  bool isStabilizing = false;
  bool isPlayRunning = true;

  void NewTileCreated(AbstractTile& tile) override { created.push_back(tile); }
  void NewDestroyTile(AbstractTile& tile) override { destroyed.push_back(tile); }
  bool IsPlayRunning() const override { return isPlayRunning; }
  bool IsBoardPostShuffleStabilizing() const override { return isStabilizing; }
  Match3BoardRenderer* ActiveBoardRenderer() const override { return nullptr; }
  int GetRandomTileColorSlot() override { return 0; }
  // Doubling makes calculated points differ from the raw ones: 10 becomes 20.
  int CalculateNewPoints(int points) const override { return points * 2; }
  void ShowPoints(AbstractTile&, int points) override { shownPoints.push_back(points); }
  TileSpawnRule::List& ImmediateSpawnList() override { return immediateSpawnList; }
  void SpawnerChanged(Match3BoardPiece& piece, bool isSpawner) override {
    // Removing the piece first keeps it in the list at most once, even if it is reported as a
    // spawner twice.
    std::erase(spawners, Ref<Match3BoardPiece>(piece));
    if (isSpawner) spawners.push_back(piece);
  }
  void BoardNeedsCheck() override { ++boardChecks; }
  void BoardInitialized(Board& board) override { initialized = &board; }
};

}  // namespace qv
