#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class ParticleSystem;
class SoundSource;

// Those who live beside the way over Drennos. Their clips call them for sounds, sand and sparks.
namespace Drennos {

// The worm, which dives into the sand and comes out again by turns.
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
  bool wormInAnim = true;  // it dives next
};

// The heroine's flyer, which is heard whenever it comes into sight.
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

  // 0 is a bite.
  void LaunchTriggerEvent(int trigger);

  Ref<ParticleSystem> spark;
  Ref<SceneObject> shadow;
  std::string biteAudioEvent = "DrennosLayout_Ferrulak_bite";
};

}  // namespace Drennos

}  // namespace qv
