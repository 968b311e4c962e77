#pragma once

#include <string>
#include <vector>

#include "board/AbstractBoardController.h"
#include "data/levels/DestroyTilesPair.h"

namespace qv {

class ExpandableBoardPiece;
class UICounterPanelConfigurator;

// Lets a board grow: once enough tiles of one kind have flown to its counter, all sleeping cells wake.
class BoardExtenderController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);
  // Lets layouts ask for it.
  static void AddToLayouts();

  using Pieces = std::vector<Ref<ExpandableBoardPiece>>;
  // The cells are about to wake; they have woken.
  inline static Event<const Pieces&> OnPreAwakeAllExpandableBoardPieces;
  inline static Event<const Pieces&> OnAwakeAllExpandableBoardPieces;

  DestroyTilesPair tilePair;
  float delayToExpand = 0;  // seconds between the two
  std::string expandAudioEvent;
  Ref<UICounterPanelConfigurator> uICounterPanelConfigurator;

  void InitComponent() override;
  // Sets the count, as a lesson does. Ignored without a counter, and beyond the target.
  void SetCurrentDestroyTiles(int tileNumber);

 private:
  void AwakeIfComplete();
  void FinishCounter() const;
  Routine AwakeAll();

  Pieces expandablePieces;  // row by row
  bool isComplete = false;
};

}  // namespace qv
