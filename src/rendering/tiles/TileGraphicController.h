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

// One particle system of a tile, with its size as the tile was drawn, for whoever shrinks it for a
// while.
struct TileParticleAndScales {
  Ref<ParticleSystem> particle;
  vec3 originalScale{1, 1, 1};
};

// Draws a tile through the objects that it makes from three templates: the tile itself, what is added when a
// power tile's effect has hit it, and the burst with which it goes. The first two lie below the tile's model;
// the burst stays behind on the board for some seconds.
class TileGraphicController : public Component, public ITileGraphics {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> tileRendererPrefab;
  Ref<SceneObject> tileHitByTriggerRendererPrefab;
  Ref<SceneObject> tileDestroyRendererPrefab;

  // ---- For the tile ----
  bool AreGraphicsLoaded() const override { return areGraphicsLoaded; }
  void UpdateGraphics(int color) override;
  void SpawnHitByTriggerRenderer() override;
  void SpawnDestroyRenderer() override;
  void ClearDestroyRenderer() override { tileDestroyRendererPrefab = nullptr; }
  void DestroyTileRenderer() override;
  void HideRenderer() override { SetVisible(false); }
  void SkipAppearEffect() override;

  // ---- For effects and characters ----
  void ForceUpdateGraphics(int color) override;
  void ShowRenderer() { SetVisible(true); }
  virtual void SetVisible(bool on);
  // In place of the drawing that it has.
  void SpawnTileRenderer();
  void DestroyHitByTriggerRenderer();
  void DestroyDestroyRenderer();
  // Lets go of the drawing without destroying it: a character carries it away.
  void NullifyTileRenderer() { tileRenderer = nullptr; }

  // Each is null while there is none.
  SceneObject* TileRenderer() const { return tileRenderer.Get(); }
  SceneObject* HitByTriggerRenderer() const { return tileHitByTriggerRenderer.Get(); }
  SceneObject* DestroyRenderer() const { return tileDestroyRenderer.Get(); }
  TileSpriteRenderer* GetRendererComponent() const;
  // What stands for this tile among a level's goals.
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
