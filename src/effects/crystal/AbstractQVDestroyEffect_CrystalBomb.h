#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

class AbstractBoardPiece;
class Sprite;
class TriggerTile;

// What all flights of a crystal bomb have in common: it charges, leaves its cell, takes aim and sends one
// flyer to each target. Put together with a bomb or a line tile, it takes that along and sets it off there.
// The way of the flyer is up to the derived classes.
class AbstractQVDestroyEffect_CrystalBomb : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  // Once for each flyer; without a tile if nothing was found.
  Event<AbstractQVDestroyEffect_CrystalBomb&, AbstractTile*> OnCrystalBombDecidedTarget;

  // ---- Looks; it charges only with both of the first two ----
  Ref<SceneObject> absorbParticlesPrefab;
  Ref<SceneObject> releaseParticlesPrefab;
  Ref<SceneObject> impactParticlesPrefab;
  std::vector<Ref<SceneObject>> trailPrefabs;  // the flyers; the first one is for colour 1
  Ref<SceneObject> targetLockPrefab;
  float vibrateTime = 0.02f;  // of the target
  float shakeAmount = 0.05f;
  // ---- Times, in seconds ----
  float absorbTime = 0.5f;
  int trailsToLaunch = 1;
  float timeDelaybetweenMagnets = 0;  // after each flyer of several, unless it is for a floor

  void WhenCreated() override;
  void WhenDestroyed() override;
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 protected:
  AbstractQVDestroyEffect_CrystalBomb() : QVDestroyEffect("CrystalBomb") {}

  // One flight, with all that happens at its end. The target may go meanwhile; sights and flyer are taken
  // away afterwards.
  virtual Routine MoveTrailAndDoLogic(Ref<AbstractTile> target, Ref<SceneObject> lock,
                                      Ref<SceneObject> trail) = 0;
  virtual Routine MoveTrailAndDoLogicForLayeredPiece(Ref<AbstractBoardPiece> target, Ref<SceneObject> lock,
                                                     Ref<SceneObject> trail) = 0;

  // ---- The arrival ----
  void DestroyLogic(AbstractTile& targetTile);
  void DestroyLogicForLayeredPiece(AbstractBoardPiece& targetPiece);
  void SpawnAndLaunchImpactEffect(vec3 target) { ShowOnBoard(impactParticlesPrefab, target); }
  // Sets off the tile that it carries, if it has one, on this piece.
  void SpawnInitAndLaunchCombinedEffect(AbstractBoardPiece* piece, vec3 position);

  // What the player sees of a tile, or null.
  static const Sprite* PictureOf(const AbstractTile& tile);

  void BreakOff() override;

 private:
  Routine LogicChain();
  void LeaveBoard();
  void LaunchAtTile(AbstractTile& targetTile);
  void LaunchAtPiece(const AbstractTile* searchedTile);
  Routine CountFlight(Routine flight, Ref<SceneObject> lock, Ref<SceneObject> trail);
  Ref<SceneObject> SpawnTargetLockedGraphic(SceneObject& target);
  SceneObject& SpawnTrailAndPositionIt();
  void HandleOnTargettingPiecesAndNotTiles(const std::vector<AbstractBoardPiece*>& pieces,
                                           AbstractTile& bomb);

  Ref<TriggerTile> theOtherTile;
  bool isCarrying = false;  // the other tile, which is no crystal
  std::vector<Ref<AbstractBoardPiece>> layeredPiecesForCandidates;
  std::vector<Ref<Match3BoardPiece>> targetPieces;
  int flights = 0;
};

}  // namespace qv
