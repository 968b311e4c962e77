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

// Options for destroying a tile. Most callers use the defaults.
struct DestroyOptions {
  bool useEffect = true;  // power tiles trigger their effect
  bool usePoints = true;
  bool useSound = true;
};

// Base class for everything that occupies a piece: coloured tiles, power tiles, blockers and collectables. It
// handles what all kinds share: position, current abilities, matching, swapping and destruction. All visuals
// of a tile are below its child object "Model".
class AbstractTile : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all tiles ----
  inline static Event<AbstractTile&> OnTileInitAfterAttachedToBoard;
  inline static Event<AbstractTile&> OnTileTap;
  inline static Event<AbstractTile&> OnTileMovingChanged;
  inline static Event<AbstractTile&> OnBoardPieceWillChange;
  inline static Event<AbstractTile&> OnBoardPieceChanged;
  // Each "Global" event is raised right after its counterpart without "Global" in the name. The tile's
  // NeighbourMatchesListener has been updated by then.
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

  // All existing tiles, oldest first. Copy the list before iterating if the loop may create or destroy tiles.
  static const std::vector<Ref<AbstractTile>>& AllInstantiatedTiles() { return allInstantiatedTiles; }

  // ---- Set by the template ----
  int tileType = 0;   // a number from the tile-type catalogue
  int tileColor = 0;  // a number from the colour catalogue; 0 for no colour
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

  // ---- Current abilities ----
  bool Can(TileAbility ability) const;
  HoldCounter& LocksOn(TileAbility ability) { return locks[static_cast<std::size_t>(ability)]; }
  bool CanBeMatched() const;
  bool IsMatchWith(const AbstractTile* other) const;
  // Whether the player may swap the tile now.
  bool IsUserMoveable() const;
  bool CanMoveAt(const AbstractBoardPiece* target) const;
  bool CanBeTarget() const { return Can(TileAbility::BE_TARGETED); }

  // ---- Lifecycle ----
  void WhenCreated() override;
  void WhenDisabled() override;
  void WhenDestroyed() override;
  // Called once by the code that created the tile, before it is put on the board.
  virtual void InitComponent();
  // Called when the tile is put on the board during play. For the initial tiles, called once the whole board
  // has been built.
  virtual void InitAfterAttachedToBoard();
  bool WasInitialized() const { return wasInitialized; }

  // ---- Piece and board ----
  AbstractBoardPiece* BoardPiece() const { return boardPiece.Get(); }
  void SetBoardPiece(AbstractBoardPiece* piece);
  BoardData* Board() const { return board.Get(); }
  void SetBoard(BoardData* grid);
  // The position on the board, or NO_POSITION.
  BoardCoord Position() const;

  // ---- Moving ----
  bool IsMoving() const { return isMoving; }
  void SetIsMoving(bool on);
  // Physics time in seconds at which the tile last came to rest. A power tile earned by a match replaces the
  // tile that came to rest last.
  double timeStoppedMoving = 0;

  // ---- Being matched ----
  bool IsMatched() const;
  void SetIsMatched(bool on);
  void ResetMatchCountDirections() { matchCount = {0, 0, 0, 0}; }
  // Number of matching tiles to the left, above, to the right and below.
  std::array<int, 4> matchCount{0, 0, 0, 0};
  std::vector<Ref<AbstractTile>> matchedWithTiles;

  // ---- Being destroyed ----
  // Requests the destruction of the tile. Ignored if the tile is indestructible, locked against destruction
  // or already being destroyed.
  void Destroy(DestroyOptions options = {});
  // Destroys the tile even if it is indestructible or has layers left.
  void ForceTileDestroy(DestroyOptions options = {});
  // Removes the tile immediately, without effects, points or turn events.
  void RemoveAtOnce();
  // Takes the tile off the board and hides it, but keeps its object for code that still needs it.
  virtual void TileFakeDestruction(bool launchEffect);
  bool IsDestroying() const { return isDestroying; }
  // Whether the tile has been handed to Match3TurnDirector, which will take it off the board.
  bool IsGone() const { return isInFinalDestroyStage; }
  // Set this to keep a destroyed tile's object alive while other code still uses it.
  virtual void SetPendingAction(bool on) { hasPendingAction = on; }
  virtual bool GetPendingAction() const { return hasPendingAction || flyingCopies.IsHeld(); }
  // Held by each copy of the tile that is flying to a counter. This is separate from SetPendingAction,
  // because other code may still need the tile when the copies have arrived.
  HoldCounter flyingCopies{"flying copies"};
  // The type that the tile counts as when it is destroyed.
  virtual int GetFinalTileType() const { return tileType; }
  void LaunchAddScore();

  // Called when a power tile's effect reaches this tile. The tile is then broken: it can no longer be moved,
  // matched or targeted, and stays on the board until the effect destroys it. Returns false if the tile
  // cannot be broken.
  virtual bool BreakGem(bool isForceBreak);
  bool IsBroken() const { return isBroken; }
  // Protects the tile from being destroyed, matched or targeted for 0.1 seconds.
  void MakeTemporallyImmune();
  // Turns gravity back on as soon as the tile's piece lets tiles fall.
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

  // ---- Collider and spawner mask ----
  virtual void ActivateCollider();
  virtual void DeactivateCollider();
  // Moves the tile behind the spawner's mask, which hides it.
  virtual void PutBehindMask();
  virtual void PutAheadOfMask();
  bool isBehindMaskSpawner = false;

  // ---- Flags set by other components ----
  bool isTileIgnoredByMatchSystems = false;
  bool outOfCamera = false;        // outside the visible area of a large board
  bool isTrigger = false;          // a power tile
  bool isTriggerCombined = false;  // swapped with another power tile, so it no longer matches anything
  bool willSpawnTrigger = false;
  bool isCreatedByPlayer = false;
  bool useDestroyEffect = true;
  std::string destroyedBy;
  int tileValue = 1;  // how many tiles it counts as in goals

  // ---- Other components of the tile's object ----
  // These components set the references themselves.
  Ref<TileGravityController> gravity;
  Ref<NeighbourMatchesListener> neighboursListener;
  ITileGraphics* Graphics() const { return graphics; }
  ITileSounds* Sounds() const { return sounds; }
  SceneObject* Model() const { return model.Get(); }
  Box* Collider() const { return collider.Get(); }

 protected:
  AbstractTile() = default;

  // Destroys a tile of this kind. Not called again after FinishTileDestroy. Overrides do their own work first
  // and then call FinishTileDestroy: power tiles trigger their effect, and blockers lose one layer per call
  // until none is left.
  virtual void TileDestroy(DestroyOptions options) { FinishTileDestroy(options); }
  // Like TileDestroy, but must always destroy the tile, for example a blocker with all its layers.
  virtual void TileForcedDestroy(DestroyOptions options) { TileDestroy(options); }
  // The last step of every destruction: awards the points and hands the tile to Match3TurnDirector.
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
  Hold noFall;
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
