#pragma once

#include "engine/cages/Cage.h"

namespace qv {

// One cage of any shape as a level asks for it.
struct IrregularCagePanelConfiguration {
  static void Describe(ClassDescription& is);

  // Its cells are those of the zones, or else the pieces, which lie within the bounds.
  bool useZones = true;
  std::vector<BoardZone> zones;
  std::vector<Ref<Match3BoardPiece>> pieces;
  int minRow = 0;
  int maxRow = 0;
  int minCol = 0;
  int maxCol = 0;
  int lives = 1;
  int layer = 0;
  vec3 uiCounterPositionOffset{0, 0, 0};  // from its first cell
};

// A cage of any shape: one cover for each cell. Its object stands on the first of them.
class IrregularCagePanel : public Cage {
 public:
  static void Describe(ClassDescription& is);
  IrregularCagePanel() : Cage(irregular) {}

  // A cage has fallen apart and is gone.
  inline static Event<IrregularCagePanel&> OnIrregularCagePanelDestroyed;
  // Every one that exists, the oldest first.
  static const std::vector<Ref<IrregularCagePanel>>& AllCagePanels() { return allCagePanels; }

  // ---- Set by its template ----
  Ref<SceneObject> coverTemplate;
  Ref<SceneObject> covers;  // they stand below it
  Ref<Animator> myAnimator;
  float offsetBetweenIrregularCagePanels = 0.5f;  // in depth, for each layer

  void WhenCreated() override;
  void WhenDestroyed() override;

  // Closes it over the cells of the board below which it stands.
  void InitComponent(const IrregularCagePanelConfiguration& conf);

  bool CoversCell(BoardCoord cell) const;
  // The cell over which one of its covers stands.
  BoardCoord CellOfCover(const SceneObject& cover) const;
  // No higher one is left, anywhere on the board.
  bool CanEffectHitPanel() const;

 protected:
  Animator* GetAnimator() const override;
  void PlaceAuxiliarTile(AuxiliarTile& tile) override;
  void BreakUp() override;
  void TellRemoved() override { OnIrregularCagePanelDestroyed(*this); }

 private:
  // Stops, with false, at the first cell that is missing or named twice.
  bool CollectPieces(const IrregularCagePanelConfiguration& conf,
                     std::vector<Ref<Match3BoardPiece>>& pieces) const;

  static inline std::vector<Ref<IrregularCagePanel>> allCagePanels;

  std::vector<Ref<SceneObject>> allCoverGraphics;  // in the order of the covered pieces
};

}  // namespace qv
