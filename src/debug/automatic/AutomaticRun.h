#pragma once

#include <cstdint>
#include <limits>
#include <optional>
#include <string>

#include "platform/object/Component.h"

namespace qv {

class AbstractLoseCondition;

// Settings for playing a level automatically.
struct AutomaticGames {
  int count = 1;
  std::uint64_t firstSeed = 1;  // seed of the first game; increases by 1 for each further game
  // Extra moves for a game that runs out of moves. They show how many more it would have needed.
  int movesToLend = 0;
};

// Plays the level that is loaded next, once or several times, without any input. Prints the result of each
// game on one line, and then quits the program. If no move is made for a minute, logs an error and ends the
// game.
class AutomaticRun : public Component {
 public:
  // Plays towards the goals until the level is won or out of moves. MoveJudge chooses the moves, as for
  // scripted players.
  static void PlayToEnd(const AutomaticGames& games);
  // Stress test: makes this many fast swaps on the first board. The settings are in "templates/debug/soak".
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
    // The lowest number of moves left after any swap, not counting the extra moves. Negative if the game
    // needed some of them.
    int toSpare = std::numeric_limits<int>::max();
    std::optional<int> leftAtWin;  // moves left at the win, before they are converted into points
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
