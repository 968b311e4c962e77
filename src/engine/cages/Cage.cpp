/*
 * Runs a cage from closing to removal. Close locks the covered cells, puts listeners on the edge
 * cells and spawns the auxiliary tile. Neighbouring matches and the loss of that tile both end in
 * HitCagePanel, which counts the lives down until LastLifeTaken leads to DestroyCagePanel. That
 * method frees the cells, and Die waits for the animation before the object is removed. isInit,
 * isDead and isDying mark these stages and are not set back.
 */
#include "engine/cages/Cage.h"

#include <algorithm>

#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/matching/NeighbourMatchesListener.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void Cage::Describe(ClassDescription& is) {
  is.Field("auxiliarTileTemplate", &Cage::auxiliarTileTemplate);
  is.Field("uiTransformRef", &Cage::uiTransformRef);
  is.Field("hitAudioEvent", &Cage::hitAudioEvent);
  is.Field("breakAudioEvent", &Cage::breakAudioEvent);
}

// ---- Closing ----

void Cage::Close(std::vector<Ref<Match3BoardPiece>> pieces, bool isWhole) {
  coveredPieces = std::move(pieces);
  SpawnAuxiliarTileAndPlaceIt();
  if (isWhole) {
    for (const Ref<Match3BoardPiece>& piece : coveredPieces) {
      Lock(*piece);
      if (IsOnEdge(*piece)) ListenOn(*piece);
    }
  } else {
    LogError("This panel is out of bounds: {}", PlaceInLevel(coveredPieces.front()->Object()));
  }
  Match3Logic::OnStableBoard.Subscribe(this, &Cage::HandleOnStableBoard);
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, &Cage::HandleOnAnyTileDestroyed);
  // Hits are refused until this is set. A cage that is not whole gets it too: it has no locks or
  // listeners, but can still lose lives through its auxiliary tile.
  isInit = true;
}

void Cage::Lock(Match3BoardPiece& piece) {
  lockedCells.push_back({Hold(piece.blocks, this), Hold(piece.fallLocks, this),
                         piece.Tile() ? TileLock::OutOfPlay(*piece.Tile(), this) : TileLock()});
}

bool Cage::Covers(const AbstractBoardPiece& piece) const {
  return std::ranges::any_of(coveredPieces,
                             [&](const Ref<Match3BoardPiece>& own) { return own.Get() == &piece; });
}

bool Cage::IsOnEdge(const Match3BoardPiece& piece) const {
  // In a cage of 3 by 3 cells, only the middle one has four covered neighbours, so the other eight
  // get a listener. Diagonal neighbours do not count.
  return std::ranges::any_of(
      std::array{LinkType::Top, LinkType::Right, LinkType::Bottom, LinkType::Left},
      [&](LinkType side) { return !piece.GetNeighbor(side) || !Covers(*piece.GetNeighbor(side)); });
}

void Cage::ListenOn(Match3BoardPiece& piece) {
  auto& listener = piece.Object().Add<NeighbourMatchesListener>();
  listener.OnNeighborTileDestroy.Subscribe(this, &Cage::HandleOnNeighborTileDestroy);
  listeners.push_back(listener);
  kind.listenersCollection.Add(listener, layer);
}

std::vector<Match3BoardPiece*> Cage::EdgePieces() const {
  std::vector<Match3BoardPiece*> edge;
  for (const Ref<NeighbourMatchesListener>& listener : listeners)
    if (listener) edge.push_back(listener->Piece());
  return edge;
}

void Cage::SpawnAuxiliarTileAndPlaceIt() {
  auxiliarTile = GetWorld().Instantiate(*auxiliarTileTemplate, &Object());
  auxiliarTile->Place().SetPosition(uiTransformRef->Place().Position());
  PlaceAuxiliarTile(*auxiliarTile);
}

// ---- Being hit ----

void Cage::CountOutOfMatch(AbstractTile& tile) {
  std::erase_if(kind.tilesToCountOutOfMatch,
                [&](const Ref<AbstractTile>& known) { return !known || known == &tile; });
  kind.tilesToCountOutOfMatch.push_back(tile);
}

void Cage::HandleOnNeighborTileDestroy(NeighbourMatchesListener& listener, Match3BoardPiece*,
                                       AbstractTile& tile) {
  const Ref<AbstractTile> gone(tile);
  // These checks come before the erase below, so that a dead or shielded cage does not use up a
  // registered tile.
  if (isDead || std::ranges::count(matchedTiles, gone) > 0 ||
      !kind.listenersCollection.EvaluateIsValidListener(listener, layer))
    return;
  const bool isMatch = tile.IsMatched() && tile.matchedWithTiles.size() >= 3;
  if (!isMatch && std::erase(kind.tilesToCountOutOfMatch, gone) == 0) return;
  // Remember the whole match before the hit. If A is destroyed with A, B and C in its list, the
  // lives drop from 3 to 2, and B and C are turned away when they follow.
  matchedTiles.push_back(gone);
  matchedTiles.insert(matchedTiles.end(), tile.matchedWithTiles.begin(), tile.matchedWithTiles.end());
  HitCagePanel();
}

void Cage::HandleOnAnyTileDestroyed(AbstractTile& tile) {
  if (&tile != auxiliarTile.Get()) return;
  Match3Manager::Instance()->match3TurnDirector->LockDestroyTurn(this, [this] {
    HitCagePanel();
    // The last hit sets isDead, so going from 2 lives to 1 spawns a new tile, but going from 1 to
    // 0 does not.
    if (!isDead) SpawnAuxiliarTileAndPlaceIt();
  });
}

void Cage::HandleOnStableBoard() {
  matchedTiles.clear();
  kind.tilesToCountOutOfMatch.clear();
  const bool isUncovered =
      std::ranges::all_of(listeners, [this](const Ref<NeighbourMatchesListener>& listener) {
        return !listener || kind.listenersCollection.EvaluateIsValidListener(*listener, layer);
      });
  // A single shielded edge cell is enough to skip this.
  if (isUncovered && !isDead && auxiliarTile) auxiliarTile->cantBeTarget = false;
}

void Cage::HitCagePanel() {
  if (!isInit) return LogWarning("[CagePanel] HIT CAGE CANCELED FOR LAYER {}", layer);
  if (isDead || lives < 1) return;
  OnLivesChanged(--lives);
  if (lives == 0) {
    // This comes first because LastLifeTaken may leave the cage standing for a while, and it must
    // not take hits meanwhile.
    TakeNoMoreHits();
    LastLifeTaken();
  }
  // True if LastLifeTaken broke the cage at once. Breaking has its own animation and sound.
  if (isDying) return;
  if (Animator* animator = GetAnimator()) animator->Trigger("Hit");
  AudioEventsBroadcaster::SendAudioEvent(hitAudioEvent);
}

// ---- Breaking ----

void Cage::TakeNoMoreHits() {
  if (std::exchange(isDead, true)) return;
  if (auxiliarTile) {
    auxiliarTile->cantBeTarget = true;
    auxiliarTile->isDestructible = false;
  }
  OnBroken();
}

void Cage::DestroyCagePanel() {
  if (std::exchange(isDying, true)) return;
  // Needed when the cage is broken with lives left. After a last hit it does nothing, so OnBroken
  // is raised only once.
  TakeNoMoreHits();
  noReshuffle = Hold(LevelHolds::reshuffle, this);
  Unlock();
  BreakUp();
  AudioEventsBroadcaster::SendAudioEvent(breakAudioEvent);
  Start(Die());
}

void Cage::Unlock() {
  // Clearing the list lets go of the cage's holds, so the links are updated with the cells already
  // released.
  lockedCells.clear();
  for (const Ref<Match3BoardPiece>& piece : coveredPieces)
    if (piece) piece->UpdateLinks();
  // The listeners exist until the end of the frame. They still shield the cage below, so the match that broke
  // this cage does not hit it as well.
  for (const Ref<NeighbourMatchesListener>& listener : std::exchange(listeners, {}))
    if (listener) listener->Destroy();
  if (Match3Manager::IsInstanceValid()) Match3Manager::Instance()->logic->AskForStableBoard();
}

Routine Cage::Die() {
  if (const Ref<Animator> animator = GetAnimator()) {
    // Reset "Hit", because a hit in the same frame would interrupt the "Die" animation.
    animator->ResetTrigger("Hit");
    animator->Trigger("Die");
    co_await animator->EventNamed("OnDieAnimationOver");
  }
  OnDieAnimationOver();
}

void Cage::OnDieAnimationOver() {
  if (IsMarkedForDestruction()) return;
  Object().Destroy();
  NotifyRemoved();
}

void Cage::WhenDestroyed() {
  // Unlock empties this list, so the loop matters for a cage removed unbroken. Its listeners sit
  // on the pieces' objects and in a static collection, so they would outlast the cage.
  for (const Ref<NeighbourMatchesListener>& listener : listeners) {
    if (!listener) continue;
    kind.listenersCollection.Remove(*listener);
    listener->Destroy();
  }
}

}  // namespace qv
