/*
 * Runs the game's creatures on small boards drawn as text and compares the resulting board, the
 * time of its first change and the holds left over with what is expected. Many tests call
 * OpenWithCreature, which opens a stage with a single character and passes the text to
 * ReplaceTiles; then Act or DoAction starts a turn and Picture reads the same cells back.
 * ReplaceTiles keeps one hold on reshuffling and one lock per cell, so leftover checks after it
 * expect a count of one, not zero. Other tests open complete levels, up to playing them to the end
 * with random moves.
 */
#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/layout/LayoutTemplates.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/behaviours/CharacterDestroyTilesCondition.h"
#include "characters/creatures/FerrulakBehaviour.h"
#include "characters/creatures/TileValueIncrementerBehaviour.h"
#include "characters/creatures/WholeBoardBehaviours.h"
#include "characters/creatures/heroine/CageDestroyer.h"
#include "characters/creatures/heroine/DropperDestroyer.h"
#include "characters/creatures/pit/OktravexTile.h"
#include "characters/creatures/worm/TunnelThroughBoardBehaviour.h"
#include "characters/creatures/worm/TunnelThroughConfiguratorController.h"
#include "characters/director/CollectTilesActionController.h"
#include "data/catalogues/ActionTables.h"
#include "data/config/DataConf.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/cages/CagePanel.h"
#include "engine/collecting/DropTile.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/counters/BoardExtenderController.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "levelflow/counters/UICounterPanel.h"
#include "levelflow/goals/GoalBuilder.h"
#include "levelflow/goals/MultipleWinConditions.h"
#include "levelflow/shrinking/DynamicBoardController.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/interface/CanvasGroup.h"
#include "platform/interface/Label.h"
#include "platform/particles/ParticleSystem.h"
#include "support/SceneTest.h"

namespace qv {
namespace {

// The number counts from 1, as Open expects it; GetCoreMemory counts from 0, so callers pass
// number - 1 there.
struct CreatureLevel {
  const char* chapter;
  int number;
};
constexpr CreatureLevel BIRD{"Drennos", 19}, PIT{"Drennos", 25}, WORM{"Drennos", 26}, WRECKER{"Drennos", 12};
constexpr CreatureLevel PIT_WITH_HEAD{"Vellumor", 2}, SOWER{"Vellumor", 6}, THIEF{"Vellumor", 15};
constexpr CreatureLevel SPLASH_AND_QUAKE{"Vellumor", 16}, ROBOT{"Vellumor", 17}, LONE_WORM{"Vellumor", 21};

// Plays the game's own creatures on a board with a few tiles, where nothing falls. In the text for a board,
// spaces separate rows, the letters "rbgyv" are colours (upper case if the tile counts several times), digits
// are crates with that many layers, N is an ingot, O the pit creature's head and * a bomb.
class CreaturesTest : public SceneTest {
 protected:
  // Cell of the first sign of a picture. The first sign after a space goes to column 1 of the next
  // row, so "g g" fills (1, 1) and (2, 1).
  static constexpr BoardCoord CORNER{1, 1};

  // Puts a character of this level on a board whose goal is to collect red tiles: the last one, or the first
  // one if isFirst is true.
  void OpenWithCreature(CreatureLevel source, const std::string& picture, bool isFirst = false) {
    // Tests call this in loops. The holds on the previous board must go first, or the counts that
    // ExpectNoHoldsLeft compares with 1 would add up.
    holds.clear();
    const auto characters =
        LevelDataController::GetCoreMemory(GameLevels::Active(), source.chapter, source.number - 1)
            ->puzzle.front()
            .characters;
    const auto character = isFirst ? characters.front() : characters.back();
    // The source level supplies only the character. The board comes from WORM for prefabs starting
    // with "MurKoth" and from PIT for all others, so levels such as ROBOT or SOWER are not opened
    // here.
    const CreatureLevel stage = character->prefab.starts_with("MurKoth") ? WORM : PIT;
    Open(stage.chapter, stage.number,
         [&](Level& level) { level.puzzle.front().characters.assign({character}); });
    creature = world.Find<AbstractBaseBehaviour>();
    // A failed ASSERT leaves only this helper, not the test that called it.
    ASSERT_TRUE(creature);
    ReplaceTiles(picture);
    StepSeconds(0.5f);
  }

  // Empties the whole board and then fills only the cells of the picture. It can place N,
  // lower-case colours and digits; upper-case colours, O, * and dots place nothing and serve as
  // results from Picture.
  void ReplaceTiles(const std::string& picture) {
    Match3BoardRenderer& builder = *Match3BoardRenderer::Active();
    for (const char* name : {"QVTile_Metal", "QVTile_Ingot", "QVTile_Oktravex"})
      builder.tileTemplates.push_back(layout::GetPrefabByName(name));
    holds.emplace_back(LevelHolds::reshuffle, &test);
    for (Match3BoardPiece* piece : GetBoardPieces<Match3BoardPiece>()) {
      // One lock per cell keeps tiles from falling into gaps, so a stolen tile still shows as a
      // dot when the picture is read back.
      holds.emplace_back(piece->fallLocks, &test);
      if (piece->Tile()) piece->Tile()->RemoveAtOnce();
    }
    shape = picture;
    ForEachSign([&](char sign, BoardCoord cell) {
      if (sign == 'N') builder.SpawnSpecificTileAt(cell, 9, 0);
      // The position in COLORS is the colour number: "r" gives 1 and "v" gives 5. Letters outside
      // COLORS must not be used, as find would return npos.
      if (std::islower(sign)) builder.SpawnSpecificTileAt(cell, 0, static_cast<int>(COLORS.find(sign)));
      if (std::isdigit(sign))
        dynamic_cast<BlockerTile*>(builder.SpawnSpecificTileAt(cell, 7, 0))->ForceChangeLayer(sign - '0');
    });
    // The bird's counter comes from its level, so it has to be matched to the ingots of the
    // picture: "NrN" sets it to 2, and the bird dies after the second one.
    if (auto* bird = world.Find<FerrulakBehaviour>())
      bird->inmortalBlockersCount = static_cast<int>(std::ranges::count(picture, 'N'));
  }

  // Overwrites shape with the current tiles and returns it. Only cells covered by the last picture
  // are read, so changes elsewhere on the board go unnoticed.
  std::string Picture() {
    ForEachSign([&](char& sign, BoardCoord cell) { sign = SignOf(player->Board().At(cell)->Tile()); });
    return shape;
  }

  // Lets the creature take its turn. Returns the seconds until the board first changed, or -1 if it did not.
  float Act() {
    const std::string before = Picture();
    float changedAt = -1, seconds = 0;
    bool isDone = false;
    // This subscription has an owner of its own instead of test, because its lambda writes to a
    // local variable of this call.
    Owner listener;
    CharacterBehaviour::OnCharacterDone.Subscribe(&listener, [&](CharacterBehaviour&) { isDone = true; });
    creature->actionController->DoAction();
    // The clock for afterwards starts once the creature reports that it is done, so effects that
    // end later are still played for 1.5 seconds. A creature that does not finish is given up
    // after 10 seconds.
    for (float afterwards = 0; afterwards < 1.5f && seconds < 10; seconds += frameTime) {
      // Compared before the step, so a change made inside DoAction itself counts as 0 seconds,
      // which is what AT_ONCE demands.
      if (changedAt < 0 && Picture() != before) changedAt = seconds;
      if (isDone) afterwards += frameTime;
      Step();
    }
    EXPECT_TRUE(isDone);
    return changedAt;
  }

  // Checks that all holds and locks have been released, except for those of the test itself.
  void ExpectNoHoldsLeft() {
    // The one remaining hold is the one ReplaceTiles took, so this check is valid only after a
    // picture has been set.
    EXPECT_EQ(LevelHolds::reshuffle.Count(), 1);
    EXPECT_FALSE(LevelHolds::unstableBoard.IsHeld() || LevelHolds::tileInput.IsHeld() ||
                 LevelHolds::hints.IsHeld());
    EXPECT_FALSE(Match3Manager::Instance()->LoseCondition()->testBlock.IsHeld());
    for (const Match3BoardPiece* piece : GetBoardPieces<Match3BoardPiece>())
      EXPECT_EQ(piece->fallLocks.Count(), 1);
  }

  // Fills the creature's tile counter as if the last tile had been collected and then runs the
  // death check. No tiles are destroyed, and a creature in the middle of an action may die later.
  void Kill() {
    CharacterDestroyTilesCondition& life = *creature->MyCharacterBehaviour()->destroyTilesCondition;
    life.tilePair.current = life.tilePair.number;
    life.TriggerOnCharacterDeathNeeded();
  }

  // Turns false once the creature's object is gone, which HeadStaysUntilNextCatchOrDeath relies
  // on.
  Ref<AbstractBaseBehaviour> creature;
  Owner test;

 private:
  // Used in both directions: ReplaceTiles looks up a letter's position, SignOf looks up the letter
  // for a tile's colour. The order must therefore match the game's colour numbers.
  static constexpr std::string_view COLORS = ".rbgyv";

  // Walks through shape and passes each sign by reference together with its cell, so that Picture
  // can overwrite it. Spaces are not visited and keep the rows apart. In "bgy vrb" the "r" belongs
  // to cell (2, 2).
  void ForEachSign(const std::function<void(char&, BoardCoord)>& visit) {
    BoardCoord cell = CORNER;
    for (char& sign : shape) {
      if (sign == ' ') {
        cell = {cell.row + 1, CORNER.col};
      } else {
        visit(sign, cell);
        ++cell.col;
      }
    }
  }

  // Special kinds are tested before colour, because the colour letter is only right for plain
  // tiles. An ingot reads as N whatever its layers, and a crate must have at most 9 layers to fit
  // into one digit.
  static char SignOf(const AbstractTile* tile) {
    if (!tile) return '.';
    if (tile->tileType == 1) return '*';
    if (tile->tileType == 9) return 'N';
    if (dynamic_cast<const OktravexTile*>(tile)) return 'O';
    if (const auto* crate = dynamic_cast<const BlockerTile*>(tile))
      return static_cast<char>('0' + crate->NumLayers());
    const char sign = COLORS[static_cast<std::size_t>(tile->tileColor)];
    // The picture tells only whether the value is above 1; values 2 and 3 look alike.
    return tile->tileValue > 1 ? static_cast<char>(std::toupper(sign)) : sign;
  }

  std::string shape;
  std::vector<Hold> holds;
};

struct ActionCase {
  const char* name;
  CreatureLevel source;
  const char *before, *after;
  // Compared with the result of Act, so -1 in both places means that the board must not change at
  // all.
  vec2 when;  // earliest and latest time of the first change, in seconds
  bool isFirst = false;
};

class CreatureActionsTest : public CreaturesTest, public ::testing::WithParamInterface<ActionCase> {};

// After its turn a creature must be idle, ready to be triggered again and free of holds, whether
// it found a target or not.
TEST_P(CreatureActionsTest, ChangesExpectedTilesOnTime) {
  const ActionCase& testCase = GetParam();
  OpenWithCreature(testCase.source, testCase.before, testCase.isFirst);
  const float changedAt = Act();
  EXPECT_EQ(Picture(), testCase.after);
  EXPECT_GE(changedAt, testCase.when.x);
  EXPECT_LE(changedAt, testCase.when.y);
  EXPECT_TRUE(creature->IsIdle());
  EXPECT_TRUE(creature->actionController->IsTriggerEnabled());
  ExpectNoHoldsLeft();
}

const vec2 AT_ONCE{0, 0}, NEVER{-1, -1};
// SPLASH_AND_QUAKE has two creatures: isFirst picks the one that recolours tiles, otherwise the
// one that takes a layer off each crate is used. In SplashMakesMatches "vbv" becomes three blues,
// which then match and vanish. In WormHitsBestColumn the second column holds two crates, 3 and 1;
// the 3 drops to 2, the 1 breaks and the violet tile goes.
INSTANTIATE_TEST_SUITE_P(
    All, CreatureActionsTest,
    ::testing::Values(
        ActionCase{"PitTakesGoalTile", PIT, "bgy vrb", "bgy v.b", AT_ONCE},
        ActionCase{"PitLeavesItsHead", PIT_WITH_HEAD, "bgy vrb", "bgy vOb", AT_ONCE},
        ActionCase{"ThiefTakesGoalTile", THIEF, "rgy vyb", ".gy vyb", AT_ONCE},
        ActionCase{"SplashTurnsVioletBlue", SPLASH_AND_QUAKE, "vgv rbv", "bgb rbb", {0.05f, 0.1f}, true},
        ActionCase{"SplashMakesMatches", SPLASH_AND_QUAKE, "vbv rgy", "... rgy", {0.05f, 0.1f}, true},
        ActionCase{"SplashWithoutTarget", SPLASH_AND_QUAKE, "rg", "rg", NEVER, true},
        ActionCase{"QuakeHitsEachBlockerOnce", SPLASH_AND_QUAKE, "1r3 N2g", ".r2 N1g", {1.1f, 1.3f}},
        ActionCase{"SowerReplacesTile", SOWER, "2g2", "2*2", {0.3f, 1.2f}},
        ActionCase{"SowerWithoutTarget", SOWER, "22", "22", NEVER},
        ActionCase{"RobotRaisesGoalTiles", ROBOT, "rgy brv", "Rgy bRv", {0.9f, 1.7f}},
        ActionCase{"RobotWithoutTarget", ROBOT, "gy", "gy", NEVER},
        ActionCase{"WormHitsBestColumn", WORM, "r3g b1y 3vr", "r2g b.y 3.r", {1.2f, 3}},
        ActionCase{"LoneWormHitsBestColumn", LONE_WORM, "g3 yN r3", "g2 yN r2", {1.2f, 3}}),
    [](const auto& testCase) { return testCase.param.name; });

// The crates leave the middle cell as the only target, so both seeds must land there. Two bombs
// are created, but just one may remain on the board.
TEST_F(CreaturesTest, SecondSeedReplacesFirstOnSameCell) {
  OpenWithCreature(SOWER, "2g2");
  // Throw the second seed while the first one is still in the air.
  dynamic_cast<SpawnAndThrowTileBehaviour&>(*creature).timeBetweenSteps = 0.1f;
  int bombs = 0;
  Match3TurnDirector::OnTileCreated.Subscribe(&test,
                                              [&](AbstractTile& tile) { bombs += tile.tileType == 1; });
  Act();
  EXPECT_EQ(Picture(), "2*2");
  EXPECT_EQ(bombs, 2);
}

// A board of crates offers these creatures nothing to take. They must still report that they are
// done, which Act checks, or the level would wait for them forever.
TEST_F(CreaturesTest, TurnEndsWithoutTarget) {
  ExpectError("NO CURRENT TILE SELECTED");
  for (const CreatureLevel source : {PIT, PIT_WITH_HEAD, THIEF}) {
    OpenWithCreature(source, "22");
    EXPECT_EQ(Act(), -1);
    EXPECT_TRUE(creature->IsIdle());
    ExpectNoHoldsLeft();
  }
}

TEST_F(CreaturesTest, BirdEatsOneIngotPerTurnThenDies) {
  // Opens the real level instead of using OpenWithCreature, because the counter of 3 has to come
  // from the level's own data before ReplaceTiles sets it to 2.
  Open(BIRD.chapter, BIRD.number);
  creature = world.Find<FerrulakBehaviour>();
  EXPECT_EQ(world.Find<FerrulakBehaviour>()->inmortalBlockersCount, 3);
  ReplaceTiles("NrN");
  EXPECT_NEAR(Act(), 1.3f, 0.15f);
  // Either ingot may be chosen, so both results are accepted.
  EXPECT_THAT(Picture(), ::testing::AnyOf(".rN", "Nr."));
  EXPECT_TRUE(creature->IsIdle());
  Act();
  EXPECT_EQ(Picture(), ".r.");
  EXPECT_TRUE(creature->IsDead());
  ExpectNoHoldsLeft();
}

TEST_F(CreaturesTest, HeadStaysUntilNextCatchOrDeath) {
  OpenWithCreature(PIT_WITH_HEAD, "r2g");
  Act();
  EXPECT_EQ(Picture(), "O2g");
  // The head left behind on the board must withstand being broken like a normal tile.
  EXPECT_FALSE(world.Find<OktravexTile>()->BreakGem(false));
  // Taken after the first catch, so the comparison at the end shows that neither the second catch
  // nor the removal of the heads adds points.
  const int score = Match3Manager::Instance()->scoreSystem->Score();

  // A creature that is killed in the middle of a catch finishes it first.
  creature->actionController->DoAction();
  Kill();
  // Counted from DoAction, the green tile is gone at 0.4 seconds while the old head is still
  // there, the head has moved to the new cell at 1.9 seconds, and both head and creature have
  // vanished at 3.9 seconds.
  StepSeconds(0.4f);
  EXPECT_EQ(Picture(), "O2.");
  EXPECT_TRUE(creature->IsActing());
  StepSeconds(1.5f);
  EXPECT_EQ(Picture(), ".2O");
  EXPECT_TRUE(creature->IsDead());
  StepSeconds(2);
  EXPECT_EQ(Picture(), ".2.");
  EXPECT_FALSE(creature);
  EXPECT_EQ(Match3Manager::Instance()->scoreSystem->Score(), score);
  ExpectNoHoldsLeft();
}

// The goal of this board wants red tiles, so a green tile that flies to the UI can only be meant
// for the creature. Once it is dead, the second tile must not start a flight.
TEST_F(CreaturesTest, DeadPitCreatureCollectsNoTiles) {
  OpenWithCreature(PIT, "g g");
  int flights = 0;
  SendSpecificTileToUI::OnSpecificTileLaunchedToUI.Subscribe(
      &test, [&](SendSpecificTileToUI&, AbstractTile&) { ++flights; });
  player->Board().At(1, 1)->Tile()->Destroy();
  Step(2);
  ASSERT_EQ(flights, 1);
  Kill();
  Step();
  player->Board().At(2, 1)->Tile()->Destroy();
  StepSeconds(1);
  EXPECT_EQ(flights, 1);
}

TEST_F(CreaturesTest, LastTileIsCountedBeforePanelHides) {
  OpenWithCreature(PIT, "g");
  const UICounterPanel& panel = *creature->uiCounterPanel;
  DestroyTilesPair& life = creature->MyCharacterBehaviour()->destroyTilesCondition->tilePair;
  life.current = life.number - 1;
  // Writing to the pair directly does not go through the panel, so the panel is told separately.
  // It then starts one tile short of its total of 18.
  creature->uiCounterPanel->SetCurrentDestroyTiles(life.current);
  player->Board().At(CORNER)->Tile()->Destroy();
  // Stops at the first frame in which the panel fades; by then its text must already show the full
  // count.
  ASSERT_TRUE(StepUntil([&] { return panel.group->alpha < 1; }));
  EXPECT_EQ(panel.score->text, "18/18");
}

// Ysmerai is the first character in both levels, hence isFirst. A full tile counter must leave her
// idle.
TEST_F(CreaturesTest, YsmeraiDoesNotDie) {
  for (const CreatureLevel source : {WRECKER, BIRD}) {
    OpenWithCreature(source, "r", true);
    Kill();
    EXPECT_TRUE(creature->IsIdle());
  }
}

TEST_F(CreaturesTest, CellStaysClosedAfterItsTileIsStolen) {
  // The number is roughly when the cell reopens. For the thief the lock is checked at 0.35 and 0.7
  // seconds, for the pit creature at 1.3 and 1.65 seconds.
  for (const auto& [source, seconds] : {std::pair{THIEF, 0.5f}, {PIT, 1.45f}}) {
    OpenWithCreature(source, "r");
    const auto& fallLocks = dynamic_cast<Match3BoardPiece*>(player->Board().At(CORNER))->fallLocks;
    creature->actionController->DoAction();
    StepSeconds(seconds - 0.15f);
    // One lock belongs to the test and one to the creature, which keeps the cell closed although
    // its tile has already been taken.
    EXPECT_EQ(fallLocks.Count(), 2);
    EXPECT_FALSE(Engine().IsBoardStable());
    StepSeconds(0.35f);
    EXPECT_EQ(fallLocks.Count(), 1);
  }
}

TEST_F(CreaturesTest, DisabledCreatureReleasesAllHolds) {
  for (const CreatureLevel source : {PIT, THIEF, SOWER, ROBOT, SPLASH_AND_QUAKE, WORM}) {
    SCOPED_TRACE(source.number);
    OpenWithCreature(source, "r3 g3");
    creature->actionController->DoAction();
    // The worm's first hit comes after 1.2 seconds at the earliest, so it is interrupted later
    // than the others to catch it at work.
    StepSeconds(source.number == WORM.number ? 1.6f : 0.2f);
    // Without this check the test would prove nothing for a creature that had already finished and
    // released its holds by itself.
    ASSERT_TRUE(creature->IsActing());
    CharacterBehaviour::OnDisable(*creature->MyCharacterBehaviour());
    Step();
    ExpectNoHoldsLeft();
  }
}

TEST_F(CreaturesTest, BoardShrinksAfterTentacleHasSunk) {
  const auto pit = LevelDataController::GetCoreMemory(GameLevels::Active(), PIT.chapter, PIT.number - 1)
                       ->puzzle.front()
                       .characters;
  // This level has a board that shrinks, so the pit creature is moved into it.
  Open("Drennos", 30, [&](Level& level) { level.puzzle.front().characters = pit; });
  creature = world.Find<AbstractBaseBehaviour>();
  creature->actionController->DoAction();
  EXPECT_FALSE(DynamicBoardController::CanReduceBoard());
  // Asks for the board to shrink while the creature is acting. Cell (8, 0) must still exist when
  // the creature becomes idle and be gone by the player's next turn.
  world.Find<DynamicBoardController>()->StartAction(1);
  StepUntil([&] { return creature->IsIdle(); });
  EXPECT_TRUE(player->Board().At(8, 0));
  ASSERT_TRUE(player->WaitForTurn());
  EXPECT_FALSE(player->Board().At(8, 0));
  EXPECT_TRUE(DynamicBoardController::CanReduceBoard());
}

TEST_F(CreaturesTest, LosingLevelStopsAllCreatures) {
  for (const CreatureLevel source : {BIRD, PIT_WITH_HEAD, THIEF, SOWER, ROBOT, SPLASH_AND_QUAKE, WORM}) {
    SCOPED_TRACE(source.number);
    Open(source.chapter, source.number);
    creature = world.FindAll<AbstractBaseBehaviour>().back();
    creature->actionController->DoAction();
    StepUntil([&] { return creature->IsActing(); });
    // Loses the level in the middle of the action. The creature has to come to rest and, unlike
    // after a normal turn, its trigger must stay disabled.
    Engine().ChangeStateToLoseGame();
    StepUntil([&] { return creature->IsIdle(); });
    StepSeconds(2);
    EXPECT_FALSE(creature->actionController->IsTriggerEnabled());
    // No picture was set here, so the test holds nothing itself and these counters must be
    // entirely free.
    EXPECT_FALSE(LevelHolds::reshuffle.IsHeld() || LevelHolds::unstableBoard.IsHeld())
        << LevelHolds::Describe();
  }
}

TEST_F(CreaturesTest, WormAlternatesBetweenItsHoles) {
  OpenWithCreature(WORM, "r3 g3");
  const auto& worm = *world.Find<TunnelThroughBoardBehaviour>();
  const SceneObject& robot = *worm.Object().Child("Right/KR6");
  // Both turns run on the same worm, so the order matters: first up from row 6, ending at x = 1.5,
  // then down from row 0, ending at x = -1.5. The robot stands on the opposite side, at -0.2 and
  // then 0.2. Column 2 is chosen as it holds the crates.
  for (const auto& [direction, side] :
       {std::pair{DirectionToMoveTile::Up, 1.0f}, {DirectionToMoveTile::Down, -1.0f}}) {
    Act();
    EXPECT_EQ(worm.initialDirection, direction);
    EXPECT_EQ(worm.GetPath().front()->BoardPosition(), BoardCoord(side > 0 ? 6 : 0, 2));
    EXPECT_NEAR(worm.murKothObj->Place().Position().x, 1.5f * side, 0.05f);
    EXPECT_NEAR(robot.Place().Position().x, -0.2f * side, 0.05f);
    EXPECT_EQ(worm.murKothObj->Find<Animator>()->State(), "Idle");
  }
}

TEST_F(CreaturesTest, DiggingWormCelebratesWinAfterSurfacing) {
  OpenWithCreature(WORM, "r3 g3");
  const Animator& worm = *world.Find<TunnelThroughBoardBehaviour>()->murKothObj->Find<Animator>();
  creature->actionController->DoAction();
  // The first damaged crate shows that the worm is inside its tunnel, where a celebration would
  // not be visible.
  ASSERT_TRUE(StepUntil([&] { return Picture() != "r3 g3"; }));
  Match3Logic::OnFreeFall();
  StepSeconds(0.1f);
  EXPECT_EQ(worm.State(), "Hide");
  EXPECT_TRUE(StepUntil([&] { return worm.State() == "Win"; }));
}

TEST_F(CreaturesTest, DustAndSparksLastUntilArrival) {
  OpenWithCreature(WORM, "r3 g3");
  // Cleared before the turn starts; dust must nevertheless appear and still be flowing when the
  // first crate is hit.
  world.Find<TunnelThroughBoardBehaviour>()->tunnelParticlesPrefab = nullptr;
  creature->actionController->DoAction();
  ASSERT_TRUE(StepUntil([&] { return Picture() != "r3 g3"; }));
  const SceneObject* dust = world.FindNamed("burrow(Clone)");
  EXPECT_TRUE(dust && dust->FindInTree<ParticleSystem>()->rate > 0);

  OpenWithCreature(ROBOT, "r");
  // Slows the graphic down, so that the value demonstrably waits for its arrival and the spark is
  // still there at that moment.
  world.Find<TileValueIncrementerBehaviour>()->graphicTravelSpeed = 1;
  creature->actionController->DoAction();
  ASSERT_TRUE(StepUntil([&] { return Picture() == "R"; }));
  EXPECT_TRUE(world.FindNamed("spark(Clone)"));

  OpenWithCreature(ROBOT, "r");
  world.Find<TileValueIncrementerBehaviour>()->travelGraphicPrefab = nullptr;
  creature->actionController->DoAction();
  EXPECT_TRUE(StepUntil([&] { return Picture() == "R"; }))
      << "the value must also increase without a travelling graphic";
}

TEST_F(CreaturesTest, BentTunnelIsSplitIntoDropClusters) {
  Open(WORM.chapter, WORM.number);
  const auto at = [&](int row, int col) {
    return dynamic_cast<Match3BoardPiece*>(player->Board().At(row, col));
  };
  // The four given cells are only the corners of the tunnel; the path must also fill in (1, 2) and
  // (1, 3) between them.
  const TunnelPath path =
      CalculateAndReturnPath({at(2, 1), at(1, 1), at(1, 4), at(0, 4), DirectionToMoveTile::Up}, false);
  EXPECT_EQ(path, (TunnelPath{at(2, 1), at(1, 1), at(1, 2), at(1, 3), at(1, 4), at(0, 4)}));
  // Only stretches along the given direction form clusters. The vertical parts in columns 1 and 4
  // remain, while the cells (1, 2) and (1, 3) between the bends belong to neither.
  EXPECT_EQ(CalculateDropClusters(path, DirectionToMoveTile::Up),
            (std::vector<TunnelPath>{{at(2, 1), at(1, 1)}, {at(1, 4), at(0, 4)}}));
}

TEST_F(CreaturesTest, TunnelControllerReportsEntriesOfLayout) {
  Open(WORM.chapter, WORM.number);
  using Tunnel = TunnelThroughConfiguratorController;
  Tunnel& tunnel = *world.Find<Tunnel>();
  // A copy, because SwapLists changes the controller's lists. The two lists must differ, or the
  // swap could not be noticed.
  const Tunnel::Cells exits = tunnel.exitBoardPieces;
  ASSERT_NE(exits, tunnel.entryBoardPieces);
  Tunnel::Cells told;
  Tunnel::OnTunnelThroughBoardEntryExitPiecesSet.Subscribe(
      &test,
      [&](const Tunnel::Cells& entries, const Tunnel::Cells&, DirectionToMoveTile) { told = entries; });
  tunnel.SwapLists();
  tunnel.InitComponent();
  EXPECT_EQ(told, exits);
}

// A creature does nothing in a level whose goal is missing from its table.
TEST_F(CreaturesTest, TargetTablesCoverEveryGoal) {
  using Kinds = ClassRegistry<AbstractWinConditionSerializer>;
  Objectives all;
  // Creates one goal of each registered kind, so a newly registered kind fails this test until all
  // three tables have an entry for it.
  for (const std::string& name : Kinds::All().Names()) all.emplace_back(name, Kinds::All().Create(name));
  auto& goals = world.NewObject("Goals").Add<MultipleWinConditions>();
  GoalBuilder(goals).Build(all);
  for (const char* name : {"BirdTargets", "MagpieTargets", "PitTargets"}) {
    const auto* table = Resources::All().Find<AssetActionForWinCondition>(Format("data/creatures/{}", name));
    ASSERT_TRUE(table) << name;
    for (const AbstractWinCondition* goal : goals.GetWinConditions())
      EXPECT_TRUE(table->FindFor({goal->Info().name})) << name << ": " << goal->Info().name;
  }
}

TEST_F(CreaturesTest, ExpertModeRaisesTileCountForWormOnly) {
  // Expert mode raises the worm's count from 8 to 11, whereas the robot keeps its 6.
  for (const auto& [source, number] : {std::pair{WORM, 8 + 3}, {ROBOT, 6}}) {
    player.reset();
    // The configuration is loaded before the level is chosen and started, and the old player is
    // removed before that.
    DataConf::LoadBuiltIn()->UpdateConfiguration();
    Choose(source.chapter, source.number, BlackBoard::Expert);
    player.emplace(world, frameTime);
    player->WaitForTurn();
    EXPECT_EQ(world.Find<CollectTilesActionController>()->tilePair.number, number);
  }
  // This is static state, so it is reset to keep the built-in configuration out of later tests.
  DataConf::active = {};
}

TEST_F(CreaturesTest, CageWaitsForYsmeraiUnlessSheIsBusy) {
  Open(WRECKER.chapter, WRECKER.number);
  const auto cages = CagePanel::AllCagePanels();
  // Returns the number of locks on a covered cell right after the second hit. An unchanged number
  // means that the cage is waiting for Ysmerai, one less means that it broke at once.
  const auto hitTwice = [](CagePanel& cage) {
    for (int hit = 0; hit < 2; ++hit) cage.HitCagePanel();
    return cage.CoveredPieces().front()->fallLocks.Count();
  };
  const Ref<Match3BoardPiece> first = cages[0]->CoveredPieces().front();
  const int fallLocks = first->fallLocks.Count();
  EXPECT_EQ(hitTwice(*cages[0]), fallLocks);
  // The first cage keeps Ysmerai busy, so the second one does not wait for her. The first one
  // follows between 0.6 and 1.4 seconds after the hits.
  EXPECT_EQ(hitTwice(*cages[1]), fallLocks - 1);
  StepSeconds(0.6f);
  EXPECT_EQ(first->fallLocks.Count(), fallLocks);
  StepSeconds(0.8f);
  EXPECT_EQ(first->fallLocks.Count(), fallLocks - 1);
  // She already counts as idle here although she is still on her way back, so being idle alone
  // does not make the next cage wait.
  EXPECT_TRUE(world.Find<CageDestroyer>()->IsIdle());
  const int fallLocksOfThird = cages[2]->CoveredPieces().front()->fallLocks.Count();
  EXPECT_EQ(hitTwice(*cages[2]), fallLocksOfThird - 1)
      << "the cage must break at once while Ysmerai is returning";
  StepSeconds(1.5f);
  EXPECT_EQ(StateOf("Behind"), "Idle");
  EXPECT_EQ(StateOf("Before"), "Away");
}

TEST_F(CreaturesTest, CapsulesWaitForYsmeraiAndDelayLoss) {
  Open(BIRD.chapter, BIRD.number);
  DropperDestroyer& destroyer = *GetAvailableDropperDestroyer();
  const HoldCounter& noLosing = Match3Manager::Instance()->LoseCondition()->testBlock;
  const Hold hold(LevelHolds::unstableBoard, &test);
  // Narrows her reach, so that of the capsules in columns 2 and 6 only the near one is destroyed
  // and the far one keeps waiting.
  destroyer.xRadius = 0.1f;
  int counted = 0;
  SendSpecificTileToUI::OnSpecificTileReachedUI.Subscribe(&test, [&](auto&, auto&) { ++counted; });
  const Ref<AbstractTile> near = player->Board().At(0, 2)->Tile(), far = player->Board().At(0, 6)->Tile();
  // Moves each capsule from row 0 to row 6 of its own column by swapping it with the tile there.
  for (const Ref<AbstractTile>& drop : {near, far})
    player->Board().SwitchTiles(*drop, *player->Board().At(6, drop->Position().col)->Tile());
  StepSeconds(2);
  EXPECT_FALSE(near);
  ASSERT_TRUE(far);
  // The waiting capsule holds back the losing condition, because it could still count towards the
  // goal.
  EXPECT_EQ(noLosing.Count(), 1);
  EXPECT_EQ(counted, 1) << "only the goal must count the capsule, as the bird collects blue tiles";

  // A capsule that disappears while waiting must give its hold back too, or the level could no
  // longer be lost.
  far->RemoveAtOnce();
  StepSeconds(2);
  EXPECT_FALSE(noLosing.IsHeld());
  EXPECT_TRUE(destroyer.IsIdle());
}

TEST_F(CreaturesTest, YsmeraiStrikesWheneverCellsAwaken) {
  Open("Drennos", 27);
  // The second round checks that she has returned properly and can strike again. "Behind" and
  // "Before" take turns: while one strikes, the other is away.
  for (int time = 0; time < 2; ++time) {
    BoardExtenderController::OnPreAwakeAllExpandableBoardPieces({});
    StepSeconds(0.8f);
    EXPECT_EQ(StateOf("Behind"), "Away");
    EXPECT_EQ(StateOf("Before"), "Strike");
    StepSeconds(2);
    EXPECT_EQ(StateOf("Behind"), "Idle");
  }
}

// QUORVANE_CREATURE_GAMES sets how often each level is played.
class CreatureLevelsTest : public CreaturesTest, public ::testing::WithParamInterface<CreatureLevel> {};

// Plays with random moves and requires that each game ends in a win or a loss and leaves nothing
// behind. A game that gets stuck fails with a list of the holds.
TEST_P(CreatureLevelsTest, CanBePlayedToTheEnd) {
  const char* games = std::getenv("QUORVANE_CREATURE_GAMES");
  int turns = 0, won = 0;
  AbstractBaseBehaviour::OnActionStarted.Subscribe(&test, [&](AbstractBaseBehaviour&) { ++turns; });
  // Without the variable a single game with seed 1 is played. A value that is not a number becomes
  // 0, so no game runs and the check for turns fails.
  for (int seed = 1; seed <= (games ? std::atoi(games) : 1); ++seed) {
    SCOPED_TRACE(seed);
    // Seeded before Open, so that the setup of the board is repeatable as well.
    world.random.Seed(static_cast<std::uint64_t>(seed));
    Open(GetParam().chapter, GetParam().number);
    // Allow more moves than the level does, because random moves take longer to trigger the creature.
    ASSERT_TRUE(player->WaitForTurn());
    Match3Manager::Instance()->LoseCondition()->SetRemainingMoves(40);
    // Sometimes the player moves while a creature is still acting.
    Random pauses(static_cast<std::uint64_t>(seed));
    for (int tries = 0; tries < 500 && player->WaitForTurn(); ++tries) {
      for (int frames = pauses.Range(1, 30); frames > 0; --frames) player->Step();
      // The board may have become busy during the random pause, so the turn is checked again
      // before moving.
      if (player->IsMyTurn()) player->MakeMove();
    }
    ASSERT_THAT(player->ending, ::testing::AnyOf(LevelPlayer::WON, LevelPlayer::LOST))
        << LevelHolds::Describe();
    won += player->ending == LevelPlayer::WON;
    // The result is read before this, as it belongs to the player, and the player has to be gone
    // before the check for leftovers.
    player.reset();
    ExpectNothingLeft();
  }
  // Counted over all seeds together, so a single game without a creature turn is acceptable if
  // another one has some.
  EXPECT_GT(turns, 0);
  if (games) std::cout << won << " won, " << turns << " creature turns\n";
}

INSTANTIATE_TEST_SUITE_P(All, CreatureLevelsTest,
                         ::testing::Values(WRECKER, BIRD, PIT, WORM, PIT_WITH_HEAD, SOWER, THIEF,
                                           SPLASH_AND_QUAKE, ROBOT, LONE_WORM),
                         [](const auto& info) {
                           // Gives names such as "Drennos12". Test names must be unique, so a
                           // level may appear only once in the list.
                           return Format("{}{}", info.param.chapter, info.param.number);
                         });

}  // namespace
}  // namespace qv
