#pragma once

#include "scene/actors/InBoardActorController.h"

namespace qv {

class Renderer;

// A worm that appears and disappears at fixed intervals, regardless of the game.
class IdleWormController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  std::string onShow = "Up", onHide = "Down";
  float idleUpTime = 5, idleDownTime = 3;

 protected:
  void InitComponent() override;

 private:
  Routine RiseAndSink();
};

// A bird that pecks at a heap of scrap. When the board expands, the heap falls apart and the bird leaves.
class IdleFerrulakController : public InBoardActorController {
 public:
  static void Describe(ClassDescription& is);

  enum class AnimationTriggers { Peck, Pluck };

  // ---- Called by the bird's animations ----

  // Does nothing unless both peckParticle and pluckParticle are set.
  void LaunchTriggerEvent(int trigger) override;
  void DisableRenderer();

  Ref<ParticleSystem> peckParticle, pluckParticle, breakScrapParticle;
  std::string peckAudioEvent;
  Ref<Animator> scrapAnimator;
  std::vector<Ref<Renderer>> renderers;

 protected:
  void Handle_OnWinGame() override;
  void HandleOnPreAwakeAllExpandableBoardPieces(const BoardExtenderController::Pieces& boardPieces) override;
};

// Small birds with particle effects for their pecking. All methods are called by their animations.
class IdlePeckersController : public AbstractIdleActorController {
 public:
  static void Describe(ClassDescription& is);

  void PlaySandParticle();
  void StopSandParticle();
  void PlaySparkParticle();
  void StopSparkParticle();
  void PlayFeathersParticle();

  Ref<ParticleSystem> sandParticle, sparkParticle, feathersParticle;
};

}  // namespace qv
