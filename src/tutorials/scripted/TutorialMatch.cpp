/*
 * Teaches one swap by placing a match on the board and leaving only that move possible. The match
 * is placed when the board is prepared, or at the latest when LogicChain runs; the chain then
 * waits for a stable board, darkens and locks everything else, and shows the popup, hand and hint.
 * Callbacks for a match, a failed swap or a destroyed tile set one shared flag that ends the wait.
 * FinishTutorial undoes all of it before the base class lets the board go on.
 */
#include "tutorials/scripted/TutorialMatch.h"

#include <algorithm>

#include "board/AbstractBoardPiece.h"
#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/BoardLookUps.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/moves/HintsController.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "tutorials/board/MatchPlacer.h"
#include "tutorials/board/TutorialEmptyLayer.h"
#include "tutorials/board/TutorialHandController.h"

namespace qv {

namespace {

constexpr int ABOVE_DARKNESS = 100;

}  // namespace

void TutorialMatch::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorial>();
  is.Named("TutorialMatch");
  is.Field("match", &TutorialMatch::match);
  is.Field("darknessTemplate", &TutorialMatch::darknessTemplate);
  is.Field("highlightBoardPieces", &TutorialMatch::highlightBoardPieces);
  is.Field("helperHand", &TutorialMatch::helperHand);
  is.Field("handAnimTime", &TutorialMatch::handAnimTime);
  is.Field("lockPopupUntilMatch", &TutorialMatch::lockPopupUntilMatch);
}

void TutorialMatch::WhenCreated() {
  // Subscribe at creation, because the board can be prepared before LogicChain runs.
  BoardShuffleController::OnBoardPreparedToWork.Subscribe(this, &TutorialMatch::SpawnAndProtectTutorialMatch);
  watch.onMatchDone.Subscribe(this, [this] { isTutorialMatchDone = true; });
  watch.onSwitchDone.Subscribe(this, &TutorialMatch::StopHelperHand);
}

void TutorialMatch::SpawnAndProtectTutorialMatch() {
  // Only the first call tries to place the match. The flag is set even if the check fails, so the
  // later call from LogicChain doesn't try again.
  if (!std::exchange(hasSpawnedTutorialMatch, true) && CheckTaughtMatch(match))
    MatchPlacer::PlaceMatch(match, 1);
}

Routine TutorialMatch::LogicChain() {
  const Match3Manager& engine = *Match3Manager::Instance();
  {
    // The hold lasts only for this block: the player can't swap while the board settles, but can
    // once the tutorial is set up.
    const Hold noSwaps(LevelHolds::tileInput, this);
    while (!engine.logic->IsBoardStable()) co_await NextFrame();
  }
  SpawnAndProtectTutorialMatch();
  // Without a usable match the chain ends before any popup opens. Run still calls FinishTutorial,
  // which copes with nothing having been set up.
  if (!CheckTaughtMatch(match)) co_return;

  watch.Begin(match);
  DarknessEverywhereButTutorial();
  // A popup locked until the match gets no continue button.
  LaunchInformativePopUp(!lockPopupUntilMatch);
  LockBoard();
  LaunchHelperHand();
  noHints = Hold(LevelHolds::hints, this);
  engine.hintsController->ShowSpecificHint(GeneratePossibleMatch(match));

  // Only the taught swap is possible. If it fails, or a booster removes its tiles, the player has no other
  // move, so the tutorial ends.
  Owner waiting;
  // Both subscriptions are tied to the local owner, which lives only as long as this routine.
  BoardAnimations::OnUserTilesSwitchBad.Subscribe(
      &waiting, [this](AbstractTile&, AbstractTile*) { isTutorialMatchDone = true; });
  // The Ref turns empty when the tile is gone, which ends the loop below even if no callback has
  // set the flag.
  const Ref<AbstractTile> moving = TileOf(*match.tutorialTileToMove);
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&waiting,
                                                   [this](AbstractTile&) { isTutorialMatchDone = true; });
  while (!isTutorialMatchDone && moving) co_await NextFrame();

  StopHelperHand();
  ClosePopUp();
}

void TutorialMatch::FinishTutorial() {
  watch.End();
  UnLockBoard();
  // The newest entry comes first. For a cell raised twice, the second change is undone before the
  // first.
  for (TileGraphicsSortingMover& raised : std::exchange(highlightedSprites, {}))
    raised.ResetGraphicsSortings();
  if (darkness) {
    darkness->Unlock(false);
    // The object outlives the unlocking by its fade time, so the fade can finish.
    darkness->Object().DestroyAfter(darkness->fadeTime);
  }
  noHints.Release();
  // The base class comes last, because it lets the waiting board start. By then the locks, the
  // darkness and the hold on hints have been dealt with.
  AbstractTutorial::FinishTutorial();
}

void TutorialMatch::DarknessEverywhereButTutorial() {
  if (!darknessTemplate) return;
  // The involved cells, the goal of the move and the extra cells may overlap, so the list can hold
  // a cell twice.
  TutorialCells cells = match.InvolvedCells();
  cells.push_back(match.tutorialTileToMove->Goal());
  cells.insert(cells.end(), match.extraTilesToHighlight.begin(), match.extraTilesToHighlight.end());

  darkness = GetWorld().Instantiate(*darknessTemplate, &Object());
  // Without this the darkness gets no windows, and only the tiles themselves are raised above it.
  if (highlightBoardPieces) darkness->windows = cells;
  darkness->Lock(false);

  // Insert at the front, so that a cell that is listed twice gets its original sorting order back in the end.
  for (const TutorialTileLayerInfo& cell : cells)
    if (const AbstractTile* tile = TileOf(cell))
      highlightedSprites.emplace(highlightedSprites.begin(), *tile)
          ->PushSortingOrders(TileDrawings::ALL, ABOVE_DARKNESS);
}

void TutorialMatch::LockBoard() {
  const TutorialTileToMove& move = *match.tutorialTileToMove;
  // The moved tile and the one at its goal stay free, so they can be swapped. Tiles listed in
  // tutorialTiles can't be moved but may be matched, as they have to complete the line; all others
  // can do neither.
  for (AbstractTile* tile : ActiveBoardData()->GetAllTilesInBoard())
    if (tile->Position() != move.Cell() && tile->Position() != move.Goal().Cell())
      LockTile(*tile, std::ranges::count(match.tutorialTiles, tile->Position(), &TutorialTile::Cell) > 0);
}

void TutorialMatch::LaunchHelperHand() {
  if (!helperHand) return;
  const vec3 from = PieceOf(*match.tutorialTileToMove)->Place().Position();
  const vec3 to = PieceOf(match.tutorialTileToMove->Goal())->Place().Position();
  helperHand->SetActive(true);
  // Put the hand at the start first, since the tween moves it from where it is to the goal and
  // back again.
  helperHand->Place().SetPosition(from);
  if (auto* shown = helperHand->Find<TutorialHandController>()) shown->way = {from, to};
  handSequence = MoveTo(helperHand, to, handAnimTime).PingPong();
}

void TutorialMatch::StopHelperHand() {
  // Called when the swap is done and again at the end of LogicChain, so it has to work on a hand
  // that has already stopped.
  handSequence.Kill();
  if (helperHand) helperHand->SetActive(false);
}

}  // namespace qv
