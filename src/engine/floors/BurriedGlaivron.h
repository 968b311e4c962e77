#pragma once

#include "engine/floors/BurriedSymbol.h"

namespace qv {

class Animator;

// The great key of glass. Once it is dug out, it is held up in the middle of the screen before it leaves.
class BurriedGlaivron : public BurriedSymbol {
 public:
  static void Describe(ClassDescription& is);

  // ---- Set by its template ----
  Ref<SceneObject> glaivRonOrto;  // the key as it lies in the board
  Ref<SceneObject> glaivRonPers;  // and as it is held up
  Ref<SceneObject> glaivRonParticles;
  // The drawings in the board and over it; both leave at the trigger "show".
  Ref<Animator> boardAnimator;
  Ref<Animator> overBoardAnimator;
  std::string gotoUIAnimation;  // the state in which the upper one leaves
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
