/*
 * Lets a character stand on board cells and counts the hits it takes there. OccupyCells puts one
 * shared auxiliary tile into the covered pieces and attaches listeners for neighbouring matches
 * and effects. Their handlers decide which events count, remembering in counted what has already
 * scored, and pass each hit to ForceReceiveHit. Enough hits don't finish the action directly:
 * HandleOnStableBoard frees the cells and finishes it once the board has settled.
 */
#include "characters/lists/actions/MatchesListenerAction.h"

#include "board/Match3BoardPiece.h"
#include "characters/lists/BoardArea.h"
#include "characters/lists/Character.h"
#include "core/collections/ListExtensions.h"
#include "core/log/Debug.h"
#include "effects/base/DestroyEffectDetector.h"
#include "effects/boosters/BlasterDestroy.h"
#include "effects/boosters/Saws.h"
#include "engine/flow/Match3Logic.h"
#include "engine/matching/NeighbourMatchesListener.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/targets/BoardSearches.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/touch/Box.h"
#include "tiles/AuxiliarTile.h"
#include "tiles/ITargetSearch.h"
#include "ui/widgets/UICounter.h"

namespace qv {

namespace {

// These effects count when they reach the character, not when they destroy tiles beside it.
constexpr const char* EFFECTS_THAT_MUST_REACH[] = {"Directional", "Bomb", "CrystalBomb",
                                                   "Blaster",     "Saw",  "KR6"};

}  // namespace

void MatchesListenerActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("MatchesListenerAction");
  is.Field("numMatches", &MatchesListenerActionData::numMatches);
  is.Field("uiPrefab", &MatchesListenerActionData::uiPrefab);
  is.Field("waitForAnimation", &MatchesListenerActionData::waitForAnimation);
}

void MatchesListenerAction::Describe(ClassDescription& is) { is.Named("MatchesListenerAction"); }

void MatchesListenerAction::InitComponent() {
  AbstractAction::InitComponent();
  CreateAuxiliarTile();
  if (ITargetSearch* search = ITargetSearch::Current()) search->AddLevelAISearch("Character");
  // Offered as a target only while it stands on the board and still needs hits.
  CharacterAISearch::OnCharactersWanted.Subscribe(this, [this](AbstractAISearch::Pieces& pieces) {
    if (!covered.empty() && CanReceiveHits()) pieces.push_back(emptyBoardPiece.Get());
  });
  ILevelInterface::OnQVUiInitialized.Subscribe(this, [this] {
    uiCounter.Create(data.uiPrefab, Model());
    UpdateUICounter();
  });
  Match3Logic::OnStableBoard.Subscribe(this, &MatchesListenerAction::HandleOnStableBoard);
  // Covers the cells again on the next board if they were covered, or about to be, on the previous
  // one.
  Match3Logic::OnNextBoardLoaded.Subscribe(this, [this](int) {
    if (!covered.empty() || covering.IsRunning()) OccupyCells();
  });
  // A new move starts with an empty record, so a cause that has already scored can score again.
  Match3TurnDirector::OnNewMove.Subscribe(this, [this](AbstractTile&, AbstractTile*) { counted = {}; });
}

void MatchesListenerAction::CreateAuxiliarTile() {
  const Ref<SceneObject> model = Character::TemplateNamed("CharacterBoardPiece");
  SceneObject& spot = GetWorld().Instantiate(*model, &Object());
  emptyBoardPiece = spot.Find<CharacterEmptyBoardPiece>();
  auxiliarTile = spot.FindInTree<CharacterAuxiliarTile>();
  // Piece and tile must point to each other. FreeCells restores the tile's side of this link after
  // the tile has been placed in real board pieces.
  emptyBoardPiece->SetTileRef(auxiliarTile.Get());
  auxiliarTile->SetBoardPiece(emptyBoardPiece.Get());
  auxiliarTile->OnFakeDestroy.Subscribe(this, [this] {
    Debug::Log(Format("TILE DESTROYED IN MY BOARDPIECE: {} by {}", MyCharacter().characterName,
                      auxiliarTile->destroyedBy),
               Color(0, 1, 1, 1));
    ForceReceiveHit();
    // Makes the tile available as a target again after the hit.
    auxiliarTile->cantBeTarget = false;
  });
}

void MatchesListenerAction::OnEnter() {
  AbstractAction::OnEnter();
  noLoss.Release();
  UpdateUICounter();
  OccupyCells();
}

// Allows the board to be lost again, because the character may never return to this action.
void MatchesListenerAction::ForcedStateExit() {
  AbstractAction::ForcedStateExit();
  noLoss.Release();
}

void MatchesListenerAction::DestroyComponent() {
  FreeCells();
  noLoss.Release();
  uiCounter.Remove();
  AbstractAction::DestroyComponent();
}

// ---- The covered cells ----

void MatchesListenerAction::OccupyCells() {
  // Stops an unfinished covering and drops the old listeners first. Otherwise a hit could be
  // counted twice.
  FreeCells();
  covering = Start(CoverCells());
}

Routine MatchesListenerAction::CoverCells() {
  if (StoredCell() == NO_CELL) co_return;
  const BoardArea area(StoredCell(), StoredSize());
  // The holds last until the routine ends, so the cells stay closed during the wait and until all
  // pieces are covered.
  const std::vector<Hold> closed = area.Close(this);
  co_await area.UntilAtRest();
  const std::vector<Match3BoardPiece*> pieces = area.Pieces();
  if (pieces.empty()) co_return;
  // Halfway between the first and the last piece: (1, 1) and (2, 3) give (1.5, 2). Effects are
  // given the same point as their position.
  const vec3 middle = (pieces.front()->Place().Position() + pieces.back()->Place().Position()) / 2.0f;
  emptyBoardPiece->Place().SetPosition(middle);
  for (Match3BoardPiece* piece : pieces) Cover(*piece, middle);
}

void MatchesListenerAction::Cover(Match3BoardPiece& piece, vec3 middle) {
  // Must come before the removal below, which would otherwise delete the other character's tile.
  if (dynamic_cast<AuxiliarTile*>(piece.Tile())) return;  // another character is here
  if (piece.Tile()) piece.Tile()->RemoveAtOnce();
  piece.SetTile(auxiliarTile.Get());
  covered.push_back(piece);

  GetOrAdd<NeighbourMatchesListener>(piece).OnNeighborTileDestroy.Subscribe(
      &listening, [this](NeighbourMatchesListener&, Match3BoardPiece*, AbstractTile& tile) {
        HandleOnNeighborTileDestroy(tile);
      });
  GetOrAdd<Box>(piece);  // effects only detect objects with a collider
  auto& detector = GetOrAdd<DestroyEffectDetector>(piece);
  detector.DestroyEffectPosition = middle;
  detector.OnDestroyEffectEnter.Subscribe(
      &listening, [this](DestroyEffect& effect) { HandleOnDestroyEffectEnter(effect); });
}

// Returns the piece's own component if it has one. Only added components are recorded in
// addedParts, so FreeCells leaves the piece's own ones in place.
template <class Part>
Part& MatchesListenerAction::GetOrAdd(Match3BoardPiece& piece) {
  if (Part* own = piece.Object().Find<Part>()) return *own;
  Part& added = piece.Object().Add<Part>();
  addedParts.push_back(added);
  return added;
}

void MatchesListenerAction::FreeCells() {
  covering.Stop();
  listening.EndAllOwned();
  // The list is emptied before the loop, so code called during the removal no longer sees covered
  // cells. A piece that holds a different tile by now keeps it.
  for (const Ref<Match3BoardPiece>& piece : std::exchange(covered, {}))
    if (piece && auxiliarTile && piece->Tile() == auxiliarTile.Get()) piece->RemoveTile();
  for (const Ref<Component>& part : std::exchange(addedParts, {}))
    if (part) part->Destroy();
  if (auxiliarTile) auxiliarTile->SetBoardPiece(emptyBoardPiece.Get());
}

// ---- Hits ----

void MatchesListenerAction::HandleOnNeighborTileDestroy(AbstractTile& tile) {
  const std::string& cause = tile.destroyedBy;
  if (!IsExecuting() || Contains(EFFECTS_THAT_MUST_REACH, cause)) return;
  if (Contains(counted.tilesAffected, Ref<AbstractTile>(tile))) return;
  if (tile.IsMatched() && tile.matchedWithTiles.size() >= 3) {
    // Records the whole match, so it scores once. If two tiles of a match of four lie beside the
    // character, the second is found here and ignored.
    std::ranges::copy(tile.matchedWithTiles, std::back_inserter(counted.tilesAffected));
    ForceReceiveHit();
  } else if (!cause.empty() && cause != MyCharacter().characterName &&
             !Contains(counted.charactersAffected, cause)) {
    counted.charactersAffected.push_back(cause);
    ForceReceiveHit();
  }
}

void MatchesListenerAction::HandleOnDestroyEffectEnter(DestroyEffect& effect) {
  if (!IsExecuting()) return;
  const bool isNew = !Contains(counted.destroyEffectAffected, Ref<DestroyEffect>(effect));
  const auto* saw = dynamic_cast<CrossDirectionalSawDestroy*>(&effect);
  // Saws follow their own rule. A blaster scores on every touch, other effects only on their
  // first.
  if (saw ? !CountsSaw(isNew, saw->IsSecondSaw()) : !isNew && !dynamic_cast<BlasterDestroy*>(&effect)) return;
  counted.destroyEffectAffected.push_back(effect);
  ForceReceiveHit();
}

// Both sweeps of a saw count. After that, the first touch of the next saw doesn't count, but only resets
// sawCounterState.
bool MatchesListenerAction::CountsSaw(bool isNew, bool isSecondSweep) {
  if (isNew) {
    // From state 0, a new saw gives 1 and scores, and its second sweep gives 2 and scores. The
    // next new saw gives 0 without scoring, and neither does its second sweep, because the state
    // isn't 1. The saw after that scores again.
    sawCounterState = sawCounterState == 2 ? 0 : 1;
    return sawCounterState == 1;
  }
  if (!isSecondSweep || sawCounterState != 1) return false;
  sawCounterState = 2;
  return true;
}

void MatchesListenerAction::ForceReceiveHit() {
  ++currentMatches;
  UpdateUICounter();
  OnMatchReceived();
  if (CanReceiveHits()) return;
  Debug::Log("INCREMENT ACTION");
  // Taken once, when the count is complete. Blocking swaps lets the board settle before the player
  // can move again.
  if (!noLoss.IsHolding() && IsExecuting()) {
    noLoss = HoldLoseTest(this);
    Match3Manager::Instance()->logic->BlockSwapsUntilStable();
  }
  OnMatchesCompleted();
}

void MatchesListenerAction::HandleOnStableBoard() {
  counted = {};
  if (CanReceiveHits()) return;
  // Reset before the cells are freed and the action finishes, so the next pass starts from 0.
  // noLoss is kept here and released on the next OnEnter, on a forced exit or on destruction.
  currentMatches = 0;
  FreeCells();
  if (data.waitForAnimation.empty()) return RaiseOnFinishAction();
  // The animator may reach the state after the character is gone, hence the Ref.
  MyCharacter().DoWhenAnimatorState(data.waitForAnimation, [self = Ref<AbstractAction>(this)] {
    if (self) self->RaiseOnFinishAction();
  });
}

void MatchesListenerAction::SetTargetCount(int count) {
  // count is the number of hits still needed: with numMatches 5 and count 2, currentMatches
  // becomes 3.
  currentMatches = data.numMatches - count;
  UpdateUICounter();
}

void MatchesListenerAction::UpdateUICounter() {
  // Hits can exceed the goal before the board settles, so 7 hits out of 5 are shown as 5.
  if (UICounter* counter = uiCounter.Get())
    counter->UpdateData(std::min(currentMatches, data.numMatches), data.numMatches);
}

}  // namespace qv
