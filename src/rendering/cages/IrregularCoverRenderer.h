#pragma once

#include <array>

#include "rendering/cells/BoardPieceRenderer.h"

namespace qv {

class ParticleSystem;
class Sprite;
class SpriteRenderer;

// Draws one cell of an irregularly shaped cage. Its four quarters connect to those of the neighbouring cells.
class IrregularCoverRenderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  // All sprites show the top left quarter. The template mirrors them for the other quarters.
  const Sprite* round = nullptr;  // outer corner
  const Sprite* top = nullptr;    // top edge
  const Sprite* full = nullptr;   // inside
  const Sprite* notch = nullptr;  // inner corner, where the edge turns inwards
  Ref<SpriteRenderer> topLeft, topRight, bottomLeft, bottomRight;
  Ref<ParticleSystem> hitParticles;

  void WhenStarted() override;

  // Whether each neighbouring cell belongs to the cage, indexed by BoardPieceRenderer::LinkSense.
  using Neighbours = std::array<bool, BoardPieceRenderer::COUNT>;
  void SetGraphicConfiguration(const Neighbours& covered);

 private:
  void Shape(SpriteRenderer& quarter, bool beside, bool aboveOrBelow, bool across, float angle) const;
};

}  // namespace qv
