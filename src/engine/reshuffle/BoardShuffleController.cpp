/*
 * Watches for stable boards and starts a routine that reshuffles when no move is possible. A
 * reshuffle collects the movable pieces, shrinks their tiles, swaps them at random, repairs the
 * result and lets the tiles grow back. A new board skips the animation and the swaps at the start,
 * but goes through the same repair loop, after its colour islands have been built. The steps share
 * piecesToReshuffle, which has to be collected before any of them runs. Holds tell the rest of the
 * game which phase is active and block further reshuffles after too many in a row.
 */
#include "engine/reshuffle/BoardShuffleController.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/Match3BoardPiece.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3BoardAudioLibrary.h"
#include "engine/flow/Match3Logic.h"
#include "engine/moves/PossibleMatchesController.h"
#include "engine/reshuffle/MatchesUndoer.h"
#include "engine/reshuffle/PossibleMatchGenerator.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

namespace {

// Attempts 1 to 10 of the repair loop are ordinary, 11 to 20 are urgent, and number 20 may also
// use trigger tiles.
constexpr int MAX_SHUFFLE_RETRIES = 20;
constexpr float WAIT_POLL_TIME = 0.5f;
constexpr float EFFECT_LIFETIME = 4;
constexpr int MIN_NUM_PARTICLES = 5, MAX_NUM_PARTICLES = 10;
// HideTiles ends at this scale and ShowHiddenTiles starts from it, so tiles change places while
// they are hardly visible.
constexpr float ALMOST_NOTHING = 0.01f;

// Pieces that fail this test keep their tiles, and the random swaps go around them.
bool CanBeReshuffled(const Match3BoardPiece& piece) {
  const AbstractTile* tile = piece.Tile();
  return tile && !piece.IsEmpty() && !piece.IsBlocked() && tile->Can(TileAbility::BE_SHUFFLED) &&
         !tile->IsDestroying() && tile->CanBeMatched() && tile->IsUserMoveable() && tile->Object().IsActive();
}

}  // namespace

void BoardShuffleController::Describe(ClassDescription& is) {
  is.Named("BoardShuffleController");
  is.Field("prefabEffectReshuffle", &BoardShuffleController::prefabEffectReshuffle);
  is.Field("tweensDuration", &BoardShuffleController::tweensDuration);
  is.Field("maxConsecutiveShuffles", &BoardShuffleController::maxConsecutiveShuffles);
}

void BoardShuffleController::InitComponent() {
  root = Match3Manager::Instance();
  Match3Logic::OnStableBoard.Subscribe(this, &BoardShuffleController::HandleOnStableBoard);
  // A move by the player starts a new series, so the limit applies to reshuffles without a move in
  // between.
  Match3TurnDirector::OnNewMove.Subscribe(this,
                                          [this](AbstractTile&, AbstractTile*) { consecutiveShuffles = 0; });
  // Once a tile moves the board may be different, so the block after a failed series is lifted.
  AbstractTile::OnTileMovingChanged.Subscribe(this, [this](AbstractTile&) { shuffleHasFailed.Release(); });
}

// ---- Checking for possible moves ----

void BoardShuffleController::HandleOnStableBoard() {
  // A move may have turned up by other means, in which case the block has lost its reason.
  if (shuffleHasFailed.IsHolding() && root->matchesController->IsThereFirstPossibleMatch())
    shuffleHasFailed.Release();
  // A check that is still waiting reads the board after its wait, so a second one would add
  // nothing.
  if (!possibleMatchesCheck.IsRunning()) possibleMatchesCheck = Start(DoPossibleMatchesCheck());
}

Routine BoardShuffleController::DoPossibleMatchesCheck() {
  co_await NextFrame();
  while (!MayShuffle()) co_await Seconds(WAIT_POLL_TIME);
  // The search comes after the wait because the board may have changed in the meantime. If there
  // is a move by now, no reshuffle takes place.
  if (root->matchesController->IsThereFirstPossibleMatch()) co_return;
  LogNote("[ISSUES] ShuffleRequired ");
  co_await Reshuffle();
}

bool BoardShuffleController::MayShuffle() const {
  const Match3Logic& engine = *root->logic;
  // A finished level needs no moves, and the free fall after a win would destroy tiles during a reshuffle.
  if (!engine.IsPlaying()) return false;
  // The hold taken after a failed series also counts here, so a waiting check keeps polling until
  // that hold is released.
  return IsEnabled() && !LevelHolds::reshuffle.IsHeld() && engine.IsMatch3EngineGameStarted() &&
         engine.IsBoardStable() && !engine.IsCheckingStableBoard() &&
         std::ranges::none_of(root->GetBoardData()->GetAllTilesInBoard(), &AbstractTile::isTileSwitching);
}

// ---- Reshuffling ----

Routine BoardShuffleController::Reshuffle() {
  // These holds last until the routine ends, including the early exit when the game closes. Swaps
  // by the player thus stay blocked during the animations.
  const Hold running(reshuffling, this);
  const Hold noSwaps(LevelHolds::tileInput, this);
  const Hold unstable(LevelHolds::unstableBoard, this);
  root->logic->AskForStableBoard();
  OnBoardShuffleRequired();
  while (actionsBeforeShuffle.IsHeld()) co_await actionsBeforeShuffle.onChanged;
  if (Match3Manager::AppIsQuitting()) co_return;  // closing the game also releases actionsBeforeShuffle

  // Counts even if no piece can be reshuffled, so such a board reaches the limit as well.
  ++consecutiveShuffles;
  CollectPiecesToReshuffle();
  if (!piecesToReshuffle.empty()) {
    co_await HideTiles();
    SwitchTilesRandomly();
    // Runs while the tiles are still tiny, so recoloured and exchanged tiles appear in their final
    // state.
    UndoMatchesAndEnsurePossibleMatch(false);
    co_await ShowHiddenTiles();
  }
  OnBoardShuffleFinished();
  OnBoardShuffleWithMatch(root->matchesController->IsThereFirstPossibleMatch());
  // With a limit of 5, reshuffles 1 to 4 end here and the fifth goes on to take the hold.
  if (consecutiveShuffles < maxConsecutiveShuffles) co_return;
  LogError("Numero de shuffle consecutivos alcanzado");
  // Makes MayShuffle return false until a tile moves or a stable board has a possible move.
  shuffleHasFailed = Hold(LevelHolds::reshuffle, this);
  OnBoardShuffleFailed();
}

void BoardShuffleController::CollectPiecesToReshuffle() {
  piecesToReshuffle.clear();
  for (const AbstractTile* tile : root->GetBoardData()->GetAllTilesInBoard()) {
    auto* piece = dynamic_cast<Match3BoardPiece*>(tile->BoardPiece());
    if (piece && CanBeReshuffled(*piece)) piecesToReshuffle.push_back(piece);
  }
}

Routine BoardShuffleController::HideTiles() {
  ParticleSystem* sparks = SpawnEffect();
  std::vector<Tween> steps;
  for (const Ref<Match3BoardPiece>& piece : piecesToReshuffle) {
    AbstractTile& tile = *piece->Tile();
    // A disabled tile neither acts nor moves until it is shown again.
    tile.SetEnabled(false);
    steps.push_back(ScaleTo(tile.Model(), ALMOST_NOTHING, tweensDuration));
    if (!sparks) continue;
    // One particle system serves all tiles: it is moved to a tile, emits there and goes on to the
    // next.
    sparks->Place().SetPosition(tile.Place().Position() - vec3(0, 0, 1));
    sparks->Emit(GetWorld().looks.Range(MIN_NUM_PARTICLES, MAX_NUM_PARTICLES));
  }
  // The tweens were all created before the first wait, so they run side by side and take
  // tweensDuration together.
  for (const Tween& step : steps) co_await step;
}

// The sound plays even without a prefab. The result is null if there is no prefab or it contains
// no particle system, so callers have to check it.
ParticleSystem* BoardShuffleController::SpawnEffect() {
  if (root->boardAudioLibrary) root->boardAudioLibrary->ReproduceShuffleClip();
  if (!prefabEffectReshuffle) return nullptr;
  SceneObject& effect = GetWorld().Instantiate(*prefabEffectReshuffle, root->boardVisualContainer.Get());
  effect.DestroyAfter(EFFECT_LIFETIME);
  return effect.FindInTree<ParticleSystem>();
}

void BoardShuffleController::SwitchTilesRandomly() {
  // Skip pieces whose tiles were destroyed while they shrank.
  std::erase_if(piecesToReshuffle, [](const auto& piece) { return !piece || !piece->Tile(); });
  const int count = static_cast<int>(piecesToReshuffle.size());
  for (const Ref<Match3BoardPiece>& piece : piecesToReshuffle) {
    // The upper bound must be exclusive, as the number is used as an index. Partners come from the
    // same list, so tiles that may not be shuffled stay where they are. A piece that draws itself
    // is skipped.
    const Ref<Match3BoardPiece>& other =
        piecesToReshuffle[static_cast<std::size_t>(GetWorld().random.Range(0, count))];
    if (other != piece) root->GetBoardData()->SwitchTiles(*piece->Tile(), *other->Tile());
  }
}

Routine BoardShuffleController::ShowHiddenTiles() {
  std::vector<Tween> steps;
  for (const Ref<Match3BoardPiece>& piece : piecesToReshuffle) {
    // A swap changes which piece owns a tile, so the tile still has to be placed on its new piece.
    piece->ResetTilePosition();
    SceneObject* model = piece->Tile()->Model();
    if (!model) continue;
    // Recoloring may have put a new tile here that was never shrunk, so the starting scale is set
    // again.
    model->Place().SetLocalScale(vec3(ALMOST_NOTHING));
    steps.push_back(ScaleTo(model, 1, tweensDuration));
  }
  for (const Tween& step : steps) co_await step;
  // Tiles can disappear while the tweens run, so pieces and tiles are checked again before
  // enabling.
  for (const Ref<Match3BoardPiece>& piece : piecesToReshuffle)
    if (piece && piece->Tile()) piece->Tile()->SetEnabled(true);
}

// ---- Removing matches and ensuring a move ----

void BoardShuffleController::TryUndoMatchesAndEnsurePossibleMatch() { Start(PrepareNewBoard()); }

Routine BoardShuffleController::PrepareNewBoard() {
  co_await NextFrame();
  // Has to come before the repair, which takes the allowed colours from the islands. Without
  // islands, no colours would be allowed and no tile could be recoloured.
  colorIslands.CreateIslandsFromInitialSpawnRules(*root->GetBoardData());
  UndoMatchesAndEnsurePossibleMatch(true);
}

void BoardShuffleController::UndoMatchesAndEnsurePossibleMatch(bool isBoardSetup) {
  const Hold settling(stabilizing, this);
  MatchesUndoer matchesUndoer(*root->GetBoardData(), colorIslands);
  PossibleMatchGenerator possibleMatchGenerator(*root->GetBoardData(), colorIslands);
  bool isReady = false;
  // An attempt either breaks up matches, or finds a move, or creates one. A change may cause new
  // matches, so the board is ready only when a later attempt finds no match and a possible move.
  for (int attempt = 1; attempt <= MAX_SHUFFLE_RETRIES && !isReady; ++attempt) {
    if (matchesUndoer.FindMatchesAndUndo(isBoardSetup, attempt > MAX_SHUFFLE_RETRIES / 2)) {
      // Power tiles cannot be recoloured, so only another shuffle can break up a match of power tiles.
      if (!isBoardSetup && matchesUndoer.IsStuck()) SwitchTilesRandomly();
      continue;
    }
    isReady = root->matchesController->IsThereFirstPossibleMatch();
    if (!isReady)
      possibleMatchGenerator.GenerateMatch(isBoardSetup, attempt == MAX_SHUFFLE_RETRIES, piecesToReshuffle);
  }
  // Asks again because the loop ends without checking what attempt 20 changed.
  const bool hasMove = root->matchesController->IsThereFirstPossibleMatch();
  // The last attempt may have succeeded. Matches left by a reshuffle are no error, because the engine
  // destroys them right afterwards.
  if (!isReady && (!hasMove || (isBoardSetup && MatchesFinder().FindMatches(*root->GetBoardData(), true))))
    LogError(
        "ERROR ERROR: Max Shuffle Retries reached ({0}). There are errors in the given board. Maybe you need "
        "to use more types of tiles in this board",
        MAX_SHUFFLE_RETRIES);
  if (!hasMove) LogWarning("Creating possible match failed after {0} retries", MAX_SHUFFLE_RETRIES);
  OnBoardPreparedToWork();
}

}  // namespace qv
