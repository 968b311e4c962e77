/*
 * Pauses play by setting the time scale of the world's clock to 0 and disabling the tiles and tile
 * spawners on the board. Enter records what it changes there, and Exit restores it from these
 * records.
 */
#include "engine/flow/states/PlayStates.h"

#include "board/AbstractBoardController.h"
#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "engine/flow/Match3Manager.h"
#include "platform/object/World.h"

namespace qv {

void PauseGameState::Enter(const FSM::Parameters& parameters) {
  EngineState::Enter(parameters);
  DisableBoard();
  float& timeScale = Engine().GetWorld().clock.timeScale;
  // Read the scale before it becomes 0: a game running at 0.5 must resume at 0.5.
  timeScaleBefore = timeScale;
  timeScale = 0;
  LockSwaps();
  Engine().SetIsMatch3EngineGameStarted(false);
  Match3Logic::OnPauseGame(true);
}

void PauseGameState::Exit(FSMState* nextState) {
  Engine().GetWorld().clock.timeScale = timeScaleBefore;
  EnableBoard();
  Engine().SetIsMatch3EngineGameStarted(true);
  EngineState::Exit(nextState);
  Match3Logic::OnPauseGame(false);
}

// The clock belongs to the world, so a scale of 0 would outlast a state destroyed during a pause.
void PauseGameState::OnDestroy() { Engine().GetWorld().clock.timeScale = timeScaleBefore; }

void PauseGameState::DisableBoard() {
  const auto disable = [this](Component* component) {
    // Components that are already disabled are not recorded, so EnableBoard leaves them off.
    if (!component || !component->IsEnabled()) return;
    component->SetEnabled(false);
    disabled.push_back(component);
  };
  Root().GetBoardData()->ApplyActionToAll([&](AbstractBoardPiece* piece) {
    if (!piece) return;
    disable(piece->Tile());
    disable(piece->Object().Find<AbstractTileSpawner>());
  });
}

void PauseGameState::EnableBoard() {
  for (const Ref<Component>& component : disabled)
    if (component) component->SetEnabled(true);
  disabled.clear();
}

}  // namespace qv
