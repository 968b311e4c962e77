/*
 * Turns line and bomb effects that pass over a cage into hits on it. A contact goes through
 * NewEffectOf, which ignores other kinds of effect and those already recorded. Each kind of cage
 * then adds its own test, and HitWhenFinished records the effect and delays the hit until the
 * effect ends. Covers of irregular cages forward their contacts through
 * IrregularPanelTriggerListener.
 */
#include "effects/cages/CageSweeps.h"

#include <algorithm>

#include "board/Match3BoardPiece.h"
#include "effects/bomb/QVDestroyEffect_Bomb.h"
#include "effects/line/QVDestroyEffect_Directional.h"
#include "engine/cages/CagePanel.h"
#include "engine/cages/IrregularCagePanel.h"
#include "engine/flow/BoardSpace.h"
#include "platform/describe/Describe.h"
#include "platform/touch/Box.h"
#include "platform/touch/Contact.h"

namespace qv {

namespace {

// Whether the cell is in the line's row or column, or within the bomb's rings.
bool SweepsCell(const DestroyEffect& effect, const AbstractBoardPiece& cell) {
  // Converts the distance into whole cells. If the cell is 2 columns and 1 row away, a bomb with
  // two rings reaches it because the larger number is 2, but a line does not because neither
  // number is 0. The static cast below relies on NewEffectOf letting only lines and bombs through.
  const vec2 way = cell.Place().Position() - effect.Place().Position();
  const glm::ivec2 cells(glm::round(glm::abs(way / vec2(CellOffset(1, 1)))));
  if (const auto* bomb = dynamic_cast<const QVDestroyEffect_Bomb*>(&effect))
    return std::max(cells.x, cells.y) <= bomb->numNeighborLayersToExplode;
  return (static_cast<const QVDestroyEffect_Directional&>(effect).dir == 1 ? cells.x : cells.y) == 0;
}

}  // namespace

// ---- Both kinds of cage ----

void CageSweeps::WhenCreated() {
  QVDestroyEffect::OnTargetHeld.Subscribe(
      this, [this](AbstractTile& tile) { Object().Find<Cage>()->CountOutOfMatch(tile); });
}

DestroyEffect* CageSweeps::NewEffectOf(const Box& volume) const {
  auto* effect = volume.Object().FindInParents<DestroyEffect>();
  const bool sweeps =
      dynamic_cast<QVDestroyEffect_Directional*>(effect) || dynamic_cast<QVDestroyEffect_Bomb*>(effect);
  return sweeps && std::ranges::count(effects, Ref<DestroyEffect>(effect)) == 0 ? effect : nullptr;
}

bool CageSweeps::IsEffectRedundant(const DestroyEffect& effect) const {
  // The owner may be destroyed while its effect still runs, but its swap partner is still needed
  // for the comparison.
  const AbstractTile* owner = effect.ownerTile.GetEvenIfDestroyed();
  return owner && std::ranges::any_of(effects, [&](const Ref<DestroyEffect>& known) {
           return known &&
                  (known->ownerTile == effect.ownerTile || known->ownerTile == owner->theOtherTileSwitched);
         });
}

void CageSweeps::HitWhenFinished(DestroyEffect& effect) {
  // References to destroyed effects are cleared only here. Until then they stay in the list as
  // null, so a loop over it must check for them.
  std::erase_if(effects, [](const Ref<DestroyEffect>& known) { return !known; });
  effects.push_back(effect);
  effect.OnEffectFinished.Subscribe(this, &CageSweeps::HandleOnCollidedEffectFinished);
}

// Leaves the effect in `effects` until it is destroyed. The other effects of its pair end in the same frame
// and must not count as further hits.
void CageSweeps::HandleOnCollidedEffectFinished(DestroyEffect&) { Object().Find<Cage>()->HitCagePanel(); }

// ---- Rectangular cages ----

void CagePanelSweeps::Describe(ClassDescription& is) { is.Named("CagePanelSweeps"); }

void CagePanelSweeps::EvaluateAndSubscribeToEffect(const Contact& contact, bool isStay) {
  auto* effect = static_cast<QVDestroyEffect*>(NewEffectOf(contact.box));
  if (!effect || !effect->canHitPanels || IsEffectRedundant(*effect)) return;
  const CagePanel& cage = *Object().Find<CagePanel>();
  if (!cage.IsEnabled()) return;
  // On first contact, touching is not enough: a hittable edge cell must also lie in the effect's
  // path. While the contact lasts, that second test is dropped.
  const bool isHit = std::ranges::any_of(cage.EdgePieces(), [&](const Match3BoardPiece* cell) {
    return (isStay || SweepsCell(*effect, *cell)) && cage.CanEffectHitPanel(*cell);
  });
  if (isHit) HitWhenFinished(*effect);
}

// ---- Irregular cages ----

void IrregularCageSweeps::Describe(ClassDescription& is) { is.Named("IrregularCageSweeps"); }

void IrregularCageSweeps::HandleOnIrregularPanelTriggerEnter(const Box& volume) {
  // An effect that touches several covers still causes one hit, because NewEffectOf returns null
  // once it is recorded.
  DestroyEffect* effect = NewEffectOf(volume);
  if (effect && Object().Find<IrregularCagePanel>()->CanEffectHitPanel()) HitWhenFinished(*effect);
}

void IrregularPanelTriggerListener::Describe(ClassDescription& is) {
  is.Named("IrregularPanelTriggerListener");
}

void IrregularPanelTriggerListener::WhenTouched(const Contact& contact) {
  if (!IsEnabled()) return;
  if (auto* cage = Object().FindInParents<IrregularCageSweeps>())
    cage->HandleOnIrregularPanelTriggerEnter(contact.box);
  OnIrregularPanelTriggerEnter(*this, contact.box);
}

}  // namespace qv
