#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;
class ParticleSystem;
class Renderer;

// The planet's robot, who flies over the won board while the last moves turn into points, and then is gone.
class WinCelebrationController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenStarted() override { Start(LeaveLater()); }

  // ---- For its clips ----
  void EnableRender();
  void StartFire();
  void StopFire();

  Ref<Animator> myAnimator;
  std::string difficultyParameter = "WinType";  // 0 for an ordinary win, 1 for an expert's
  Ref<Renderer> kr6Renderer;
  Ref<ParticleSystem> fireParticle;
  std::string fireAudioEvent = "UI_FreeFall_KR6";

 private:
  Routine LeaveLater();
};

// The same robot, as it brings in the level's goals.
class ObjectivePanelAnimController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  // For its clips.
  void EnableRender();

  Ref<Renderer> kr6Renderer;
};

}  // namespace qv
