#pragma once

#include "board/Board.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "characters/lists/Character.h"
#include "characters/lists/CharacterActions.h"
#include "support/SceneTest.h"

namespace qv {

// Plays a simple level of Drennos with characters that run the action lists of the test.
class ListTest : public SceneTest {
 protected:
  // Each list is given without its brackets. The characters are named "0", "1" and so on.
  void OpenWith(const std::vector<std::string>& lists, int level = 29) {
    Open("Drennos", level, [&](Level& record) {
      auto& characters = record.puzzle.front().charactersTemplate;
      characters.clear();
      for (const std::string& list : lists) {
        Reading reading("the test");
        characters.push_back(
            {ToText(characters.size()), "Plomet", 0, "", ReadActionsFromText("[" + list + "]", reading)});
      }
    });
  }

  // Wins the first board and waits for the first move on the second.
  void WinFirstBoard() {
    Engine().BoardWon();
    ASSERT_TRUE(player->WaitForTurn());
    ASSERT_EQ(Match3Manager::Instance()->ActiveBoard()->levelPosition, 1);
  }

  CharacterActions& List(std::size_t character = 0) {
    return *world.FindAll<CharacterActions>().at(character);
  }
  std::string CurrentActionName(std::size_t character = 0) {
    return List(character).CurrentAction() ? List(character).CurrentAction()->Settings().actionName
                                           : "nothing";
  }
  // Finishes the current action this many times. Returns the names of the actions that follow.
  std::string FinishActions(int times) {
    std::string names;
    for (int i = 0; i < times; ++i) {
      List().CurrentAction()->RaiseOnFinishAction();
      names += CurrentActionName();
    }
    return names;
  }
  // Returns an action that waits until the test finishes it.
  static std::string WaitingAction(const std::string& name, const std::string& more = "") {
    return R"({"WaitForBoardEventAction": {"actionName": ")" + name + "\"" + more + "}}";
  }
  static std::string At(int column, int row) {
    return Format(R"({"SetCharacterOnBoardAction": {"x": {0}, "y": {1}} })", column, row);
  }
  static Match3BoardPiece& Piece(int row, int column) {
    return dynamic_cast<Match3BoardPiece&>(*GetBoardPiece(row, column));
  }
};

}  // namespace qv
