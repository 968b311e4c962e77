#pragma once

#include <string>
#include <vector>

#include "engine/blockers/IBlockerRenderer.h"
#include "platform/animate/Tween.h"
#include "rendering/tiles/TileSpriteRenderer.h"

namespace qv {

class Sprite;

// The drawing of a blocker. It follows the number of the blocker's layers, and lets every hit be seen and
// heard; each kind only says how that number looks.
class AbstractBlockerRenderer : public TileSpriteRenderer, public IBlockerRenderer {
 public:
  static void Describe(ClassDescription& is);

  // Names of audio events; the hit's stands in for a missing one of the last hit.
  std::string hit_AudioEvent;
  std::string destroy_AudioEvent;
  std::string regen_AudioEvent;

  void WhenCreated() override;
  void Init(AbstractTile& tile) override;

  void HitBlocker() override;
  void RegenBlocker() override;
  void SilentChangeOfLayers(int newLayers) override;

  // ---- What is seen of these, without the counting ----

  // What flies off; the layer has already been counted down.
  virtual void LoseLayerEffect() { LaunchParticle(particlesObject); }
  void WinLayerEffect() { SetGraphicToShow(); }
  // What flies off when it breaks.
  virtual void DestroyEffect() {}

 protected:
  AbstractBlockerRenderer() = default;

  // Shows the present number of layers.
  virtual void SetGraphicToShow() = 0;
  // All of its sprites appear together.
  void ExecuteAppearEffect() override;
  // Its particles begin, but for those of layers that it doesn't have.
  virtual void HasAppeared() {
    SetParticlesActive(true);
    SetGraphicToShow();
  }

  // Leaves a copy of the template here among the level's effects, for a few seconds.
  void LaunchParticle(const Ref<SceneObject>& model) const;
  // Shows the sprite for this many layers; the first is for one. Nothing changes if there is none.
  void ShowSpriteFor(int count, const std::vector<const Sprite*>& sprites);
  void Flinch();

  int layers = 0;

 private:
  // From 0, unseen, to 1, as solid as the template has them.
  void ShowPictures(float part);

  std::vector<std::pair<Ref<SpriteRenderer>, float>> pictures;  // each with its own alpha
  Tween flinch;
};

// What no hit changes.
class InmortalBlockerRenderer : public AbstractBlockerRenderer {
 public:
  static void Describe(ClassDescription& is);

  void HitBlocker() override {}
  void RegenBlocker() override {}

 protected:
  void SetGraphicToShow() override {}
};

}  // namespace qv
