#pragma once

#include <string>
#include <vector>

#include "platform/animate/Tween.h"
#include "rendering/cells/PieceRenderer.h"

namespace qv {

class AbstractTile;
class Sprite;
class SpriteRenderer;

// Draws the layers on a floor cell, and plays an effect and a sound whenever a layer is removed.
class LayeredBoardPieceRenderer : public PieceSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  // One sprite for each number of layers, starting with one layer. The last sprite is also used for more
  // layers.
  std::vector<const Sprite*> sprites;
  Ref<SceneObject> hitEffect;
  // Whether the last layer shrinks before it disappears.
  bool lastLayerHasAnim = false;
  float lastLayerAnimDuration = 0.25f;
  Easing lastLayerAnimCurve = LINEAR;
  std::string hitLayerAudioEvent = "Board_HoloTileHit";
  std::string breakAudioEvent = "Board_HoloTileBreak";

  void WhenCreated() override;

  // layerIndex is the number of layers minus one.
  void SetLayer(int layerIndex);
  void DisableAllLayers();

 private:
  void ShowLayer(int layerIndex);

  Tween shrinking;
};

// Draws a floor cell with two layers: stone on top, and sand below, which may contain a robot.
class IlluminableBrivoRenderer : public PieceSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> stoneLayer;
  Ref<SceneObject> sandBrivoLayer;
  Ref<SceneObject> sandLayer;
  Ref<SceneObject> sandEffect;  // active until both layers are removed
  Ref<SceneObject> particle;    // template of the hit effect
  std::string hitAudioEvent;

  void WhenCreated() override;

  // `index` is the number of layers.
  void SetLayer(int index, bool hasBrivo, bool isFirst);
  void DisableAllLayers(bool isFirst);
  void LaunchParticle();
};

// Marks a sleeping cell and plays an effect when it wakes up. If there is a blocker on the cell, a dimmed
// image of it is shown, because the blocker may count towards a goal.
class SleepingPieceRenderer : public PieceRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> wakeEffect;
  Ref<SpriteRenderer> dream;

  void WhenCreated() override;

 private:
  void ShowSleeper(const AbstractTile* tile) const;
};

// Draws the openings at both ends of a tunnel.
class TunnelPieceRenderer : public PieceRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> entry;
  Ref<SceneObject> exit;

  void WhenCreated() override;
};

}  // namespace qv
