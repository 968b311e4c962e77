/*
 * Shows small boards with chosen blockers and checks their sprites, effects and animations as
 * tiles are hit, regrown, spread or tapped. Most tests build the board with ShowWith, act on a
 * tile directly with calls such as Destroy or RegenTile, advance the clock with Step or
 * StepSeconds, and only then look at the result, since pictures follow the game state over one or
 * more frames. FrontSprite and small lambdas turn the visible state into short strings that can be
 * compared. The last two tests cover the tag that multiplies a tile's points and the reuse of a
 * cached particle effect.
 */
#include <algorithm>

#include "core/AudioEventsBroadcaster.h"
#include "effects/tags/TileIncremented.h"
#include "engine/blockers/BlockerTile.h"
#include "engine/blockers/growth/BlockersRegeneratorController.h"
#include "engine/blockers/growth/ReplicatorController.h"
#include "platform/animate/Animator.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/text/TextRenderer.h"
#include "rendering/particles/ParticleSystemManager.h"
#include "rendering/surfaces/QVBlockerGrowerRenderer_v2.h"
#include "rendering/surfaces/QVNeighbourRender.h"
#include "support/HitTest.h"
#include "ui/input/TobrinInputManager.h"

namespace qv {
namespace {

class BlockerGraphicsTest : public HitTest {
 protected:
  // Shows a board without matches that has blockers of this template in these places. Waits until everything
  // is visible.
  void ShowWith(const std::string& name, const std::vector<BoardCoord>& places, int layers = 1) {
    PlayWithoutGravity(StablePicture(4, 4), [&](SceneObject& board) {
      board.Find<Match3BoardRenderer>()->boardBackgroundOverrided =
          FindTemplate("templates/cells/background");
      for (BoardCoord place : places) Put<BlockerTile>(board, place, name).SetNumLayers(layers);
    });
    Board().Builder().SetHasToWaitToDoAppearEffect(false);
    StepSeconds(1.5);
  }
  // Looks the tile up anew on each call, so a result may differ after a tile is replaced. The cell
  // must hold a tile, and the cast throws std::bad_cast if that tile is not a blocker.
  BlockerTile& Blocker(int row, int column) { return dynamic_cast<BlockerTile&>(*Board().Tile(row, column)); }

  // Returns the path of the tile's frontmost visible sprite, without the atlas.
  static std::string FrontSprite(const AbstractTile& tile) {
    // The highest order wins, and the first one found wins a tie because the comparison is strict.
    // Sprites with an alpha of 0.9 or less are skipped, so during a fade the result is the picture
    // behind the fading one. Sprites on another layer than the tile's own are skipped too.
    const SpriteRenderer* front = nullptr;
    for (const SpriteRenderer* picture : tile.Object().FindAllInTree<SpriteRenderer>())
      if (picture->IsActiveAndEnabled() && picture->visible && picture->color.a > 0.9f &&
          picture->Object().layer == tile.Object().layer && (!front || picture->order > front->order))
        front = picture;
    // Cuts the first six characters, so the atlas prefix must have exactly that length; substr
    // throws if the path is shorter.
    return front ? front->sprite->path.substr(6) : "nothing";
  }
};

TEST_F(BlockerGraphicsTest, HitsShowEffectsAndRemainingLayers) {
  // Looks are listed from the untouched blocker to its last layer, and their number is also the
  // number of layers. QVTile_Sand therefore starts with four layers: three dunes, and then wheel_1
  // when a single layer is left.
  const std::map<std::string, std::vector<std::string>> kinds{
      {"QVTile_Metal", {"metal_3", "metal_2", "metal_1"}},
      {"QVTile_MetalGem", {"cage_3", "cage_2", "cage"}},
      {"QVTile_QuickSand", {"quicksand_3", "quicksand_2", "quicksand_1"}},
      {"QVTile_Sand", {"dune_3", "dune_2", "dune_1", "wheel_1"}},
      {"QVTile_Surprise", {"surprise_3", "surprise_2", "surprise_1"}},
      {"QVTile_Charger", {"charger_3", "charger_2", "charger_1"}},
      {"QVTile_GrowerRegenerable", {"fire_2", "fire_1"}},
      {"QVTile_BlockerGrower", {"moss_rounded"}}};
  Owner listener;
  int sounds = 0;
  AudioEventsBroadcaster::OnAudioEvent.Subscribe(&listener, [&](auto&&...) { ++sounds; });
  for (const auto& [name, looks] : kinds) {
    ShowWith(name, {{3, 0}}, static_cast<int>(looks.size()));
    BlockerTile& blocker = Blocker(3, 0);
    for (const std::string& look : looks) {
      SCOPED_TRACE(name + " as " + look);
      // Only the beginning of the path is compared, so a sprite name may go on after the listed
      // look.
      EXPECT_EQ(FrontSprite(blocker).substr(0, look.size()), look);
      // Effects of earlier hits can still be in the pool, so the count is taken again before each
      // hit and has to grow from there.
      const int effects = root->fxPool->ChildCount();
      sounds = 0;
      // Each call takes one layer, so the next round expects the next look. The last call takes
      // the last layer, after which the reference is not used again.
      blocker.Destroy();
      Step();
      EXPECT_GT(sounds, 0);
      EXPECT_GT(root->fxPool->ChildCount(), effects);
    }
  }
}

TEST_F(BlockerGraphicsTest, DuneAnnouncesAndFadesInRegrownLayer) {
  ShowWith("QVTile_Sand", {{3, 0}}, 3);
  BlockerTile& dune = Blocker(3, 0);
  // Announcing the same blocker twice must leave a single effect in the pool.
  for (int i = 0; i < 2; ++i) BlockersRegeneratorController::OnBlockerIsOneTurnToRegen(dune);
  ASSERT_EQ(root->fxPool->ChildCount(), 1);
  // Held as a Ref because the effect goes away during the test, and the later check relies on the
  // Ref turning false.
  const Ref<ParticleSystem> wind = root->fxPool->FindInTree<ParticleSystem>();
  dune.RegenTile();
  // Regrowing stops the emission at once, while the object itself may stay until its particles
  // have faded. It is expected to be gone 3.5 seconds later.
  EXPECT_EQ(wind->rate, 0);
  StepSeconds(0.5);
  dune.Destroy();
  StepSeconds(3);
  EXPECT_EQ(FrontSprite(dune), "dune_2");
  EXPECT_FALSE(wind);
  // The hit left two of three layers, so this brings back the third. FrontSprite reports dune_3
  // only once its alpha has passed 0.9, which makes the wait necessary.
  dune.RegenTile();
  StepSeconds(1.5);
  EXPECT_EQ(FrontSprite(dune), "dune_3");
}

TEST_F(BlockerGraphicsTest, CageFollowsVisibilityOfItsModel) {
  ShowWith("QVTile_MetalGem", {{3, 0}});
  // Hiding comes first, so the second round proves that the cage returns after it was hidden, not
  // just that it was there from the start.
  for (bool isShown : {false, true}) {
    Blocker(3, 0).Model()->SetActive(isShown);
    Step(2);
    EXPECT_EQ(FrontSprite(Blocker(3, 0)), isShown ? "cage" : "nothing");
  }
}

TEST_F(BlockerGraphicsTest, MossConnectsToItsNeighbours) {
  ShowWith("QVTile_BlockerGrower", {{0, 0}, {0, 1}, {1, 0}, {1, 1}});
  // Describes the sprites of tile (0, 0) in tree order: name, flips, and rotation in whole
  // degrees. The 11 characters cut off are the six of the atlas and "moss_". The remainder brings
  // angles into the range from -180 to 180, so 270 is written as -90.
  const auto quarters = [this] {
    std::string all;
    for (auto* quarter : Blocker(0, 0).Object().FindAllInTree<SpriteRenderer>())
      all += Format("{}{}{}{} ", quarter->sprite->path.substr(11), quarter->layout.flipX ? "X" : "",
                    quarter->layout.flipY ? "Y" : "",
                    std::lround(std::remainder(quarter->Place().Angles().z, 360)));
    return all;
  };
  // The entries stand for the top left, top right, bottom left and bottom right quarter. Moss lies
  // to the right, below and diagonally, so only the top left quarter is rounded and the bottom
  // right one is plain.
  EXPECT_EQ(quarters(), "rounded0 border-90 border0 normal0 ");
  // Without the diagonal neighbour, the bottom right quarter turns into an inner corner. The other
  // three do not touch that cell and stay the same.
  Blocker(1, 1).Destroy();
  Step(2);
  EXPECT_EQ(quarters(), "rounded0 border-90 border0 cornerXY0 ");
  // With nothing below, the bottom left quarter becomes a rounded end, flipped vertically, and the
  // bottom right one a straight border.
  Blocker(1, 0).Destroy();
  Step(2);
  EXPECT_EQ(quarters(), "rounded0 border-90 roundedY0 border90 ");
}

TEST_F(BlockerGraphicsTest, NewMossStartsAtItsSourceCell) {
  ShowWith("QVTile_BlockerGrower", {{0, 0}});
  const auto pieceAt = [this](BoardCoord place) {
    return dynamic_cast<Match3BoardPiece*>(Board().Data().At(place));
  };
  // This static field names the cell from which the next moss grows. It has to be set before the
  // spawn.
  ReplicatorController::lastCandidatePiece = pieceAt({0, 0});
  // Frees the cell for the moss that is spawned there next.
  Board().Tile(0, 1)->RemoveAtOnce();
  Board().Builder().SpawnSpecificTileAt({0, 1}, Blocker(0, 0).tileType, 1);
  // The field changes before the first frame of the new moss, so the moss must have taken its
  // source when it was spawned.
  ReplicatorController::lastCandidatePiece = pieceAt({3, 3});  // fire spreads at the same moment
  Step();
  const SceneObject& cushion = Blocker(0, 1).Object().FindInTree<QVNeighbourRender>()->Object();
  // The source is in row 0 and the later candidate in row 3, so a cushion that started from the
  // wrong cell would be at another height.
  EXPECT_NEAR(cushion.Place().Position().y, Blocker(0, 0).Place().Position().y, 0.1f);
}

TEST_F(BlockerGraphicsTest, MeshRenderersConnectToTheirNeighboursToo) {
  ShowWith("QVTile_BlockerGrower", {{0, 0}, {0, 1}, {1, 0}, {1, 1}});
  SceneObject& drawing = world.NewObject("Drawing", Blocker(0, 0).Model());
  auto& meshes = drawing.Add<QVMeshNeighbourRenderer>();
  // The slots are filled before the first Step and later indexed by QVNeighbourRender's corner
  // constants, so all four are needed.
  for (int slot = 0; slot < 4; ++slot)
    meshes.slotsRenderer.push_back(world.NewObject("Quarter", &drawing).Add<MeshRenderer>());
  auto& thicket = drawing.Add<QVBlockerGrowerRenderer_v2>();
  thicket.left.grow_vertex = world.NewObject("Growing", &drawing);
  thicket.center.down_vertex_Left_idle_2 = world.NewObject("Corner", &drawing);
  Step(4);
  EXPECT_TRUE(thicket.left.grow_vertex->IsActive());
  EXPECT_FALSE(thicket.center.down_vertex_Left_idle_2->IsActive());

  Blocker(1, 1).Destroy();
  StepSeconds(0.5);
  // Negative scales in x and y mirror the quarter on both axes, matching the "cornerXY" of the
  // sprite version.
  EXPECT_EQ(meshes.slotsRenderer[QVNeighbourRender::BOTTOMRIGHT]->Place().LocalScale(), vec3(-1, -1, 1));
  EXPECT_TRUE(thicket.left.grow_vertex->IsActive());
  // The growing part is still shown 0.5 seconds after the neighbour's loss, and by 1.1 seconds the
  // corner has replaced it.
  StepSeconds(0.6);
  EXPECT_FALSE(thicket.left.grow_vertex->IsActive());
  EXPECT_TRUE(thicket.center.down_vertex_Left_idle_2->IsActive());
}

TEST_F(BlockerGraphicsTest, BramblesConnectOnlyToBrambles) {
  ShowWith("QVTile_Brambles", {{0, 0}, {0, 1}, {1, 0}, {1, 1}});
  const auto links = [this](int row, int column) {
    // One sprite is the blocker itself and the others are links. The size is unsigned, so the tile
    // must have at least one sprite.
    return Blocker(row, column).Object().FindAllInTree<SpriteRenderer>().size() - 1;
  };
  // A link belongs to only one of the two tiles it joins. Tiles (0, 1) and (1, 0) each hold their
  // link to (1, 1), which itself holds none. Tile (0, 0) holds three, one of which also disappears
  // with (1, 1).
  EXPECT_EQ(Format("{} {} {} {}", links(0, 0), links(0, 1), links(1, 0), links(1, 1)), "3 1 1 0");
  Blocker(1, 1).Destroy();
  StepSeconds(1.2f);
  EXPECT_EQ(Format("{} {} {}", links(0, 0), links(0, 1), links(1, 0)), "2 0 0");
}

TEST_F(BlockerGraphicsTest, TappedParcelRattlesOnce) {
  TobrinInputManager& input = *TobrinInputManager::Instance();
  ShowWith("QVTile_Surprise", {{1, 1}, {1, 2}});
  const auto tap = [&](AbstractTile& tile) {
    const auto finger = std::make_shared<Finger>();
    finger->startObject = tile.Object();
    input.Tap(finger);
    Step(2);
  };
  const auto state = [this](int column) {
    return Blocker(1, column).Object().FindInTree<Animator>()->State();
  };
  // The second round shows that a parcel can rattle again once it has come to rest.
  for (int round = 0; round < 2; ++round) {
    tap(Blocker(1, 1));
    EXPECT_EQ(state(1), "Rattle");
    EXPECT_EQ(state(2), "Rest");
    StepSeconds(0.2f);
    // If this tap restarted the animation, the parcel would still be rattling 0.2 seconds later.
    // The check for "Rest" depends on these short waits.
    tap(Blocker(1, 1));
    StepSeconds(0.2f);
    EXPECT_EQ(state(1), "Rest") << "a tap during the rattle must be ignored";
  }
}

TEST_F(BlockerGraphicsTest, ValueTagMultipliesPointsAndDecreasesWithMoves) {
  ShowWith("", {});
  AbstractTile& tile = *Board().Tile(0, 0);
  tile.numPoints = 100;
  const Ref<TileIncremented> tag = TileIncremented::Raise(tile, 1);
  // Raising again adds to the existing tag instead of creating a second one: 1 + 1 + 2 gives a
  // value of 3, and 100 points become 300.
  EXPECT_EQ(TileIncremented::Raise(tile, 2), tag.Get());
  const auto state = [&] {
    return Format("{} {} {}", tag ? tag->counterText->text : "-", tile.tileValue, tile.numPoints);
  };
  EXPECT_EQ(state(), "x3 3 300");
  // Two moves lower the value by one: 3 to 2 gives 200 points, then 2 to 1 restores the original
  // 100 and removes the tag, which the text shows as "-".
  for (const char* expected : {"x2 2 200", "- 1 100"}) {
    logic->AskForStableBoard();
    for (int moves = 0; moves < 2; ++moves) root->match3TurnDirector->NewMove(tile, nullptr);
    Settle();
    Step(2);
    EXPECT_EQ(state(), expected);
  }
}

TEST_F(BlockerGraphicsTest, CachedEffectReusesOneCopy) {
  SceneObject& effect = world.NewObject("Puff");
  effect.SetActive(false);
  // With a rate of 0 the system emits nothing by itself, so the particles counted below come from
  // the Emit calls alone.
  effect.Add<ParticleSystem>().rate = 0;
  effect.Add<ParticleBurstQuantity>().burstQuantity = 4;
  ParticleSystemManager& manager = *ParticleSystemManager::Instance();
  // Playing an effect that was not cached must report this error, so the expectation is set up
  // before the call.
  ExpectError("without having caching it before");
  manager.Play(effect, {}, false);
  SceneObject* copy = manager.CacheParticleSystem(effect);
  EXPECT_EQ(manager.CacheParticleSystem(effect), nullptr);
  manager.Emit(effect, {{1, 0, 0}});
  manager.Emit(effect, {{2, 0, 0}}, 3);
  // Without a count, Emit uses the burst quantity of 4; the second call asks for 3, which makes 7
  // in the same copy. The copy stays at the position of the latest call.
  EXPECT_EQ(copy->Find<ParticleSystem>()->particles.size(), 7u);
  EXPECT_EQ(copy->Place().Position(), vec3(2, 0, 0));
}

}  // namespace
}  // namespace qv
