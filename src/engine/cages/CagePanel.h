#pragma once

#include "engine/cages/Cage.h"

namespace qv {

class Box;
class ICageDrawing;

// One rectangular cage as a level asks for it.
struct CagePanelConfiguration {
  static void Describe(ClassDescription& is);

  // Its upper left cell, and its size in cells.
  int originRow = 0;
  int originColumn = 0;
  int horizontalSize = 1;
  int verticalSize = 1;
  int lives = 1;
  int layer = 0;
  int variant = 0;                // of its drawing
  bool isMagnetPriority = false;  // crystals aim at it first
};

// A cage over a rectangle of cells. Its object stands on the upper left corner.
class CagePanel : public Cage {
 public:
  // The bundle of a planet's own drawings, by the planet and rendererName.
  static constexpr const char* BUNDLE_PREFIX = "tiles/{0}/{1}";

  static void Describe(ClassDescription& is);
  CagePanel() : Cage(rectangular) {}

  // A cage has fallen apart and is gone.
  inline static Event<CagePanel&> OnDie;
  // Every one that exists, the oldest first.
  static const std::vector<Ref<CagePanel>>& AllCagePanels() { return allCagePanels; }

  // ---- Set by its template ----
  // Its drawing is this template of templates/tiles with the variant's number at the end.
  std::string rendererName;
  Ref<SceneObject> auxiliarBoardPieceTemplate;
  Ref<Box> panelCollider;  // laid out for one cell

  void WhenCreated() override;
  void WhenDestroyed() override;

  // Closes it over the cells of the board below which it stands.
  void InitComponent(const CagePanelConfiguration& conf);

  int HorizontalSize() const { return configuration.horizontalSize; }
  int VerticalSize() const { return configuration.verticalSize; }
  bool IsMagnetPriority() const { return configuration.isMagnetPriority; }
  int SortingOrder() const { return sortingOrder; }
  void SetSortingOrder(int order);
  SceneObject* Drawing() const { return drawing.Get(); }
  // Holds its invisible tile, outside of the grid.
  Match3BoardPiece* AuxiliarBoardPiece() const { return auxiliarBoardPiece.Get(); }

  // No higher cage lies over this cell.
  bool CanEffectHitPanel(const AbstractBoardPiece& cell) const;
  // Whether the second cage lies over all of the first.
  static bool IsPanelCoveredByPanel(const CagePanel& bottomPanel, const CagePanel& topPanel);

 protected:
  Animator* GetAnimator() const override;
  void PlaceAuxiliarTile(AuxiliarTile& tile) override;
  void LastLifeTaken() override;
  void BreakUp() override;
  void TellRemoved() override { OnDie(*this); }

 private:
  void LoadRenderer();

  static inline std::vector<Ref<CagePanel>> allCagePanels;

  CagePanelConfiguration configuration;
  Ref<SceneObject> drawing;
  Ref<ICageDrawing> cagePanelRenderer;
  Ref<Match3BoardPiece> auxiliarBoardPiece;
  int sortingOrder = 0;
};

}  // namespace qv
