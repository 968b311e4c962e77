#pragma once

#include <functional>

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class CagePanel;
class DestroyEffectDetector;
class Match3BoardPiece;

// Reports which tiles and pieces an effect's trigger volume touches. Must be on the same object as the
// volume.
class TilesTriggerListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Callbacks, set by the effect that the volume belongs to.
  std::function<void(AbstractTile&)> OnTileEntered, OnTileExit;
  std::function<void(Match3BoardPiece&)> OnBoardPieceEntered, OnBoardPieceExit;
  // Called only if checkForPanels is set.
  std::function<void(CagePanel&)> OnCagePanelEntered, OnCagePanelExit;
  bool checkForPanels = false;
  // Not raised for objects that are handled as tiles by OnTileEntered.
  Event<DestroyEffectDetector&> OnDetectorEnter, OnDetectorStay, OnDetectorExit;

  void WhenTouched(const Contact& contact) override;
  void WhileTouching(const Contact& contact) override;
  void WhenSeparated(const Contact& contact) override;

 private:
  Ref<DestroyEffectDetector> currentDetector;  // the last one entered
};

}  // namespace qv
