/*
 * Keeps the list of a level's boards and the active one among them. LoadLevel fills the list
 * through AddBoard, then LoadLevelFromBlackboard either activates the first board or leaves a
 * reason in loadError. Later changes of board also go through SetCurrentBoard.
 */
#include "engine/flow/AbstractMatch3Loader.h"

#include <algorithm>

#include "board/Board.h"
#include "board/Match3BoardRenderer.h"

namespace qv {

void AbstractMatch3Loader::WhenCreated() {
  Board::OnInitializing.Subscribe(this, [this](Board& board) { SetCurrentBoard(board, false); });
}

Routine AbstractMatch3Loader::LoadLevelFromBlackboard() {
  const bool isLoaded = co_await LoadLevel();
  // A reason already set by LoadLevel is more precise, so it is kept.
  if (!isLoaded && loadError.empty()) loadError = "the level loader failed";
  if (boards.empty() && loadError.empty()) loadError = "the level has no board";
  if (loadError.empty()) SetCurrentBoard(*boards.front(), true);
}

void AbstractMatch3Loader::AddBoard(Board& board) {
  if (std::find(boards.begin(), boards.end(), Ref<Board>(board)) == boards.end()) boards.push_back(board);
}

// Needs at least one board, because front() of an empty vector is undefined.
void AbstractMatch3Loader::InitializeAllAvailableBoards() {
  // Activate the first board last, because its spacing applies to the whole level.
  for (auto board = boards.rbegin(); board != boards.rend(); ++board) {
    (*board)->Object().SetActive(true);
    (*board)->BoardRenderer().InitializeBoardRenderer();
  }
  Board& first = *boards.front();
  first.Initialize();
  first.LockBoardCamera();
  if (!centerToPosition) first.Place().SetLocalPosition({1000, 1000, 1000});
  first.LaunchBoardAudios();
}

Board* AbstractMatch3Loader::GetNextLevel() {
  // With three boards, index 2 leads back to 0. If the active board is not in the list, it stays
  // active and no event is raised.
  auto place = std::find(boards.begin(), boards.end(), activeBoard);
  if (place != boards.end()) {
    const bool isLast = place + 1 == boards.end();
    SetCurrentBoard(isLast ? *boards.front() : **(place + 1), true);
  }
  return activeBoard.Get();
}

void AbstractMatch3Loader::SetCurrentBoard(Board& board, bool launchEvent) {
  activeBoard = board;
  for (const Ref<Board>& other : boards)
    if (other) other->Object().SetActive(other == &board);
  if (launchEvent) OnActiveBoardChange(board);
}

}  // namespace qv
