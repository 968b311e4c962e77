#pragma once

#include <cstdint>
#include <limits>
#include <optional>
#include <string>

#include "platform/object/Component.h"

namespace qv {

class AbstractLoseCondition;

// How a level is played for its goals.
struct AutomaticGames {
  int count = 1;
  std::uint64_t firstSeed = 1;  // the program's own; each further game has the next
  // A game that runs out of moves gets up to so many more, to tell by how much it was lost.
  int movesToLend = 0;
};

// Has the next level played with nobody at the controls, says in one line a game how that went, and ends
// the program. A level in which nothing happens for a minute is an error.
class AutomaticRun : public Component {
 public:
  // Plays for the goals, with the taste of the recorded player, until the level is won or out of moves.
  static void PlayToEnd(const AutomaticGames& games);
  // Fires this many swaps at the first board; "templates/debug/soak" says how.
  static void Soak(int swaps);

  void WhenCreated() override;
  void WhenDestroyed() override;

 private:
  static AutomaticRun& Make();
  Routine PlayForGoals();
  void LookAtMoves(AbstractLoseCondition& limit);
  Routine WatchForStandstill();
  Routine EndWonGame();
  void EndGame(const std::string& outcome);
  void Report(const std::string& outcome);
  Routine BeginNextGame();

  struct Game {
    int moves = 0;
    int lent = 0;
    // The fewest of its own moves that were left after a swap; below 0 it has lived on lent ones.
    int toSpare = std::numeric_limits<int>::max();
    std::optional<int> leftAtWin;  // they go off in the fireworks
    bool isOver = false;
    std::uint64_t firstFrame = 0;
  };

  AutomaticGames games;
  int gamesPlayed = 0;
  Game game;
  std::string report;
  double lastSwapAt = 0;
};

}  // namespace qv
