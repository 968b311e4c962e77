#pragma once

#include <string>
#include <vector>

#include "platform/animate/Tween.h"
#include "rendering/cells/PieceRenderer.h"

namespace qv {

class AbstractTile;
class Sprite;
class SpriteRenderer;

// Shows how many layers lie on a floor, and lets each that goes be seen and heard.
class LayeredBoardPieceRenderer : public PieceSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> sprites;  // for one layer, two...; the last also serves for more
  Ref<SceneObject> hitEffect;
  // The last layer shrinks away.
  bool lastLayerHasAnim = false;
  float lastLayerAnimDuration = 0.25f;
  Easing lastLayerAnimCurve = LINEAR;
  std::string hitLayerAudioEvent = "Board_HoloTileHit";
  std::string breakAudioEvent = "Board_HoloTileBreak";

  void WhenCreated() override;

  // The index is one less than the layers.
  void SetLayer(int layerIndex);
  void DisableAllLayers();

 private:
  void ShowLayer(int layerIndex);

  Tween shrinking;
};

// Shows stone, then sand with or without a robot in it, then nothing.
class IlluminableBrivoRenderer : public PieceSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> stoneLayer;
  Ref<SceneObject> sandBrivoLayer;
  Ref<SceneObject> sandLayer;
  Ref<SceneObject> sandEffect;  // until the floor is bare
  Ref<SceneObject> particle;    // a template, shown at each hit
  std::string hitAudioEvent;

  void WhenCreated() override;

  // The index is the number of layers.
  void SetLayer(int index, bool hasBrivo, bool isFirst);
  void DisableAllLayers(bool isFirst);
  void LaunchParticle();
};

// Marks a sleeping cell, and lets it light up when it wakes. A blocker that sleeps there shows dimly, as
// goals may count it.
class SleepingPieceRenderer : public PieceRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> wakeEffect;
  Ref<SpriteRenderer> dream;

  void WhenCreated() override;

 private:
  void ShowSleeper(const AbstractTile* tile) const;
};

// Shows the mouths at the two ends of a tunnel.
class TunnelPieceRenderer : public PieceRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> entry;
  Ref<SceneObject> exit;

  void WhenCreated() override;
};

}  // namespace qv
