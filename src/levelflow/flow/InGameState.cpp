/*
 * Plays the boards of a level by answering the engine's events with coroutines. The start of a
 * board runs its actions and then enables swaps. The end of a board hides and cleans it, loads and
 * shows the next one and starts the game again, which leads back to the first step. A lost level
 * waits for the registered offers to continue, and a win hands over to the ending state.
 */
#include "levelflow/flow/InGameState.h"

#include "board/Board.h"
#include "board/Match3BoardRenderer.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/swap/BoardAnimations.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/ILevelServices.h"
#include "levelflow/QVGame.h"
#include "levelflow/flow/GameFlowLogic.h"

namespace qv {

void InGameState::Enter(const FSM::Parameters& parameters) {
  FlowState::Enter(parameters);
  Match3Logic::OnStartGame.Subscribe(&listening, [this](int board) { Begin(BeginBoard(board)); });
  Match3Logic::OnLoseConditionReached.Subscribe(&listening, [this] { Begin(AskWhetherToContinue()); });
  Match3Logic::OnEndBoard.Subscribe(&listening, [this] { Begin(GoToNextBoard()); });
  Match3Logic::OnWinGame.Subscribe(&listening, [this] { Flow().ChangeStateEndingGame(); });
  firstMove = BoardAnimations::OnUserPerformedNewMove.Subscribe(
      &listening, [this](AbstractTile&, AbstractTile*) { TakeLife(); });
  // This must come after the subscriptions, since OnStartGame is what leads to BeginBoard and so
  // enables swaps.
  Engine().ChangeStateToStarGame();
}

Routine InGameState::BeginBoard(int board) {
  co_await Flow().RunActions(ActionMoments::AfterStartGame, board);
  Flow().LetPlayerSwap(true);
}

// Takes a life at the first move, so that leaving a level before that costs nothing.
void InGameState::TakeLife() {
  // Ending the subscription here makes later moves free.
  firstMove.End();
  if (ILevelServices* services = ILevelServices::Current()) services->ConsumeLife();
  Flow().lifeConsumed = true;
}

Routine InGameState::AskWhetherToContinue() {
  co_await Flow().RunActions(ActionMoments::LoseConditionReached);
  if (Flow().HasPositiveResponseTo(ActionMoments::LoseConditionReached))
    Engine().ChangeStateToPlaying();
  else
    Engine().ChangeStateToLoseGame();
}

Routine InGameState::GoToNextBoard() {
  // Swaps stay disabled until BeginBoard has run for the next board.
  Flow().LetPlayerSwap(false);
  while (!Engine().IsBoardStable()) co_await NextFrame();
  Engine().ChangeStateToHideBoard(0, 1);
  co_await Seconds(1);
  Engine().ChangeStateToCleanBoard();

  const Match3Manager& engine = *Match3Manager::Instance();
  // This is still the number of the finished board. It is read again after the next board has been
  // loaded.
  co_await Flow().RunActions(ActionMoments::AfterEndBoard, engine.ActiveBoard()->levelPosition);
  Engine().ChangeStateToLoadNextBoard();
  const int board = engine.ActiveBoard()->levelPosition;
  Flow().CenterPerspectiveCamera();
  Engine().ChangeStateToShowBoard(0, 1);
  Board().SetHasToWaitToDoAppearEffect(false);

  co_await EndOfFrame();
  if (ILevelInterface* screen = QVGame::Instance()->UI()) {
    if (Flow().ShouldShowObjectivePanel(board)) Engine().ChangeStateToShowObjective();
    if (Flow().ShouldShowGameUINow(board)) screen->DoShowGameUI(false);
  }
  co_await Seconds(1);
  Engine().ChangeStateToStarGame();
}

}  // namespace qv
