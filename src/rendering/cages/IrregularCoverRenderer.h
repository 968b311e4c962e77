#pragma once

#include <array>

#include "rendering/cells/BoardPieceRenderer.h"

namespace qv {

class ParticleSystem;
class Sprite;
class SpriteRenderer;

// One cell of a cage of any shape, in four quarters that join those of the cells around it.
class IrregularCoverRenderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  // All drawn as the upper left quarter; the others are mirrored by the template.
  const Sprite* round = nullptr;  // a corner of the cage
  const Sprite* top = nullptr;    // its upper side
  const Sprite* full = nullptr;   // its inside
  const Sprite* notch = nullptr;  // the inside, where its side turns inwards
  Ref<SpriteRenderer> topLeft, topRight, bottomLeft, bottomRight;
  Ref<ParticleSystem> hitParticles;

  void WhenStarted() override;

  // Which of the cells around belong to the cage.
  using Neighbours = std::array<bool, BoardPieceRenderer::COUNT>;
  void SetGraphicConfiguration(const Neighbours& covered);

 private:
  void Shape(SpriteRenderer& quarter, bool beside, bool aboveOrBelow, bool across, float angle) const;
};

}  // namespace qv
