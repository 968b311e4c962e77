/*
 * Sets up a rectangular cage and supplies what Cage leaves to its subclasses. InitComponent places
 * and sizes the object from its configuration, loads the visuals, collects the cells row by row
 * and hands them to Cage::Close. From then on Cage drives the course of events and calls back
 * through PlaceAuxiliarTile, LastLifeTaken, BreakUp and NotifyRemoved. The static list
 * allCagePanels lets a cage find out whether others lie above it.
 */
#include "engine/cages/CagePanel.h"

#include <algorithm>

#include "board/BoardData.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "core/bundles/BundleAssets.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "data/levels/Level.h"
#include "engine/cages/ICageDestroyer.h"
#include "engine/cages/ICageDrawing.h"
#include "engine/flow/BoardSpace.h"
#include "engine/targets/ManualTargetForMagnet.h"
#include "platform/animate/Animator.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/touch/Box.h"

namespace qv {

namespace {

// Returns null if the planet has no bundle for this kind of cage, or if the bundle has not been downloaded
// yet.
const SceneObject* FindDownloadedCageDrawing(const std::string& planet, const std::string& kind,
                                             const std::string& name) {
  const std::string bundle = Format(CagePanel::BUNDLE_PREFIX, planet, ToLower(kind));
  if (!Level::IsFileName(planet) || DataConf::active.assetBundles.IsPrefabsExcluded(bundle)) return nullptr;
  const Template* drawing = BundleAssets::GetAssetFromBundleSync<Template>(bundle, name);
  return drawing ? &drawing->Root() : nullptr;
}

// Prefers the planet's own visuals, downloaded or built in, to the default ones.
const SceneObject* FindCageDrawing(const std::string& kind, int variant) {
  // For kind "Cage", variant 2 and planet "lava", the search tries asset "Cage2" in bundle
  // "tiles/lava/cage", then "templates/tiles/lava/Cage2", then "templates/tiles/Cage2".
  const std::string name = kind + ToText(variant);
  const std::string planet = BlackBoard::IsReady() ? ToLower(BlackBoard::Instance()->chapterName) : "";
  const SceneObject* own = FindDownloadedCageDrawing(planet, kind, name);
  if (!own && !planet.empty()) own = FindTemplate("templates/tiles/" + planet + "/" + name);
  return own ? own : FindTemplate("templates/tiles/" + name);
}

}  // namespace

void CagePanelConfiguration::Describe(ClassDescription& is) {
  is.Field("originRow", &CagePanelConfiguration::originRow);
  is.Field("originColumn", &CagePanelConfiguration::originColumn);
  is.Field("horizontalSize", &CagePanelConfiguration::horizontalSize);
  is.Field("verticalSize", &CagePanelConfiguration::verticalSize);
  is.Field("lives", &CagePanelConfiguration::lives);
  is.Field("layer", &CagePanelConfiguration::layer);
  is.Field("variant", &CagePanelConfiguration::variant);
  is.Field("isMagnetPriority", &CagePanelConfiguration::isMagnetPriority);
}

void CagePanel::Describe(ClassDescription& is) {
  is.Extends<Cage>();
  is.Named("CagePanel");
  is.Field("rendererName", &CagePanel::rendererName);
  is.Field("auxiliarBoardPieceTemplate", &CagePanel::auxiliarBoardPieceTemplate);
  is.Field("panelCollider", &CagePanel::panelCollider, ClassDescription::FROM_OBJECT);
}

void CagePanel::WhenCreated() { allCagePanels.push_back(this); }

// A broken cage stays in the list, and so still shields others in CanEffectHitPanel, until its
// object is destroyed.
void CagePanel::WhenDestroyed() {
  Cage::WhenDestroyed();
  std::erase(allCagePanels, Ref<CagePanel>(this));
}

// ---- Setup ----

void CagePanel::InitComponent(const CagePanelConfiguration& conf) {
  // LoadRenderer reads the variant and the size from here, so store it first.
  configuration = conf;
  lives = conf.lives;
  layer = conf.layer;
  const auto* board = Object().FindInParents<BoardData>();
  const BoardCoord origin{conf.originRow, conf.originColumn};
  // Returning before Close leaves isInit false, so such a cage ignores hits.
  if (!board || !board->Find(origin) || conf.horizontalSize < 1 || conf.verticalSize < 1)
    return LogError("The cage panel can not be configured with this coords: {}",
                    PlaceInLevel(Object(), origin));

  const vec3 cells(conf.horizontalSize, conf.verticalSize, 1);
  Place().SetLocalPosition(board->At(origin)->LocalPosition() + CellOffset(-0.5f, -0.5f));
  // Rows come first here, so a cage 3 wide and 2 high has its counter 1 row and 1.5 columns from
  // the corner. Close spawns the auxiliary tile at this spot, so it has to be set before.
  uiTransformRef->Place().SetLocalPosition(CellOffset(cells.y, cells.x) / 2.0f);
  // This multiplies the template's values in place, so InitComponent must run only once per cage.
  panelCollider->size *= cells;
  panelCollider->centre *= cells;
  LoadRenderer();
  // The renderer has to be loaded by now to receive the order. Layer 0 gets 10 and layer 1 gets
  // 20.
  SetSortingOrder(layer * 10 + 10);

  std::vector<Ref<Match3BoardPiece>> pieces;
  bool isWhole = true;
  for (int row = 0; row < conf.verticalSize && isWhole; ++row)
    for (int column = 0; column < conf.horizontalSize && isWhole; ++column) {
      // A missing cell or another type of piece gives null, which ends both loops and makes Close
      // lock nothing.
      auto* piece = dynamic_cast<Match3BoardPiece*>(board->Find(origin + BoardCoord{row, column}));
      isWhole = piece != nullptr;
      if (piece) pieces.push_back(piece);
    }
  Close(std::move(pieces), isWhole);
}

void CagePanel::LoadRenderer() {
  const SceneObject* model = FindCageDrawing(rendererName, configuration.variant);
  // Fall back to the first variant, because an invisible cage would confuse the player.
  if (!model) model = FindCageDrawing(rendererName, 0);
  // Without visuals the cage still works: GetAnimator returns null, and Die goes on without
  // waiting for an animation.
  if (!model) return LogError("Cage template \"{}0\" not found", rendererName);
  drawing = GetWorld().Instantiate(*model, &Object());
  cagePanelRenderer = drawing->Find<ICageDrawing>();
  if (cagePanelRenderer)
    cagePanelRenderer->SetDimensions(*panelCollider, static_cast<float>(HorizontalSize()),
                                     static_cast<float>(VerticalSize()));
}

void CagePanel::SetSortingOrder(int order) {
  sortingOrder = order;
  if (cagePanelRenderer) cagePanelRenderer->SetSortingOrder(order);
}

Animator* CagePanel::GetAnimator() const { return drawing ? drawing->Find<Animator>() : nullptr; }

void CagePanel::PlaceAuxiliarTile(AuxiliarTile& tile) {
  tile.panel = this;
  tile.cantBeTarget = false;
  // The board piece is made once, for the first tile, and then takes each replacement tile in
  // turn.
  if (!auxiliarBoardPiece) {
    auxiliarBoardPiece =
        GetWorld().Instantiate(*auxiliarBoardPieceTemplate, &Object()).Find<Match3BoardPiece>();
    auxiliarBoardPiece->Place().SetPosition(tile.Place().Position());
    auxiliarBoardPiece->SetBoardPosition(NO_POSITION);
    auxiliarBoardPiece->SetIsEmpty(true);
  }
  auxiliarBoardPiece->SetTile(&tile);
  // The component sits on the tile, not on the cage, so each replacement needs its own.
  if (IsMagnetPriority()) tile.Object().Add<ManualTargetForMagnet>().LoadOwnerTile();
}

// ---- Overlapping cages ----

bool CagePanel::CanEffectHitPanel(const AbstractBoardPiece& cell) const {
  // Only strictly higher layers shield, and only cell by cell, so a partly covered cage can still
  // be hit where it is free.
  return std::ranges::none_of(allCagePanels, [&](const Ref<CagePanel>& other) {
    return other && other->layer > layer && other->Covers(cell);
  });
}

// Layers are not compared, so the caller must know which cage is on top. Pieces that no longer
// exist count as covered.
bool CagePanel::IsPanelCoveredByPanel(const CagePanel& bottomPanel, const CagePanel& topPanel) {
  return std::ranges::all_of(bottomPanel.CoveredPieces(), [&](const Ref<Match3BoardPiece>& piece) {
    return !piece || topPanel.Covers(*piece);
  });
}

// ---- Breaking ----

ICageDestroyer* GetAvailableCageDestroyer() {
  auto* destroyer = World::Current().Find<ICageDestroyer>();
  return destroyer && destroyer->IsIdle() ? destroyer : nullptr;
}

// If a destroyer takes over, the cells stay locked until DestroyCagePanel is called.
void CagePanel::LastLifeTaken() {
  if (ICageDestroyer* destroyer = GetAvailableCageDestroyer())
    destroyer->DoDestroy(*this);
  else
    DestroyCagePanel();
}

void CagePanel::BreakUp() {
  // Let touches reach the tiles again.
  panelCollider->SetEnabled(false);
  if (cagePanelRenderer) cagePanelRenderer->UnlinkAndEmitParticles(Object());
  // Layer 0 now gets 100, which is higher than the 90 of an intact cage on layer 8.
  SetSortingOrder(layer * 100 + 100);
}

}  // namespace qv
