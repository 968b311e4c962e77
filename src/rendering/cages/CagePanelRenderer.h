#pragma once

#include "engine/cages/ICageDrawing.h"

namespace qv {

class Animator;
class ParticleSystem;
class SpriteRenderer;

// The drawing of a rectangular cage: a frame that stretches, and nine marks on it for ornaments and sparks.
class CagePanelRenderer : public Component, public ICageDrawing {
 public:
  static void Describe(ClassDescription& is);

  Ref<Animator> myAnimator;
  Ref<SpriteRenderer> graphicTransform;  // the frame; its sprite is as large as three cells by three
  Ref<SceneObject> cornerUpLeft, cornerUp, cornerUpRight;
  Ref<SceneObject> cornerLeft, cornerCenter, cornerRight;
  Ref<SceneObject> cornerDownLeft, cornerDown, cornerDownRight;
  // Played when it breaks.
  Ref<ParticleSystem> particleUpLeft, particleUpRight, particleDownLeft, particleDownRight;
  Ref<ParticleSystem> hitParticles;  // played all over it at each hit

  void WhenCreated() override;

  void SetDimensions(const Box& panelCollider, float horizontalSize, float verticalSize) override;
  void SetSortingOrder(int sortingOrder) override;
  void UnlinkAndEmitParticles(SceneObject& newParent) override;

  int GetSortingOrder() const;
  SceneObject& GetSpriteTransform() const;
  SceneObject& GetSpriteCenter() const { return *cornerCenter; }
  void SetTrigger(std::string_view trigger) const;
};

// The same with a mesh of wires behind the frame.
class TiledBackgroundCagePanelRenderer : public CagePanelRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SpriteRenderer> backgroundSprite;
  float backgroundInset = 0;  // it ends so far inside of the frame's edge

  void SetDimensions(const Box& panelCollider, float horizontalSize, float verticalSize) override;
  void SetSortingOrder(int sortingOrder) override;
};

// Tints and fades all sprites below it as one, for the clips of a cage.
class SpriteGroup : public Component {
 public:
  static void Describe(ClassDescription& is);

  Color GetColor() const { return color; }
  void SetColor(Color tint);

 private:
  Color color = WHITE;
};

}  // namespace qv
