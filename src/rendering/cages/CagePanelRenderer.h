#pragma once

#include "engine/cages/ICageDrawing.h"

namespace qv {

class Animator;
class ParticleSystem;
class SpriteRenderer;

// Draws a rectangular cage: a resizable frame with nine anchor points for ornaments and particles.
class CagePanelRenderer : public Component, public ICageDrawing {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> myAnimator;
  Ref<SpriteRenderer> graphicTransform;  // the frame; its sprite covers 3 x 3 cells
  Ref<SceneObject> cornerUpLeft, cornerUp, cornerUpRight;
  Ref<SceneObject> cornerLeft, cornerCenter, cornerRight;
  Ref<SceneObject> cornerDownLeft, cornerDown, cornerDownRight;
  // Played when the cage breaks.
  Ref<ParticleSystem> particleUpLeft, particleUpRight, particleDownLeft, particleDownRight;
  Ref<ParticleSystem> hitParticles;  // played over the whole cage at each hit

  void WhenCreated() override;

  void SetDimensions(const Box& panelCollider, float horizontalSize, float verticalSize) override;
  void SetSortingOrder(int sortingOrder) override;
  void UnlinkAndEmitParticles(SceneObject& newParent) override;

  int GetSortingOrder() const;
  SceneObject& GetSpriteTransform() const;
  SceneObject& GetSpriteCenter() const { return *cornerCenter; }
  void SetTrigger(std::string_view trigger) const;
};

// Draws a rectangular cage with a wire mesh behind the frame.
class TiledBackgroundCagePanelRenderer : public CagePanelRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SpriteRenderer> backgroundSprite;
  float backgroundInset = 0;  // distance between the edge of the frame and the mesh

  void SetDimensions(const Box& panelCollider, float horizontalSize, float verticalSize) override;
  void SetSortingOrder(int sortingOrder) override;
};

// Sets the colour of all sprites on and below its object, so that a cage's animations can tint and fade them
// together.
class SpriteGroup : public Component {
 public:
  static void Describe(ClassDescription& is);

  Color GetColor() const { return color; }
  void SetColor(Color tint);

 private:
  Color color = WHITE;
};

}  // namespace qv
