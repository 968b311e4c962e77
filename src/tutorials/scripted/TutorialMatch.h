#pragma once

#include "platform/animate/Tween.h"
#include "rendering/tiles/TileGraphicsSortingMover.h"
#include "tutorials/board/TaughtMatch.h"
#include "tutorials/scripted/AbstractTutorial.h"

namespace qv {

class TutorialEmptyLayer;

// Teaches one swap by itself: plants it as soon as the board is prepared, shades and locks all else, moves a
// hand to and fro, and waits until the player has made it.
class TutorialMatch : public AbstractTutorial {
 public:
  static void Describe(ClassDescription& is);

  TutorialBoardConfig match;
  Ref<TutorialEmptyLayer> darknessTemplate;
  bool highlightBoardPieces = true;  // the cells of the match are lit with their tiles
  Ref<SceneObject> helperHand;
  float handAnimTime = 0.5f;        // seconds for each way
  bool lockPopupUntilMatch = true;  // it has no button

  void WhenCreated() override;

 private:
  Routine LogicChain() override;
  void FinishTutorial() override;

  void SpawnAndProtectTutorialMatch();
  void DarknessEverywhereButTutorial();
  void LockBoard();
  void LaunchHelperHand();
  void StopHelperHand();

  TaughtMatchWatch watch;
  Ref<TutorialEmptyLayer> darkness;
  std::vector<TileGraphicsSortingMover> highlightedSprites;
  Tween handSequence;
  Hold noHints;
  bool hasSpawnedTutorialMatch = false;
  bool isTutorialMatchDone = false;
};

}  // namespace qv
