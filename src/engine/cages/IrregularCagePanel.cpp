/*
 * Builds a cage over a free choice of cells, given as zones or as a list of pieces, with one cover
 * object per cell. InitComponent collects the pieces, places the object by the first of them, lets
 * Cage::Close lock them and then creates the covers. allCoverGraphics keeps the order of
 * CoveredPieces, which is how CellOfCover gets from a cover to its cell.
 */
#include "engine/cages/IrregularCagePanel.h"

#include <algorithm>

#include "board/BoardData.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/touch/Box.h"

namespace qv {

// CollectPieces reads zones only if useZones is true, and pieces and the four bounds only if it is
// false.
void IrregularCagePanelConfiguration::Describe(ClassDescription& is) {
  using Conf = IrregularCagePanelConfiguration;
  is.Field("useZones", &Conf::useZones);
  is.Field("zones", &Conf::zones);
  is.Field("pieces", &Conf::pieces);
  is.Field("minRow", &Conf::minRow);
  is.Field("maxRow", &Conf::maxRow);
  is.Field("minCol", &Conf::minCol);
  is.Field("maxCol", &Conf::maxCol);
  is.Field("lives", &Conf::lives);
  is.Field("layer", &Conf::layer);
  is.Field("uiCounterPositionOffset", &Conf::uiCounterPositionOffset);
}

void IrregularCagePanel::Describe(ClassDescription& is) {
  is.Extends<Cage>();
  is.Named("IrregularCagePanel");
  is.Field("coverTemplate", &IrregularCagePanel::coverTemplate);
  is.Field("covers", &IrregularCagePanel::covers);
  is.Field("myAnimator", &IrregularCagePanel::myAnimator, ClassDescription::FROM_OBJECT);
  is.Field("offsetBetweenIrregularCagePanels", &IrregularCagePanel::offsetBetweenIrregularCagePanels);
}

void IrregularCagePanel::WhenCreated() { allCagePanels.push_back(this); }

void IrregularCagePanel::WhenDestroyed() {
  Cage::WhenDestroyed();
  std::erase(allCagePanels, Ref<IrregularCagePanel>(this));
}

// ---- Setup ----

void IrregularCagePanel::InitComponent(const IrregularCagePanelConfiguration& conf) {
  lives = conf.lives;
  layer = conf.layer;
  std::vector<Ref<Match3BoardPiece>> pieces;
  // CollectPieces dereferences the board, so the check for it has to come first. If collecting
  // fails midway, the pieces found so far remain and are passed to Close as an incomplete cage.
  const bool isWhole = Object().FindInParents<BoardData>() && CollectPieces(conf, pieces);
  if (pieces.empty())
    return LogError("The cage panel can not be configured with this coords: {}", PlaceInLevel(Object()));

  const vec3 first = pieces.front()->LocalPosition();
  // With an offset of 0.1, a cage on layer 2 lies 0.2 lower in z than its first piece. The
  // colliders' centres are shifted back by the same 0.2 below.
  Place().SetLocalPosition(first - vec3(0, 0, static_cast<float>(layer) * offsetBetweenIrregularCagePanels));
  uiTransformRef->Place().SetLocalPosition(conf.uiCounterPositionOffset);
  // This moves pieces away, so the loop below has to read CoveredPieces.
  Close(std::move(pieces), isWhole);
  for (const Ref<Match3BoardPiece>& piece : CoveredPieces()) {
    SceneObject& cover = GetWorld().Instantiate(*coverTemplate, covers.Get());
    cover.Place().SetLocalPosition(piece->LocalPosition() - first);
    // Keep the collider in the plane of the tiles, where effects look for it, regardless of the cage's depth.
    if (auto* box = cover.Find<Box>()) box->centre.z = first.z - Place().LocalPosition().z;
    // Add exactly one entry per covered piece, even without a collider, or the indices in
    // CellOfCover no longer match.
    allCoverGraphics.push_back(cover);
  }
}

bool IrregularCagePanel::CollectPieces(const IrregularCagePanelConfiguration& conf,
                                       std::vector<Ref<Match3BoardPiece>>& pieces) const {
  // A piece that comes up twice is a failure, just like a missing one, so overlapping zones leave
  // the cage without locks.
  const auto add = [&pieces](Match3BoardPiece* piece) {
    if (!piece || std::ranges::count(pieces, Ref<Match3BoardPiece>(piece)) > 0) return false;
    pieces.push_back(piece);
    return true;
  };
  if (!conf.useZones) {
    const BoardZone bounds{conf.minRow, conf.minCol, conf.maxRow, conf.maxCol};
    return std::ranges::all_of(conf.pieces, [&](const Ref<Match3BoardPiece>& piece) {
      return piece && bounds.Contains(piece->BoardPosition()) && add(piece.Get());
    });
  }
  // Both ends of a zone are included: rows 2 to 3 and columns 4 to 6 give 2 times 3, so 6 pieces.
  const BoardData& board = *Object().FindInParents<BoardData>();
  for (const BoardZone& zone : conf.zones)
    for (int row = zone.rangeOriginRow; row <= zone.rangeEndRow; ++row)
      for (int column = zone.rangeOriginCol; column <= zone.rangeEndCol; ++column)
        if (!add(dynamic_cast<Match3BoardPiece*>(board.Find({row, column})))) return false;
  return true;
}

// This also runs for each replacement tile, so after losing one the cage has no target until the
// board is next stable.
void IrregularCagePanel::PlaceAuxiliarTile(AuxiliarTile& tile) {
  tile.irregularPanel = this;
  // The tile only becomes a target once the board is stable and no other cage covers this one.
  tile.cantBeTarget = true;
}

// ---- During play ----

bool IrregularCagePanel::CoversCell(BoardCoord cell) const {
  return std::ranges::any_of(CoveredPieces(), [=](const Ref<Match3BoardPiece>& piece) {
    return piece && piece->BoardPosition() == cell;
  });
}

BoardCoord IrregularCagePanel::CellOfCover(const SceneObject& cover) const {
  // An object that is not a cover, or a cover whose piece is gone, gives NO_POSITION.
  for (std::size_t i = 0; i < allCoverGraphics.size(); ++i)
    if (allCoverGraphics[i].Get() == &cover && CoveredPieces()[i]) return CoveredPieces()[i]->BoardPosition();
  return NO_POSITION;
}

// Unlike in CagePanel, cells are not compared. One irregular cage on layer 1 shields those on
// layer 0 wherever they lie.
bool IrregularCagePanel::CanEffectHitPanel() const {
  return std::ranges::none_of(
      allCagePanels, [this](const Ref<IrregularCagePanel>& other) { return other && other->layer > layer; });
}

Animator* IrregularCagePanel::GetAnimator() const { return myAnimator.Get(); }

void IrregularCagePanel::BreakUp() {
  // Let touches reach the tiles again.
  for (Box* box : covers->FindAllInTree<Box>()) box->SetEnabled(false);
  // Cage calls Unlock before BreakUp, so the cells are already released when this event goes out.
  Match3BoardRenderer::LaunchEventBordersNeedRecalculation();
}

}  // namespace qv
