
/*
 * Runs JSON lists of character actions on a board and checks which action is current, what happens
 * to the tiles and which holds remain. Many tests put WaitingAction entries around the action
 * under test; such an entry stays current until FinishActions or RaiseOnFinishAction ends it, so
 * the test decides when its neighbour starts. OpenWith gives one character to each list, and
 * List(n) and CurrentActionName(n) look at that character. Cells are written as column and row in
 * At and vec2, but as row and column in Piece and BoardCoord. The last tests play listed levels to
 * the end.
 */
#include "board/goals/AbstractLoseCondition.h"
#include "characters/lists/BehaviorsTemplate.h"
#include "characters/lists/CharacterAnimator.h"
#include "characters/lists/ListTest.h"
#include "characters/lists/actions/ActionsGroup.h"
#include "characters/lists/actions/CollectTileAction.h"
#include "characters/lists/actions/MatchesListenerAction.h"
#include "characters/lists/actions/TileActions.h"
#include "characters/lists/animators/StageAnimators.h"
#include "effects/accessories/BoardEffect.h"
#include "engine/blockers/BlockerTile.h"
#include "levelflow/counters/FakeTile.h"
#include "levelflow/targets/BoardSearches.h"
#include "platform/draw/SpriteRenderer.h"
#include "tiles/AuxiliarTile.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// The settings are pasted directly before "actionsDatas", so they must bring their own trailing
// comma, as in "actionName": "G",.
std::string Group(const std::string& settings, const std::string& actions) {
  return R"({"ActionsGroup": {)" + settings + R"("actionsDatas": [)" + actions + "]}}";
}

// The ten letters split into passes as "b", "a", "ac", "acd", "acd", after the initial "a". b runs
// once and is removed, c waits for two complete loops, and d waits for the key "late", which is
// set when the counting action runs for the fourth time.
TEST_F(ListTest, LoopsAndSkipsActionsNotDue) {
  OpenWith(
      {WaitingAction("a") + "," + WaitingAction("b", R"(, "destroyAfterExecute": true)") + "," +
       WaitingAction("c", R"(, "executeAfterLoops": 2)") +
       R"(, {"ManageInternalVarAction": {"operation": 1, "finalVal": 4, "keySettedOnFinish": "late"}},)" +
       WaitingAction("d", R"(, "executeOnKey": "late")")});
  EXPECT_EQ(CurrentActionName(), "a");
  EXPECT_EQ(FinishActions(10), "baacacdacd");
}

TEST_F(ListTest, GroupRunsItsActionsAndRestartsAfterSwitch) {
  // Finishing the group finishes its inner action. The four steps are a to c, because b needs one
  // loop first, then c to z past the empty group, z back to a, and a to b.
  OpenWith({Group(R"("actionName": "G",)", WaitingAction("a") + "," +
                                               WaitingAction("b", R"(, "executeAfterLoops": 1)") + "," +
                                               WaitingAction("c")) +
            "," + Group("", "") + "," + WaitingAction("z")});
  const auto& group = dynamic_cast<ActionsGroup&>(*List().CurrentAction());
  EXPECT_EQ(FinishActions(4), "GzGG");
  EXPECT_EQ(group.CurrentAction()->GetName(), "b");
  // A name that no action has must leave both the list and the position inside the group as they
  // are.
  List().ChangeState("unknown");
  EXPECT_EQ(group.CurrentAction()->GetName(), "b");
  List().ChangeState("z");
  EXPECT_EQ(CurrentActionName(), "z");
  // The group was left at b, so starting again at a shows that a switch resets its position
  // instead of resuming it.
  EXPECT_EQ(FinishActions(1), "G");
  EXPECT_EQ(group.CurrentAction()->GetName(), "a");
}

// These lists never reach an action that waits, so running them until something waits would never
// return. Finishing this test at all is part of the check, as is the player still being able to
// move.
TEST_F(ListTest, ListsWithoutWaitsDoNotFreezeGame) {
  const std::string instant = R"({"ManageInternalVarAction": {}})",
                    never = WaitingAction("a", R"(, "executeOnKey": "never")");
  OpenWith({"", instant, never, Group(R"("loop": true,)", instant), Group(R"("loop": true,)", ""),
            Group("", Group("", never))});
  // The count is compared across one frame, because a list without waits must go on looping in
  // later frames and not just be stopped for good.
  const int passes = List(1).ExecutedLoops();
  Step();
  EXPECT_GT(List(1).ExecutedLoops(), passes);
  EXPECT_TRUE(player->MakeMove());
  EXPECT_TRUE(player->WaitForTurn());
}

// The first half switches away during the delay of 1 second and waits 2 seconds, after which the
// character must still be there. The second half lets the same delay run out, which proves that
// the action does destroy the character when nothing cancels it.
TEST_F(ListTest, SwitchCancelsDelayedAction) {
  OpenWith({WaitingAction("a") + R"(, {"DestroyCharacterAction": {"enterAfterDelay": 1}},)" +
            WaitingAction("safe")});
  FinishActions(1);
  List().ChangeState("safe");
  StepSeconds(2);
  EXPECT_EQ(CurrentActionName(), "safe");
  FinishActions(2);
  StepSeconds(1.5f);
  EXPECT_FALSE(world.Find<Character>());
}

TEST_F(ListTest, LockedCharacterIsSwitchedOnlyAfterUnlocking) {
  OpenWith({WaitingAction("a") + R"(, {"ChangeStateAction": {"actionName": "tell", "changeStates": [
               {"characterName": "nobody", "stateName": "y"}, {"characterName": "1", "stateName": "y"}]}})",
            WaitingAction("x") + "," + WaitingAction("y")});
  List(1).isChangeStateLock = true;
  // The first run of "tell" ends at once and the list returns to a. The second run stays current,
  // because it has to wait for character 1, which is locked.
  EXPECT_EQ(FinishActions(2), "atell");
  StepSeconds(0.5f);
  EXPECT_EQ(CurrentActionName(1), "x");
  List(1).isChangeStateLock = false;
  // Once unlocked, both lists must move within 0.2 seconds: character 1 goes to y, and "tell"
  // finishes, so character 0 is at a again. The change is then recorded as "1-y", the character's
  // name and its new state.
  StepSeconds(0.2f);
  EXPECT_EQ(CurrentActionName(0) + CurrentActionName(1), "ay");
  EXPECT_EQ(List().GetTemporalData<std::string>("changedState", ""), "1-y");
}

TEST_F(ListTest, AnimationEndsInFirstFrameAfterItsDuration) {
  // A duration of 2.5 frames has not passed after two frames but has after three, so the action
  // ends in the third. A duration of 0 still takes one frame.
  for (const auto& [move, frames, time] :
       {std::tuple{"IdleAnim", 1, 0.0f}, {"IdleAnim", 3, 2.5f * frameTime}, {"", 3, 2.5f * frameTime}}) {
    OpenWith({WaitingAction("a") +
              Format(R"(, {"AnimationAction": {"actionName": "pose", "methodToCall": "{}",
                         "animType": "AutoFinishByTime", "timeToNextAction": {}}},)",
                     move, time) +
              WaitingAction("b")});
    FinishActions(1);
    // For a single frame this steps zero times, which checks that the pose is current right after
    // it starts.
    Step(frames - 1);
    EXPECT_EQ(CurrentActionName(), "pose");
    Step();
    EXPECT_EQ(CurrentActionName(), "b");
  }
}

TEST_F(ListTest, UnknownAnimationMoveIsReportedAndSkipped) {
  for (const char* move : {"UpdateCrackEffect", ""}) {
    // The expectation has to come before OpenWith, since the faulty action is started and skipped
    // while the level opens: a is already current when OpenWith returns.
    ExpectError(Format("has no animation \"{}\"", move));
    OpenWith({Format(R"({"AnimationAction": {"methodToCall": "{}"}},)", move) + WaitingAction("a")});
    EXPECT_EQ(CurrentActionName(), "a");
  }
}

TEST_F(ListTest, ReadsSettingsWithDefaultsAndRejectsInvalidOnes) {
  Reading reading("the test");
  // One object may hold several actions under different keys, and a key may also carry the suffix
  // "Data". Both spellings have to be read without a problem.
  const ActionList read = ReadActionsFromText(
      R"([{"DestroyTilesAction": {}, "ActionsGroup": {"actionsDatas": [{"AnimationActionData": {}}]}}])",
      reading);
  EXPECT_EQ(dynamic_cast<DestroyTilesActionData&>(*read.at(0)).waves, 0);
  // Compares written text with written text, so the defaults filled in by the first reading must
  // survive a second one unchanged.
  EXPECT_EQ(WriteActions(ReadActions(WriteActions(read), reading)), WriteActions(read));
  // The cases are an object instead of an array, a number instead of an action, an action lacking
  // required settings, a number instead of settings, and a mistake inside a group. The last one
  // shows that a nested mistake refuses the whole reading.
  for (const char* bad : {"{}", "[1]", R"([{"FindTileAction": {}}])", R"([{"AnimationAction": 3}])",
                          R"([{"ActionsGroup": {"actionsDatas": [{"ChangeStateActionData": {}}]}}])"}) {
    Reading refusing("the test", Strictness::LENIENT);
    refusing.isSilent = true;
    ReadActionsFromText(bad, refusing);
    EXPECT_TRUE(refusing.IsRefused()) << bad;
  }
}

// Leaving out "actionsDatas" counts as a problem, while an empty array is accepted. That gives one
// problem for two groups, and both groups are still returned.
TEST_F(ListTest, GroupWithoutActionsIsReportedAndStaysEmpty) {
  Reading reading("the test", Strictness::LENIENT);
  reading.isSilent = true;
  const ActionList read =
      ReadActionsFromText(R"([{"ActionsGroup": {}}, {"ActionsGroup": {"actionsDatas": []}}])", reading);
  EXPECT_EQ(read.size(), 2u);
  EXPECT_EQ(reading.Problems().size(), 1u);
}

TEST_F(ListTest, SerializesListsForLevelEditor) {
  OpenWith({Group(R"("actionName": "both", )", WaitingAction("a") + "," + WaitingAction("b"))});
  auto& group = *world.Find<ActionsGroup>();
  // The running group joins its own name and those of its actions with plus signs. The settings
  // read back below join just the inner names, hence "ab".
  EXPECT_EQ(group.GetName(), "both+a+b");
  group.ChangeState("b");
  EXPECT_EQ(group.CurrentAction()->GetName(), "b");
  Reading reading("the test");
  EXPECT_EQ(ReadActionsFromText(List().Serialize(), reading).at(0)->GetName(), "ab");

  BehaviorsTemplateList starters;
  starters.Add({"Jump", {"AnimationAction", "MoveCharacterAction"}, true});
  starters.Add({"Wait", {"AnimationAction"}});
  EXPECT_EQ(starters.behaviors[0].ToFormatedString(),
            R"({"Jump": ["AnimationAction","MoveCharacterAction"]})");
  EXPECT_EQ(starters.behaviors[1].ToFormatedString(), R"({"Wait"})");
}

TEST_F(ListTest, PathWithoutLoopEndsWithoutCellThenRestarts) {
  OpenWith({WaitingAction("a") +
            R"(, {"SelectBoardPieceAction": {"positionsOnBoard": [{"x": 2, "y": 3}, {"x": 4}]}})"});
  // Each finished a runs the selection once and comes back to a. The second position has no y, so
  // its row is the default 1. After the last position NO_CELL is stored for one pass, and then the
  // path begins again.
  for (const vec2 cell : {vec2(2, 3), vec2(4, 1), NO_CELL, vec2(2, 3)}) {
    FinishActions(1);
    // The fallback (9, 9) differs from all expected values, so a missing entry cannot be mistaken
    // for NO_CELL.
    EXPECT_EQ(List().GetTemporalData("boardPiece", vec2(9, 9)), cell);
  }
}

TEST_F(ListTest, ActionsChangeTilesAroundTheirCell) {
  struct Case {
    const char* action;
    int gone;  // number of the initial tiles that are destroyed
    int bombs;
  };
  // A character covers 2 by 2 cells, so one wave reaches 4 tiles. In the second case the area is
  // forced to size 1, moved by -1 and enlarged by 2, giving 3 by 3 cells and 9 tiles. Where
  // "waves" is left out it is 0 and nothing changes.
  for (
      const Case& test : {
          Case{R"("DestroyTilesAction": {"waves": 1, "layersToDestroy": 1})", 4, 0},
          Case{
              R"("DestroyTilesAction": {"waves": 1, "forceFullDestroy": true, "forceSizeOne": true, "offsetPositionX": -1,
                   "offsetPositionY": -1, "offsetSizeX": 2, "offsetSizeY": 2})",
              9, 0},
          Case{
              R"("DestroyTilesAction": {"waves": 1, "layersToDestroy": 1, "specificType": true, "tileType": 7})",
              0, 0},
          Case{R"("DestroyTilesAction": {"layersToDestroy": 1})", 0, 0},
          Case{R"("ReplaceTilesAction": {"waves": 1, "useReplacedColor": true, "tileType": {"tileType": 1}})",
               4, 4},
          Case{R"("ReplaceTilesAction": {"tileType": {"tileType": 1}})", 0, 0},
          Case{R"("SpawnTileOnBoardAction": {"tileToSpawn": {"tileType": 1, "tileColor": 7}})", 1, 1},
      }) {
    SCOPED_TRACE(test.action);
    OpenWith({At(3, 3) + "," + WaitingAction("a") + ", {" + test.action + "}," + WaitingAction("b")});
    const std::vector<AbstractTile*> tiles = player->Board().GetAllTilesInBoard();
    // Keeps references instead of plain pointers, because a destroyed tile may be deleted during
    // the steps below; the count then sees an empty reference and treats that tile as gone.
    const std::vector<Ref<AbstractTile>> before(tiles.begin(), tiles.end());
    FinishActions(1);
    Step();
    Step();
    EXPECT_EQ(CurrentActionName(), "b");
    EXPECT_EQ(std::ranges::count_if(before, [](auto& tile) { return !tile || tile->IsGone(); }), test.gone);
    EXPECT_EQ(std::ssize(player->Board().GetAllTilesOfTypeInBoard(TileKind::BOMB)), test.bombs);
    // Cells that the action has worked on must let tiles fall again, otherwise the board could not
    // refill there.
    EXPECT_TRUE(Piece(3, 3).AllowTileFalling());
  }
}

TEST_F(ListTest, CellEmptiedByCascadeIsStillReplaced) {
  OpenWith({At(3, 3) + "," + WaitingAction("a") +
            R"(, {"ReplaceTilesAction": {"waves": 1, "forceSizeOne": true, "tileType": {"tileType": 2}}},)" +
            WaitingAction("b")});
  // The tile is destroyed and the cascade requested before the action starts, so the replacement
  // meets a cell whose tile is already gone. It must still produce exactly one new tile.
  Piece(3, 3).Tile()->Destroy();
  Engine().AskForStableBoard();
  FinishActions(1);
  for (int frames = 0; CurrentActionName() != "b" && frames < 100; ++frames) Step();
  EXPECT_EQ(player->Board().GetAllTilesOfTypeInBoard(TileKind::COLOR_BOMB).size(), 1u);
}

TEST_F(ListTest, ConcurrentSearchesFindDifferentTiles) {
  const std::string find =
      WaitingAction("a") +
      R"(, {"FindTileAction": {"tileInfo": {"tileType": 7}, "priorizePossibleMatches": false,
      "excludeZones": [{"rangeOriginRow": 0, "rangeOriginCol": 0, "rangeEndRow": 2, "rangeEndCol": 8}]}})";
  OpenWith({find, find});
  std::vector<vec2> found;
  for (std::size_t who : {0u, 1u}) {
    // No frame passes between the two searches, so the second has to respect the tile that the
    // first has just taken. CanBeTarget() turns false as soon as a tile is chosen.
    List(who).CurrentAction()->RaiseOnFinishAction();
    const vec2 cell = found.emplace_back(List(who).GetTemporalData("boardPiece", NO_CELL));
    const AbstractTile& tile = *Piece(static_cast<int>(cell.y), static_cast<int>(cell.x)).Tile();
    EXPECT_GT(cell.y, 2);
    EXPECT_EQ(tile.tileColor, 1) << "without crates, the search must choose a tile that the goal needs";
    EXPECT_FALSE(tile.CanBeTarget());
  }
  EXPECT_NE(found[0], found[1]);
  // One frame later no tile may still be reserved, or it would stay closed to later searches.
  Step();
  EXPECT_TRUE(GetTilesOnBoard([](AbstractTile& tile) { return !tile.CanBeTarget(); }).empty());
}

// The first zone leaves just row 0 available. The second lacks "rangeEndRow"; if it were applied
// from row 0 on, no cell would remain, so finding row 0 shows that it is ignored.
TEST_F(ListTest, IncompleteZoneExcludesNothing) {
  OpenWith({R"({"FindTileAction": {"tileInfo": {}, "excludeZones": [
      {"rangeOriginRow": 1, "rangeOriginCol": 0, "rangeEndRow": 9, "rangeEndCol": 9},
      {"rangeOriginRow": 0, "rangeOriginCol": 0, "rangeEndCol": 9}]}},)" +
            WaitingAction("found")});
  EXPECT_EQ(List().GetTemporalData("boardPiece", NO_CELL).y, 0);
}

TEST_F(ListTest, EffectWithoutCellCoversBoardUnlessSearchFailed) {
  const std::string show =
      R"({"SelectSizeOnBoardAction": {}}, {"DisplayEffectAction": {"effectPrefabName": "Nest"}})";
  const std::string findNothing = R"({"FindTileAction": {"tileInfo": {},
      "excludeZones": [{"rangeOriginRow": 0, "rangeOriginCol": 0, "rangeEndRow": 9, "rangeEndCol": 9}]}})";
  // Character 0 shows the effect without having searched, so it covers the board. Character 1
  // excludes all cells first, and its failed search must suppress the effect. Together they leave
  // a single effect.
  OpenWith({show + "," + WaitingAction("shown"), findNothing + "," + show + "," + WaitingAction("shown")});
  for (int frames = 0; (CurrentActionName(0) != "shown" || CurrentActionName(1) != "shown") && frames < 100;
       ++frames)
    Step();
  const std::vector<BoardEffect*> effects = world.FindAll<BoardEffect>();
  ASSERT_EQ(effects.size(), 1u);
  EXPECT_EQ(effects.front()->BoardPos(), vec2(0, 0));
  EXPECT_EQ(vec2(effects.front()->Place().LocalScale()),
            vec2(player->Board().numColumns, player->Board().numRows));
}

TEST_F(ListTest, CollectedTilesTriggerValueIncrement) {
  OpenWith({R"({"CollectTileAction": {"isByColor": true, "tileColor": 4, "number": 1}},
               {"IncrementValueTileAction": {"numAffectedTiles": 2, "ammountToIncrement": 5}},)" +
            WaitingAction("done")});
  // The collector makes its wanted tiles known to the player's move search as long as it collects.
  EXPECT_EQ(CollectRecipeAISearch::Recipes().size(), 1u);
  player->Board().GetAllTilesOfColorInBoard(4).front()->Destroy();
  Step();
  EXPECT_TRUE(world.Find<FakeTile>()->Object().Find<SpriteRenderer>()->sprite);
  for (int frames = 0; CurrentActionName() != "done" && frames < 100; ++frames) Step();
  // A raised tile is recognised by a value above 1. There must be two, as "numAffectedTiles" asks.
  const auto raised = GetTilesOnBoard([](AbstractTile& tile) { return tile.tileValue > 1; });
  EXPECT_EQ(raised.size(), 2u);
  for (const AbstractTile* tile : raised) EXPECT_LE(tile->tileColor, 2);
}

TEST_F(ListTest, CharacterCountsHitsPerCauseThenFreesCells) {
  OpenWith({At(3, 3) + R"(, {"MatchesListenerAction": {"numMatches": 4}},)" + WaitingAction("free")});
  auto& listener = *world.Find<MatchesListenerAction>();
  int hits = 0;
  listener.OnMatchReceived.Subscribe(&listener, [&] { ++hits; });
  const auto destroy = [&](int row, int column, const char* cause) {
    Piece(row, column).Tile()->destroyedBy = cause;
    Piece(row, column).Tile()->Destroy();
  };
  // The character covers rows 3 and 4 of columns 3 and 4, and these five tiles lie beside it. The
  // two with the cause "Worm" must share one hit, and "0" is the character's own name, so its own
  // destruction must not count.
  destroy(2, 3, "Worm");
  destroy(2, 4, "Worm");
  destroy(3, 2, "0");
  destroy(4, 2, "Bomb");
  destroy(3, 5, "");
  Step();
  EXPECT_EQ(hits, 1);
  ASSERT_EQ(CharacterAISearch().GetCandidates().size(), 1u);
  // Leaves one hit to go, so that destroying a tile of the character completes the action. The
  // holds are read before the next frame, because losing and tile input must be blocked at once.
  listener.SetTargetCount(1);
  CharacterAISearch().GetCandidates().front()->Tile()->Destroy();
  const HoldCounter& loss = Match3Manager::Instance()->LoseCondition()->testBlock;
  EXPECT_TRUE(loss.IsHeld());
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld());
  Engine().AskForStableBoard();
  player->WaitForTurn();
  EXPECT_EQ(CurrentActionName(), "free");
  StepSeconds(2);
  // A tile resting at its own position shows that the freed cell was refilled and that the tile
  // has finished falling.
  EXPECT_EQ(Piece(4, 4).Tile()->Position(), (BoardCoord{4, 4}));
  world.Find<Character>()->ForceDestruction();
  Step();
  EXPECT_FALSE(loss.IsHeld());
}

// The line runs along row 3 and crosses two cells of the character, in columns 3 and 4. Counting
// cells instead of causes would give 2 hits.
TEST_F(ListTest, LineThroughCharacterCountsAsOneHit) {
  OpenWith({At(3, 3) + R"(, {"MatchesListenerAction": {"numMatches": 9}})"});
  auto& listener = *world.Find<MatchesListenerAction>();
  int hits = 0;
  listener.OnMatchReceived.Subscribe(&listener, [&] { ++hits; });
  Piece(3, 0).Tile()->RemoveAtOnce();
  Match3BoardRenderer::Active()->SpawnSpecificTileAt({3, 0}, 3, 7)->Destroy();
  // Keeps the board marked as unstable until the test ends, so that no cascade can add matches and
  // with them further hits.
  const Hold noCascade(LevelHolds::unstableBoard, &listener);
  StepSeconds(2);
  EXPECT_EQ(hits, 1);
}

TEST_F(ListTest, LosingDuringJumpReleasesAllHolds) {
  OpenWith({At(0, 2) + "," + WaitingAction("a") +
            R"(, {"SelectBoardPieceAction": {"positionsOnBoard": [{"x": 5, "y": 5}]}},
               {"MoveCharacterAction": {"moveSpeed": 1}})"});
  FinishActions(1);
  // At this speed the jump is still under way after 0.3 seconds, which the hold named after the
  // action confirms. Without that check the test could pass with no jump to interrupt.
  StepSeconds(0.3f);
  EXPECT_THAT(LevelHolds::Describe(), ::testing::HasSubstr("MoveCharacterAction"));
  Match3Logic::OnLoseGame();
  StepSeconds(1);
  EXPECT_EQ(LevelHolds::Describe(), "");
  EXPECT_FALSE(world.Find<CharacterActions>());
  // The character must still land although its list is gone. Its position is the middle of its 2
  // by 2 cells, half a cell right of and below the centre of cell (5, 5).
  EXPECT_LT(glm::distance(world.Find<Character>()->Place().Position(),
                          GetBoardPosition(5, 5) + vec3(0.5f, -0.5f, 0)),
            0.01f);
}

TEST_F(ListTest, NoActionStartsWhenLevelEnds) {
  OpenWith({WaitingAction("a") + "," + WaitingAction("b")});
  // The action is remembered before the level ends, since the test finishes it afterwards, when
  // the list must not go on to b.
  AbstractAction& last = *List().CurrentAction();
  Engine().ChangeStateToLoseGame();
  last.RaiseOnFinishAction();
  EXPECT_EQ(CurrentActionName(), "nothing");
  Step();
  EXPECT_FALSE(world.Find<CharacterActions>());
  EXPECT_TRUE(world.Find<CharacterAnimator>());
}

TEST_F(ListTest, CharacterKeepsCellsAndPlatformsOnNextBoard) {
  OpenWith({At(2, 1) + R"(, {"MatchesListenerAction": {"numMatches": 99}},
               {"SelectBoardPieceAction": {"positionsOnBoard": [{"x": 0, "y": 2}]}})"},
           16);
  WinFirstBoard();
  EXPECT_TRUE(dynamic_cast<CharacterAuxiliarTile*>(Piece(2, 3).Tile()));
  // Compares with the middle of a 2 by 2 area whose top left cell is given, allowing for rounding.
  const auto liesOn = [](const SceneObject& object, int row, int column) {
    return glm::distance(object.Place().Position(), GetBoardPosition(row, column) + vec3(0.5f, -0.5f, 0)) <
           0.01f;
  };
  EXPECT_TRUE(liesOn(world.Find<Character>()->Object(), 1, 2));
  const std::vector<BoardEffect*> platforms = world.FindAll<BoardEffect>();
  ASSERT_EQ(platforms.size(), 1u);
  EXPECT_TRUE(liesOn(platforms.front()->Object(), 2, 0));

  auto& listener = *world.Find<MatchesListenerAction>();
  // With one hit to go, a hit beside the new place must finish the listener. This shows that the
  // cells on the second board are really connected to it and not just drawn there.
  listener.SetTargetCount(1);
  Piece(1, 1).Tile()->destroyedBy = "Worm";
  Piece(1, 1).Tile()->Destroy();
  Step();
  EXPECT_FALSE(listener.CanReceiveHits());
}

TEST_F(ListTest, UnfinishedWavesDoNotAffectNextBoard) {
  OpenWith({At(2, 1) + "," + WaitingAction("a") + R"(,
               {"ReplaceTilesAction": {"waves": 6, "delayBetweenRows": 2, "tileType": {"tileType": 2}}},)" +
            WaitingAction("b")},
           16);
  FinishActions(1);
  WinFirstBoard();
  // Six waves with a delay of 2 seconds fit into 12 seconds, so waves left over from the first
  // board would have shown up by now as new tiles or remaining holds.
  StepSeconds(12);
  EXPECT_EQ(CurrentActionName(), "b");
  EXPECT_TRUE(player->Board().GetAllTilesOfTypeInBoard(TileKind::COLOR_BOMB).empty());
  EXPECT_EQ(LevelHolds::Describe(), "");
  EXPECT_FALSE(Match3Manager::Instance()->LoseCondition()->testBlock.IsHeld());
}

TEST_F(ListTest, CoPilotLeavesAfterThreeGifts) {
  Open("Vellumor", 20);
  // A Ref becomes empty when its object is destroyed, which the loop below uses to notice that the
  // co-pilot has left.
  const Ref<CollectTileAction> collector = world.Find<CollectTileAction>();
  int gifts = 0;
  world.Find<SpawnTileOnBoardAction>()->OnFinishAction.Subscribe(&List(), [&] { ++gifts; });
  // Fill the counter three times at once, as a single large effect can do in the game.
  collector->SetCollectorValue(3 * collector->DestroyData().number, -1);
  for (const int column : {0, 2, 4}) Piece(0, column).Tile()->Destroy();
  for (int frames = 0; collector && frames < 400; ++frames) Step();
  EXPECT_EQ(gifts, 3);
  EXPECT_FALSE(player->Board().GetAllTilesOfTypeInBoard(TileKind::COLOR_BOMB).empty());
  // The level starts with more than one character, so this checks that just the co-pilot went
  // away.
  EXPECT_EQ(world.FindAll<Character>().size(), 1u);
}

TEST_F(ListTest, GiftArrivesOnTimeDuringFastPlay) {
  Open("Vellumor", 20);
  int gifts = 0;
  world.Find<SpawnTileOnBoardAction>()->OnFinishAction.Subscribe(&List(), [&] { ++gifts; });
  auto& collector = *world.Find<CollectTileAction>();
  collector.SetCollectorValue(collector.DestroyData().number, -1);
  for (int frames = 0; gifts == 0 && frames < 600; ++frames) {
    // Tries a move every 12 frames, without waiting for the board to settle, but skips it while
    // tile input is held.
    if (frames % 12 == 0 && !LevelHolds::tileInput.IsHeld()) player->MakeMove();
    Step();
  }
  // The counter was already full at the start, so a higher number would mean that fast play had
  // delayed the gift.
  EXPECT_EQ(player->movesMade, 2);
}

TEST_F(ListTest, BeastSpawnsCrateWhenItStamps) {
  Open("Vellumor", 20);
  for (int move = 0; move < 3; ++move) {
    ASSERT_TRUE(player->WaitForTurn());
    ASSERT_TRUE(player->MakeMove());
  }
  const Animator& beast = *world.Find<WumbraloAnimator>()->MyAnimator();
  bool hasComeDown = false;
  // The flag is updated before the crate is looked for, so the frame in which the crate appears
  // still counts. Once set it stays set, and the crate may not come before the stamp has passed 60
  // percent.
  StepUntil([&] {
    hasComeDown |= beast.IsIn("Stamp") && beast.NormalizedTime() > 0.6f;
    return world.Find<BlockerTile>();
  });
  EXPECT_TRUE(hasComeDown);
}

TEST_F(ListTest, UnlockedSpawnerSpawnsAgain) {
  // Left open at the end, so that the list can either close it as it is or add "unlock" first.
  const std::string lock =
      R"({"LockUnlockBoardAction": {"size": {"type": "CharacterSize"}, "setEmpty": true, "setAllowFall": true)";
  OpenWith({At(3, 0) + "," + WaitingAction("a") + "," + lock + "}}," + WaitingAction("b") + "," + lock +
            R"(, "unlock": true}})"});
  FinishActions(1);
  EXPECT_TRUE(Piece(1, 4).IsEmpty());
  FinishActions(1);
  // No frame has run since the unlocking, so the cell must be filled and open to falling tiles
  // within the same call.
  EXPECT_TRUE(Piece(0, 3).IsTileSpawner() && Piece(1, 4).AllowTileFalling() && !Piece(1, 4).IsEmpty());
}

struct ListedLevel {
  const char* chapter;
  int number;
};
// The parameter is an index into the array of levels in the test body.
class ListedLevelsTest : public ListTest, public ::testing::WithParamInterface<int> {};

// QUORVANE_TEST_LEVELS sets the number of games, by default one.
TEST_P(ListedLevelsTest, CanBePlayedToTheEnd) {
  const ListedLevel level =
      std::array<ListedLevel, 4>{{{"Drennos", 29}, {"Vellumor", 18}, {"Vellumor", 19}, {"Vellumor", 20}}}.at(
          static_cast<std::size_t>(GetParam()));
  const char* wanted = std::getenv("QUORVANE_TEST_LEVELS");
  int won = 0;
  // Text that does not begin with a number is read as 0 by atoi, and then no game is played.
  for (int seed = 0; seed < (wanted ? std::atoi(wanted) : 1); ++seed) {
    SCOPED_TRACE(seed);
    // Seeding before the level opens makes the board and the whole game depend on the seed, so a
    // failure can be repeated with the number shown in the trace.
    world.random.Seed(static_cast<std::uint64_t>(seed));
    Open(level.chapter, level.number);
    ASSERT_TRUE(world.Find<CharacterActions>());
    // The player gives up when out of moves.
    Owner listening;
    Match3Logic::OnLoseConditionReached.Subscribe(&listening, [this] { player->ending = LevelPlayer::LOST; });
    const LevelPlayer::Ending ending = player->PlayToTheEnd();
    ASSERT_THAT(ending, ::testing::AnyOf(LevelPlayer::WON, LevelPlayer::LOST))
        << LevelHolds::Describe() << player->Board().ToString();
    won += ending == LevelPlayer::WON;
    // The callback writes to the player, so it has to be disconnected before the player is
    // deleted.
    listening.EndAllOwned();
    player.reset();
    ExpectNothingLeft();
  }
  if (wanted)
    std::cout << level.chapter << " " << level.number << ": won " << won << " of " << wanted << "\n";
}
// The end of the range is excluded, giving 0 to 3. It must grow together with the array, or an
// added level would not be played.
INSTANTIATE_TEST_SUITE_P(Lists, ListedLevelsTest, ::testing::Range(0, 4));

}  // namespace

}  // namespace qv
