/*
 * Connects the parts of the match engine and answers the board's calls by passing them to the part
 * concerned. Initialisation first collects the parts from the object tree, then prepares the state
 * machine and the parts, and finally starts loading. Questions about the current board go through
 * the loader each time, so the answers follow a change of board without any cached pointer. Most
 * calls from the board tolerate an absent part and then do nothing or return a neutral value.
 */
#include "engine/flow/Match3Manager.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "engine/flow/BasicLevelLoader.h"
#include "engine/flow/Match3BoardAudioLibrary.h"
#include "engine/flow/Match3Configuration.h"
#include "engine/flow/Match3Logic.h"
#include "engine/moves/HintsController.h"
#include "engine/moves/PossibleMatchesController.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "engine/spawning/ProbabilisticSpawnController.h"
#include "engine/spawning/TileSpawnerController.h"
#include "engine/swap/BoardAnimations.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"

namespace qv {

// layoutCamera and scoreSystem are not listed, because the scenery sets the first and FindParts
// looks up the second.
void Match3Manager::Describe(ClassDescription& is) {
  is.Named("Match3Manager");
  is.Field("isAutoInit", &Match3Manager::isAutoInit);
  is.Field("maxBoardSize", &Match3Manager::maxBoardSize);
  is.Field("boardVisualContainer", &Match3Manager::boardVisualContainer);
  is.Field("fxPool", &Match3Manager::fxPool);
  is.Field("gameCamera", &Match3Manager::gameCamera);
  is.Field("configuration", &Match3Manager::configuration);
  is.Field("gameLoader", &Match3Manager::gameLoader);
  is.Field("logic", &Match3Manager::logic);
  is.Field("match3TurnDirector", &Match3Manager::match3TurnDirector);
  is.Field("boardAnimations", &Match3Manager::boardAnimations);
  is.Field("boardAudioLibrary", &Match3Manager::boardAudioLibrary);
  is.Field("probabilisticSpawnController", &Match3Manager::probabilisticSpawnController);
  is.Field("matchesController", &Match3Manager::matchesController);
  is.Field("boardShuffleController", &Match3Manager::boardShuffleController);
  is.Field("hintsController", &Match3Manager::hintsController);
  is.Field("tileSpawnerController", &Match3Manager::tileSpawnerController);
}

void Match3Manager::WhenCreated() { current = this; }

void Match3Manager::WhenStarted() {
  if (isAutoInit) InitComponent();
}

void Match3Manager::ReleaseInstance() {
  // Another engine may have registered itself in the meantime. If A is released after B was
  // created, current already points to B and has to stay that way.
  if (current == this) current = nullptr;
  Singleton::ReleaseInstance();
}

// ---- Parts ----

void Match3Manager::InitComponent() {
  // The order matters: the parts must be found before they are used, logic must know its root
  // before a part can call it, and loading starts last, when every part is ready. The object tree
  // has to contain a Match3Logic.
  FindParts();
  logic->InitComponents(*this);
  for (IEnginePart* part : Parts()) part->InitComponent();
  logic->ChangeStateToLoadLevel();
}

// Searches the tree on every call, so parts that are added later are included.
std::vector<IEnginePart*> Match3Manager::Parts() const { return Object().FindAllInTree<IEnginePart>(); }

void Match3Manager::FindParts() {
  // Fills only empty references, so a part chosen by content takes precedence over one found in
  // the tree.
  const auto find = [this]<class Part>(Ref<Part>& part) {
    if (!part) part = Object().FindInTree<Part>();
  };
  find(configuration);
  find(gameLoader);
  // The loader is the only part with a default. Any other part that is not found stays null, which
  // is why many methods below check before they forward a call.
  if (!gameLoader) {
    LogWarning("Getting default Match3 Loader");
    gameLoader = Object().Add<BasicLevelLoader>();
  }
  find(logic);
  find(match3TurnDirector);
  find(boardAnimations);
  find(boardAudioLibrary);
  find(probabilisticSpawnController);
  find(matchesController);
  find(boardShuffleController);
  find(hintsController);
  find(tileSpawnerController);
  // Unlike the references above, this plain pointer is looked up again each time, even if it was
  // already set.
  scoreSystem = Object().FindInTree<IScoreSystem>();
}

bool Match3Manager::IsBoardReshuffling() const { return BoardShuffleController::IsBoardReshuffling(); }

// ---- The board being played ----

Board* Match3Manager::ActiveBoard() const { return gameLoader ? gameLoader->ActiveBoard() : nullptr; }

Match3BoardRenderer* Match3Manager::BoardRenderer() const {
  const Board* board = ActiveBoard();
  return board ? &board->BoardRenderer() : nullptr;
}

BoardData* Match3Manager::GetBoardData() const {
  const Board* board = ActiveBoard();
  return board ? &board->Data() : nullptr;
}

// Can be null even while a board is active, because a board need not have this condition. The same
// goes for LoseCondition.
AbstractWinCondition* Match3Manager::WinConditions() const {
  const Board* board = ActiveBoard();
  return board ? board->WinCondition() : nullptr;
}

AbstractLoseCondition* Match3Manager::LoseCondition() const {
  const Board* board = ActiveBoard();
  return board ? board->LoseCondition() : nullptr;
}

// ---- IMatchEngine ----

void Match3Manager::NewTileCreated(AbstractTile& tile) {
  if (match3TurnDirector) match3TurnDirector->NewTileCreated(tile);
}

void Match3Manager::NewDestroyTile(AbstractTile& tile) {
  if (match3TurnDirector) match3TurnDirector->NewDestroyTile(tile);
}

bool Match3Manager::IsPlayRunning() const { return logic && logic->IsMatch3EngineGameStarted(); }

bool Match3Manager::IsBoardPostShuffleStabilizing() const {
  return BoardShuffleController::IsBoardPostShuffleStabilizing();
}

int Match3Manager::GetRandomTileColorSlot() {
  return probabilisticSpawnController ? probabilisticSpawnController->GetRandomTileColor() : 0;
}

int Match3Manager::CalculateNewPoints(int points) const {
  // The score system applies the current multiplier. Without one, the points stay as they are, so
  // 60 remains 60.
  return scoreSystem ? scoreSystem->CalculateNewPoints(points, true) : points;
}

void Match3Manager::ShowPoints(AbstractTile& tile, int points) {
  // Only announces the points. They must already be final, since no multiplier is applied here.
  Match3Logic::OnPointsObtained(tile, points, tile.tileColor);
}

std::vector<std::shared_ptr<TileSpawnRule>>& Match3Manager::ImmediateSpawnList() {
  return logic->immediateSpawnList;
}

void Match3Manager::SpawnerChanged(Match3BoardPiece& piece, bool isSpawner) {
  if (!logic) return;
  // Removing the piece first keeps it in the list at most once, even if it reports itself as a
  // spawner twice. It also removes a piece that has stopped being a spawner.
  std::erase(logic->tileSpawners, Ref<Match3BoardPiece>(piece));
  if (isSpawner) logic->tileSpawners.push_back(piece);
}

void Match3Manager::BoardNeedsCheck() {
  if (boardShuffleController) boardShuffleController->TryUndoMatchesAndEnsurePossibleMatch();
}

void Match3Manager::BoardInitialized(Board&) {
  // A fresh finder forgets the last search, so DestroyLastFoundMatches cannot act on groups found
  // before this board was set up.
  if (logic) logic->Finder() = MatchesFinder();
}

}  // namespace qv
