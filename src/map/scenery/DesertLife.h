#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class ParticleSystem;
class SoundSource;

// Characters beside the path on Drennos. Their clips call these methods to play sounds and particles.
namespace Drennos {

// The worm, which alternately dives into the sand and comes out again.
class MurkothWormController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EmitParticle();
  void ShowShadow() { shadow->SetActive(true); }
  void HideShadow() { shadow->SetActive(false); }

  Ref<ParticleSystem> sandParticle;
  Ref<SceneObject> shadow;
  std::string wormInAudioEvent = "DrennosLayout_Worm_in";
  std::string wormOutAudioEvent = "DrennosLayout_Worm_out";
  bool wormInAnim = true;  // true if the worm dives into the sand next, false if it comes out
};

// The heroine's speeder. Its sound plays while it is visible.
class YsmeraiSpeederController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenShown() override;
  void WhenHidden() override;

  Ref<SoundSource> audioSource;
};

// The bird that pecks at the ruins.
class FerrulakController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { shadow->SetActive(false); }

  void OnLand() { shadow->SetActive(true); }

  // Plays the effects of a bite if the trigger is 0.
  void LaunchTriggerEvent(int trigger);

  Ref<ParticleSystem> spark;
  Ref<SceneObject> shadow;
  std::string biteAudioEvent = "DrennosLayout_Ferrulak_bite";
};

}  // namespace Drennos

}  // namespace qv
