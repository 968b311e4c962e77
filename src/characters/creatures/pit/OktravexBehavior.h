#pragma once

#include "characters/creatures/CreatureBehaviour.h"
#include "platform/base/Hold.h"

namespace qv {

class AbstractBoardPiece;
class OktravexTentacleBehaviour;
class OktravexTile;

// The sea anemone, which lives in a pit beside the board and pulls one tile under with each action.
// Meanwhile the board is not stable, and neither reshuffled nor made smaller. Its two kinds follow.
class PitCreature : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> tentaclePrefab;
  // ---- The kind of tile that it flinches at when one reaches a counter, and the effect of that ----
  Ref<AbstractTile> receiverTile;
  bool isByColor = false;
  int receiverColor = 0;
  Ref<SceneObject> breakGreenTileParticlesPrefab;
  Ref<SceneObject> breakGreenTileParticlesSpawnPosition;

  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;
  void Die() override;

  bool IsBlockingShuffle() const { return noReshuffle.IsHolding(); }
  void SetIsBlockingShuffle(bool on);

  // Chooses a tile and sends the tentacle for it.
  virtual void OktravexCatch();
  void TentacleCatch(AbstractTile* tileToCatch);

 protected:
  explicit PitCreature(float deadAnimTime) : deadAnimTime(deadAnimTime) {}

  Routine LogicChain() override;
  void ExitActionState(FSM::FSMState* nextState) override;

  // At the tentacle on the board, or else where the creature is seen. What is dying outlives the tentacle.
  virtual void SpawnSplashParticles(bool boardCamera, bool isDiying) = 0;
  virtual Routine SpawnSplashParticlesDelayed(float delay, bool boardCamera);
  virtual void HandleOnTentacleEnded(OktravexTentacleBehaviour&) { SpawnSplashParticles(true, true); }
  virtual void Flinch();
  SceneObject* SplashAtTentacle(const Ref<SceneObject>& effect, bool isDiying) const;

 private:
  void SpawnTentacle();
  void HandleOnSpecificTileReachedUI(const AbstractTile& tile);
  Routine OktravexDeathAnims();

  float deadAnimTime;  // seconds
  Ref<SceneObject> tentacleInstance;
  Hold noReshuffle;
};

// The one that leaves nothing behind.
class OktravexBehavior : public PitCreature {
 public:
  static void Describe(ClassDescription& is);
  OktravexBehavior() : PitCreature(3.15f) {}

  Ref<SceneObject> splashParticlesBoardPrefab;
  Ref<SceneObject> splashParticlesEnviromentPrefab;
  Ref<SceneObject> enviromentSplashPosition;

 protected:
  void SpawnSplashParticles(bool boardCamera, bool isDiying) override;
};

// The one that puts its head into the emptied cell, until its next catch or its death. Its board "needs" the
// tile QVTile_Oktravex.
class OktravexAlternativeBehavior : public PitCreature {
 public:
  static void Describe(ClassDescription& is);
  OktravexAlternativeBehavior() : PitCreature(1.15f) {}

  vec3 spawnOffSet{0, 0, 0};  // of the two effects
  Ref<SceneObject> wavesParticlesPrefab;
  Ref<SceneObject> splashParticlesPrefab;

  void OktravexCatch() override;
  void Die() override;

  void SpawnHead(const AbstractBoardPiece& piece);
  void DestroyHead();

 protected:
  void SpawnSplashParticles(bool boardCamera, bool isDiying) override;
  Routine SpawnSplashParticlesDelayed(float delay, bool boardCamera) override;
  void HandleOnTentacleEnded(OktravexTentacleBehaviour& tentacle) override;
  void Flinch() override;

 private:
  void CueHead(std::string_view trigger) const;

  Ref<OktravexTile> lastHead;
};

}  // namespace qv
