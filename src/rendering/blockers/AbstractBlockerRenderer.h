#pragma once

#include <string>
#include <vector>

#include "engine/blockers/IBlockerRenderer.h"
#include "platform/animate/Tween.h"
#include "rendering/tiles/TileSpriteRenderer.h"

namespace qv {

class Sprite;

// Base class for drawing blockers. Tracks the blocker's number of layers and plays the effects and sounds of
// hits; subclasses define what each number of layers looks like.
class AbstractBlockerRenderer : public TileSpriteRenderer, public IBlockerRenderer {
 public:
  static void Describe(ClassDescription& is);

  // Audio event names. If destroy_AudioEvent is empty, the last hit plays hit_AudioEvent.
  std::string hit_AudioEvent;
  std::string destroy_AudioEvent;
  std::string regen_AudioEvent;

  void WhenCreated() override;
  void Init(AbstractTile& tile) override;

  void HitBlocker() override;
  void RegenBlocker() override;
  void SilentChangeOfLayers(int newLayers) override;

  // ---- Visual effects only; these don't change the number of layers ----

  // Spawns the particles for a lost layer. `layers` has already been decremented.
  virtual void LoseLayerEffect() { LaunchParticle(particlesObject); }
  void WinLayerEffect() { SetGraphicToShow(); }
  // Spawns the particles for a destroyed blocker.
  virtual void DestroyEffect() {}

 protected:
  AbstractBlockerRenderer() = default;

  // Updates the graphics to the current number of layers.
  virtual void SetGraphicToShow() = 0;
  // Fades in all sprites at the same time.
  void ExecuteAppearEffect() override;
  // Called when the appear effect has finished. Starts the particles, except those of layers that the blocker
  // no longer has.
  virtual void HasAppeared() {
    SetParticlesActive(true);
    SetGraphicToShow();
  }

  // Spawns a copy of `model` at the blocker's position and destroys it after a few seconds.
  void LaunchParticle(const Ref<SceneObject>& model) const;
  // Shows the sprite for this number of layers; the first sprite is for one layer. Keeps the current sprite
  // if there is none for this number.
  void ShowSpriteFor(int count, const std::vector<const Sprite*>& sprites);
  void Flinch();

  int layers = 0;

 private:
  // Sets the opacity of all sprites, from 0 (invisible) to 1 (the opacity set in the template).
  void SetOpacity(float fraction);

  std::vector<std::pair<Ref<SpriteRenderer>, float>> pictures;  // each sprite with its original alpha
  Tween flinch;
};

// Draws an indestructible blocker, which looks the same after every hit.
class InmortalBlockerRenderer : public AbstractBlockerRenderer {
 public:
  static void Describe(ClassDescription& is);

  void HitBlocker() override {}
  void RegenBlocker() override {}

 protected:
  void SetGraphicToShow() override {}
};

}  // namespace qv
