#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "board/BoardCoord.h"
#include "board/TileLock.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class BoardData;
class Box;
class ITileGraphics;
class ITileSounds;
class NeighbourMatchesListener;
class TileGravityController;

// How a tile is asked to go. Nearly everybody asks for everything.
struct DestroyOptions {
  bool useEffect = true;  // a power tile sets off what it carries
  bool usePoints = true;
  bool useSound = true;
};

// What stands on a board's pieces: coloured tiles, power tiles, blockers, things to collect. This class holds
// what all kinds share: their place, what they can do right now, how they are matched, swapped and destroyed.
// Everything drawn for the tile lies below its child "Model".
class AbstractTile : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all tiles ----
  inline static Event<AbstractTile&> OnTileInitAfterAttachedToBoard;
  inline static Event<AbstractTile&> OnTileTap;
  inline static Event<AbstractTile&> OnTileMovingChanged;
  inline static Event<AbstractTile&> OnBoardPieceWillChange;
  inline static Event<AbstractTile&> OnBoardPieceChanged;
  // Each follows its namesake, when those who keep track of neighbours have done so.
  inline static Event<AbstractTile&> OnGlobalBoardPieceWillChange;
  inline static Event<AbstractTile&> OnGlobalBoardPieceChanged;
  inline static Event<AbstractTile&> OnBreakGemEvent;
  inline static Event<AbstractTile&> OnAnyTileGameObjDestroyed;
  inline static Event<AbstractTile&> OnAnyTileGameObjDeactivated;
  inline static Event<int> OnAddScore;
  inline static Event<AbstractTile&, AbstractTile*> OnTileSwitchAnimBegan;
  inline static Event<AbstractTile&, AbstractTile*> OnTileSwitchAnimEnded;
  // ---- Events of this tile ----
  Event<> OnTileMatched;
  Event<> OnTileDestroyed;

  // Every living tile, the oldest first. It may grow while it is walked.
  static const std::vector<Ref<AbstractTile>>& AllInstantiatedTiles() { return allInstantiatedTiles; }

  // ---- What its template says ----
  int tileType = 0;   // a number of the tile-type catalogue
  int tileColor = 0;  // a number of the colour catalogue; 0 is no colour
  int numPoints = 0;
  bool isDestructible = true;
  bool canBeTileMatched = true;
  bool canSwitchBackOnMatchFail = true;
  bool isTileUserMoveable = true;
  bool cantBeTarget = false;
  bool canHaveColor = true;
  bool canInteractWithTriggerTiles = false;
  bool canBeSquareMatched = true;
  bool canSpawnTriggers = true;
  bool canBeShuffled = false;
  bool canDragTileOnBadSwitch = true;
  bool affectsGravity = true;
  int groupIndex = 0;

  // ---- What it can do right now ----
  bool Can(TileAbility ability) const;
  HoldCounter& LocksOn(TileAbility ability) { return locks[static_cast<std::size_t>(ability)]; }
  bool CanBeMatched() const;
  bool IsMatchWith(const AbstractTile* other) const;
  // True while the player may swap it.
  bool IsUserMoveable() const;
  bool CanMoveAt(const AbstractBoardPiece* target) const;
  bool CanBeTarget() const { return Can(TileAbility::BE_TARGETED); }

  // ---- Its life ----
  void WhenCreated() override;
  void WhenDisabled() override;
  void WhenDestroyed() override;
  // Called once by whoever made the tile, before it is put on the board.
  virtual void InitComponent();
  // Called when the tile has been put on the board during play, and for the first tiles once the board
  // stands.
  virtual void InitAfterAttachedToBoard();
  bool WasInitialized() const { return wasInitialized; }

  // ---- Its piece ----
  AbstractBoardPiece* BoardPiece() const { return boardPiece.Get(); }
  void SetBoardPiece(AbstractBoardPiece* piece);
  BoardData* Board() const { return board.Get(); }
  void SetBoard(BoardData* grid);
  // The place on the board, or NO_POSITION.
  BoardCoord Position() const;

  // ---- Moving ----
  bool IsMoving() const { return isMoving; }
  void SetIsMoving(bool on);
  // When it came to rest, in seconds of whole physics steps: the last one decides where a power tile appears.
  double timeStoppedMoving = 0;

  // ---- Being matched ----
  bool IsMatched() const;
  void SetIsMatched(bool on);
  void ResetMatchCountDirections() { matchCount = {0, 0, 0, 0}; }
  std::array<int, 4> matchCount{0, 0, 0, 0};  // matched tiles to its left, above, to its right, below
  std::vector<Ref<AbstractTile>> matchedWithTiles;

  // ---- Being destroyed ----
  // Asks the tile to go; ignored when it cannot be destroyed or goes already.
  void Destroy(DestroyOptions options = {});
  // Lets it go whatever it is.
  void ForceTileDestroy(DestroyOptions options = {});
  // Takes it away without any ceremony: no effect, no points, no event of the turn.
  void RemoveAtOnce();
  // Makes it look destroyed while its object stays for those who still need it.
  virtual void TileFakeDestruction(bool launchEffect);
  bool IsDestroying() const { return isDestroying; }
  // It has been handed over to the turn: at the end of the frame it leaves the board.
  bool IsGone() const { return isInFinalDestroyStage; }
  // Somebody still works with the destroyed tile: its object stays until this is taken back.
  virtual void SetPendingAction(bool on) { hasPendingAction = on; }
  virtual bool GetPendingAction() const { return hasPendingAction || flyingCopies.IsHeld(); }
  // Held by each copy of it that flies to a counter: others may still need the tile when that has arrived.
  HoldCounter flyingCopies{"flying copies"};
  // The type that it counts as when it is destroyed.
  virtual int GetFinalTileType() const { return tileType; }
  void LaunchAddScore();

  // A power tile's effect has reached it, just before it destroys it. False if it does not break.
  virtual bool BreakGem(bool isForceBreak);
  bool IsBroken() const { return isBroken; }
  // For a tenth of a second nothing destroys, matches or targets it.
  void MakeTemporallyImmune();
  // Lets it fall again as soon as its piece lets tiles fall.
  virtual void ReactivateGravityWhenPieceAllowesTilesFalling();

  // ---- The player's swap ----
  void RaiseEventTileTap() { OnTileTap(*this); }
  void RaiseEventTileTappedFirst() { wasTappedFirst = true; }
  virtual void RaiseEventTileSwitchAnimBegan(AbstractTile* neighbour);
  virtual void RaiseEventTileSwitchAnimEnded(AbstractTile* neighbour);
  bool isTileSwitching = false;
  bool movedByInput = false;
  bool wasTappedFirst = false;
  Ref<AbstractTile> theOtherTileSwitched;

  // ---- Box and mask ----
  virtual void ActivateCollider();
  virtual void DeactivateCollider();
  // Behind a spawner's mask the tile is out of sight.
  virtual void PutBehindMask();
  virtual void PutAheadOfMask();
  bool isBehindMaskSpawner = false;

  // ---- Marks that others set ----
  bool isTileIgnoredByMatchSystems = false;
  bool outOfCamera = false;        // lies outside of what the camera shows of a large board
  bool isTrigger = false;          // a power tile
  bool isTriggerCombined = false;  // swapped with another power tile: it matches nothing any more
  bool willSpawnTrigger = false;
  bool isCreatedByPlayer = false;
  bool useDestroyEffect = true;
  std::string destroyedBy;
  int tileValue = 1;  // for how many it counts in goals

  // ---- Companions on the same object; each makes itself known ----
  Ref<TileGravityController> gravity;
  Ref<NeighbourMatchesListener> neighboursListener;
  ITileGraphics* Graphics() const { return graphics; }
  ITileSounds* Sounds() const { return sounds; }
  SceneObject* Model() const { return model.Get(); }
  Box* Collider() const { return collider.Get(); }

 protected:
  AbstractTile() = default;

  // What a kind does when it goes; never called again once the last step has been done. Power tiles set off
  // their effect instead, and blockers lose a layer, before they come to the last step.
  virtual void TileDestroy(DestroyOptions options) { FinishTileDestroy(options); }
  // The same when it must go whatever it is: a blocker with all of its layers.
  virtual void TileForcedDestroy(DestroyOptions options) { TileDestroy(options); }
  // The last step: gives the points and hands the tile over to the turn.
  void FinishTileDestroy(DestroyOptions options);

  bool isDestroying = false;
  bool isInFinalDestroyStage = false;
  bool isBroken = false;

 private:
  Routine BeImmune();
  Routine WaitForOpenPiece();
  void SetDepth(float depth);

  static inline std::vector<Ref<AbstractTile>> allInstantiatedTiles;

  std::array<HoldCounter, static_cast<std::size_t>(TileAbility::COUNT)> locks{
      HoldCounter("matching"),  HoldCounter("destroying"), HoldCounter("moving"),
      HoldCounter("targeting"), HoldCounter("shuffling"),  HoldCounter("falling")};
  TileLock breaking;
  Hold stillness;
  Hold shuffleBlock;
  Ref<AbstractBoardPiece> boardPiece;
  Ref<BoardData> board;
  Ref<SceneObject> model;
  ITileGraphics* graphics = nullptr;
  ITileSounds* sounds = nullptr;
  Ref<Box> collider;
  bool wasInitialized = false;
  bool isMoving = false;
  bool isMatched = false;
  bool isScoreSpawned = false;
  bool hasPendingAction = false;
};

}  // namespace qv
