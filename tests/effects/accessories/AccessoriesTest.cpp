/*
 * Checks the components that accompany tile destruction effects: shields, sounds, holograms,
 * tinted and rotated particles, and the celebration that holds back the end of a level. The
 * fixture starts a 5 by 5 board without gravity. A test then adds bare objects to the world, wires
 * their public fields by hand, lets frames pass and reads the result. Fields and callbacks are set
 * before the frames that use them.
 */
#include "core/AudioEventsBroadcaster.h"
#include "effects/accessories/HoloEffects.h"
#include "effects/accessories/PipeParticleRotationController.h"
#include "effects/accessories/ShieldEffect.h"
#include "effects/base/DestroyEffectDetector.h"
#include "effects/base/DestroyEffectSound.h"
#include "effects/base/QVParticlesColorChanger.h"
#include "effects/base/TilesTriggerListener.h"
#include "engine/flow/LastMatchEffectController.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/touch/Box.h"
#include "support/HitTest.h"

namespace qv {

namespace {

class AccessoriesTest : public HitTest {
 protected:
  AccessoriesTest() { PlayWithoutGravity(StablePicture(5, 5), {}); }

  // Creates a shield over the centre of the board.
  ShieldEffect& Shield(float cells) {
    auto& shield = world.NewObject("Shield").Add<ShieldEffect>();
    // The listener and its box sit on a child object, so a test can move the volume away without
    // moving the shield. The trigger and the size are in place before InitEffect starts the
    // shield.
    shield.shieldTrigger = world.NewObject("Reach", &shield.Object());
    shield.shieldTrigger->Add<TilesTriggerListener>();
    shield.shieldTrigger->Add<Box>().isTrigger = true;
    shield.numNeighborLayersToExplode = cells;
    shield.InitEffect(Board().Tile(2, 2), Board().Piece(2, 2)->Place().Position());
    return shield;
  }

  Owner listening;
};

}  // namespace

TEST_F(AccessoriesTest, ShieldDetectsTilesAndKeepsBoardUnstable) {
  ShieldEffect& shield = Shield(2);
  int met = 0;
  // Set before the first step, so that no entering tile is missed. A reach of 2 has to meet 9 of
  // the 25 tiles.
  shield.triggerListener->OnTileEntered = [&](AbstractTile&) { ++met; };
  Step(5);
  EXPECT_EQ(met, 9);
  EXPECT_TRUE(LevelHolds::unstableBoard.IsHeld());
  // The shield holds the board unstable, so it goes before the board is asked to settle.
  shield.Object().Destroy();
  Settle();
}

TEST_F(AccessoriesTest, TriggerReportsPiecesAndDetectors) {
  // With the centre tile gone, the volume can meet just the board piece and the detector there.
  // The reach of 0.2 keeps it off the neighbouring cells.
  Board().Tile(2, 2)->RemoveAtOnce();
  SceneObject& cell = Board().Piece(2, 2)->Object();
  if (!cell.Find<Box>()) cell.Add<Box>();
  const auto& detector = cell.Add<DestroyEffectDetector>();
  EXPECT_EQ(detector.Piece(), Board().Piece(2, 2));
  ShieldEffect& shield = Shield(0.2f);
  TilesTriggerListener& volume = *shield.triggerListener;
  std::string told;
  volume.OnBoardPieceEntered = [&](Match3BoardPiece&) { told += "["; };
  volume.OnBoardPieceExit = [&](Match3BoardPiece&) { told += "]"; };
  volume.OnDetectorEnter.Subscribe(&listening, [&](DestroyEffectDetector&) { told += "<"; });
  volume.OnDetectorStay.Subscribe(&listening, [&](DestroyEffectDetector&) {
    // A stay can be reported frame after frame, so repeats are folded into one dash and the text
    // does not depend on the number of frames.
    if (!told.ends_with("-")) told += "-";
  });
  volume.OnDetectorExit.Subscribe(&listening, [&](DestroyEffectDetector&) { told += ">"; });
  Step(5);
  // Moving the volume far off ends the overlap while both sides still exist. Both exits must
  // follow, the piece's before the detector's.
  volume.Place().SetPosition({99, 0, 0});
  Step(5);
  EXPECT_EQ(told, "[<-]>");
  shield.Object().Destroy();
}

TEST_F(AccessoriesTest, SoundsPlayOnlyForTheirOwnEffect) {
  std::string heard;
  AudioEventsBroadcaster::OnAudioEvent.Subscribe(
      &listening, [&](const std::string& name, EventOption) { heard += name; });
  auto &first = world.NewObject("First").Add<TileDestroyEffect>(),
       &second = world.NewObject("Second").Add<TileDestroyEffect>();
  first.Object().Add<DestroyEffectSound>().destroyEffectAudioEvents = {"a", "", "c"};
  second.Object().Add<DestroyEffectSound>().destroyEffectAudioEvents = {"x"};
  // The step is an index into the effect's own list: 2 gives c, 0 gives a, while 1 and 3 add
  // nothing, 3 lying past the end. The second effect then adds x, hence cax.
  for (const int step : {2, 1, 0, 3}) first.RequestSFX(step);
  second.RequestSFX(0);
  EXPECT_EQ(heard, "cax");
  first.Object().Destroy();
  second.Object().Destroy();
}

TEST_F(AccessoriesTest, HologramMatchesTileColorAndFadesWhenBroken) {
  auto& hologram = world.NewObject("Hologram").Add<HoloTriggerDestroyEffectController>();
  hologram.DestroyEffectsPrefabsArray = {world.NewObject("Red"), world.NewObject("Blue")};
  // Only the second prefab has particles, so finding a particle system in the pool shows that the
  // colour of tile (0, 1) picked this one.
  hologram.DestroyEffectsPrefabsArray[1]->Add<ParticleSystem>();
  hologram.ownerTile = Board().Tile(0, 1);
  auto& broken = world.NewObject("Broken").Add<HoloTileBreakEffectController>();
  broken.spriteToFade = broken.Object().Add<SpriteRenderer>();
  broken.timeForSpriteToFade = 0.5f;

  StepSeconds(0.1f);
  const auto* shown = root->fxPool->FindInTree<ParticleSystem>();
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->Place().Position(), Board().Tile(0, 1)->Place().Position());
  EXPECT_GT(broken.spriteToFade->color.a, 0);
  // Now 0.6 seconds have passed, more than the 0.5 given for the fade.
  StepSeconds(0.5f);
  EXPECT_EQ(broken.spriteToFade->color.a, 0);
  hologram.Object().Destroy();
}

TEST_F(AccessoriesTest, ParticlesFollowColorAndOrientationOfEffect) {
  constexpr Color SECOND{0, 0.5f, 1, 1};
  auto& effect = world.NewObject("Effect").Add<TileDestroyEffect>();
  // Colour numbers start at 1 here, so 2 selects colors[1].
  effect.destroyColor = 2;
  const auto tinterOn = [&](SceneObject& object) -> QVSpecificParticlesColorChanger& {
    auto& tinter = object.Add<QVSpecificParticlesColorChanger>();
    tinter.particles = {object.Add<ParticleSystem>()};
    tinter.colors = {Color(1, 0, 0, 1), SECOND};
    return tinter;
  };
  auto& below = tinterOn(world.NewObject("Below", &effect.Object()));
  auto& apart = tinterOn(world.NewObject("Apart"));
  // This object lies outside the effect and gets its colour through the other tinter.
  apart.brotherTinter = below;
  Step();
  EXPECT_EQ(below.particles[0]->color, SECOND);
  EXPECT_EQ(apart.particles[0]->color, SECOND);

  // Rotation reaches the particles below the effect's object. The link between tinters does not
  // pass it on, so the other angle stays 0.
  effect.Object().Add<PipeParticleRotationController>().SetVertical();
  EXPECT_EQ(below.particles[0]->angle.high, 90);
  EXPECT_EQ(apart.particles[0]->angle.high, 0);
  effect.Object().Destroy();
}

TEST_F(AccessoriesTest, LastMatchEffectDelaysLevelEnd) {
  auto& celebration = world.NewObject("Celebration").Add<LastMatchEffectController>();
  // The launched case comes first because it must leave the level running for the second one,
  // which ends it.
  for (const bool isPlaying : {true, false}) {
    celebration.launched = isPlaying;
    logic->CheckLastMatchEffectLaunched();
    Step(2);
    EXPECT_EQ(logic->IsPlaying(), isPlaying);
  }
}

}  // namespace qv
