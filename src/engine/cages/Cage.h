#pragma once

#include <string>
#include <vector>

#include "board/TileLock.h"
#include "engine/cages/ListenersCollection.h"
#include "tiles/AuxiliarTile.h"

namespace qv {

class Animator;
class Match3BoardPiece;

// A cage over some cells: nothing falls through them, and their tiles are out of play. It loses a life for
// each match beside it, for each line or bomb that sweeps it, and whenever the invisible tile through which
// others aim at it is destroyed. With its last life it gives everything back. Cages lie in layers, and a
// higher one shields those below.
class Cage : public Component, public IHitThroughTile {
 public:
  static void Describe(ClassDescription& is);

  // ---- For its counter ----
  Event<> OnCounterWanted;
  Event<int> OnLivesChanged;
  // It needs no counter any more.
  Event<> OnBroken;

  // ---- Set by its template ----
  Ref<AuxiliarTile> auxiliarTileTemplate;
  Ref<SceneObject> uiTransformRef;  // where its counter and its invisible tile stand
  std::string hitAudioEvent;
  std::string breakAudioEvent;

  // A tile that is about to be destroyed without a match, yet hits one cage of this kind as a match would.
  void CountOutOfMatch(AbstractTile& tile);

  // Its board may be put away while it falls apart.
  void WhenDisabled() override { noReshuffle.GiveBack(); }
  void WhenDestroyed() override;

  // Takes one life.
  void HitCagePanel() override;
  // Breaks it now, whatever its lives.
  void DestroyCagePanel();
  // Takes the broken cage away.
  void OnDieAnimationOver();
  void ShowUICounter() {
    if (isInit && !isDead) OnCounterWanted();
  }

  int Lives() const { return lives; }
  int GetLivesLeft() const override { return lives; }
  int Layer() const { return layer; }
  int GetPanelLayer() const { return layer; }
  bool IsInit() const { return isInit; }
  // It takes no more hits.
  bool IsDead() const { return isDead; }
  const std::vector<Ref<Match3BoardPiece>>& CoveredPieces() const { return coveredPieces; }
  bool Covers(const AbstractBoardPiece& piece) const;
  // The covered cells that have a side to the outside.
  std::vector<Match3BoardPiece*> EdgePieces() const;
  AuxiliarTile* GetAuxiliarTile() const { return auxiliarTile.Get(); }

 protected:
  // What all cages of one kind share. The kinds do not shield each other.
  struct Kind {
    ListenersCollection listenersCollection;
    std::vector<Ref<AbstractTile>> tilesToCountOutOfMatch;
  };
  static inline Kind rectangular, irregular;

  explicit Cage(Kind& kind) : kind(kind) {}

  // Begins its life over these cells. If they are not its whole area, it locks nothing.
  void Close(std::vector<Ref<Match3BoardPiece>> pieces, bool isWhole);

  // The animator with the triggers "Hit" and "Die", if it has one.
  virtual Animator* GetAnimator() const = 0;
  // A new invisible tile has been made.
  virtual void PlaceAuxiliarTile(AuxiliarTile& tile) = 0;
  virtual void LastLifeTaken() { DestroyCagePanel(); }
  // Its cells are free, and it begins to fall apart.
  virtual void BreakUp() = 0;
  virtual void TellRemoved() = 0;

  int lives = 0;
  int layer = 0;

 private:
  // What it holds of one cell.
  struct LockedCell {
    Hold blocked;
    Hold closed;
    TileLock tile;
  };

  void Lock(Match3BoardPiece& piece);
  void ListenOn(Match3BoardPiece& piece);
  bool IsOnEdge(const Match3BoardPiece& piece) const;
  void SpawnAuxiliarTileAndPlaceIt();
  void TakeNoMoreHits();
  void Unlock();
  Routine Die();

  void HandleOnNeighborTileDestroy(NeighbourMatchesListener& listener, Match3BoardPiece*, AbstractTile& tile);
  void HandleOnAnyTileDestroyed(AbstractTile& tile);
  void HandleOnStableBoard();

  Kind& kind;
  std::vector<Ref<Match3BoardPiece>> coveredPieces;
  std::vector<LockedCell> lockedCells;
  std::vector<Ref<NeighbourMatchesListener>> listeners;
  std::vector<Ref<AbstractTile>> matchedTiles;  // of the matches that have hit it since the board was calm
  Ref<AuxiliarTile> auxiliarTile;
  Hold noReshuffle;
  bool isInit = false;
  bool isDead = false;
  bool isDying = false;
};

}  // namespace qv
