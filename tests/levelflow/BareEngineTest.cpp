/*
 * Exercises engine parts directly, without playing a level of the game. One test assembles an
 * engine from its components and lets it set up a board, one compares the sounds of two audio
 * libraries, and one instantiates a tile template twice to check a shared list of tile types.
 */
#include "board/BoardData.h"
#include "board/goals/AbstractLoseCondition.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/Match3BoardAudioLibrary.h"
#include "engine/flow/Match3Configuration.h"
#include "engine/matching/MatchesFinder.h"
#include "engine/moves/PossibleMatchesController.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "engine/spawning/ProbabilisticSpawnController.h"
#include "platform/content/Template.h"
#include "support/LevelTest.h"
#include "tiles/SpecialTile.h"

namespace qv {

// Tests parts of the engine that the game's own levels do not use.
using BareEngineTest = LevelTest;

TEST_F(BareEngineTest, PlaysExampleBoardWithoutLoader) {
  SceneObject& engine = world.NewObject("Match3Engine");
  Match3Manager& root = engine.Add<Match3Manager>();
  // No call to initialise the engine follows. With this flag set, the five steps below must be
  // enough.
  root.isAutoInit = true;
  engine.Add<Match3Logic>();
  engine.Add<Match3Configuration>();
  engine.Add<ProbabilisticSpawnController>();
  engine.Add<PossibleMatchesController>();
  engine.Add<BoardShuffleController>();
  Step(5);
  ASSERT_TRUE(root.logic->IsMatch3EngineInitialized());
  EXPECT_EQ(root.GetBoardData()->GetAllTilesInBoard().size(), 20u);
  EXPECT_EQ(root.LoseCondition()->RemainingMoves(), 20);
  // A fresh board must not contain a finished match, but must offer at least one move that makes
  // one.
  EXPECT_FALSE(MatchesFinder().FindMatches(*root.GetBoardData(), true));
  EXPECT_TRUE(root.matchesController->IsThereFirstPossibleMatch());
  root.ActiveBoard()->Object().Destroy();
  engine.Destroy();
  Step();
}

TEST_F(BareEngineTest, AudioLibraryCanMuteCascades) {
  Owner listener;
  std::vector<std::string> heard;
  AudioEventsBroadcaster::OnAudioEvent.Subscribe(&listener,
                                                 [&](auto& name, EventOption) { heard.push_back(name); });
  SceneObject& board = world.NewObject("Board");
  for (Match3BoardAudioLibrary* sounds : std::array<Match3BoardAudioLibrary*, 2>{
           &board.Add<Match3BoardAudioLibrary>(), &board.Add<QVMatch3BoardAudioLibrary>()}) {
    sounds->matchCombosAudioEvents = {"Board_Match_1", "Board_Match_2"};
    sounds->boardShuffleAudioEvent = "Board_Shuffle";
    // Combo 5 is past the end of the list of two, so the last entry, "Board_Match_2", is used.
    sounds->ReproduceComboClip(5);
    sounds->ReproduceShuffleClip();
  }
  // The first library plays both sounds. The QV variant skips the combo and plays only the
  // shuffle, which makes three events in total.
  EXPECT_THAT(heard, ::testing::ElementsAre("Board_Match_2", "Board_Shuffle", "Board_Shuffle"));
}

TEST_F(BareEngineTest, SpecialTileTypeIsRegisteredOnce) {
  const SpecialTile& original = *FindTemplate<SpecialTile>("templates/board/QVTile_MissionTile");
  // Each copy is destroyed at once, yet the type stays in the static list. The second copy must
  // not add it again.
  for (int copy = 0; copy < 2; ++copy) world.Instantiate(original).Object().DestroyNow();
  EXPECT_EQ(std::ranges::count(RuleEntry::TileSpawnType, original.tileType), 1);
}

}  // namespace qv
