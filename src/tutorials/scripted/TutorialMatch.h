#pragma once

#include "platform/animate/Tween.h"
#include "rendering/tiles/TileGraphicsSortingMover.h"
#include "tutorials/board/TaughtMatch.h"
#include "tutorials/scripted/AbstractTutorial.h"

namespace qv {

class TutorialEmptyLayer;

// A scripted tutorial that teaches one swap: places its tiles as soon as the board is prepared, darkens and
// locks everything else, moves a hand back and forth, and waits until the player has made the swap.
class TutorialMatch : public AbstractTutorial {
 public:
  static void Describe(ClassDescription& is);

  TutorialBoardConfig match;
  Ref<TutorialEmptyLayer> darknessTemplate;
  bool highlightBoardPieces = true;  // highlight the cells of the match as well as their tiles
  Ref<SceneObject> helperHand;
  float handAnimTime = 0.5f;        // seconds for each direction
  bool lockPopupUntilMatch = true;  // the popup has no continue button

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
