#pragma once

#include "characters/creatures/CreatureBehaviour.h"
#include "platform/base/Hold.h"

namespace qv {

class AbstractBoardPiece;
class OktravexTentacleBehaviour;
class OktravexTile;

// Base class of the sea anemone, which lives in a pit beside the board and pulls one tile under in each
// action. During the action, the board doesn't count as stable, and it is neither reshuffled nor made
// smaller.
class PitCreature : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> tentaclePrefab;
  // ---- The tiles that make the creature flinch when they reach a counter, and the effect shown ----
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

  // Shows the splash at the tentacle if boardCamera is set, otherwise at the creature. If isDiying is true,
  // the effect outlives the tentacle.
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

// A pit creature that leaves nothing on the board after a catch.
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

// A pit creature that puts its head into the emptied cell after each catch. The head stays until the next
// catch or the creature's death. The level must list QVTile_Oktravex under "needs".
class OktravexAlternativeBehavior : public PitCreature {
 public:
  static void Describe(ClassDescription& is);
  OktravexAlternativeBehavior() : PitCreature(1.15f) {}

  vec3 spawnOffSet{0, 0, 0};  // position offset of the two effects below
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
  void FireHeadTrigger(std::string_view trigger) const;

  Ref<OktravexTile> lastHead;
};

}  // namespace qv
