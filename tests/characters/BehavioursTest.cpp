/*
 * Plays short levels with characters that act after a number of moves, and checks who acts when,
 * which tiles they hit and what is left behind. A test fills `record`, adds characters, loads a
 * board with Play and then makes moves; each action that starts puts its name into `started`. Slow
 * characters keep acting until Finish is called, which lets a test look at the queue in between.
 * Many tests end by checking that no level hold remains, since a forgotten one would block the
 * game.
 */
#include <gmock/gmock.h>

#include "characters/actors/RecolectTilesOfTypeBaseBehaviourActor.h"
#include "characters/actors/SelectingActors.h"
#include "characters/actors/ThrowingActors.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/behaviours/CharacterDestroyTilesCondition.h"
#include "characters/director/CharactersDirector.h"
#include "characters/director/CollectTilesActionController.h"
#include "characters/director/PlainActionControllers.h"
#include "characters/director/TurnActionController.h"
#include "characters/flights/AnimHelpers.h"
#include "characters/flights/GraphicFakeTiles.h"
#include "characters/helpers/BoardHelpers.h"
#include "characters/helpers/TileHelpers.h"
#include "engine/moves/PossibleMatchesController.h"
#include "engine/spawning/TileSpawnerBehavior.h"
#include "levelflow/counters/UICounterPanelConfigurator.h"
#include "platform/content/Template.h"
#include "startup/RegisterGame.h"
#include "support/PlayTest.h"

namespace qv {

namespace {

using ::testing::ElementsAre;
using Logic = BaseBehaviour::FinalLogic;

// A behaviour actor that runs until the test ends it.
class HeldStep : public AbstractBaseBehaviourActor {
 public:
  Event<> finish;

 protected:
  // The action can't end before the event is raised, so the behaviour stays busy for as long as
  // the test wants.
  Routine LogicChain() override { co_await finish; }
};

class FailingBehaviour : public BaseBehaviour {
 protected:
  // Selecting a candidate reports an error here, so the action fails as soon as it is entered.
  void EnterActionState(const FSM::Parameters&) override { SelectCandidateTile(); }
};

class BehavioursTest : public PlayTest {
 protected:
  // Tests rely on the colour counts: 5 occurs once, at (1, 1), and 1 occurs twice, at (0, 0) and
  // (1, 2).
  static constexpr const char* NO_MATCHES = "1 2 3 / 4 5 1 / 2 3 4";

  BehavioursTest() {
    RegisterGame();
    setup.eachEngine = [](SceneObject& engine) { engine.Add<PossibleMatchesController>(); };
    // Without gravity a destroyed tile leaves a visible gap, so results can be compared cell by
    // cell. Tests that need refilling clear this setting.
    setup.eachTileTemplate = [](SceneObject& tile) { tile.Find<AbstractTile>()->affectsGravity = false; };
    // Immortal characters survive the loss of their tiles, so they can act as often as a test
    // needs.
    record.isInmortal = record.selectTargetIsActive = true;
    // A mortal character dies once two tiles of colour 1 are destroyed, which on NO_MATCHES means
    // all of them.
    record.destroyTilePair = {.isByColor = true, .tileColor = 1, .number = 2};
    AbstractBaseBehaviour::OnActionStarted.Subscribe(
        &listening, [this](AbstractBaseBehaviour& one) { started.push_back(one.Object().name); });
  }

  // Adds a character with the settings in `record`. It acts each time the player has made `moves` moves. Call
  // this before the level is loaded.
  template <class Kind = BaseBehaviour, class Trigger = TurnActionController>
  Kind& Add(const std::string& name, int moves, const std::function<void(SceneObject&)>& addComponents = {},
            int board = 0) {
    SceneObject& character = world.NewObject("Character");
    // The character stays switched off until its components and their settings are complete, so
    // that none of them wakes up half configured.
    character.SetActive(false);
    auto& host = character.Add<CharacterBehaviour>();
    host.destroyTilesCondition = character.Add<CharacterDestroyTilesCondition>();
    SceneObject& object = world.NewObject(name, &character);
    auto& behaviour = object.Add<Kind>();
    object.Add<Trigger>();
    // Other kinds of trigger do not count moves, so `moves` has no effect on them.
    if (auto* trigger = object.Find<TurnActionController>()) trigger->doActionAfterTurns = moves;
    object.Add<UICounterPanelConfigurator>().disabledUiCounterPanel = true;
    if (addComponents) addComponents(object);
    character.SetActive(true);
    // The settings are taken from `record` at this point. Tests change it between calls to give
    // each character its own.
    behaviour.InitComponent(record, board);
    host.SetBoard(board);
    return behaviour;
  }
  BaseBehaviour& AddSlow(const std::string& name, int moves = 1) {
    return Add(name, moves, [](SceneObject& object) { object.Add<HeldStep>(); });
  }
  // Adds a character that throws something at the targets that `record` selects.
  BaseBehaviour& AddThrower(Logic logic, const std::function<void(SceneObject&)>& addHelper, int moves = 1) {
    return Add("Thrower", moves, [&](SceneObject& object) {
      // This actor picks the targets that the thrower aims at; the helper added last carries out
      // the final logic on arrival.
      object.Add<SelectTargetsBaseBehaviourActor>();
      auto& thrower = object.Add<ThrowFakeTileAtBaseBehaviourActor>();
      thrower.fakeTileRendererName = "templates/regulars/crate";
      thrower.onFakeTileReachesLogic = logic;
      addHelper(object);
    });
  }
  BaseBehaviour& AddDestroyer() {
    return AddThrower(Logic::DestroyTile,
                      [](SceneObject& object) { object.Add<DestroyTileAtBaseBehaviourHelper>(); });
  }

  void Finish(const BaseBehaviour& behaviour) {
    // Only characters with a HeldStep can be finished this way. The steps after the event let the
    // action end and the next one in the queue start.
    behaviour.Object().Find<HeldStep>()->finish();
    Step(5);
  }

  // Makes a move that changes nothing, and waits for everything that follows it.
  void Move(float seconds = 1.5f) {
    // No tile is swapped; the move only advances the turn counters. The board must then be
    // reported stable, as many actions wait for that.
    root->match3TurnDirector->NewMove(*Board().Data().GetAllTilesInBoard().front(), nullptr);
    logic->AskForStableBoard();
    StepSeconds(seconds);
  }

  // Returns on which of the next moves a character starts to act.
  std::vector<int> MovesWithAction(int moves) {
    std::vector<int> turns;
    for (int move = 1; move <= moves; ++move) {
      // The list is cleared before each move, so a name found in it afterwards belongs to that
      // move.
      started.clear();
      Move();
      if (!started.empty()) turns.push_back(move);
    }
    return turns;
  }

  void EndLevelAndRemoveCharacters() {
    EXPECT_EQ(LevelHolds::Describe(), "");
    // Characters are not part of the level and would otherwise act again in the next one.
    for (auto* character : world.FindAll<CharacterBehaviour>()) character->Object().Destroy();
    EndLevel();
  }

  static SpecificSenderData OfColor(int color) { return {.isByColor = true, .specificColor = color}; }

  CharacterCollectSerializer record;
  std::vector<std::string> started;
  Owner listening;
};

}  // namespace

TEST_F(BehavioursTest, CharactersActAfterConfiguredMoves) {
  const struct {
    // With every = 3 and firstWait = 2 the first action comes on move 2 + 3 = 5 and the next on 8.
    // For mostTurns 0 means no limit, for mostActions it is -1.
    int every, firstWait, mostTurns, mostActions;
    std::vector<int> turns;
  } CASES[] = {{3, 0, 0, -1, {3, 6}}, {3, 2, 0, -1, {5, 8}}, {2, 0, 2, -1, {2, 4}}, {1, 0, 0, 1, {1}}};
  for (const auto& each : CASES) {
    record.maxActionsExecutions = each.mostActions;
    Add("A", each.every, [&](SceneObject& object) {
      object.Find<TurnActionController>()->waitNturnsBeforeFirstActionInvocation = each.firstWait;
      object.Find<TurnActionController>()->repeatActionInvokeMaxTimes = each.mostTurns;
    });
    // Eight moves are made in each case, so a limit shows: with every = 2 and mostTurns = 2 the
    // actions stop after move 4, although 6 and 8 would follow.
    Play(NO_MATCHES);
    EXPECT_EQ(MovesWithAction(8), each.turns);
    EndLevelAndRemoveCharacters();
  }
}

TEST_F(BehavioursTest, PanelCountsTurnsForTurnTriggersByDefault) {
  // The second parameter only tells the compiler which trigger to use; its value is not read, so
  // null pointers will do.
  const auto countsTurns = [&]<class Trigger>(std::optional<bool> isTurnPanel, Trigger*) {
    const BaseBehaviour& owner = Add<BaseBehaviour, Trigger>("A", 3);
    auto& configurator = *owner.Object().Find<UICounterPanelConfigurator>();
    configurator.uiCounterPanelData.isTurnPanel = isTurnPanel;
    owner.actionController->SetUpCounter(configurator);
    return configurator.uiCounterPanelData.CountsTurns();
  };
  TurnActionController* const moves = nullptr;
  CollectTilesActionController* const tiles = nullptr;
  // With no value set, the kind of trigger decides: turns for a move trigger, no turns for a tile
  // collector. An explicit false wins over that.
  EXPECT_TRUE(countsTurns({}, moves));
  EXPECT_FALSE(countsTurns(false, moves));
  EXPECT_FALSE(countsTurns({}, tiles));
}

TEST_F(BehavioursTest, MoveDuringActionQueuesNextAction) {
  const BaseBehaviour& slow = AddSlow("A");
  Play(NO_MATCHES);
  Move();
  // This move falls into the running action. It must neither start a second one alongside nor be
  // lost.
  Move();
  Finish(slow);
  // The queued action does not start within the few steps of Finish, only during the next second.
  EXPECT_THAT(started, ElementsAre("A"));
  StepSeconds(1.1f);
  EXPECT_THAT(started, ElementsAre("A", "A"));
  Finish(slow);
}

TEST_F(BehavioursTest, EqualPrioritiesActTogetherUnlessExclusive) {
  std::vector<BaseBehaviour*> cast;
  // Lower numbers act first. C and D share priority 3, but C acts alone, so D has to wait for it.
  for (const auto& [name, priority, isAlone] :
       {std::tuple{"C", 3, true}, {"A", 1, false}, {"D", 3, false}, {"B", 1, false}}) {
    record.priority = priority;
    record.actsAlone = isAlone;
    cast.push_back(&AddSlow(name));
  }
  Play(NO_MATCHES);
  {
    // While the board is unstable nobody may start, although all four are due.
    const Hold unstable(LevelHolds::unstableBoard, &listening);
    Move();
    EXPECT_THAT(started, ElementsAre());
  }
  StepSeconds(1);
  Finish(*cast[1]);
  EXPECT_THAT(started, ElementsAre("A", "B"));
  // C starts only once both A and B are done; finishing A alone was not enough.
  Finish(*cast[3]);
  EXPECT_THAT(started, ElementsAre("A", "B", "C"));
  Finish(*cast[0]);
  EXPECT_THAT(started, ElementsAre("A", "B", "C", "D"));
  Finish(*cast[2]);
  EXPECT_EQ(LevelHolds::Describe(), "");
}

TEST_F(BehavioursTest, WaitingForStableBoardDoesNotDelayOthers) {
  record.priority = 2;
  BaseBehaviour& first = AddSlow("First");
  // Otherwise First would also queue an action for the second move and disturb the expected order.
  first.Object().Find<TurnActionController>()->repeatActionInvokeMaxTimes = 1;
  record.actsAlone = false;
  std::vector<BaseBehaviour*> cast;
  for (const auto& [name, priority] : {std::pair{"Patient", 0}, {"Left", 1}, {"Right", 1}}) {
    record.priority = priority;
    // Patient has the best priority but needs a stable board. While it waits, the others must be
    // able to pass it.
    record.invokeOnStableBoard = priority == 0;
    cast.push_back(&AddSlow(name, 2));
  }
  Play(NO_MATCHES);
  Move();
  {
    const Hold unstable(LevelHolds::unstableBoard, &listening);
    Move();
    EXPECT_THAT(started, ElementsAre("First"));
    Finish(first);
    // The board is still unstable here, so Left and Right start while Patient holds back.
    EXPECT_THAT(started, ElementsAre("First", "Left", "Right"));
  }
  for (BaseBehaviour* one : {cast[1], cast[2]}) Finish(*one);
  // The hold ended with the block above, so Patient can start as soon as the other two are
  // finished.
  StepSeconds(1);
  EXPECT_THAT(started, ElementsAre("First", "Left", "Right", "Patient"));
  Finish(*cast[0]);
  EXPECT_EQ(LevelHolds::Describe(), "");
}

TEST_F(BehavioursTest, ManualTriggerRunsOneActionAtATime) {
  const BaseBehaviour& asked = Add<BaseBehaviour, GenericActionController>(
      "A", 0, [](SceneObject& object) { object.Add<HeldStep>(); });
  auto& trigger = *asked.Object().Find<GenericActionController>();
  Play(NO_MATCHES);
  Move();
  EXPECT_THAT(started, ElementsAre());
  // The second request comes before the first action has ended and must be dropped, not queued: A
  // appears only once below.
  for (int asking = 0; asking < 2; ++asking) trigger.Start(trigger.DelayedManageAction());
  Step(5);
  EXPECT_TRUE(trigger.IsDoingAction());
  Finish(asked);
  EXPECT_FALSE(trigger.IsDoingAction());
  EXPECT_THAT(started, ElementsAre("A"));
  EXPECT_EQ(LevelHolds::Describe(), "");
}

TEST_F(BehavioursTest, FailedActionDoesNotBlockOthers) {
  ExpectError("There are not Actions for these Win Conditions");
  Add<FailingBehaviour>("Fails", 1);
  Add("Next", 1);
  Play(NO_MATCHES);
  Move();
  Move();
  // After each failure the turn passes on to Next, and Fails is tried again on the following move.
  // A failed action must therefore give back its place and its holds.
  EXPECT_THAT(started, ElementsAre("Fails", "Next", "Fails", "Next"));
  EXPECT_EQ(LevelHolds::Describe(), "");
}

TEST_F(BehavioursTest, DeathWaitsForActionAndCancelsQueuedTurn) {
  record.isInmortal = false;
  const BaseBehaviour& acting = AddSlow("Acts");
  const BaseBehaviour& waiting = AddSlow("Waits");
  Play(NO_MATCHES);
  Move();
  // This is the first of the two tiles of colour 1, so nobody dies yet.
  Board().Tile(0, 0)->Destroy();
  Step(3);
  EXPECT_FALSE(waiting.IsDead());
  Board().Tile(1, 2)->Destroy();
  Step(3);
  // Waits has only a queued turn and dies at once. Acts reaches the same count but has to finish
  // its action first.
  EXPECT_TRUE(waiting.IsDead());
  EXPECT_TRUE(acting.IsActing());
  Finish(acting);
  EXPECT_TRUE(acting.IsDead());
  Move();
  // Waits was due as well, but its death removed the turn from the queue.
  EXPECT_THAT(started, ElementsAre("Acts"));
  EXPECT_EQ(LevelHolds::Describe(), "");
}

TEST_F(BehavioursTest, EachBoardHasItsOwnCharacters) {
  AddSlow("First");
  Add("Second", 1, {}, 1);
  Add<BaseBehaviour, ActOnShowBoardActionController>("Greets", 0, {}, 1);
  Play(std::vector<std::string>{NO_MATCHES, NO_MATCHES});
  Move();
  // First is still acting when the board is won and is never finished by the test. Leaving the
  // board has to end its action, or its hold would remain.
  logic->BoardWon();
  Settle();
  logic->ChangeStateToCleanBoard();
  Step(5);
  logic->ChangeStateToLoadNextBoard();
  Step(5);
  // Greets acts because its board is shown, before any move is made there; Second needs the move
  // that follows.
  level->Start();
  StepSeconds(2);
  Move();
  EXPECT_THAT(started, ElementsAre("First", "Greets", "Second"));
  EXPECT_EQ(LevelHolds::Describe(), "");
}

TEST_F(BehavioursTest, LosingDuringThrowRestoresBoard) {
  record.characterSelectTarget = {.ammountOfTarget = 1, .seekTargetsData = {OfColor(5)}};
  const BaseBehaviour& thrower = AddDestroyer();
  // The very low speed and the distant start keep the fake tile in the air until the level is
  // lost.
  thrower.Object().Find<ThrowFakeTileAtBaseBehaviourActor>()->placingSpeed = 0.001f;
  thrower.Place().SetPosition({9, 9, 0});
  Play(NO_MATCHES);
  Move();
  // A target is reserved for as long as something flies towards it, so no one else can pick it.
  EXPECT_FALSE(Board().Tile(1, 1)->CanBeTarget());
  EXPECT_TRUE(world.FindNamed("Copy of crate"));
  logic->ChangeStateToLoseGame();
  StepSeconds(1);
  // The throw never lands, so the cleanup has to free the target, remove the flying copy, release
  // the reshuffle hold and switch off the trigger.
  EXPECT_TRUE(Board().Tile(1, 1)->CanBeTarget());
  EXPECT_FALSE(world.FindNamed("Copy of crate"));
  EXPECT_FALSE(LevelHolds::reshuffle.IsHeld());
  EXPECT_FALSE(thrower.actionController->IsTriggerEnabled());
}

TEST_F(BehavioursTest, SelectsTargetsAsConfigured) {
  // The zone covers row 2, columns 0 to 2.
  const FilterInZone lastRow{2, 2, 0, 2};
  // The number comes first, then three flags, the wanted tiles and the zones. When the wish can't
  // be met the selection falls back: with two tiles of colour 2 wanted in the last row but only
  // (2, 0) there, all three tiles of the row are taken. In the last case only the three tiles of
  // the possible match in row 0 go; the fourth 1, at (2, 0), stays.
  const struct {
    const char* what;
    CharactersSelectTargetSerializer options;
    const char *before, *after;
  } CASES[] = {
      {"by colour", {2, true, false, false, {OfColor(1)}}, NO_MATCHES, "_ 2 3 / 4 5 _ / 2 3 4"},
      {"in a zone", {1, false, false, false, {OfColor(2)}, {lastRow}}, NO_MATCHES, "1 2 3 / 4 5 1 / _ 3 4"},
      {"too few in the zone: takes the whole zone",
       {2, false, false, false, {OfColor(2)}, {lastRow}},
       NO_MATCHES,
       "1 2 3 / 4 5 1 / _ _ _"},
      {"too few without a zone: takes one tile anywhere",
       {2, false, false, false, {OfColor(5)}},
       NO_MATCHES,
       "1 2 3 / 4 _ 1 / 2 3 4"},
      {"no such tile: takes a normal one", {1, true, false, true, {OfColor(6)}}, "1 M / M M", "_ M / M M"},
      {"same target twice: ignores the zone",
       {2, true, false, false, {OfColor(5), OfColor(5)}, {lastRow}},
       NO_MATCHES,
       "1 2 3 / 4 _ 1 / 2 3 4"},
      {"no such tile", {2, true, false, false, {OfColor(6)}}, NO_MATCHES, NO_MATCHES},
      {"the player's next match",
       {3, true, true, false, {OfColor(1)}},
       "1 1 2 1 / 3 4 5 3 / 1 2 3 4",
       "_ _ 2 _ / 3 4 5 3 / 1 2 3 4"}};
  for (const auto& each : CASES) {
    SCOPED_TRACE(each.what);
    record.characterSelectTarget = each.options;
    // The character is added after the options are set, because it reads them when it is created.
    AddDestroyer();
    Play(each.before);
    Move();
    EXPECT_EQ(Board().Text(), BoardText(each.after));
    EndLevelAndRemoveCharacters();
  }
}

TEST_F(BehavioursTest, SpawnedTileReplacesTargetAndKeepsColor) {
  record.characterSelectTarget = {.ammountOfTarget = 1, .seekTargetsData = {OfColor(5)}};
  AddThrower(Logic::SpawnTile, [](SceneObject& object) {
    object.Add<SpawnTileAtBaseBehaviourHelper>().nameTileToSpawn = "QVTile_Bomb";
  });
  Play(NO_MATCHES);
  Move();
  // The bomb takes over colour 5 from the tile it replaces. Nine instances for nine cells show
  // that the old tile is gone.
  EXPECT_EQ(Board().Text(), BoardText("1 2 3 / 4 B5 1 / 2 3 4"));
  EXPECT_EQ(AbstractTile::AllInstantiatedTiles().size(), 9u);
}

TEST_F(BehavioursTest, TemporarilyRemovedCellReturnsWithItsTile) {
  record.characterSelectTarget = {.ammountOfTarget = 1, .seekTargetsData = {OfColor(5)}};
  record.maxActionsExecutions = 1;
  AddThrower(Logic::RemoveBoardPiece, [](SceneObject& object) {
    auto& remover = object.Add<RemovePieceAtBaseBehaviourHelper>();
    remover.areTempDisables = true;
    remover.turnsToReEnablePieces = 2;
  });
  Play(NO_MATCHES);
  // The removed cell keeps its tile, so this reference stays valid through all three moves.
  const AbstractTile& tile = *Board().Tile(1, 1);
  // The first move removes the cell, the second counts one turn, and the third completes the two
  // turns and brings it back.
  for (const bool isBack : {false, false, true}) {
    Move();
    EXPECT_EQ(Board().Piece(1, 1)->IsEmpty(), !isBack);
    EXPECT_EQ(tile.IsUserMoveable(), isBack);
  }
  EXPECT_EQ(Board().Text(), BoardText(NO_MATCHES));
}

TEST_F(BehavioursTest, SpawningMovesBelowRemovedSpawnerCell) {
  // With one cell removed the spawner must move to row 1, with two removed to row 2.
  for (const int rented : {1, 2}) {
    SCOPED_TRACE(rented);
    // With 99 moves to wait the character never acts by itself; the test calls its helper
    // directly, and only the turn count is needed from it.
    const BaseBehaviour& landlord = Add("Landlord", 99, [](SceneObject& object) {
      auto& remover = object.Add<RemovePieceAtBaseBehaviourHelper>();
      remover.areTempDisables = true;
      remover.turnsToReEnablePieces = 1;
    });
    setup.eachTileTemplate = {};
    Play("1s / 2 / 3");
    const auto isRefilled = [&](int row) {
      // Destroying the tile and waiting shows whether a new one can still reach this cell.
      Board().Tile(row, 0)->Destroy();
      StepSeconds(1.5f);
      return Board().Tile(row, 0) != nullptr;
    };
    for (int row = 0; row < rented; ++row)
      landlord.Object().Find<RemovePieceAtBaseBehaviourHelper>()->RemovePieceFromBoard(
          *Board().Piece(row, 0));
    EXPECT_TRUE(isRefilled(rented));
    Move();
    EXPECT_TRUE(isRefilled(0));
    // Once the cells are back only the top one may spawn. A spawner left further down would create
    // tiles in the middle of the column.
    EXPECT_FALSE(Board().Piece(1, 0)->IsTileSpawner() || Board().Piece(2, 0)->IsTileSpawner());
    EXPECT_EQ(TileSpawnerBehavior::allTileSpawners.size(), 1u);
    EndLevelAndRemoveCharacters();
  }
}

TEST_F(BehavioursTest, RemovingAColorKeepsAllSpawnersWorking) {
  const BaseBehaviour& collector = Add("Collector", 99, [](SceneObject& object) {
    auto& helper = object.Add<RemoveRuleFromSpawnersBaseBehaviourHelper>();
    helper.recollect = object.Add<RecolectTilesOfTypeBaseBehaviourActor>();
    helper.toRemoveFromSpawnersData = {OfColor(1)};
  });
  setup.eachTileTemplate = {};
  setup.colors = 3;
  Play("1s 2s 3s 1s");
  const auto& spawners = TileSpawnerBehavior::allTileSpawners;
  // Each colour becomes a rule of its own. The enum starts at zero, so colour 1 is passed as 0.
  const auto setSpawnRules = [&](std::size_t column, std::vector<int> colors) {
    auto& rules = spawners[column]->tileSpawnRules;
    rules.clear();
    for (int color : colors)
      rules.emplace_back(std::make_shared<TileSpawnRule>())
          ->ruleEntries.emplace_back(0, ColorSelectionMethod::ColorBased,
                                     static_cast<GenericColorType>(color - 1), false);
  };
  std::vector<RuleEntry>& anyColor = spawners[0]->tileSpawnRules.front()->ruleEntries;
  // Spawner 0 now has two entries that are not tied to colour 1, and both must survive the
  // removal.
  anyColor.emplace_back(0);
  setSpawnRules(1, {1});
  // Taking out colour 1 leaves this spawner with 2 and 3, while the next one would be left with 2
  // alone and has to switch to a random colour.
  setSpawnRules(2, {1, 2, 3});
  setSpawnRules(3, {1, 2});
  // Collecting again and again must not take away more than the first time, or a spawner could end
  // up without rules.
  for (int draw = 0; draw < 20; ++draw)
    collector.Object().Find<RecolectTilesOfTypeBaseBehaviourActor>()->OnRecollect();
  EXPECT_EQ(anyColor.size(), 2u);
  EXPECT_TRUE(spawners[3]->tileSpawnRules.front()->ruleEntries.front().randomColor)
      << "spawning a single colour would cause endless matches";
  // The two rules left in column 2 take turns, so it yields a 2 in the first round and a 3 in the
  // second. The other columns only have to be filled.
  for (int color : {2, 3}) {
    for (int column : {0, 1, 2, 3}) Board().Tile(0, column)->Destroy();
    StepSeconds(1.5f);
    for (int column : {0, 1, 2, 3}) ASSERT_TRUE(Board().Tile(0, column)) << column;
    EXPECT_EQ(Board().Tile(0, 2)->tileColor, color);
  }
}

TEST_F(BehavioursTest, BoardSettlesWithGapBelowRemovedCell) {
  const BaseBehaviour& landlord = Add("Landlord", 99, [](SceneObject& object) {
    object.Add<RemovePieceAtBaseBehaviourHelper>().turnsToReEnablePieces = 1;
  });
  setup.eachTileTemplate = {};
  Play("1 / 2");
  // The board has no spawner and its upper cell is gone, so nothing can ever fill the gap made in
  // row 1.
  landlord.Object().Find<RemovePieceAtBaseBehaviourHelper>()->RemovePieceFromBoard(*Board().Piece(0, 0));
  Board().Tile(1, 0)->Destroy();
  Match3Manager::Instance()->logic->AskForStableBoard();
  StepSeconds(2);
  EXPECT_FALSE(Board().Tile(1, 0));
  // Stability must mean that nothing can move any more, not that every cell is full; otherwise the
  // game would wait forever.
  EXPECT_TRUE(Match3Manager::Instance()->logic->IsBoardStable());
}

TEST_F(BehavioursTest, FlyingShooterReleasesInputAndFiresMidFlight) {
  record.characterSelectTarget = {.ammountOfTarget = 1, .seekTargetsData = {OfColor(4)}};
  const BaseBehaviour& pilot = Add("Pilot", 1, [](SceneObject& object) {
    object.Add<SelectTargetsBaseBehaviourActor>();
    auto& launcher = object.Add<ThrowGraphicAndMoveByBaseBehaviour>();
    launcher.graphicPrefab = FindTemplate("templates/regulars/crate");
    // One default waypoint is enough to give the flight a path.
    launcher.travelCoords.emplace_back();
    launcher.moveSpeed = 2;
    launcher.onFakeTileReachesLogic = Logic::SteppedShot;
    object.Add<SteppedShotBaseBehaviourHelper>().shotPrefab = launcher.graphicPrefab;
  });
  Play("1 2 3 / 2 5 1 / 2 3 4");
  // No time passes here, so the flight can be watched step by step from its start.
  Move(0);
  StepUntil([&] { return pilot.IsActing(); });
  EXPECT_FALSE(LevelHolds::tileInput.IsHeld());
  // The only tile of colour 4 disappears while the pilot is still acting, which shows that the
  // shot does not wait for the flight to end.
  StepUntil([&] { return !Board().Tile(2, 2); });
  EXPECT_TRUE(pilot.IsActing());
  StepUntil([&] { return pilot.IsIdle(); });
}

TEST_F(BehavioursTest, ResettingCounterCancelsQueuedTurn) {
  BaseBehaviour& first = Add("First", 2, [](SceneObject& object) {
    object.Add<HeldStep>();
    object.Add<ResetTagetUICountBaseBehaviourHelper>();
  });
  // First is added before Second, so it goes first when both are due on the second move.
  first.Object().Find<ResetTagetUICountBaseBehaviourHelper>()->targetBehaviour = Add("Second", 2);
  Play(NO_MATCHES);
  Move();
  Move();
  // First is still acting and Second is waiting in the queue. Resetting Second's counter has to
  // take back that turn too, not only the number of moves.
  first.FinalLogicChooser(Logic::ResetTargetUICounter);
  Finish(first);
  EXPECT_THAT(started, ElementsAre("First"));
  EXPECT_EQ(LevelHolds::Describe(), "");
}

TEST_F(BehavioursTest, ThiefPrefersTilesOfPossibleMatches) {
  Play("1 1 2 1 / 3 4 5 3 / 1 2 3 M");
  DestroyTilesPair red{.isByColor = true, .tileColor = 1};
  const auto lists = StealWinDestroyTiles().GetTargets({{&red}});
  // The lists go from the best choice to the widest. The first holds the three tiles that one swap
  // would match.
  EXPECT_THAT(lists[0], ElementsAre(Board().Tile(0, 0), Board().Tile(0, 1), Board().Tile(0, 3)));
  // The second list has all four tiles of colour 1, and the third every normal tile: 12 cells less
  // the blocker.
  EXPECT_EQ(lists[1].size(), 4u);
  EXPECT_EQ(lists[2].size(), 11u);
  // Without a wanted tile, spawning starts from the widest list; with one, it takes all tiles of
  // that colour and does not prefer a possible match.
  EXPECT_EQ(SpawnDefault().GetTargets({})[0], lists[2]);
  EXPECT_EQ(SpawnWinDestroyTiles().GetTargets({{&red}})[0], lists[1]);
}

TEST_F(BehavioursTest, FakeTileIsReplacedOnlyOnStableBoard) {
  Play("1 2 / 3 _");
  const Ref<SpawnerGraphicFakeTile> fake = world.NewObject("Fake").Add<SpawnerGraphicFakeTile>();
  fake->Initialize(root->BoardRenderer()->TemplateOf(1), Board().Piece(1, 1), 10, true);
  Hold unstable(LevelHolds::unstableBoard, &listening);
  StepSeconds(1);
  // The fake has arrived but may not be swapped for a real tile yet, as the board could still be
  // changing beneath it.
  EXPECT_TRUE(fake->IsReadyToDeploy());
  EXPECT_FALSE(Board().Tile(1, 1));
  unstable.Release();
  // The fake removes itself once the real tile is in place.
  StepUntil([&] { return !fake; });
  EXPECT_EQ(Board().Tile(1, 1)->tileType, 1);
}

TEST_F(BehavioursTest, TargetMarksLastUntilActionEnds) {
  const auto addSelection = [](SceneObject& object) {
    // Without a lock both characters can choose the single tile of colour 5, which gives it two
    // marks at once.
    object.Add<SelectTargetsBaseBehaviourActor>().lockTargets = false;
    object.Add<HeldStep>();
  };
  record.actsAlone = false;
  record.characterSelectTarget = {.ammountOfTarget = 1, .seekTargetsData = {OfColor(5)}};
  const BaseBehaviour& first = Add("First", 1, addSelection);
  const BaseBehaviour& second = Add("Second", 1, addSelection);
  // Onlooker never gets its turn within the test; it is only there to supply the mark effect for
  // the targets of the others.
  Add("Onlooker", 99, [](SceneObject& object) {
    object.Add<SpawnTargettingEffectBaseBehaviourHelper>().targettingEffectPrefab =
        FindTemplate("templates/regulars/mark");
  });
  Play(NO_MATCHES);
  Move();
  // Each mark is counted by its Animator below the tile, so the tile itself must not have one.
  const auto marks = [this] { return Board().Tile(1, 1)->Object().FindAllInTree<Animator>().size(); };
  EXPECT_EQ(marks(), 2u);
  Finish(first);
  // Each action removes only its own mark; the other has to stay until Second ends.
  EXPECT_EQ(marks(), 1u);
  Finish(second);
  EXPECT_EQ(marks(), 0u);
}

TEST_F(BehavioursTest, ShooterReportsHitOnTargetAtOrigin) {
  Play(NO_MATCHES);
  auto& model = world.NewObject("Model").Add<ShooterAnimator>();
  model.travelAnim.travellerTemplate = model.shootAnim.shotTemplate =
      FindTemplate("templates/regulars/crate");
  model.shootAnim.targetEffectTemplate = FindTemplate("templates/regulars/mark");
  model.InitController(nullptr);
  int hits = 0;
  // The target lies at (0, 0, 0), which must count as a real position and not as a missing one.
  model.shootAnim.DoTargetAnim({0, 0, 0}, {});
  model.travelAnim.DoTravelAnim({0, 0, 0}, [&] {
    // The shot is fired from the arrival callback, so a hit also proves that the flight was
    // completed.
    model.shootAnim.DoShootAnim({0, 3, 0}, {0, 0, 0}, [&] { ++hits; });
  });
  EXPECT_TRUE(world.FindNamed("mark(Clone)"));
  StepSeconds(3);  // long enough for a shot from outside a wide window
  EXPECT_EQ(hits, 1);
  // The mark and the flying copies have to be gone after the hit, or they would pile up with each
  // shot.
  EXPECT_FALSE(world.FindNamed("mark(Clone)"));
  EXPECT_FALSE(world.FindNamed("crate(Clone)"));
}

}  // namespace qv
