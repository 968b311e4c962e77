#pragma once

#include <cstdlib>
#include <functional>
#include <optional>
#include <string>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "board/goals/AbstractWinCondition.h"
#include "core/LevelHolds.h"
#include "data/BlackBoard.h"
#include "data/levels/DestroyTilesPair.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/swap/BoardAnimations.h"
#include "platform/content/SceneFile.h"
#include "platform/object/World.h"

namespace qv {

// Plays the level that the BlackBoard names, in the game's own scene, like somebody who takes the first swap
// that helps. It knows no clock but the world's, so it plays as fast as the frames run.
//
//   LevelPlayer player(world);
//   EXPECT_EQ(player.PlayToTheEnd(), LevelPlayer::WON);
class LevelPlayer {
 public:
  enum Ending { PLAYING, WON, LOST, FAILED, STUCK };

  explicit LevelPlayer(World& world, float frameTime = 1 / 60.0f) : world(world), frameTime(frameTime) {
    Match3Logic::OnFreeFallFinished.Subscribe(&listening, [this] { ending = WON; });
    Match3Logic::OnLoseGame.Subscribe(&listening, [this] { ending = LOST; });
    Match3Logic::OnLevelLoadFailed.Subscribe(&listening, [this](const std::string&) { ending = FAILED; });
    BoardAnimations::OnUserPerformedNewMove.Subscribe(&listening,
                                                      [this](AbstractTile&, AbstractTile*) { ++movesMade; });
    world.LoadScene("3_Game");
    Step();
  }

  // Leaves the level for an empty scene.
  ~LevelPlayer() {
    world.buildScene = [](Scene&) { return true; };
    world.LoadScene("Nowhere");
    Step();
    world.buildScene = BuildScene;
  }

  void Step() { world.Step(frameTime); }

  // Runs frames until the player may swap, or the level is over, or nothing has happened for a minute.
  bool WaitForTurn() {
    const double tooLate = world.clock.realTime + 60;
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

  // Swaps two tiles that make a match, if possible of a colour that a goal asks for. False if there are none.
  bool MakeMove() { return MakeMove(true) || MakeMove(false); }

  bool Swap(BoardCoord from, BoardCoord to) {
    const bool begun = Match3Manager::Instance()->boardAnimations->TryToMoveTile(Board().At(from)->Tile(),
                                                                                 Board().At(to)->Tile());
    if (begun) Match3Manager::Instance()->logic->SetIsBoardStable(false);
    return begun;
  }

  Ending PlayToTheEnd() {
    while (WaitForTurn())
      if (!MakeMove()) Stir();
    return ending;
  }

  BoardData& Board() const { return *Match3Manager::Instance()->GetBoardData(); }

  Ending ending = PLAYING;
  int movesMade = 0;

 private:
  bool MakeMove(bool forGoal) {
    const BoardData& board = Board();
    for (BoardCoord place; place.row < board.numRows; ++place.row)
      for (place.col = 0; place.col < board.numColumns; ++place.col)
        for (const BoardCoord step : {BoardCoord{0, 1}, BoardCoord{1, 0}}) {
          const BoardCoord next = place + step;
          const int color = ColorAt(place), other = ColorAt(next);
          if (!color || !other) continue;
          const bool isGood = (WouldMatch(color, next, place) && (!forGoal || IsWanted(color))) ||
                              (WouldMatch(other, place, next) && (!forGoal || IsWanted(other)));
          if (isGood && Swap(place, next)) return true;
        }
    return false;
  }

  static bool IsWanted(int color) {
    for (const DestroyTilesPair* entry : Match3Manager::Instance()->WinConditions()->GetCondition())
      if (entry->isByColor && entry->tileColor == color && entry->Pending() > 0) return true;
    return false;
  }

  // Where no swap makes a match the board needs other tiles.
  void Stir() {
    Board().ApplyActionToRow(Board().numRows - 1, [](AbstractBoardPiece* piece) {
      if (piece && piece->Tile()) piece->Tile()->Destroy();
    });
    Match3Manager::Instance()->logic->AskForStableBoard();
    Step();
  }

  int ColorAt(BoardCoord place) const {
    if (!place.IsValid(Board().numColumns, Board().numRows)) return 0;
    const AbstractBoardPiece* piece = Board().At(place);
    const AbstractTile* tile = piece ? piece->Tile() : nullptr;
    return tile && tile->CanBeMatched() && tile->IsUserMoveable() ? tile->tileColor : 0;
  }

  // Whether a tile of this colour makes a row of three here, coming from there.
  bool WouldMatch(int color, BoardCoord place, BoardCoord from) const {
    const auto run = [&](BoardCoord step) {
      int length = 0;
      for (BoardCoord next = place + step; next != from && ColorAt(next) == color; next = next + step)
        ++length;
      return length;
    };
    return run({1, 0}) + run({-1, 0}) >= 2 || run({0, 1}) + run({0, -1}) >= 2;
  }

  World& world;
  float frameTime;
  Owner listening;
};

}  // namespace qv
