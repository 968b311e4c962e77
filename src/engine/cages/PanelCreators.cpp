/*
 * Turns the cage configurations of a level into cages on the board and controls when their life
 * counters appear. A layout fills cagePanels first; InitComponent then sorts them, instantiates
 * one cage for each and subscribes to the events that show counters. The instance list stays in
 * ascending layer order, and the search for the highest cages depends on that. Cages may disappear
 * during play, so the later passes over the list skip empty references.
 */
#include "engine/cages/PanelCreators.h"

#include <algorithm>

#include "board/BoardData.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "board/layout/LayoutControllers.h"
#include "engine/flow/Match3Logic.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "tiles/ITargetSearch.h"

namespace qv {

// ---- CageCreator ----

template <class Panel, class Configuration>
void CageCreator<Panel, Configuration>::Describe(ClassDescription& is) {
  is.Field("cageTemplate", &CageCreator::cageTemplate);
  is.Field("cagePanels", &CageCreator::cagePanels);
}

template <class Panel, class Configuration>
void CageCreator<Panel, Configuration>::CreateCages() {
  // Within a layer, the last cage in the list is created first.
  std::ranges::reverse(cagePanels);
  // The sort must be stable to keep the reversed order within a layer. For example, A on layer 0,
  // B on 1 and C on 0 are reversed to C, B, A and then sorted to C, A, B.
  std::ranges::stable_sort(cagePanels, {}, &Configuration::layer);
  SceneObject& board = Object().template FindInParents<BoardData>()->Object();
  for (const Configuration& configuration : cagePanels) {
    Panel& cage = GetWorld().Instantiate(*cageTemplate, &board);
    cage.InitComponent(configuration);
    cagePanelInstances.push_back(cage);
  }
}

template <class Panel, class Configuration>
std::vector<Panel*> CageCreator<Panel, Configuration>::HighestCages() const {
  std::vector<Panel*> highest;
  for (const Ref<Panel>& cage : cagePanelInstances) {
    if (!cage) continue;
    // Instances are in ascending layer order, so a higher layer makes everything gathered so far
    // obsolete. With living cages on layers 0, 1 and 1, the first is dropped and the other two are
    // returned. Once both are gone, the cage on layer 0 is the result.
    if (!highest.empty() && cage->Layer() > highest.front()->Layer()) highest.clear();
    highest.push_back(cage.Get());
  }
  return highest;
}

template <class Panel, class Configuration>
void CageCreator<Panel, Configuration>::ShowCountersAfter(const Panel& broken) const {
  if (!IsActiveAndEnabled()) return;
  for (const Ref<Panel>& cage : cagePanelInstances)
    if (cage && cage->Layer() <= broken.Layer() && !IsHidden(*cage)) cage->ShowUICounter();
}

template <class Panel, class Configuration>
bool CageCreator<Panel, Configuration>::IsHidden(const Panel& cage) const {
  // One higher cage has to cover all the pieces by itself; two cages that each cover half do not
  // hide this one. Missing pieces count as covered. The strict layer comparison also keeps a cage
  // from hiding itself.
  return std::ranges::any_of(cagePanelInstances, [&](const Ref<Panel>& other) {
    const auto isUnderIt = [&](const Ref<Match3BoardPiece>& piece) {
      return !piece || other->Covers(*piece);
    };
    return other && !other->IsDead() && other->Layer() > cage.Layer() &&
           std::ranges::all_of(cage.CoveredPieces(), isUnderIt);
  });
}

// ---- Rectangular cages ----

void PanelCreatorController::Describe(ClassDescription& is) {
  is.Extends<CageCreator>();
  is.Named("PanelCreatorController");
}

void PanelCreatorController::InitComponent() {
  constexpr float DEPTH_OF_A_LAYER = 0.1f;
  CreateCages();
  if (ITargetSearch* search = ITargetSearch::Current()) search->AddLevelAISearch("Auxiliar Panel");
  for (const Ref<CagePanel>& cage : CagePanelInstances()) {
    // Moves higher cages further along negative z, so that layers do not share a depth: layer 3 is
    // shifted by 0.3 from its own position. This needs the cages to exist, so it comes after
    // CreateCages.
    const float depth = static_cast<float>(cage->Layer()) * DEPTH_OF_A_LAYER;
    cage->Place().SetLocalPosition(cage->Place().LocalPosition() - vec3(0, 0, depth));
  }
  Match3Logic::OnStartGame.Subscribe(this, [this](int) {
    if (!IsActiveAndEnabled()) return;
    for (CagePanel* cage : HighestCages()) cage->ShowUICounter();
  });
  CagePanel::OnDie.Subscribe(this, [this](CagePanel& broken) { ShowCountersAfter(broken); });
}

// ---- Irregular cages ----

void IrregularPanelCreatorController::Describe(ClassDescription& is) {
  is.Extends<CageCreator>();
  is.Named("IrregularPanelCreatorController");
}

void IrregularPanelCreatorController::InitComponent() {
  CreateCages();
  Match3Logic::OnStartGame.Subscribe(this, [this](int) {
    // Only the first cage on the highest layer shows its counter. Because CreateCages reverses the
    // list, that is the one configured last on this layer.
    if (IsActiveAndEnabled() && !HighestCages().empty()) HighestCages().front()->ShowUICounter();
  });
  IrregularCagePanel::OnIrregularCagePanelDestroyed.Subscribe(
      this, [this](IrregularCagePanel& broken) { ShowCountersAfter(broken); });
}

// ---- Layouts ----

namespace {

using layout::ControllerInfo;
using layout::LayoutBoard;

void FillCages(PanelCreatorController& creator, const ControllerInfo& info, const LayoutBoard& board) {
  for (const layout::SquarePanelInfo& panel : info.Panels) {
    // The sizes count the cells beyond the origin, so 0 means a single row or column. On a board
    // with 9 columns, a panel starting at column 6 may have a horizontal size of at most 2, which
    // covers columns 6 to 8.
    const bool isOnBoard =
        board.info.Contains({panel.OriginRow, panel.OriginCol}) && panel.HorizontalSize >= 0 &&
        panel.HorizontalSize < board.info.NumCols - panel.OriginCol && panel.VerticalSize >= 0 &&
        panel.VerticalSize < board.info.NumRows - panel.OriginRow;
    if (!isOnBoard) {
      LogError("[ControllerInfo] - ToGameObject_PanelCreator: There is an invalid Panel in the level! {}",
               PlaceInLevel(board.object, BoardCoord{panel.OriginRow, panel.OriginCol}));
      continue;
    }
    // Adds the origin cell to each size, so a layout size of 2 becomes 3 cells. The values are
    // matched to the configuration's fields by position, so their order must follow its
    // declaration.
    creator.cagePanels.push_back({panel.OriginRow, panel.OriginCol, panel.HorizontalSize + 1,
                                  panel.VerticalSize + 1, panel.Lives, panel.Layer, panel.Variant,
                                  panel.IsMagnetPriority});
  }
}

void FillIrregularCages(IrregularPanelCreatorController& creator, const ControllerInfo& info,
                        const LayoutBoard& board) {
  creator.cagePanels.clear();
  for (const layout::IrregularPanelInfo& panel : info.IrregularPanels) {
    if (panel.Cells.empty()) continue;
    IrregularCagePanelConfiguration& made = creator.cagePanels.emplace_back();
    // The cells are listed one by one here, so the configuration must not fall back to its default
    // of using zones.
    made.useZones = false;
    for (const layout::CellPos& cell : panel.Cells)
      if (Match3BoardPiece* piece = board.PieceAt(cell)) made.pieces.push_back(piece);
    made.minRow = panel.MinRow;
    made.maxRow = panel.MaxRow;
    made.minCol = panel.MinCol;
    made.maxCol = panel.MaxCol;
    made.lives = panel.Lives;
    made.layer = panel.Layer;
    made.uiCounterPositionOffset = panel.CounterPositionOffset();
  }
}

}  // namespace

void AddCagesToLayouts() {
  layout::LayoutControllers& kinds = layout::LayoutControllers::All();
  // Both tokens produce the same controller and are filled in the same way.
  for (const char* id : {ControllerInfo::PANEL_CREATOR_TOKEN, ControllerInfo::PANEL_CREATOR_ALT_TOKEN})
    kinds.Add<PanelCreatorController>(id, FillCages,
                                      [](const ControllerInfo& info) { return !info.Panels.empty(); });
  kinds.Add<IrregularPanelCreatorController>(
      ControllerInfo::IRREGULAR_PANEL_CREATOR_TOKEN, FillIrregularCages,
      [](const ControllerInfo& info) { return !info.IrregularPanels.empty(); });
}

}  // namespace qv
