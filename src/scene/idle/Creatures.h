#pragma once

#include "scene/actors/InBoardActorController.h"

namespace qv {

class Renderer;

// A worm that comes up and goes down again, whatever happens.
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

// The bird that pecks at a heap of scrap until the board grows and the heap falls apart.
class IdleFerrulakController : public InBoardActorController {
 public:
  static void Describe(ClassDescription& is);

  enum class AnimationTriggers { Peck, Pluck };

  // ---- For its clips ----
  // Only with both of its particle systems.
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

// Small birds, and what flies when they peck. All of this is for their clips.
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
