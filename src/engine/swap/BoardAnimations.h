#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;
class Match3BoardPiece;

// Where the player moves a tile to, as seen on the screen.
enum class TileMoveDirection { Left, Top, Right, Bottom, Count };

// The player's swap. It begins with TryToMoveTile: two tiles change places before the player's eyes; where
// that makes a match it becomes a move, otherwise they go back. A tile may also be moved alone, into a piece
// that holds none.
class BoardAnimations : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events: the tile that the player moved, and the other one, if any ----
  // Somebody pushes a tile in a direction; no rule has been looked at yet.
  inline static Event<AbstractTile&, AbstractTile*> OnUserTrySwitchTiles;
  inline static Event<AbstractTile&, AbstractTile*> OnUserStartedTilesSwitch;
  inline static Event<AbstractTile&, TileMoveDirection> OnUserStartedTileSwitchToBlankPiece;
  // It made a match and counts as a move.
  inline static Event<AbstractTile&, AbstractTile*> OnUserPerformedNewMove;
  // It made none and will be undone, and is undone.
  inline static Event<AbstractTile&, AbstractTile*> OnUserTilesSwitchBad;
  inline static Event<AbstractTile&, AbstractTile*> OnUserTilesSwitchReturned;
  // ---- For whoever draws the tiles: the order in which they cover each other while they move ----
  // In front of all others, or among them.
  inline static Event<AbstractTile&, bool> OnTileOrderChanged;
  inline static Event<AbstractTile&> OnTileOrderRestored;

  void WhenCreated() override;

  // ---- Asking for a swap: true if it begins ----
  bool TryToMoveTile(AbstractTile* tile, TileMoveDirection moveDirection);
  bool TryToMoveTile(AbstractTile* source, AbstractTile* target);
  bool TryToMoveTileToBlankSpace(AbstractTile* tile, Match3BoardPiece* target,
                                 TileMoveDirection moveDirection);

  // ---- The rules ----
  // Whether the tile may change places with the one on that piece.
  virtual bool CanMoveTile(const AbstractTile& tile, const AbstractBoardPiece* target) const;
  // Whether the board exchanges them in the end. A power tile that takes in the other one stays where it is.
  bool CanSwapTiles(const AbstractTile& source, const AbstractTile& target) const;
  // The direction of a swipe; y grows upwards.
  static TileMoveDirection GetTileMoveDirection(vec2 swipeTotalAmount);

  // ---- Drawing order, also for a tile that is dragged ----
  void MoveTileRenderers(AbstractTile& tile, bool isOnTop) const { OnTileOrderChanged(tile, isOnTop); }
  void RestoreTileRenderers(AbstractTile& tile) const { OnTileOrderRestored(tile); }

  // ---- How long a swap takes, in seconds ----
  float TileSwitchAnimDuration() const { return tileSwitchAnimDelay; }
  // From the shortest time at 0 to the longest at 1.
  void SetNewTileSwitchAnimDuration(float rangeModifier);
  void SetMinAnimDuration() { tileSwitchAnimDelay = minTileSwitchAnimDuration; }
  void SetMaxAnimDuration() { tileSwitchAnimDelay = maxTileSwitchAnimDuration; }
  void SetOriginalAnimDuration() { tileSwitchAnimDelay = originalTileSwitchAnimDelay; }

  // ---- Set by content ----
  float minTileSwitchAnimDuration = 0.2f;
  float maxTileSwitchAnimDuration = 0.2f;
  float fallBackSwitchAnimDuration = 0.2f;  // of a swap that is undone
  float scaleUpMultiplier = 1.55f;          // of the tile that passes in front
  float scaleDownMultiplier = 0.9f;         // of the tile that passes behind
  // Two power tiles: the one that is moved goes into the other. Otherwise they meet half-way.
  bool isQVAnimations = false;
  float tileSwitchAnimDelay = 0.2f;
  float originalTileSwitchAnimDelay = 0.2f;

 private:
  // ---- Two tiles ----
  Routine Swap(Ref<AbstractTile> source, Ref<AbstractTile> target);
  Routine UndoSwap(Ref<AbstractTile> source, Ref<AbstractTile> target, bool isExchanged);
  Routine ReturnAlone(Ref<AbstractTile> source, Ref<AbstractTile> target);
  Routine Move(Ref<AbstractTile> source, Ref<AbstractTile> target, bool isChangingPlaces);
  void ReportMove(AbstractTile& source, AbstractTile* target);

  // ---- One tile and a blank piece ----
  Routine MoveToBlankPiece(Ref<AbstractTile> tile, Ref<Match3BoardPiece> origin,
                           Ref<Match3BoardPiece> target);
  Routine MoveAlone(Ref<AbstractTile> tile, Ref<Match3BoardPiece> goal, float scale);
};

}  // namespace qv
