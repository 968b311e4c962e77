#pragma once

#include <array>

#include "rendering/blockers/AbstractBlockerRenderer.h"

namespace qv {

// Draws a blocker with two kinds of layers: the upper ones grow back, the rocks below them don't. Shows a
// warning one move before a layer grows back, and fades in the topmost layer.
class RegrowingRenderer : public AbstractBlockerRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<SpriteRenderer>> nonRegenSpriteRenderers;  // one per rock, lowest first
  std::vector<const Sprite*> nonRegenSprites;                // rock i randomly uses sprite i or i + 3
  // Particle templates. A planet can override them with templates of the same name in
  // templates/tiles/<planet>/quicksand.
  Ref<SceneObject> regenParticle;
  Ref<SceneObject> regenHitParticle;
  Ref<SceneObject> nonRegenHitParticle;
  Ref<SceneObject> destroyEffectParticle;
  Ref<SceneObject> readyToRegenParticle;
  Ref<SpriteRenderer> topLayerAppearRenderer;  // shows all layers; only visible while the top layer fades in
  float topLayerRegenAnimTime = 0.2f;  // seconds to keep topLayerAppearRenderer visible after fading in

  void Init(AbstractTile& tile) override;
  void WhenDestroyed() override { StopPreRegenerateEffect(); }

  void HitBlocker() override;
  void RegenBlocker() override;
  void SilentChangeOfLayers(int newLayers) override;
  void OneTurnFromRegenerating() override;
  void DestroyEffect() override { LaunchParticle(destroyEffectParticle); }
  void SetGraphicToShow() override;

 protected:
  RegrowingRenderer() = default;

  // Shows this many of the layers that can grow back. The count can be 0.
  virtual void ShowRegrowingLayers(int count) = 0;
  virtual int MaxRegrowingLayers() const = 0;
  virtual const std::string& HitAudioEvent(bool isRock) const = 0;

  int LayersRegen() const { return std::max(layers - rocks, 0); }

 private:
  void UpdateParticles();
  void ChooseRockLooks();
  Routine AnimateTopLayerRegeneration();
  void SetTopLayerAlpha(float alpha);
  void StartPreRegenerateEffect();
  void StopPreRegenerateEffect();

  int totalLayers = 0;  // initial number of layers
  int rocks = 0;        // number of rock layers at the bottom
  Ref<SceneObject> preRegenPart;
  RoutineRef topLayerFade;
};

// Draws the sand dune over a buried tile.
class QuickSandRenderer : public RegrowingRenderer {
 public:
  static void Describe(ClassDescription& is);

  // One sprite for each number of layers of sand, starting with one layer.
  std::vector<const Sprite*> sandSprites;
  std::string removeAudioEvent = "Quicksand_Remove";

  // Replaces the sprites with those from the current atlas, which a planet can override.
  void Init(AbstractTile& tile) override;

 protected:
  void ShowRegrowingLayers(int count) override;
  int MaxRegrowingLayers() const override { return static_cast<int>(sandSprites.size()); }
  const std::string& HitAudioEvent(bool) const override { return removeAudioEvent; }
};

// Draws a fire with a low or a high flame.
class QVGrowerRegenerableRenderer : public RegrowingRenderer {
 public:
  static void Describe(ClassDescription& is);

  // Flame templates. Each fire picks one at random from each list.
  std::vector<Ref<SceneObject>> LOW_Prefabs;
  std::vector<Ref<SceneObject>> HI_Prefabs;
  std::string rockHitAudioEvent = "Board_Effect_RemoveRock_Quicksand";
  std::string sandHitAudioEvent = "Board_Effect_RemoveSand_Quicksand";

  void WhenCreated() override;
  void HitBlocker() override;

 protected:
  void ShowRegrowingLayers(int count) override;
  int MaxRegrowingLayers() const override { return static_cast<int>(regenGOs.size()); }
  const std::string& HitAudioEvent(bool isRock) const override {
    return isRock ? rockHitAudioEvent : sandHitAudioEvent;
  }

 private:
  SceneObject* MakeOneOf(const std::vector<Ref<SceneObject>>& flames);

  std::array<Ref<SceneObject>, 2> regenGOs;  // the low and the high flame
};

}  // namespace qv
