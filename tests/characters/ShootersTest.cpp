/*
 * Checks how shooting and diving characters time their actions, which animator states they enter
 * and whether they release their holds on the level. Most tests open a level, start recording
 * states and then report moves straight to the turn director, so countdowns advance without tiles
 * being swapped. Shots are triggered directly on a behaviour, action or controller, and simulated
 * time is stepped until the effects can be checked. Recorded states and event subscriptions live
 * in the fixture and are shared by its helpers.
 */
#include <set>

#include "board/Board.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "characters/actors/ThrowGraphicAtCharacterBaseBehaviourActor.h"
#include "characters/actors/named/AnimationActors.h"
#include "characters/actors/named/ZaskFighterAnimationsBaseBehaviourActor.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/director/CollectTilesActionController.h"
#include "characters/lists/Character.h"
#include "characters/lists/actions/CollectTileAction.h"
#include "characters/shooters/SceneShooters.h"
#include "characters/shooters/ShooterAnimators.h"
#include "core/pools/Poolable.h"
#include "engine/collecting/DropTile.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/animate/AnimatorGraph.h"
#include "platform/draw/Camera.h"
#include "platform/screen/Screen.h"
#include "support/SceneTest.h"

namespace qv {

namespace {

class ShootersTest : public SceneTest {
 protected:
  // Opens the final level and skips to the first move on this board.
  void OpenFinale(int board) {
    // Board 0 needs no skipping. For a higher number, each board before it is declared won and the
    // next one must offer a turn.
    Open("Vellumor", 30);
    for (int number = 0; number < board; ++number) {
      Engine().BoardWon();
      StepSeconds(2);
      // ASSERT_TRUE returns from the function it stands in, so this helper has to return void. A
      // failure ends the helper, not the test that called it.
      ASSERT_TRUE(player->WaitForTurn());
    }
  }

  // Makes moves that change nothing, and waits for everything that follows them.
  void MakeMoves(int moves, float seconds = 4) {
    for (int move = 0; move < moves; ++move) {
      // The move names the first tile and no second one, so the turn is counted while the tiles
      // stay where they are.
      Match3Manager::Instance()->match3TurnDirector->NewMove(*Tiles().front(), nullptr);
      Engine().AskForStableBoard();
      // Only the last move is followed by the full wait. MakeMoves(4, 5) steps 3 × 0.6 + 5 = 6.8 s
      // before it waits for the turn.
      StepSeconds(move + 1 < moves ? 0.6f : seconds);
    }
    player->WaitForTurn();
  }

  // Records the states that the first animator below this object enters from now on.
  void RecordStates(const SceneObject& object) {
    // States entered before the subscription are not recorded, so this must be called before the
    // moves or shots under test.
    object.FindInTree<Animator>()->onStateEntered.Subscribe(
        &listening, [this](const AnimatorState& state) { states.push_back(state.name); });
  }

  static std::vector<AbstractTile*> Tiles() { return ActiveBoardData()->GetAllTilesInBoard(); }
  static auto CountOf(std::string_view kind) {
    return std::ranges::count(Tiles(), TypeNamed(kind), &AbstractTile::tileType);
  }
  auto TimesEntered(const std::string& state) const { return std::ranges::count(states, state); }

  // Kept in order of entry and added to until a test clears it, so counts taken later in a test
  // include earlier states.
  std::vector<std::string> states;
  Owner listening;
};

}  // namespace

TEST_F(ShootersTest, ZaskDivesAndShipAlternatesHitsAndMisses) {
  OpenFinale(1);
  auto& zask = *world.Find<ZaskFighterAnimationsBaseBehaviourActor>();
  RecordStates(zask.Object());
  const auto crates = CountOf("MetalBlocker");
  // The four moves contain one complete dive: the character leaves, one crate is added and the
  // character returns.
  MakeMoves(4, 5);
  EXPECT_EQ(CountOf("MetalBlocker"), crates + 1);
  EXPECT_EQ(TimesEntered("Exit"), 1);
  EXPECT_EQ(TimesEntered("Enter"), 1);

  std::vector<bool> hits;
  ThrowGraphicAtCharacterBaseBehaviourActor::OnGraphicEndedMoving.Subscribe(
      &listening, [&](SceneObject&, SceneObject&, bool isHit) { hits.push_back(isHit); });
  auto& ship = *CollectTilesActionController::allCollectTilesActionController.at(0);
  // Three moves precede each shot, so nine more moves pass in all. The count of "Exit" must still
  // be 1 afterwards.
  for (int shot = 0; shot < 3; ++shot) {
    MakeMoves(3, 0.6f);
    ship.GetBehaviour()->ChangeStateToAction();
    StepSeconds(2.5f);
  }
  EXPECT_THAT(hits, ::testing::ElementsAre(true, false, true));
  EXPECT_EQ(TimesEntered("Hit"), 2);
  EXPECT_EQ(TimesEntered("Evade"), 1);
  EXPECT_EQ(TimesEntered("Exit"), 1) << "a shot must restart the countdown to the next dive";
}

TEST_F(ShootersTest, YsmeraiRemovesVioletAndCollectsLateScrap) {
  OpenFinale(2);
  const auto violets = [] {
    return std::ranges::count_if(Tiles(),
                                 [](auto* tile) { return tile->tileType == 0 && tile->tileColor == 5; });
  };
  // The violet tiles must survive two moves and be gone after four, which shows that the removal
  // waits for its turn.
  MakeMoves(2);
  EXPECT_GT(violets(), 0);
  MakeMoves(2, 10);
  EXPECT_EQ(violets(), 0);

  // Keeps the scrap collected below from winning the level.
  for (const GoalData& goal : Match3Manager::Instance()->WinConditions()->GetCondition())
    for (DestroyTilesPair* entry : goal.entries) entry->number = 999;
  std::vector<Ref<DropTile>> scrap;
  for (const int column : {0, 7}) {
    AbstractBoardPiece& piece = *GetBoardPiece(5, column);
    // The old tile is fetched before the spawn puts another one at this cell, and is removed only
    // afterwards.
    AbstractTile* old = piece.Tile();
    scrap.push_back(dynamic_cast<DropTile*>(
        piece.BoardRenderer()->SpawnSpecificTileAt({5, column}, TypeNamed("Portion"), 1)));
    old->RemoveAtOnce();
  }
  // Removes the tile below the scrap so that it falls from row 5, then waits at most 100 frames
  // for it to arrive.
  const auto bringDown = [&](const DropTile& drop) {
    Step();
    GetBoardPiece(6, drop.Position().col)->Tile()->RemoveAtOnce();
    for (int frames = 0; frames < 100 && !drop.HasReachedDestination(); ++frames) Step();
  };
  bringDown(*scrap[0]);
  StepSeconds(0.7f);
  EXPECT_FALSE(scrap[0]->IsGone()) << "the scrap must stay until Ysmerai takes it";
  EXPECT_FALSE(Engine().IsBoardStable());
  // The second scrap is released 0.9 s after the first has landed, while the first may still be
  // being collected. Both must be gone by the next turn.
  StepSeconds(0.2f);
  bringDown(*scrap[1]);
  ASSERT_TRUE(player->WaitForTurn());
  for (const Ref<DropTile>& drop : scrap) EXPECT_TRUE(!drop || drop->IsGone());
}

TEST_F(ShootersTest, SecondShotDestroysListedZask) {
  Open("Vellumor", 29);
  const Ref<ZaskFighterAnimator> zask = world.Find<ZaskFighterAnimator>();
  RecordStates(zask->Object());
  MakeMoves(4, 1);
  EXPECT_EQ(CountOf("MetalBlocker"), 1);
  EXPECT_EQ(TimesEntered("Enter"), 1);

  // Finishes the collecting action directly instead of gathering tiles. Input must be held 0.3 s
  // into the shot and free again three seconds later.
  const auto fire = [&] {
    world.Find<CollectTileAction>()->RaiseOnFinishAction();
    StepSeconds(0.3f);
    EXPECT_TRUE(LevelHolds::tileInput.IsHeld());
    StepSeconds(3);
    EXPECT_FALSE(LevelHolds::tileInput.IsHeld()) << LevelHolds::Describe();
  };
  fire();
  EXPECT_EQ(TimesEntered("Evade"), 1);
  fire();
  // The reference becomes false once its object is destroyed, so this shows that the second shot
  // removed the character.
  EXPECT_FALSE(zask);
}

TEST_F(ShootersTest, CascadeContinuesDuringZaskDive) {
  Open("Vellumor", 29);
  MakeMoves(3, 0.6f);
  // The fourth move starts the dive, and a single step is enough for its hold to be listed.
  Match3Manager::Instance()->match3TurnDirector->NewMove(*Tiles().front(), nullptr);
  Step();
  ASSERT_THAT(LevelHolds::Describe(), ::testing::HasSubstr("Zask"));
  EXPECT_TRUE(LevelHolds::tileInput.IsHeld() && LevelHolds::reshuffle.IsHeld());

  // Three neighbours of one colour form a match while the dive is under way.
  for (const int column : {2, 3, 4}) GetBoardPiece(1, column)->Tile()->tileColor = 2;
  const Ref<AbstractTile> matched = GetBoardPiece(1, 3)->Tile();
  Engine().AskForStableBoard();
  // After 0.4 s the matched tile must be gone with no crate on the board, so the match was
  // resolved before the dive ended.
  StepSeconds(0.4f);
  EXPECT_TRUE(!matched || matched->IsGone());
  EXPECT_EQ(CountOf("MetalBlocker"), 0) << "the crate must not have landed yet";
  ASSERT_TRUE(player->WaitForTurn());
  EXPECT_EQ(LevelHolds::Describe(), "");
}

TEST_F(ShootersTest, ZaskReappearsOffscreenBeforeFlyingIn) {
  Open("Vellumor", 29);
  const SceneObject& puppet = world.Find<ZaskFighterAnimator>()->MyAnimator()->Object();
  MakeMoves(3, 0.6f);
  Match3Manager::Instance()->match3TurnDirector->NewMove(*Tiles().front(), nullptr);
  // The puppet is visible at first, so it has to be seen hidden before its return can be awaited.
  // The position is then read on the first frame it is back.
  EXPECT_TRUE(StepUntil([&] { return !puppet.IsActive(); }));
  EXPECT_TRUE(StepUntil([&] { return puppet.IsActive(); }));
  EXPECT_LT(puppet.Place().LocalPosition().x, -5);
}

TEST_F(ShootersTest, FlightTimeDoesNotDependOnWindowSize) {
  Open("Vellumor", 29);
  const TravelNodes& way = world.Find<ZaskFighterAnimator>()->travelAnim.travelCoord;
  const vec3 target = GetBoardPiece(3, 7)->Place().Position();
  // Equal frame counts collapse into one entry, so a size of 1 means that all three windows gave
  // the same time.
  std::set<int> timesToTarget, timesToEnd;
  for (const ivec2 window : {ivec2(540, 960), ivec2(1920, 1080), ivec2(1920, 540)}) {
    Screen::Main().SetSize(window);
    Step(3);
    SceneObject& traveller = world.NewObject("Traveller");
    const Tween flight = way.Fly(traveller, target, 13, LINEAR_FLIGHT);
    const auto seenAt = [&] {
      return Match3Manager::Instance()->gameCamera->WorldToViewport(traveller.Place().Position()).x;
    };
    // Viewport x runs from 0 to 1 across the screen. The flight must start beyond the right edge
    // and end beyond the left one.
    EXPECT_GT(seenAt(), 1);
    int frames = 0;
    for (; glm::distance(traveller.Place().Position(), target) > 2; ++frames) Step();
    timesToTarget.insert(frames);
    // The counter goes on from the first loop, so this records the whole flight and not just the
    // part after the target.
    for (; flight.IsPlaying(); ++frames) Step();
    timesToEnd.insert(frames);
    EXPECT_LT(seenAt(), 0);
  }
  // The main screen is shared with other tests, so its size is set back to portrait.
  Screen::Main().SetSize({540, 960});
  EXPECT_EQ(timesToTarget.size(), 1u);
  EXPECT_EQ(timesToEnd.size(), 1u);
}

TEST_F(ShootersTest, CaptainApprovalHasACooldown) {
  OpenFinale(0);
  auto& captain = *world.Find<CaptainCastervinCoinsAnimationsBaseBehaviourActor1>();
  RecordStates(captain.Object());
  // Coins fall at 0, 0.6 and 1.2 s, and only the first may bring approval. The next round starts
  // 3.9 s after that first coin, when the cooldown is over, so the total rises to 2.
  for (const int approvals : {1, 2}) {
    StepSeconds(2.1f);
    for (int coin = 0; coin < 3; ++coin) {
      captain.HandleOnDestroyed();
      StepSeconds(0.6f);
    }
    EXPECT_EQ(TimesEntered("Approve"), approvals);
  }
}

TEST_F(ShootersTest, HulderkActionTimesOutWithoutAnimation) {
  Open("Vellumor", 7);
  auto& hulderk = *world.Find<HulderkDrinkAnimationsBaseBehaviourActor>();
  // No animation starts for this trigger, so the action has to end by its time limit, between 1.1
  // and 1.4 s.
  hulderk.launchTrigger = "Nothing";
  hulderk.DoAction();
  StepSeconds(1.1f);
  EXPECT_TRUE(hulderk.isDoingAction);
  StepSeconds(0.3f);
  EXPECT_FALSE(hulderk.isDoingAction);
}

TEST_F(ShootersTest, ZaskDiesOnFirstHitIfConfigured) {
  OpenFinale(1);
  auto& zask = *world.Find<ZaskFighterAnimationsBaseBehaviourActor>();
  zask.dieOnHit = true;
  RecordStates(zask.Object());
  CollectTilesActionController::allCollectTilesActionController.at(0)->GetBehaviour()->ChangeStateToAction();
  StepSeconds(2.5f);
  EXPECT_EQ(TimesEntered("Die"), 1);
  EXPECT_EQ(TimesEntered("Hit"), 0);
}

TEST_F(ShootersTest, InterruptedDiveReleasesAllHolds) {
  const auto dive = [&] {
    MakeMoves(3, 0.6f);
    Match3Manager::Instance()->match3TurnDirector->NewMove(*Tiles().front(), nullptr);
    Engine().AskForStableBoard();
    // Stops at the frame where the dive begins, or after 100 frames if it never does.
    for (int frames = 0; TimesEntered("Exit") == 0 && frames < 100; ++frames) Step();
    ASSERT_EQ(TimesEntered("Exit"), 1);
    StepSeconds(0.7f);
    // Clears the record so that the second dive below is again counted from zero.
    states.clear();
  };

  Open("Vellumor", 29);
  RecordStates(world.Find<ZaskFighterAnimator>()->Object());
  dive();
  Engine().ChangeStateToLoseGame();
  StepSeconds(3);
  // Only this character's holds are checked, since the lost game may keep others.
  EXPECT_THAT(LevelHolds::Describe(), ::testing::Not(::testing::HasSubstr("Zask")));
  EXPECT_EQ(StateOf("Zask"), "Hover");

  OpenFinale(1);
  RecordStates(world.Find<ZaskFighterAnimationsBaseBehaviourActor>()->Object());
  dive();
  Engine().BoardWon();
  ASSERT_TRUE(player->WaitForTurn());
  StepSeconds(2);
  // The dive began on board 1, so winning it leads to position 2. The interrupted dive must not
  // drop its crate there.
  EXPECT_EQ(Match3Manager::Instance()->ActiveBoard()->levelPosition, 2);
  EXPECT_EQ(CountOf("MetalBlocker"), 0);
  EXPECT_EQ(LevelHolds::Describe(), "");
}

TEST_F(ShootersTest, RobotAlternatesMuzzlesAndSkipsMissingTargets) {
  Open("Vellumor", 12);
  auto& robot = *world.Find<TrainingBrivoAnimator>();
  CharacterActions& list = *robot.MyCharacter()->Actions();
  RecordStates(robot.Object());
  const AbstractAction* collecting = list.CurrentAction();
  for (const char* key : {"TileToAttack", "TileToAttack", "nothing", "TileToAttack"}) {
    robot.tileKeyData = key;
    world.Find<CollectTileAction>()->SetCollectorValue(0, 999);
    list.CurrentAction()->RaiseOnFinishAction();
    StepSeconds(3);
    player->WaitForTurn();
    // Each round must return to the collecting action, including the one that finds no target.
    EXPECT_EQ(list.CurrentAction(), collecting);
  }
  // Without the idle states, only the shots remain. The third round fires nothing and does not use
  // up a muzzle: Shoot2, Shoot1, no shot, Shoot2.
  std::erase(states, "Idle");
  EXPECT_THAT(states, ::testing::ElementsAre("Shoot2", "Shoot1", "Shoot2"));
}

TEST_F(ShootersTest, FortressPoolsShotsAndFlaresAlwaysEnd) {
  OpenFinale(0);
  auto& turrets = *world.Find<ShooterController>();
  turrets.Object().Find<Animator>()->SetEnabled(false);
  turrets.currentCannonIndex = 0;
  StepSeconds(3);
  std::vector<int> muzzles;
  std::set<Poolable*> shots;
  for (int shot = 0; shot < 5; ++shot) {
    turrets.Shoot();
    muzzles.push_back(turrets.currentCannonIndex);
    for (Poolable* pooled : world.FindAll<Poolable>())
      if (pooled->Object().name.starts_with("tracer")) shots.insert(pooled);
    StepSeconds(1.5f);
  }
  // The index advances with every shot and wraps after 2, so from 0 the first shot gives 1 and the
  // third gives 0.
  EXPECT_THAT(muzzles, ::testing::ElementsAre(1, 2, 0, 1, 2));
  // Five shots use only three distinct objects, so finished ones are reused.
  EXPECT_EQ(shots.size(), 3u);

  const Ref<SceneObject> flare =
      Put(R"({"components": [{"is": "SelfMoveShotController", "speedCurve": 0}]})");
  // With a speed of 0 the flare never reaches its target, so only a time limit can end it, between
  // 0.8 and 1.2 s.
  flare->Find<SelfMoveShotController>()->StartMovingToTarget(*flare, turrets.Object(), 100);
  StepSeconds(0.8f);
  EXPECT_TRUE(flare);
  StepSeconds(0.4f);
  EXPECT_FALSE(flare);
}

}  // namespace qv
