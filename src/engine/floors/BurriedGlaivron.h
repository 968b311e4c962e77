#pragma once

#include "engine/floors/BurriedSymbol.h"

namespace qv {

class Animator;

// The large glass key. Once it has been dug out, it is shown in the middle of the screen before it leaves.
class BurriedGlaivron : public BurriedSymbol {
 public:
  static void Describe(ClassDescription& is);

  // ---- Set by the template ----
  Ref<SceneObject> glaivRonOrto;  // the key in the board
  Ref<SceneObject> glaivRonPers;  // the key while it is shown in the middle of the screen
  Ref<SceneObject> glaivRonParticles;
  // The animators of the visuals in the board and above it. The trigger "show" makes both of them leave.
  Ref<Animator> boardAnimator;
  Ref<Animator> overBoardAnimator;
  std::string gotoUIAnimation;  // the state of overBoardAnimator in which the key leaves
  float timeTravelToCenter = 1.5f;
  float timeInCenter = 3;
  std::string glaivRonAudioOnRelease = "Tile_GlaivronMatched";
  float delayToPlayGlaivronReleaseAudio = 2;

  void WhenCreated() override;

 protected:
  void SetSymbol() override;
  void Release() override;
  void Disable() override { ShowDrawings(false); }

 private:
  void ShowDrawings(bool on);
  Routine FlyAwayGlaivRonToUI();
};

}  // namespace qv
