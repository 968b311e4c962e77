#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;
class Match3BoardPiece;

// The direction in which the player moves a tile, relative to the screen.
enum class TileMoveDirection { Left, Top, Right, Bottom, Count };

// Handles the player's swaps. TryToMoveTile animates two tiles changing places. If this makes a match, it
// counts as a move; otherwise, the tiles return. A single tile can also be moved to a piece without a tile.
class BoardAnimations : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events; arguments: the tile that the player moved, and the other tile or null ----
  // Raised for every attempt to move a tile in a direction, before any rules are checked.
  inline static Event<AbstractTile&, AbstractTile*> OnUserTrySwitchTiles;
  inline static Event<AbstractTile&, AbstractTile*> OnUserStartedTilesSwitch;
  inline static Event<AbstractTile&, TileMoveDirection> OnUserStartedTileSwitchToBlankPiece;
  // Raised when the swap made a match and counts as a move.
  inline static Event<AbstractTile&, AbstractTile*> OnUserPerformedNewMove;
  // Raised when the swap made no match and is about to be undone, and when it has been undone.
  inline static Event<AbstractTile&, AbstractTile*> OnUserTilesSwitchBad;
  inline static Event<AbstractTile&, AbstractTile*> OnUserTilesSwitchReturned;
  // ---- Events for the visuals: the drawing order of moving tiles ----
  // Raised when a tile is drawn in front of all others (true) or among them (false).
  inline static Event<AbstractTile&, bool> OnTileOrderChanged;
  inline static Event<AbstractTile&> OnTileOrderRestored;

  void WhenCreated() override;

  // ---- Requesting a swap; returns true if it starts ----
  bool TryToMoveTile(AbstractTile* tile, TileMoveDirection moveDirection);
  bool TryToMoveTile(AbstractTile* source, AbstractTile* target);
  bool TryToMoveTileToBlankSpace(AbstractTile* tile, Match3BoardPiece* target,
                                 TileMoveDirection moveDirection);

  // ---- Rules ----
  // Whether the tile may change places with the one on that piece.
  virtual bool CanMoveTile(const AbstractTile& tile, const AbstractBoardPiece* target) const;
  // Whether a swap would actually exchange the tiles' pieces. A power tile that absorbs the other tile stays
  // where it is.
  bool CanSwapTiles(const AbstractTile& source, const AbstractTile& target) const;
  // Returns the direction of a swipe. The y axis points up.
  static TileMoveDirection GetTileMoveDirection(vec2 swipeTotalAmount);

  // ---- Drawing order, also for dragged tiles ----
  void MoveTileRenderers(AbstractTile& tile, bool isOnTop) const { OnTileOrderChanged(tile, isOnTop); }
  void RestoreTileRenderers(AbstractTile& tile) const { OnTileOrderRestored(tile); }

  // ---- Duration of a swap in seconds ----
  float TileSwitchAnimDuration() const { return tileSwitchAnimDelay; }
  // Sets the duration. rangeModifier interpolates between the minimum (0) and the maximum (1).
  void SetNewTileSwitchAnimDuration(float rangeModifier);
  void SetMinAnimDuration() { tileSwitchAnimDelay = minTileSwitchAnimDuration; }
  void SetMaxAnimDuration() { tileSwitchAnimDelay = maxTileSwitchAnimDuration; }
  void SetOriginalAnimDuration() { tileSwitchAnimDelay = originalTileSwitchAnimDelay; }

  // ---- Set by content ----
  float minTileSwitchAnimDuration = 0.2f;
  float maxTileSwitchAnimDuration = 0.2f;
  float fallBackSwitchAnimDuration = 0.2f;  // for a swap that is undone
  float scaleUpMultiplier = 1.55f;          // for the tile that passes in front
  float scaleDownMultiplier = 0.9f;         // for the tile that passes behind
  // If true, a power tile that is moved to another one merges into it. Otherwise, the two meet halfway.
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

  // ---- Moving a single tile ----
  Routine MoveToBlankPiece(Ref<AbstractTile> tile, Ref<Match3BoardPiece> origin,
                           Ref<Match3BoardPiece> target);
  Routine MoveAlone(Ref<AbstractTile> tile, Ref<Match3BoardPiece> goal, float scale);
};

}  // namespace qv
