#pragma once

#include "engine/cages/Cage.h"

namespace qv {

class Box;
class ICageDrawing;

// The settings of one rectangular cage in a level.
struct CagePanelConfiguration {
  static void Describe(ClassDescription& is);

  // The top left cell, and the size in cells.
  int originRow = 0;
  int originColumn = 0;
  int horizontalSize = 1;
  int verticalSize = 1;
  int lives = 1;
  int layer = 0;
  int variant = 0;                // the number at the end of the template's name
  bool isMagnetPriority = false;  // crystal bombs target it first
};

// A cage over a rectangle of cells. Its object is at the top left corner of the rectangle.
class CagePanel : public Cage {
 public:
  // The bundle with a planet's own visuals. The placeholders are the planet's name and rendererName.
  static constexpr const char* BUNDLE_PREFIX = "tiles/{0}/{1}";

  static void Describe(ClassDescription& is);
  CagePanel() : Cage(rectangular) {}

  // Raised when a broken cage has been removed.
  inline static Event<CagePanel&> OnDie;
  // All existing rectangular cages, oldest first.
  static const std::vector<Ref<CagePanel>>& AllCagePanels() { return allCagePanels; }

  // ---- Set by the template ----
  // The name of the visuals' template in templates/tiles, without the variant number at the end.
  std::string rendererName;
  Ref<SceneObject> auxiliarBoardPieceTemplate;
  Ref<Box> panelCollider;  // in the template, it has the size of one cell

  void WhenCreated() override;
  void WhenDestroyed() override;

  // Closes the cage over its cells. The cage must be a descendant of the board's object.
  void InitComponent(const CagePanelConfiguration& conf);

  int HorizontalSize() const { return configuration.horizontalSize; }
  int VerticalSize() const { return configuration.verticalSize; }
  bool IsMagnetPriority() const { return configuration.isMagnetPriority; }
  int SortingOrder() const { return sortingOrder; }
  void SetSortingOrder(int order);
  SceneObject* Drawing() const { return drawing.Get(); }
  // Holds the auxiliary tile. It is not part of the grid.
  Match3BoardPiece* AuxiliarBoardPiece() const { return auxiliarBoardPiece.Get(); }

  // Whether no higher cage covers this cell.
  bool CanEffectHitPanel(const AbstractBoardPiece& cell) const;
  // Whether topPanel covers all cells of bottomPanel.
  static bool IsPanelCoveredByPanel(const CagePanel& bottomPanel, const CagePanel& topPanel);

 protected:
  Animator* GetAnimator() const override;
  void PlaceAuxiliarTile(AuxiliarTile& tile) override;
  void LastLifeTaken() override;
  void BreakUp() override;
  void NotifyRemoved() override { OnDie(*this); }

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
