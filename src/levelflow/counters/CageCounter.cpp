/*
 * Drives an inherited counter panel from the events of the cage on the same object. The cage's
 * request fills in the lives before the panel is set up, later changes update it, and breaking the
 * cage or hiding the board finishes it.
 */
#include "levelflow/counters/CageCounter.h"

#include "engine/cages/Cage.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/counters/UICounterPanel.h"
#include "platform/describe/Describe.h"

namespace qv {

void CageCounter::Describe(ClassDescription& is) {
  is.Extends<UICounterPanelConfigurator>();
  is.Named("CageCounter");
}

void CageCounter::WhenCreated() {
  Cage& cage = *Object().Find<Cage>();
  uiCounterPanelData.panelUiTransform = uiCounterPanelData.trasnformToFollow = cage.uiTransformRef;
  cage.OnCounterWanted.Subscribe(this, [this, &cage] {
    ShowLives(cage.Lives());
    InitComponent();
  });
  cage.OnLivesChanged.Subscribe(this, &CageCounter::ShowLives);
  cage.OnBroken.Subscribe(this, [this] { Finish(); });
  Match3Logic::OnHideBoard.Subscribe(this, [this](float, float) { Finish(); });
}

void CageCounter::ShowLives(int lives) {
  // Target and current count are both set to the remaining lives.
  uiCounterPanelData.tilePair.number = uiCounterPanelData.tilePair.current = lives;
  SetCurrentDestroyTiles(lives);
}

void CageCounter::Finish() const {
  // There may be no panel, for example if the cage breaks before it has requested one.
  if (Panel()) Panel()->FinishPanelUI();
}

}  // namespace qv
