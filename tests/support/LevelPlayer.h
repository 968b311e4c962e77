#pragma once

#include <algorithm>
#include <string>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/goals/AbstractWinCondition.h"
#include "core/LevelHolds.h"
#include "data/BlackBoard.h"
#include "data/levels/DestroyTilesPair.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/moves/PossibleMatchesController.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "engine/swap/BoardAnimations.h"
#include "platform/content/SceneFile.h"
#include "platform/draw/Camera.h"
#include "platform/object/World.h"

namespace qv {

// Plays the BlackBoard's level in the game's own scene, always with the first useful swap. Only depends on
// the world's clock, so it plays as fast as frames can be processed.
//
//   LevelPlayer player(world);
//   EXPECT_EQ(player.PlayToTheEnd(), LevelPlayer::WON);
class LevelPlayer {
 public:
  enum Ending { PLAYING, WON, LOST, FAILED, NO_MOVES, STUCK };

  explicit LevelPlayer(World& world, float frameTime = 1 / 60.0f) : world(world), frameTime(frameTime) {
    Match3Logic::OnFreeFallFinished.Subscribe(&listening, [this] { ending = WON; });
    Match3Logic::OnLoseGame.Subscribe(&listening, [this] { ending = LOST; });
    Match3Logic::OnLevelLoadFailed.Subscribe(&listening, [this](const std::string&) { ending = FAILED; });
    BoardShuffleController::OnBoardShuffleFailed.Subscribe(&listening, [this] { ending = NO_MOVES; });
    BoardAnimations::OnUserPerformedNewMove.Subscribe(&listening,
                                                      [this](AbstractTile&, AbstractTile*) { ++movesMade; });
    world.LoadScene("3_Game");
    Step();
    // Nothing needs to be drawn.
    for (Camera* camera : Camera::All()) camera->SetEnabled(false);
  }

  // Leaves the level for an empty scene.
  ~LevelPlayer() {
    world.buildScene = [](Scene&) { return true; };
    world.LoadScene("Nowhere");
    Step();
    world.buildScene = BuildScene;
  }

  void Step() { world.Step(frameTime); }

  // Runs frames until the player may swap or the level is over. The timeout is this long because the chain
  // reactions at the end of a level can take minutes.
  bool WaitForTurn() {
    const double tooLate = world.clock.realTime + 300;
    while (ending == PLAYING && !IsMyTurn()) {
      Step();
      if (world.clock.realTime > tooLate) ending = STUCK;
    }
    return ending == PLAYING;
  }

  bool IsMyTurn() const {
    const Match3Logic& engine = *Match3Manager::Instance()->logic;
    return engine.IsPlaying() && engine.IsBoardStable() && !LevelHolds::tileInput.IsHeld();
  }

  // Makes a move, preferably with a colour that a goal asks for. Returns false if no move was made.
  bool MakeMove() {
    const auto moves = Match3Manager::Instance()->matchesController->FindPossibleMatches();
    if (moves.empty()) return false;
    const auto wanted =
        std::ranges::find_if(moves, [](const PossibleMatch& move) { return IsWanted(*move.toMoveTile); });
    const PossibleMatch& move = wanted == moves.end() ? moves.front() : *wanted;
    lastTry = Format("{} in direction {}", move.toMoveTile->Position().ToString(),
                     static_cast<int>(move.directionToMove));
    const bool begun = Match3Manager::Instance()->boardAnimations->TryToMoveTile(move.toMoveTile.Get(),
                                                                                 move.directionToMove);
    if (begun) Match3Manager::Instance()->logic->SetIsBoardStable(false);
    return begun;
  }

  Ending PlayToTheEnd() {
    WaitForTurn();  // the level's opening may take longer than any move
    double lastProgress = world.clock.realTime;
    for (int movesKnown = movesMade; WaitForTurn();) {
      if (std::exchange(movesKnown, movesMade) != movesMade) lastProgress = world.clock.realTime;
      // The game neither accepts the move that it suggests nor reshuffles.
      if (world.clock.realTime > lastProgress + 60) return ending = STUCK;
      if (!MakeMove()) Step();
    }
    return ending;
  }

  BoardData& Board() const { return *Match3Manager::Instance()->GetBoardData(); }

  Ending ending = PLAYING;
  int movesMade = 0;
  std::string lastTry;

 private:
  static bool IsWanted(const AbstractTile& tile) {
    for (const GoalData& goal : Match3Manager::Instance()->WinConditions()->GetCondition())
      for (const DestroyTilesPair* entry : goal.entries)
        if (entry->isByColor && entry->tileColor == tile.tileColor && entry->Pending() > 0) return true;
    return false;
  }

  World& world;
  float frameTime;
  Owner listening;
};

}  // namespace qv
