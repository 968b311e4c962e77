#pragma once

#include <string>
#include <vector>

#include "board/TileLock.h"
#include "engine/cages/ListenersCollection.h"
#include "tiles/AuxiliarTile.h"

namespace qv {

class Animator;
class Match3BoardPiece;

// A cage over some cells. No tiles fall through these cells, and the tiles in them are out of play. The cage
// loses a life for each match next to it, for each line or bomb effect that sweeps over it, and each time its
// auxiliary tile is destroyed. The auxiliary tile is an invisible target for other effects. When the last
// life is lost, the cells are released. Cages can overlap in layers. A higher cage shields those below it.
class Cage : public Component, public IHitThroughTile {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events for the life counter ----
  Event<> OnCounterWanted;
  Event<int> OnLivesChanged;
  // Raised when the counter is no longer needed.
  Event<> OnBroken;

  // ---- Set by the template ----
  Ref<AuxiliarTile> auxiliarTileTemplate;
  Ref<SceneObject> uiTransformRef;  // position of the counter and the auxiliary tile
  std::string hitAudioEvent;
  std::string breakAudioEvent;

  // Registers a tile that is about to be destroyed without a match. It will hit one cage of this kind like a
  // match would.
  void CountOutOfMatch(AbstractTile& tile);

  // Release the hold here as well, because the board may be deactivated while the cage is still falling
  // apart.
  void WhenDisabled() override { noReshuffle.Release(); }
  void WhenDestroyed() override;

  // Removes one life.
  void HitCagePanel() override;
  // Breaks the cage immediately, regardless of its remaining lives.
  void DestroyCagePanel();
  // Removes the broken cage.
  void OnDieAnimationOver();
  void ShowUICounter() {
    if (isInit && !isDead) OnCounterWanted();
  }

  int Lives() const { return lives; }
  int GetLivesLeft() const override { return lives; }
  int Layer() const { return layer; }
  int GetPanelLayer() const { return layer; }
  bool IsInit() const { return isInit; }
  // Whether the cage has lost its last life and ignores further hits.
  bool IsDead() const { return isDead; }
  const std::vector<Ref<Match3BoardPiece>>& CoveredPieces() const { return coveredPieces; }
  bool Covers(const AbstractBoardPiece& piece) const;
  // Returns the covered pieces at the edge of the cage.
  std::vector<Match3BoardPiece*> EdgePieces() const;
  AuxiliarTile* GetAuxiliarTile() const { return auxiliarTile.Get(); }

 protected:
  // Data shared by all cages of one kind. Cages of different kinds do not shield each other.
  struct Kind {
    ListenersCollection listenersCollection;
    std::vector<Ref<AbstractTile>> tilesToCountOutOfMatch;
  };
  static inline Kind rectangular, irregular;

  explicit Cage(Kind& kind) : kind(kind) {}

  // Closes the cage over these pieces. If isWhole is false, some cells are missing, so it logs an error and
  // locks nothing.
  void Close(std::vector<Ref<Match3BoardPiece>> pieces, bool isWhole);

  // Returns the animator with the triggers "Hit" and "Die", or null.
  virtual Animator* GetAnimator() const = 0;
  // Called when a new auxiliary tile has been created.
  virtual void PlaceAuxiliarTile(AuxiliarTile& tile) = 0;
  virtual void LastLifeTaken() { DestroyCagePanel(); }
  // Called when the cells have been released and the cage starts to fall apart.
  virtual void BreakUp() = 0;
  virtual void NotifyRemoved() = 0;

  int lives = 0;
  int layer = 0;

 private:
  // The locks that the cage holds on one cell.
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
  // Tiles of the matches that have hit the cage since the board was last stable. Each match only counts once.
  std::vector<Ref<AbstractTile>> matchedTiles;
  Ref<AuxiliarTile> auxiliarTile;
  Hold noReshuffle;
  bool isInit = false;
  bool isDead = false;
  bool isDying = false;
};

}  // namespace qv
