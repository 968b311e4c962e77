#pragma once

#include "engine/cages/Cage.h"

namespace qv {

// The settings of one irregular cage in a level.
struct IrregularCagePanelConfiguration {
  static void Describe(ClassDescription& is);

  // If useZones is true, the cage covers the cells of the zones. Otherwise, it covers `pieces`, which must be
  // within the bounds below.
  bool useZones = true;
  std::vector<BoardZone> zones;
  std::vector<Ref<Match3BoardPiece>> pieces;
  int minRow = 0;
  int maxRow = 0;
  int minCol = 0;
  int maxCol = 0;
  int lives = 1;
  int layer = 0;
  vec3 uiCounterPositionOffset{0, 0, 0};  // relative to the first cell
};

// A cage of irregular shape, with one cover for each cell. Its object is at the first cell.
class IrregularCagePanel : public Cage {
 public:
  static void Describe(ClassDescription& is);
  IrregularCagePanel() : Cage(irregular) {}

  // Raised when a broken cage has been removed.
  inline static Event<IrregularCagePanel&> OnIrregularCagePanelDestroyed;
  // All existing cages of this kind, oldest first.
  static const std::vector<Ref<IrregularCagePanel>>& AllCagePanels() { return allCagePanels; }

  // ---- Set by the template ----
  Ref<SceneObject> coverTemplate;
  Ref<SceneObject> covers;  // parent of the covers
  Ref<Animator> myAnimator;
  float offsetBetweenIrregularCagePanels = 0.5f;  // depth offset for each layer

  void WhenCreated() override;
  void WhenDestroyed() override;

  // Closes the cage over its cells. The cage must be a descendant of the board's object.
  void InitComponent(const IrregularCagePanelConfiguration& conf);

  bool CoversCell(BoardCoord cell) const;
  // Returns the cell under one of the covers, or NO_POSITION.
  BoardCoord CellOfCover(const SceneObject& cover) const;
  // Whether there is no higher irregular cage anywhere on the board.
  bool CanEffectHitPanel() const;

 protected:
  Animator* GetAnimator() const override;
  void PlaceAuxiliarTile(AuxiliarTile& tile) override;
  void BreakUp() override;
  void NotifyRemoved() override { OnIrregularCagePanelDestroyed(*this); }

 private:
  // Returns false at the first cell that is missing, out of bounds or listed twice.
  bool CollectPieces(const IrregularCagePanelConfiguration& conf,
                     std::vector<Ref<Match3BoardPiece>>& pieces) const;

  static inline std::vector<Ref<IrregularCagePanel>> allCagePanels;

  std::vector<Ref<SceneObject>> allCoverGraphics;  // in the order of CoveredPieces
};

}  // namespace qv
