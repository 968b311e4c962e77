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

// What the board and its tiles ask of the match engine that plays on them. There is none when a board is only
// built to be looked at, as in the hub; the board then stays quiet.
class IMatchEngine {
 public:
  // The engine of the level that is being played, or null.
  static IMatchEngine* Current() { return current; }

  // The level's interface is ready for the next board.
  inline static Event<> OnLevelUIInitialized;

  // ---- What happened to tiles: worked through at the end of the frame ----
  virtual void NewTileCreated(AbstractTile& tile) = 0;
  virtual void NewDestroyTile(AbstractTile& tile) = 0;

  // ---- The state of play ----
  // True from the start of a board until its pause or end.
  virtual bool IsPlayRunning() const = 0;
  // True while tiles still settle after a reshuffle.
  virtual bool IsBoardPostShuffleStabilizing() const = 0;
  virtual Match3BoardRenderer* ActiveBoardRenderer() const = 0;

  // ---- Colours, points, spawners ----
  // A slot of the board's colours, rare ones more often.
  virtual int GetRandomTileColorSlot() = 0;
  // What this many points are worth with the present multiplier.
  virtual int CalculateNewPoints(int points) const = 0;
  // Shows the points that a tile gave outside of a match.
  virtual void ShowPoints(AbstractTile& tile, int points) = 0;
  // Rules for the first tiles of a board, which go before those of its pieces.
  virtual std::vector<std::shared_ptr<TileSpawnRule>>& ImmediateSpawnList() = 0;
  // A piece has become a spawner, or has stopped being one.
  virtual void SpawnerChanged(Match3BoardPiece& piece, bool isSpawner) = 0;
  // The tiles of a board have been laid out anew: matches among them must be undone before play.
  virtual void BoardNeedsCheck() = 0;
  // A board has been made ready; the engine looks for matches on it from now on.
  virtual void BoardInitialized(Board& board) = 0;

 protected:
  ~IMatchEngine() = default;
  static inline IMatchEngine* current = nullptr;
};

}  // namespace qv
