#pragma once

#include <string>
#include <vector>

#include "board/AbstractBoardController.h"
#include "data/levels/DestroyTilesPair.h"

namespace qv {

class ExpandableBoardPiece;
class UICounterPanelConfigurator;

// Lets a board grow: once enough tiles of one kind have reached the counter, all inactive cells are
// activated.
class BoardExtenderController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);
  // Makes the controller available to board layouts.
  static void AddToLayouts();

  using Pieces = std::vector<Ref<ExpandableBoardPiece>>;
  // Raised before and after the cells are activated.
  inline static Event<const Pieces&> OnPreAwakeAllExpandableBoardPieces;
  inline static Event<const Pieces&> OnAwakeAllExpandableBoardPieces;

  DestroyTilesPair tilePair;
  float delayToExpand = 0;  // seconds between the two events
  std::string expandAudioEvent;
  Ref<UICounterPanelConfigurator> uICounterPanelConfigurator;

  void InitComponent() override;
  // Sets the count, e.g. during a tutorial. Does nothing if there is no counter or if the count exceeds the
  // target.
  void SetCurrentDestroyTiles(int tileNumber);

 private:
  void AwakeIfComplete();
  void FinishCounter() const;
  Routine AwakeAll();

  Pieces expandablePieces;  // ordered by row
  bool isComplete = false;
};

}  // namespace qv
