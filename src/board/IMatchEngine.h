#pragma once

#include <memory>
#include <vector>

#include "platform/base/Event.h"

namespace qv {

class AbstractTile;
class Board;
class Match3BoardPiece;
class Match3BoardRenderer;
class TileSpawnRule;

// The match engine as seen by the board and its tiles. There is no engine if a board is only displayed, as in
// the hub.
class IMatchEngine {
 public:
  // Returns the engine of the level being played, or null.
  static IMatchEngine* Current() { return current; }

  // Raised when the level's UI is ready for the next board.
  inline static Event<> OnLevelUIInitialized;

  // ---- Created and destroyed tiles, processed at the end of the frame or later ----
  virtual void NewTileCreated(AbstractTile& tile) = 0;
  virtual void NewDestroyTile(AbstractTile& tile) = 0;

  // ---- State of play ----
  // True from the start of a board until it is paused or over.
  virtual bool IsPlayRunning() const = 0;
  // True while a new or reshuffled board is being prepared: its matches are removed and, if necessary, a
  // possible move is created.
  virtual bool IsBoardPostShuffleStabilizing() const = 0;
  virtual Match3BoardRenderer* ActiveBoardRenderer() const = 0;

  // ---- Colours, points, spawners ----
  // Returns a random index into RuleEntry::genericColors. Colours that are rare on the board are more likely.
  virtual int GetRandomTileColorSlot() = 0;
  // Applies the current score multiplier.
  virtual int CalculateNewPoints(int points) const = 0;
  // Displays the points for a tile that was destroyed outside of a match.
  virtual void ShowPoints(AbstractTile& tile, int points) = 0;
  // Spawn rules for the initial tiles of a board. They take precedence over the rules of its pieces.
  virtual std::vector<std::shared_ptr<TileSpawnRule>>& ImmediateSpawnList() = 0;
  // Called when a piece becomes a spawner or stops being one.
  virtual void SpawnerChanged(Match3BoardPiece& piece, bool isSpawner) = 0;
  // Requests that matches are removed without a move, and that there is a possible move afterwards. Called,
  // for example, when a board has been filled with its initial tiles.
  virtual void BoardNeedsCheck() = 0;
  // Called once a board's tiles and controllers have been initialised. The engine then discards the matches
  // that it found on the previous board.
  virtual void BoardInitialized(Board& board) = 0;

 protected:
  ~IMatchEngine() = default;
  static inline IMatchEngine* current = nullptr;
};

}  // namespace qv
