#pragma once

#include <algorithm>
#include <nlohmann/json.hpp>
#include <string>

#include "data/levels/WinConditionSerializers.h"
#include "platform/object/World.h"

namespace qv {

// Adds a rival with random settings that fights for the plain cells of a board's layout. The duel usually
// becomes the board's only goal.
inline void AddRival(Json& board, Objectives& goals, Random& random) {
  board["BoardPiecePrefabNames"].push_back("QVBattleBoardPiece");
  int cells = 0;
  for (Json& cell : board["Cells"])
    if (cell["BoardPiece"]["Id"] == "QVNormalBoardPiece")
      cell["BoardPiece"]["Id"] = "QVBattleBoardPiece", ++cells;
  board["Controllers"].push_back({{"Id", "QVBattleController"},
                                  {"TurnsBeforeActing", random.Range(1, 3)},
                                  {"BattleInitialTurnsDelay", random.Range(0, 2)},
                                  {"DelayBeforeAction", random.Range(0.0f, 0.3f)},
                                  {"MaxExtraMoves", std::max(random.Range(-1, 3), 0)},
                                  {"Difficulty", random.Range(0, 101)},
                                  {"ChanceToCreateTrigger", random.Range(0, 101)},
                                  {"ChanceToIncludeTriggers", random.Range(0, 101)}});
  if (random.Range(0, 4) == 0) return;
  const auto duel = std::make_shared<QVBattleModeWinSerializer>();
  duel->quantity = random.Range(cells / 3, cells + 1);
  goals.clear();
  goals.emplace_back("versus", duel);
}

// Adds a worm or a press that removes up to two rows or columns of the board. The right side stays, so that
// there is room for a move.
inline void LetShrink(Json& board, Random& random) {
  const Json turns = Json::array({random.Range(0, 6), random.Range(0, 12)});
  const Json edges[]{Json::array({"BottomToTop"}), Json::array({"TopToBottom"}),
                     Json::array({"LeftToRight", "TopToBottom"})};
  const int kind = random.Range(0, 3);
  board["Controllers"].push_back({{"Id", kind ? "QVWallPressController" : "QVWormController"},
                                  {"Reductions", edges[kind]},
                                  {"ActionTurns", turns}});
}

// Makes the board show only five of its seven rows at a time: first the lower ones, then the upper ones. Does
// nothing if the board shrinks.
inline void LetScroll(Json& board) {
  if (board["Controllers"].dump().find("Reductions") != std::string::npos) return;
  const auto window = [&](int top, int score) {
    return Json{{"MinRow", top},
                {"MaxRow", top + 4},
                {"MinCol", 0},
                {"MaxCol", board["NumCols"].get<int>() - 1},
                {"Score", score}};
  };
  board["Controllers"].push_back(
      {{"Id", "QVMegaBoardController"}, {"Windows", {window(2, 0), window(0, 1500)}}});
}

}  // namespace qv
