/*
 * Starts up one board and gives access to its parts. The grid, the goals and the lose condition
 * are all reached through Match3BoardRenderer, so most accessors depend on BoardRenderer(). Camera
 * requests are passed on as events that carry the board.
 */
#include "board/Board.h"

#include "audio/libraries/PlaceAudioLibraries.h"
#include "board/AbstractBoardController.h"
#include "board/BoardData.h"
#include "board/IMatchEngine.h"
#include "board/Match3BoardPiece.h"
#include "board/Match3BoardRenderer.h"
#include "board/goals/AbstractLoseCondition.h"
#include "board/goals/AbstractWinCondition.h"
#include "platform/describe/Describe.h"

namespace qv {

void Board::Describe(ClassDescription& is) {
  is.Named("Board");
  is.Field("aspectRatiosConfs", &Board::aspectRatiosConfs);
}

void Board::Initialize() {
  OnInitializing(*this);
  for (auto* controller : Object().FindAllInTree<AbstractBoardController>())
    CatchAndLog("a board controller", [&] { controller->InitComponentPreLevel(); });
  // Not wrapped in CatchAndLog: an exception here leaves Initialize, so the later steps never run
  // on a board without its pieces.
  BoardRenderer().InitComponent();

  // The tree is searched again, because building the board may have added or removed controllers
  // since the first pass.
  controllers.clear();
  for (auto* controller : Object().FindAllInTree<AbstractBoardController>())
    controllers.push_back(controller);
  // Loops over a copy, so that a change to the member list during InitComponent cannot invalidate
  // the iteration. Controllers that are gone by their turn are skipped.
  for (const Ref<AbstractBoardController>& controller : std::vector(controllers))
    if (controller) CatchAndLog("a board controller", [&] { controller->InitComponent(); });

  if (IMatchEngine* engine = IMatchEngine::Current()) engine->BoardInitialized(*this);
  if (AbstractWinCondition* goals = WinCondition()) goals->InitComponent();
  for (auto* spawner : Object().FindAllInTree<AbstractTileSpawner>())
    CatchAndLog("a tile spawner", [&] { spawner->InitComponent(); });
}

Match3BoardRenderer& Board::BoardRenderer() const {
  // Looked up on first use and then kept. The renderer must be on this object before the first
  // call.
  if (!boardRenderer) boardRenderer = Object().Find<Match3BoardRenderer>();
  return *boardRenderer;
}

BoardData& Board::Data() const { return BoardRenderer().GetBoardData(); }

AbstractWinCondition* Board::WinCondition() const { return BoardRenderer().winConditions.Get(); }

AbstractLoseCondition* Board::LoseCondition() const { return BoardRenderer().loseCondition.Get(); }

std::vector<Match3BoardPiece*> Board::TileSpawners() const {
  std::vector<Match3BoardPiece*> pieces = Object().FindAllInTree<Match3BoardPiece>(Search::ALL);
  std::erase_if(pieces, [](const Match3BoardPiece* piece) { return !piece->IsTileSpawner(); });
  return pieces;
}

void Board::OverrideBoardPieceBackgrounds(SceneObject* background) {
  BoardRenderer().boardBackgroundOverrided = background;
}

void Board::LockBoardCamera() {
  // The board is moved first, so that listeners fit the camera to its final place.
  Place().SetLocalPosition({0, 0, 0});
  OnLockCamera(*this);
}

void Board::ReleaseBoardCamera() { OnReleaseCamera(*this); }

void Board::LaunchBoardAudios() {
  if (const auto* library = Object().Find<BoardAudioLibrary>()) library->ReproduceMusicClip();
}

}  // namespace qv
