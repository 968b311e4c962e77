#pragma once

#include <array>

#include "rendering/blockers/AbstractBlockerRenderer.h"

namespace qv {

// The drawing of a blocker with two kinds of layers: those on top grow back, the rocks below them never do.
// It warns a move before a layer returns, and lets the topmost one fade in.
class RegrowingRenderer : public AbstractBlockerRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<SpriteRenderer>> nonRegenSpriteRenderers;  // one for each rock, the lowest first
  std::vector<const Sprite*> nonRegenSprites;                // rock i looks like entry i or entry i + 3
  // Templates of particles. A planet may have its own, under the same names in
  // templates/tiles/<planet>/quicksand.
  Ref<SceneObject> regenParticle;
  Ref<SceneObject> regenHitParticle;
  Ref<SceneObject> nonRegenHitParticle;
  Ref<SceneObject> destroyEffectParticle;
  Ref<SceneObject> readyToRegenParticle;
  Ref<SpriteRenderer> topLayerAppearRenderer;  // the full stack; unseen unless it fades in
  float topLayerRegenAnimTime = 0.2f;          // seconds that it stays after that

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

  // Shows this many of the layers that grow back; perhaps none.
  virtual void ShowRegrowingLayers(int count) = 0;
  virtual int FullStack() const = 0;
  virtual const std::string& HitAudioEvent(bool isRock) const = 0;

  int LayersRegen() const { return std::max(layers - rocks, 0); }

 private:
  void UpdateParticles();
  void ChooseRockLooks();
  Routine AnimateTopLayerRegeneration();
  void SetTopLayerAlpha(float alpha);
  void StartPreRegenerateEffect();
  void StopPreRegenerateEffect();

  int totalLayers = 0;  // at the start
  int rocks = 0;        // how many of the lowest layers are rocks
  Ref<SceneObject> preRegenPart;
  RoutineRef topLayerFade;
};

// A dune over what it has buried.
class QuickSandRenderer : public RegrowingRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> sandSprites;  // for one layer of sand, two, ...
  std::string removeAudioEvent = "Quicksand_Remove";

  // Takes its sprites from the atlas in play, which a planet may fill with its own.
  void Init(AbstractTile& tile) override;

 protected:
  void ShowRegrowingLayers(int count) override;
  int FullStack() const override { return static_cast<int>(sandSprites.size()); }
  const std::string& HitAudioEvent(bool) const override { return removeAudioEvent; }
};

// A fire, low or high.
class QVGrowerRegenerableRenderer : public RegrowingRenderer {
 public:
  static void Describe(ClassDescription& is);

  // Templates of flames; each fire takes one of either list.
  std::vector<Ref<SceneObject>> LOW_Prefabs;
  std::vector<Ref<SceneObject>> HI_Prefabs;
  std::string rockHitAudioEvent = "Board_Effect_RemoveRock_Quicksand";
  std::string sandHitAudioEvent = "Board_Effect_RemoveSand_Quicksand";

  void WhenCreated() override;
  void HitBlocker() override;

 protected:
  void ShowRegrowingLayers(int count) override;
  int FullStack() const override { return static_cast<int>(regenGOs.size()); }
  const std::string& HitAudioEvent(bool isRock) const override {
    return isRock ? rockHitAudioEvent : sandHitAudioEvent;
  }

 private:
  SceneObject* MakeOneOf(const std::vector<Ref<SceneObject>>& flames);

  std::array<Ref<SceneObject>, 2> regenGOs;  // the low flame and the high one
};

}  // namespace qv
