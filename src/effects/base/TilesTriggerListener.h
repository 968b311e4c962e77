#pragma once

#include <functional>

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class CagePanel;
class DestroyEffectDetector;
class Match3BoardPiece;

// Stands beside a trigger volume of an effect and tells the effect which tiles and pieces the volume meets.
// It decides nothing.
class TilesTriggerListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Set by the effect that it belongs to.
  std::function<void(AbstractTile&)> OnTileEntered, OnTileExit;
  std::function<void(Match3BoardPiece&)> OnBoardPieceEntered, OnBoardPieceExit;
  // Only where the template says that it looks for cages.
  std::function<void(CagePanel&)> OnCagePanelEntered, OnCagePanelExit;
  bool checkForPanels = false;
  // Only what is not taken as a tile is looked at for these.
  Event<DestroyEffectDetector&> OnDetectorEnter, OnDetectorStay, OnDetectorExit;

  void WhenTouched(const Contact& contact) override;
  void WhileTouching(const Contact& contact) override;
  void WhenParted(const Contact& contact) override;

 private:
  Ref<DestroyEffectDetector> currentDetector;  // the last one that was entered
};

}  // namespace qv
