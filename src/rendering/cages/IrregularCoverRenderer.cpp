/*
 * Picks a sprite and a rotation for each quarter of a cage cell from which surrounding cells
 * belong to the same cage. WhenStarted gathers the neighbours once, shapes the quarters, sets
 * their drawing order and connects the particles to the cage's events. Without an
 * IrregularCagePanel above it, the cover stays as the template made it.
 */
#include "rendering/cages/IrregularCoverRenderer.h"

#include "engine/cages/IrregularCagePanel.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

void IrregularCoverRenderer::Describe(ClassDescription& is) {
  is.Named("IrregularCoverRenderer");
  is.Field("round", &IrregularCoverRenderer::round);
  is.Field("top", &IrregularCoverRenderer::top);
  is.Field("full", &IrregularCoverRenderer::full);
  is.Field("notch", &IrregularCoverRenderer::notch);
  is.Field("topLeft", &IrregularCoverRenderer::topLeft);
  is.Field("topRight", &IrregularCoverRenderer::topRight);
  is.Field("bottomLeft", &IrregularCoverRenderer::bottomLeft);
  is.Field("bottomRight", &IrregularCoverRenderer::bottomRight);
  is.Field("hitParticles", &IrregularCoverRenderer::hitParticles);
}

void IrregularCoverRenderer::WhenStarted() {
  auto* cage = Object().FindInParents<IrregularCagePanel>();
  if (!cage) return;
  const BoardCoord cell = cage->CellOfCover(Object());
  Neighbours covered;
  for (std::size_t sense = 0; sense < covered.size(); ++sense)
    covered[sense] = cage->CoversCell(
        cell + BoardPieceRenderer::GetSenseDir(static_cast<BoardPieceRenderer::LinkSense>(sense)));
  SetGraphicConfiguration(covered);
  // Each cage layer has its own band of ten orders: layer 0 draws at 15, layer 2 at 35.
  for (const Ref<SpriteRenderer>& quarter : {topLeft, topRight, bottomLeft, bottomRight})
    quarter->order = cage->Layer() * 10 + 15;
  if (!hitParticles) return;
  cage->OnLivesChanged.Subscribe(this, [this](int) { hitParticles->Emit(2); });
  cage->OnBroken.Subscribe(this, [this] { hitParticles->Emit(5); });
}

void IrregularCoverRenderer::SetGraphicConfiguration(const Neighbours& covered) {
  using enum BoardPieceRenderer::LinkSense;
  // Each quarter looks only at the three cells touching its corner. The angle changes sign between
  // quarters that are mirrored along one axis, because mirroring reverses the direction of a turn.
  Shape(*topLeft, covered[LEFT], covered[TOP], covered[TOP_LEFT], 90);
  Shape(*topRight, covered[RIGHT], covered[TOP], covered[TOP_RIGHT], -90);
  Shape(*bottomLeft, covered[LEFT], covered[BOTTOM], covered[BOTTOM_LEFT], -90);
  Shape(*bottomRight, covered[RIGHT], covered[BOTTOM], covered[BOTTOM_RIGHT], 90);
}

void IrregularCoverRenderer::Shape(SpriteRenderer& quarter, bool beside, bool aboveOrBelow, bool across,
                                   float angle) const {
  // The diagonal cell matters only if both direct neighbours are covered. With one of them there
  // is a straight edge, and with none an outer corner.
  if (beside && aboveOrBelow)
    quarter.sprite = across ? full : notch;
  else
    quarter.sprite = beside || aboveOrBelow ? top : round;
  // With a neighbour above or below but none beside, the edge must run vertically, so the
  // horizontal one is turned. Other cases reset the angle, which clears a turn from an earlier
  // configuration.
  quarter.Place().SetLocalAngles({0, 0, aboveOrBelow && !beside ? angle : 0});
}

}  // namespace qv
