#pragma once

#include "effects/base/QVDestroyEffect.h"

namespace qv {

class AbstractBoardPiece;
class Sprite;
class TriggerTile;

// Base class of the crystal-bomb effects. The bomb charges, leaves its cell, chooses its targets and sends a
// trail to each of them. If it was combined with a bomb or a line tile, it carries that tile to the target
// and sets it off there. Derived classes define the trail's path.
class AbstractQVDestroyEffect_CrystalBomb : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);

  // Raised once for each trail, with its target, or with null if none was found.
  Event<AbstractQVDestroyEffect_CrystalBomb&, AbstractTile*> OnCrystalBombDecidedTarget;

  // ---- Visuals; the bomb only charges if the first two are set ----
  Ref<SceneObject> absorbParticlesPrefab;
  Ref<SceneObject> releaseParticlesPrefab;
  Ref<SceneObject> impactParticlesPrefab;
  std::vector<Ref<SceneObject>> trailPrefabs;  // the template for colour 1 comes first
  Ref<SceneObject> targetLockPrefab;
  float vibrateTime = 0.02f;  // seconds per step of the target's shaking
  float shakeAmount = 0.05f;
  // ---- Times, in seconds ----
  float absorbTime = 0.5f;
  int trailsToLaunch = 1;
  // Seconds to wait after each trail if there are several. Trails to floors are sent without waiting.
  float timeDelaybetweenMagnets = 0;

  void WhenCreated() override;
  void WhenDestroyed() override;
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

 protected:
  AbstractQVDestroyEffect_CrystalBomb() : QVDestroyEffect("CrystalBomb") {}

  // Moves the trail to the target and hits it. The target may disappear during the flight. The caller
  // destroys `lock` and `trail`.
  virtual Routine MoveTrailAndDoLogic(Ref<AbstractTile> target, Ref<SceneObject> lock,
                                      Ref<SceneObject> trail) = 0;
  virtual Routine MoveTrailAndDoLogicForLayeredPiece(Ref<AbstractBoardPiece> target, Ref<SceneObject> lock,
                                                     Ref<SceneObject> trail) = 0;

  // ---- Arrival ----
  void DestroyLogic(AbstractTile& targetTile);
  void DestroyLogicForLayeredPiece(AbstractBoardPiece& targetPiece);
  void SpawnAndLaunchImpactEffect(vec3 target) { ShowOnBoard(impactParticlesPrefab, target); }
  // Sets off the carried tile on this piece, if there is one.
  void SpawnInitAndLaunchCombinedEffect(AbstractBoardPiece* piece, vec3 position);

  // Returns the tile's visible sprite, or null.
  static const Sprite* PictureOf(const AbstractTile& tile);

  void Abort() override;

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
  bool isCarrying = false;  // the partner isn't a crystal bomb, so it is carried to the target
  std::vector<Ref<AbstractBoardPiece>> layeredPiecesForCandidates;
  std::vector<Ref<Match3BoardPiece>> targetPieces;
  int flights = 0;
};

}  // namespace qv
