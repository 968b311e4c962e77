#pragma once

#include <array>
#include <optional>
#include <vector>

#include "board/AbstractBoardPiece.h"
#include "board/spawning/TileSpawnRule.h"
#include "platform/base/Hold.h"
#include "platform/describe/EnumNames.h"

namespace qv {

// Where the tiles on a piece fall to.
enum class TileGravityDirection { Left, Top, Right, Bottom };
const EnumNames& NamesOf(TileGravityDirection);

// Directions as the piece's gravity sees them: tiles fall to Bottom and come from Top.
enum class LinkType { Top, TopRight, Right, BottomRight, Bottom, BottomLeft, Left, TopLeft, Count };

// The standard cell: knows its neighbours and the pieces that tiles fall from and to, and what the match
// engine may do with it. Row and column numbers are for placing it; falling, spawning and hints only follow
// its links.
class Match3BoardPiece : public AbstractBoardPiece {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent(Match3BoardRenderer& boardRenderer) override;
  void SetTile(AbstractTile* newTile) override;
  void SetIsEmpty(bool on) override;
  void SetIsBorderPiece(bool on) override;

  // ---- Neighbours and links ----
  // The piece next to this one, seen along its gravity.
  Match3BoardPiece* GetNeighbor(LinkType direction) const;
  void SetNeighbor(LinkType direction, Match3BoardPiece* piece);
  // The piece that a fall from here leads to, or comes from; may lie beyond a hole.
  Match3BoardPiece* GetLink(LinkType direction) const;
  void SetLink(LinkType direction, Match3BoardPiece* piece);
  Match3BoardPiece* TopLink() const { return GetLink(LinkType::Top); }
  Match3BoardPiece* BottomLink() const { return GetLink(LinkType::Bottom); }
  Match3BoardPiece* BottomLeftLink() const { return GetLink(LinkType::BottomLeft); }
  Match3BoardPiece* BottomRightLink() const { return GetLink(LinkType::BottomRight); }
  // One step in this direction; with the filter only a piece that can be a link.
  Match3BoardPiece* GetLinkPiece(LinkType direction, bool applyFilter) const;
  void UpdateNeighbors();
  virtual void UpdateLinks();
  void CopyLinksTo(Match3BoardPiece& target) const;
  // All eight, clockwise from the top of the screen; some are null.
  const std::array<Ref<Match3BoardPiece>, 8>& Neighbors() const { return neighbors; }
  virtual bool CanBeLink() const;

  // ---- What may happen here ----
  // No tile falls in, and no shuffle touches it.
  bool IsBlocked() const { return isBlocked || isBorderPiece || blocks.IsHeld(); }
  void SetIsBlocked(bool on) { isBlocked = on; }
  // Tiles may fall in and through, unless somebody keeps the piece closed.
  bool AllowTileFalling() const { return allowTileFalling && !closures.IsHeld(); }
  void SetAllowTileFalling(bool on) { allowTileFalling = on; }
  bool IsTileSpawner() const { return isTileSpawner; }
  void SetIsTileSpawner(bool on);

  // Held by whoever blocks the piece, or keeps it closed to falling tiles, for a while.
  HoldCounter blocks{"piece blocked"};
  HoldCounter closures{"piece closed"};

  // ---- Reservation by a falling tile ----
  void ReservePiece(AbstractTile* reserver);
  void UnreservePiece() { reservedByTile = nullptr; }
  bool IsReserved() const { return reservedByTile.Get() != nullptr; }
  AbstractTile* ReservedByTile() const { return reservedByTile.Get(); }

  // ---- Layers, for the kinds that have them ----
  virtual void HitPiece() {}
  virtual bool HasLayers() const { return false; }
  virtual int GetLayersLeft() const { return HasLayers() ? 0 : -1; }

  // ---- Setting up, and taking out of play ----
  void ExecuteInitialSpawnRule();
  bool ContainsSpawnType(int spawnType) const;
  void DisableBoardPiece(bool destroyTiles);
  void ReEnableBoardPiece();
  void ResetToInitialCachedData(bool resetEmpty, bool resetBlocked, bool resetAllowFall);

  // +1 when tiles arrive from above or from the right, -1 otherwise.
  int GravitySign() const;
  // From here to where tiles come from: one cell against the gravity, in the board's space.
  vec3 Upstream() const;

  // ---- Set by templates and layouts ----
  TileGravityDirection gravityDirection = TileGravityDirection::Bottom;
  TileSpawnRule initialTileSpawnRule;
  // What it accepts of the level's rules for first tiles; without entries, anything.
  std::vector<RuleEntry> eligibleSpawnList;
  bool cantBeTarget = false;
  bool ignoredByDiagonalFall = false;
  bool isTunnelPiece = false;
  bool autoDetermineLinks = true;
  // Templates of what is drawn for the piece, and of the effect with which it leaves the board.
  Ref<SceneObject> pieceRendererTemplate;
  Ref<SceneObject> pieceBackgroundRendererTemplate;
  Ref<SceneObject> disableEffect;

  // What is drawn for the piece, each below it; null without a template.
  SceneObject* PieceRenderer() const { return pieceRenderer.Get(); }
  SceneObject* PieceBackgroundRenderer() const { return pieceBackgroundRenderer.Get(); }

  // Pieces of different numbers never share their colours, however tiles fall.
  int colorIsland = 0;

 private:
  struct InitialCachedData {
    bool isEmpty;
    bool isBlocked;
    bool allowTileFalling;
  };

  bool IsPinned() const;
  std::size_t ScreenIndex(LinkType direction) const;
  Match3BoardPiece* PieceAt(std::size_t screenIndex) const;
  Match3BoardPiece* FindBottomLink() const;
  void TakeImmediateSpawnRule(TileSpawnRule::List& rules);
  SceneObject* MakeRenderer(const Ref<SceneObject>& model);

  bool isBlocked = false;
  bool allowTileFalling = true;
  bool isTileSpawner = false;
  std::array<Ref<Match3BoardPiece>, 8> links;
  std::array<Ref<Match3BoardPiece>, 8> neighbors;
  Ref<AbstractTile> reservedByTile;
  Ref<SceneObject> pieceRenderer;
  Ref<SceneObject> pieceBackgroundRenderer;
  std::optional<InitialCachedData> initialCachedData;
  bool disabledCachedIsEmpty = false;
  bool disabledCachedAllowTileFalling = false;
};

// The pieces above, to the right of, below and to the left of this one, as far as there are any.
std::vector<Match3BoardPiece*> SidePieces(const AbstractBoardPiece* piece);

// The plain kinds: they differ by name and type only.
class NormalBoardPiece : public Match3BoardPiece {
 public:
  static void Describe(ClassDescription& is);
};
class NormalEmptyTileBoardPiece : public NormalBoardPiece {
 public:
  static void Describe(ClassDescription& is);
};
class NormalEmptyBoardPiece : public Match3BoardPiece {
 public:
  static void Describe(ClassDescription& is);
};
// A hole in the board.
class EmptyBoardPiece : public Match3BoardPiece {
 public:
  static void Describe(ClassDescription& is);
};
// What a character stands on, so that effects can reach it.
class CharacterEmptyBoardPiece : public EmptyBoardPiece {
 public:
  static void Describe(ClassDescription& is);
};
// Where tiles that must be brought down leave the board.
class DropGoalBoardPiece : public Match3BoardPiece {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
