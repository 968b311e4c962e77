/*
 * Works out the target numbers of a level's goals and counts them on the boards where a goal can
 * depend on the layout. GetLevelGoals first checks whether counting is needed, then takes a
 * template or builds an inactive layout, and matches its boards to the puzzle records by index.
 * For each board, one visitor goes through the goals: it starts with a goal's own numbers and
 * replaces them only for the kinds that are counted. A layout built for this is destroyed before
 * the result is returned.
 */
#include "levelflow/loading/LevelGoals.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/Match3BoardPiece.h"
#include "board/layout/MultiBoardLevel.h"
#include "engine/floors/BurriedSymbolCreatorController.h"
#include "levelflow/goals/TilesGoal.h"
#include "levelflow/loading/LevelLayouts.h"
#include "levelflow/versus/BattleBoardPiece.h"

namespace qv {

namespace {

// Counts a goal's targets on a board that hasn't been initialised yet.
class TargetCounter : public WinConditionVisitor {
 public:
  explicit TargetCounter(const Board& board)
      : board(board), pieces(board.Object().FindAllInTree<Match3BoardPiece>(Search::ALL)) {
    // Empty pieces are removed once here, so that none of the counts below include them.
    std::erase_if(pieces, [](const Match3BoardPiece* piece) { return piece->IsEmpty(); });
  }

  std::vector<int> CountFor(const AbstractWinConditionSerializer& goal) {
    // Start with the goal's own numbers. A Visit that does nothing thereby keeps them, and nothing
    // carries over from the previous goal.
    targets = goal.GetData().quantity;
    goal.Accept(*this);
    return targets;
  }

  void Visit(const WinDestroyTilesSerializer& goal) override {
    // Produces one number per entry, in the order of the entries. If 5 tiles match the first entry
    // and 3 the second, the result is {5, 3}. A tile that matches both is counted in both.
    targets.clear();
    for (const DestroyTilesPair& entry : goal.destroyTiles)
      targets.push_back(CountPieces([&](const Match3BoardPiece* piece) {
        return piece->Tile() && TilesGoal::IsMatching(*piece->Tile(), entry);
      }));
  }
  void Visit(const WinIlluminableSerializer& goal) override {
    // Without this flag, the number specified by the goal stays in place.
    if (goal.hasToFillAll)
      targets = {CountPieces([](const Match3BoardPiece* piece) { return piece->HasLayers(); })};
  }
  void Visit(const WinCollectSerializer&) override {}
  void Visit(const WinCollectSequentialSerializer&) override {}
  void Visit(const WinScoreSerializer&) override {}
  void Visit(const QVDropWinSerializer&) override {}
  // All symbols on the board must be found, regardless of the number in the goal.
  void Visit(const QVFindSymbolsSerializer&) override {
    targets = {0};
    // Only the first list of each creator counts, and a creator without lists adds nothing. Two
    // creators whose first lists have 2 and 3 symbols give 5.
    for (const auto* creator : board.Object().FindAllInTree<BurriedSymbolCreatorController>(Search::ALL))
      if (!creator->symbolsToCreate.empty())
        targets.front() += static_cast<int>(creator->symbolsToCreate.front().list.size());
  }
  // Cells that the player owns from the beginning don't need to be won.
  void Visit(const QVBattleModeWinSerializer& goal) override {
    const auto isHeld = [](const Match3BoardPiece* any) {
      const auto* piece = dynamic_cast<const BattleBoardPiece*>(any);
      return piece && piece->ownedBy == BattleOwner::player;
    };
    // With a quantity of 20 and 3 cells already held by the player, 17 remain.
    targets = {goal.quantity - CountPieces(isHeld)};
  }

 private:
  template <class Test>
  int CountPieces(Test test) const {
    return static_cast<int>(std::ranges::count_if(pieces, test));
  }

  // Kept by reference, and the pieces are plain pointers collected once, so the counter must not
  // outlive the board or be reused after its pieces change.
  const Board& board;
  std::vector<Match3BoardPiece*> pieces;
  std::vector<int> targets;
};

template <class... Kinds>
bool IsAnyOf(const AbstractWinConditionSerializer& goal) {
  return (dynamic_cast<const Kinds*>(&goal) || ...);
}

// Returns whether the goal specifies its own target number, regardless of what is on the board.
bool SpecifiesTargetNumber(const AbstractWinConditionSerializer& goal) {
  // These are the kinds whose Visit leaves the numbers alone. A kind that counts on the board must
  // stay out of this list, or its layout might not be loaded and its targets not counted.
  return IsAnyOf<WinCollectSerializer, WinCollectSequentialSerializer, WinScoreSerializer,
                 QVDropWinSerializer>(goal);
}

bool MustCountTargets(const levels::BoardData& board) {
  // A single goal outside that list is enough to require counting. A board without objectives
  // requires none, because all_of is true for an empty range.
  return !std::ranges::all_of(board.objectives,
                              [](const auto& objective) { return SpecifiesTargetNumber(*objective.second); });
}

}  // namespace

std::vector<std::vector<int>> QVBoardObjectiveFinder::CheckValues(const Board& board,
                                                                  const levels::BoardData& record) {
  TargetCounter counter(board);
  std::vector<std::vector<int>> values;
  // The lists are in the order of the record's objectives, which is the only link between a list
  // and its goal.
  for (const auto& [name, goal] : record.objectives) values.push_back(counter.CountFor(*goal));
  return values;
}

BlackBoard::Goals GetLevelGoals(const std::string& chapter, const Level& level) {
  const bool hasToCount = std::ranges::any_of(level.puzzle, MustCountTargets);
  // The targets can be counted on a template, without instantiating it.
  const SceneObject* builtIn = hasToCount ? FindBuiltInLayout(chapter, level) : nullptr;
  SceneObject* built = hasToCount && !builtIn ? BuildLevelLayout(chapter, level, false) : nullptr;
  const SceneObject* layout = builtIn ? builtIn : built;
  std::vector<Board*> boards;
  if (layout) boards = layout->FindAllInTree<Board>(Search::ALL);

  BlackBoard::Goals goals;
  // Boards and records are paired by position, so the boards must be found in the tree in the same
  // order as the level lists its puzzles.
  for (std::size_t i = 0; i < level.puzzle.size(); ++i) {
    const levels::BoardData& record = level.puzzle[i];
    // If the board is not available, use the numbers specified by the goals.
    const auto targets = i < boards.size() ? QVBoardObjectiveFinder::CheckValues(*boards[i], record)
                                           : std::vector<std::vector<int>>();
    goals[static_cast<int>(i)] = SummarizeGoals(record, targets);
  }
  // Destroy the layout only after the loop, because the board pointers lead into it. A template
  // isn't an instance made here, so it is left alone.
  if (built) built->DestroyNow();
  return goals;
}

}  // namespace qv
