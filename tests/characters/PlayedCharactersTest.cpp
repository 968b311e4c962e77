/*
 * Plays real levels in simulated frames and checks that characters act on the right move, finish
 * their actions and release their holds. Levels are picked with Choose and driven by a
 * LevelPlayer, which makes moves and steps the shared world. The tests reach characters through
 * that world or through static lists, and watch them through static events and board state.
 * WaitForTurn normally comes first, because goals, triggers and selectors are read or altered on a
 * level that has started.
 */
#include <cstdlib>
#include <nlohmann/json.hpp>

#include "board/Match3BoardPiece.h"
#include "board/goals/AbstractLoseCondition.h"
#include "characters/actors/SelectingActors.h"
#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/creatures/MovesSign.h"
#include "characters/director/CollectTilesActionController.h"
#include "characters/director/TurnActionController.h"
#include "characters/lists/Character.h"
#include "data/levels/GameLevels.h"
#include "data/levels/Level.h"
#include "data/levels/LevelDataController.h"
#include "engine/collecting/DropTile.h"
#include "engine/pieces/ExpandableBoardPiece.h"
#include "levelflow/counters/UICounterPanel.h"
#include "platform/interface/CanvasGroup.h"
#include "platform/text/TextRenderer.h"
#include "support/HangingTile.h"
#include "support/LevelPlayer.h"
#include "support/LevelTest.h"

namespace qv {

namespace {

class PlayedCharactersTest : public LevelTest {
 protected:
  // A variable that is set but holds no number gives 0 rather than the default, because atoi
  // returns 0 for such text.
  static int FromEnvironment(const char* variable, int defaultValue) {
    const char* value = std::getenv(variable);
    return value ? std::atoi(value) : defaultValue;
  }

  // Returns the planet and number (from 1) of each level of the game, or only of those with a character.
  static std::vector<std::pair<std::string, int>> Levels(bool withCharacters) {
    std::vector<std::pair<std::string, int>> found;
    const Json& index = GameLevels::Active();
    for (const std::string& chapter : LevelDataController::GetChapterNames(index))
      for (int number = 0; number < LevelDataController::GetCoreLevelsCount(index, chapter); ++number)
        if (!withCharacters ||
            std::ranges::any_of(LevelDataController::GetCoreMemory(index, chapter, number).value().puzzle,
                                [](const auto& board) {
                                  // A board that has only a character template counts as well as
                                  // one with characters placed directly.
                                  return !board.characters.empty() || !board.charactersTemplate.empty();
                                }))
          found.emplace_back(chapter, number + 1);
    // The index counts levels from 0, while Choose takes the numbers from 1 that are returned
    // here.
    return found;
  }

  // Plays up to 80 moves, without ever running out of them, until the condition holds. Returns whether it
  // does.
  static bool PlayUntil(LevelPlayer& player, const std::function<bool()>& isReached) {
    // WaitForTurn runs before the condition, so the condition is tested when a move is possible.
    // If no further turn comes, the loop ends early and the final check decides the result.
    for (int moves = 0; moves < 80 && player.WaitForTurn() && !isReached(); ++moves) {
      Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(20);
      player.MakeMove();
      // At the frame time of 1/20 s used by the callers, 40 steps give the characters two seconds
      // to react to each move.
      for (int frames = 0; frames < 40; ++frames) player.Step();
    }
    return isReached();
  }
};

// The levels are divided among several tests, which can run in parallel. By default only the levels with a
// character are played, each once.
class EveryLevelTest : public PlayedCharactersTest, public ::testing::WithParamInterface<int> {
 public:
  // The test with parameter p plays levels p, p + 6, p + 12 and so on, so each level belongs to
  // exactly one shard.
  static constexpr int SHARDS = 6;
};

}  // namespace

TEST_P(EveryLevelTest, CanBePlayedToTheEnd) {
  // With more than one seed, the levels without characters are played too, and a win count is
  // printed for each level.
  const int first = FromEnvironment("QUORVANE_FIRST_SEED", 0),
            seeds = FromEnvironment("QUORVANE_TEST_SEEDS", 1);
  const auto levels = Levels(seeds == 1);
  // Every shard needs at least one level; otherwise an empty index would let the loops below pass
  // without playing anything.
  ASSERT_GE(std::ssize(levels), SHARDS);
  for (auto place = static_cast<std::size_t>(GetParam()); place < levels.size(); place += SHARDS) {
    const auto& [chapter, number] = levels[place];
    int won = 0;
    for (int seed = first; seed < first + seeds; ++seed) {
      SCOPED_TRACE(Format("{} {}, seed {}", chapter, number, seed));
      // Turns errors in the log into failures of the current seed. It listens until after
      // ExpectNothingLeft, so messages logged while the player is destroyed count too.
      const int listener = Log::Listen([](LogKind kind, const std::string& line) {
        if (kind == LogKind::ERROR || line.starts_with("Cannot add \"")) ADD_FAILURE() << line;
      });
      world.random.Seed(static_cast<std::uint64_t>(seed));
      // Seeds 3, 7 and 11 play in expert mode, and seeds 4, 9 and 14 use the shorter frame time
      // below. Seed 19 does both, and the default seed 0 does neither.
      Choose(chapter, number, seed % 4 == 3 ? BlackBoard::Expert : BlackBoard::Normal);
      {
        // Declared before the player so that it is destroyed after it and watches its whole life.
        // The block ends both before ExpectNothingLeft looks for leftovers.
        const HangingTileWatch watching;
        LevelPlayer player(world, seed % 5 == 4 ? 1 / 60.0f : 1 / 20.0f);
        player.WaitForTurn();
        // Runs with several seeds include levels without characters, so the check applies only to
        // a run with one seed.
        EXPECT_TRUE(seeds > 1 || world.Find<CharacterBehaviour>() || world.Find<Character>());
        const auto ending = player.PlayToTheEnd();
        EXPECT_TRUE(ending == LevelPlayer::WON || ending == LevelPlayer::LOST)
            << "ending " << ending << " after trying " << player.lastTry << "\n"
            << player.Board().ToString() << LevelHolds::Describe();
        won += ending == LevelPlayer::WON;
        // Characters in the middle of a turn must finish it soon.
        for (int frames = 0; frames < 600 && LevelHolds::reshuffle.IsHeld(); ++frames) player.Step();
        EXPECT_EQ(LevelHolds::reshuffle.Count(), 0) << LevelHolds::Describe();
      }
      ExpectNothingLeft();
      Log::StopListening(listener);
      log.clear();
    }
    if (seeds > 1) std::printf("%s %d: won %d of %d\n", chapter.c_str(), number, won, seeds);
  }
}
// Range excludes its end, so the parameters are 0 to 5.
INSTANTIATE_TEST_SUITE_P(Shards, EveryLevelTest, ::testing::Range(0, EveryLevelTest::SHARDS));

TEST_F(PlayedCharactersTest, InnkeeperOpensBothZonesAndStopsGuest) {
  Choose("Vellumor", 8);
  LevelPlayer player(world, 1 / 20.0f);
  player.WaitForTurn();
  // Goals this high keep the level from being won before both zones have opened.
  for (const GoalData& goal : Match3Manager::Instance()->WinConditions()->GetCondition())
    for (DestroyTilesPair* entry : goal.entries) entry->number = 999;
  const auto isOpen = [&](int row) { return !player.Board().At(row, 4)->IsEmpty(); };
  const auto& guest = *world.FindTagged("CharacterTarget").at(0)->FindInTree<AbstractBaseBehaviour>();
  EXPECT_FALSE(isOpen(4));

  // Each call has its own limit of 80 moves. The zone at row 4 is awaited before the one at row 8.
  ASSERT_TRUE(PlayUntil(player, [&] { return isOpen(4); }));
  ASSERT_TRUE(PlayUntil(player, [&] { return isOpen(8); }));
  EXPECT_FALSE(guest.actionController->IsTriggerEnabled());
  EXPECT_FALSE(CollectTilesActionController::allCollectTilesActionController.at(0)->IsTriggerEnabled());
}

TEST_F(PlayedCharactersTest, FastMovesDoNotPreventEnemyActions) {
  Choose("Drennos", 25);
  LevelPlayer player(world, 1 / 20.0f);
  std::vector<int> turns;
  Owner listening;
  AbstractBaseBehaviour::OnActionStarted.Subscribe(
      &listening, [&](AbstractBaseBehaviour&) { turns.push_back(player.movesMade); });
  while (player.WaitForTurn() && player.movesMade < 4) player.MakeMove();
  // The loop calls WaitForTurn before it compares the count, so the effects of the fourth move are
  // also played out. One action in all may start, after the third move.
  EXPECT_EQ(turns, std::vector{3});
}

TEST_F(PlayedCharactersTest, HelpersActOnTimeDuringFastPlay) {
  Choose("Vellumor", 26);
  LevelPlayer player(world, 1 / 20.0f);
  player.WaitForTurn();
  std::vector<int> capsules;
  Owner listening;
  Match3TurnDirector::OnTileCreated.Subscribe(&listening, [&](AbstractTile& tile) {
    if (dynamic_cast<DropTile*>(&tile)) capsules.push_back(player.movesMade);
  });
  // Tries a move every 12 frames, or 0.6 s, without waiting for the characters; only a hold on
  // tile input skips an attempt.
  for (int frame = 0; frame < 600 && player.movesMade < 8; ++frame) {
    if (frame % 12 == 0 && !LevelHolds::tileInput.IsHeld()) player.MakeMove();
    player.Step();
  }
  // Two capsules appear after the third move and one after the sixth. A late helper would record a
  // higher move number.
  EXPECT_EQ(capsules, (std::vector{3, 3, 6}));
}

TEST_F(PlayedCharactersTest, TraderReturnsCellsOnTimeDuringFastPlay) {
  Choose("Vellumor", 14);
  LevelPlayer player(world, 1 / 20.0f);
  player.WaitForTurn();
  const auto holes = [&] {
    return std::ranges::count_if(player.Board().GetAllPiecesInBoard(), &AbstractBoardPiece::IsEmpty);
  };
  const auto atFirst = holes();
  // Remembers that extra holes were seen at some point. Without it, the test would also pass if no
  // cell were ever taken.
  bool wereRented = false;
  for (int frame = 0; frame < 600 && player.movesMade < 7; ++frame) {
    if (frame % 12 == 0 && !LevelHolds::tileInput.IsHeld()) player.MakeMove();
    player.Step();
    wereRented |= holes() > atFirst;
  }
  EXPECT_TRUE(wereRented);
  EXPECT_EQ(holes(), atFirst);
}

TEST_F(PlayedCharactersTest, CountdownStaysAtZeroUntilThiefActs) {
  Choose("Vellumor", 15);
  LevelPlayer player(world, 1 / 20.0f);
  player.WaitForTurn();
  const MovesSign& sign = *world.Find<MovesSign>();
  std::string said;
  while (player.movesMade < 4 && player.WaitForTurn()) {
    player.MakeMove();
    for (int frames = 0; frames < 100; ++frames) {
      player.Step();
      // A text that stays up for many frames is added once, because it is skipped while the record
      // already ends with it. An empty text is never added.
      if (sign.bubble->IsActive() && !said.ends_with(sign.number->text)) said += sign.number->text;
    }
  }
  // Zero must appear before each return to 2; a countdown that skipped it would leave "21"
  // followed directly by "2".
  EXPECT_EQ(said, "2102102");
}

TEST_F(PlayedCharactersTest, CounterPanelHidesAfterLastTurn) {
  Choose("Vellumor", 26);
  LevelPlayer player(world, 1 / 20.0f);
  player.WaitForTurn();
  auto& trigger = *world.Find<TurnActionController>();
  trigger.repeatActionInvokeMaxTimes = 1;
  const CanvasGroup& plate = *trigger.GetBehaviour()->uiCounterPanel->group;
  EXPECT_EQ(plate.alpha, 1);
  // PlayUntil steps on after the fifth move, which gives the panel time to fade out.
  ASSERT_TRUE(PlayUntil(player, [&] { return player.movesMade >= 5; }));
  EXPECT_EQ(plate.alpha, 0);
}

TEST_F(PlayedCharactersTest, CapsulesAreLimitedToTheGoal) {
  Choose("Vellumor", 26);
  LevelPlayer player(world, 1 / 20.0f);
  int capsules = 0;
  Owner listening;
  Match3TurnDirector::OnTileCreated.Subscribe(
      &listening, [&](AbstractTile& tile) { capsules += dynamic_cast<DropTile*>(&tile) != nullptr; });
  // The result is ignored because the goals are unchanged here and the level may end before 13
  // moves.
  PlayUntil(player, [&] { return player.movesMade >= 13; });
  EXPECT_EQ(capsules, 3);
}

TEST_F(PlayedCharactersTest, LastTurnSpawnsCapsulesStillMissing) {
  Choose("Vellumor", 26);
  LevelPlayer player(world, 1 / 20.0f);
  player.WaitForTurn();
  // Two capsules are required, and the target data is doubled below so that the selector has two
  // entries to work with in a single zone.
  Match3Manager::Instance()->WinConditions()->GetCondition().at(0).entries.at(0)->number = 2;
  auto& selector = *world.Find<SelectTargetsBaseBehaviourActor>();
  selector.seekTargetsData.push_back(selector.seekTargetsData.at(0));
  selector.zoneFilters = {{2, 2, 4, 4}};
  const auto& supplier = *world.Find<TurnActionController>();
  ASSERT_TRUE(
      PlayUntil(player, [&] { return !supplier.IsTriggerEnabled() && !supplier.HasScheduledTurn(); }));
  // Three more seconds let the last action finish after the trigger is disabled and no turn is
  // scheduled.
  for (int frames = 0; frames < 60; ++frames) player.Step();
  EXPECT_EQ(selector.GetTargetsAmmountLimitedByDropWinCondition(), 0);
}

TEST_F(PlayedCharactersTest, CollectorActsWhenFullAndDelaysLoss) {
  Choose("Vellumor", 7, BlackBoard::Expert);
  LevelPlayer player(world, 1 / 20.0f);
  player.WaitForTurn();
  const auto& collector = *CollectTilesActionController::allCollectTilesActionController.at(0);
  const UICounterPanel& panel = *collector.GetBehaviour()->uiCounterPanel;
  EXPECT_EQ(panel.Data().tilePair.number, collector.tilePair.number);
  int turns = 0;
  Owner listening;
  // The event is static and reports every behaviour, so others are filtered out by address. The
  // hold is checked inside the handler because it must already exist when the action starts.
  AbstractBaseBehaviour::OnActionStarted.Subscribe(&listening, [&](AbstractBaseBehaviour& behaviour) {
    if (&behaviour != collector.GetBehaviour()) return;
    ++turns;
    EXPECT_TRUE(Match3Manager::Instance()->LoseCondition()->testBlock.IsHeld());
  });
  ASSERT_TRUE(PlayUntil(player, [&] { return turns > 0; }));
  // Ten seconds are enough for the action to end, after which the loss check must no longer be
  // blocked.
  for (int frames = 0; frames < 200; ++frames) player.Step();
  EXPECT_FALSE(Match3Manager::Instance()->LoseCondition()->testBlock.IsHeld());
  EXPECT_EQ(panel.GetCurrentDestroyTiles(), collector.tilePair.current);
}

}  // namespace qv
