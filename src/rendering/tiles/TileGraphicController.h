#pragma once

#include <vector>

#include "board/ITileGraphics.h"
#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class ParticleSystem;
class Sprite;
class TileSpriteRenderer;

// A particle system of a tile and its original scale, which effects need to restore after shrinking it.
struct TileParticleAndScales {
  Ref<ParticleSystem> particle;
  vec3 originalScale{1, 1, 1};
};

// Creates the graphics of a tile from three templates: the tile itself, an overlay for when it is hit by a
// power tile, and a particle burst for when it is destroyed. The first two are children of the tile's model.
// The burst stays on the board for a few seconds.
class TileGraphicController : public Component, public ITileGraphics {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> tileRendererPrefab;
  Ref<SceneObject> tileHitByTriggerRendererPrefab;
  Ref<SceneObject> tileDestroyRendererPrefab;

  // ---- Called by the tile ----
  bool AreGraphicsLoaded() const override { return areGraphicsLoaded; }
  void UpdateGraphics(int color) override;
  void SpawnHitByTriggerRenderer() override;
  void SpawnDestroyRenderer() override;
  void ClearDestroyRenderer() override { tileDestroyRendererPrefab = nullptr; }
  void DestroyTileRenderer() override;
  void HideRenderer() override { SetVisible(false); }
  void SkipAppearEffect() override;

  // ---- Called by effects and characters ----
  void ForceUpdateGraphics(int color) override;
  void ShowRenderer() { SetVisible(true); }
  virtual void SetVisible(bool on);
  // Creates the tile renderer, replacing the existing one.
  void SpawnTileRenderer();
  void DestroyHitByTriggerRenderer();
  void DestroyDestroyRenderer();
  // Releases the tile renderer without destroying it, so that a character can carry it away.
  void NullifyTileRenderer() { tileRenderer = nullptr; }

  // These functions return null if the object doesn't exist.
  SceneObject* TileRenderer() const { return tileRenderer.Get(); }
  SceneObject* HitByTriggerRenderer() const { return tileHitByTriggerRenderer.Get(); }
  SceneObject* DestroyRenderer() const { return tileDestroyRenderer.Get(); }
  TileSpriteRenderer* GetRendererComponent() const;
  // Returns the sprite that represents this tile in the list of goals.
  const Sprite* TargetThumbnail() const { return targetThumbnail; }
  const std::vector<TileParticleAndScales>& GetTileParticlesAndScales() const {
    return tileParticlesAndScales;
  }

 private:
  AbstractTile& Tile() const;
  SceneObject& Spawn(const SceneObject& model, SceneObject* parent) const;
  void FindTileParticlesAndScale();

  bool areGraphicsLoaded = false;
  Ref<SceneObject> tileRenderer;
  Ref<SceneObject> tileHitByTriggerRenderer;
  Ref<SceneObject> tileDestroyRenderer;
  const Sprite* targetThumbnail = nullptr;
  std::vector<TileParticleAndScales> tileParticlesAndScales;
};

}  // namespace qv
