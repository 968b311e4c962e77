#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;
class ParticleSystem;
class Renderer;

// The planet's robot, which flies over the board after a win while the remaining moves are converted into
// points. It is destroyed after a few seconds.
class WinCelebrationController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenStarted() override { Start(LeaveLater()); }

  // ---- Called by the robot's animations ----
  void EnableRender();
  void StartFire();
  void StopFire();

  Ref<Animator> myAnimator;
  std::string difficultyParameter = "WinType";  // 0 for normal difficulty, 1 for expert
  Ref<Renderer> kr6Renderer;
  Ref<ParticleSystem> fireParticle;
  std::string fireAudioEvent = "UI_FreeFall_KR6";

 private:
  Routine LeaveLater();
};

// The planet's robot that presents the goals of the level.
class ObjectivePanelAnimController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  // Called by the robot's animations.
  void EnableRender();

  Ref<Renderer> kr6Renderer;
};

}  // namespace qv
