#pragma once

#include <array>
#include <optional>
#include <vector>

#include "board/AbstractBoardPiece.h"
#include "board/spawning/TileSpawnRule.h"
#include "platform/base/Hold.h"
#include "platform/describe/EnumNames.h"

namespace qv {

// The direction in which tiles on a piece fall.
enum class TileGravityDirection { Left, Top, Right, Bottom };
const EnumNames& NamesOf(TileGravityDirection);

// Directions relative to a piece's gravity: tiles fall towards Bottom and come from Top.
enum class LinkType { Top, TopRight, Right, BottomRight, Bottom, BottomLeft, Left, TopLeft, Count };

// The standard piece. It stores its neighbours, the pieces that tiles fall from and to, and what the match
// engine may do with it. Tiles fall along these links, not along rows and columns.
class Match3BoardPiece : public AbstractBoardPiece {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent(Match3BoardRenderer& boardRenderer) override;
  void SetTile(AbstractTile* newTile) override;
  void SetIsEmpty(bool on) override;
  void SetIsBorderPiece(bool on) override;

  // ---- Neighbours and links ----
  // Returns the adjacent piece in this direction, relative to this piece's gravity.
  Match3BoardPiece* GetNeighbor(LinkType direction) const;
  void SetNeighbor(LinkType direction, Match3BoardPiece* piece);
  // Returns the piece that tiles fall to, or come from, in this direction. It may be on the far side of a
  // hole.
  Match3BoardPiece* GetLink(LinkType direction) const;
  void SetLink(LinkType direction, Match3BoardPiece* piece);
  Match3BoardPiece* TopLink() const { return GetLink(LinkType::Top); }
  Match3BoardPiece* BottomLink() const { return GetLink(LinkType::Bottom); }
  Match3BoardPiece* BottomLeftLink() const { return GetLink(LinkType::BottomLeft); }
  Match3BoardPiece* BottomRightLink() const { return GetLink(LinkType::BottomRight); }
  // Returns the adjacent piece in this direction. With applyFilter, returns null if that piece cannot be a
  // link.
  Match3BoardPiece* GetLinkPiece(LinkType direction, bool applyFilter) const;
  void UpdateNeighbors();
  virtual void UpdateLinks();
  void CopyLinksTo(Match3BoardPiece& target) const;
  // All eight neighbours, clockwise from the top of the screen. Missing ones are null.
  const std::array<Ref<Match3BoardPiece>, 8>& Neighbors() const { return neighbors; }
  virtual bool CanBeLink() const;

  // ---- Restrictions ----
  // A blocked piece accepts no falling tiles and is left out of reshuffles.
  bool IsBlocked() const { return isBlocked || isBorderPiece || blocks.IsHeld(); }
  void SetIsBlocked(bool on) { isBlocked = on; }
  // Whether tiles may fall into and through the piece. False while anything holds `fallLocks`.
  bool AllowTileFalling() const { return allowTileFalling && !fallLocks.IsHeld(); }
  void SetAllowTileFalling(bool on) { allowTileFalling = on; }
  bool IsTileSpawner() const { return isTileSpawner; }
  void SetIsTileSpawner(bool on);

  // Hold `blocks` to block the piece temporarily, or `fallLocks` to close it to falling tiles.
  HoldCounter blocks{"piece blocked"};
  HoldCounter fallLocks{"piece closed"};

  // ---- Reservation by a falling tile ----
  void ReservePiece(AbstractTile* reserver);
  void UnreservePiece() { reservedByTile = nullptr; }
  bool IsReserved() const { return reservedByTile.Get() != nullptr; }
  AbstractTile* ReservedByTile() const { return reservedByTile.Get(); }

  // ---- Layers, for kinds of piece that have them ----
  virtual void HitPiece() {}
  virtual bool HasLayers() const { return false; }
  virtual int GetLayersLeft() const { return HasLayers() ? 0 : -1; }

  // ---- Setup, and disabling during play ----
  void ExecuteInitialSpawnRule();
  bool ContainsSpawnType(int spawnType) const;
  void DisableBoardPiece(bool destroyTiles);
  void ReEnableBoardPiece();
  void ResetToInitialCachedData(bool resetEmpty, bool resetBlocked, bool resetAllowFall);

  // +1 if tiles arrive from above or from the right, -1 otherwise.
  int GravitySign() const;
  // The offset from this cell to the one that tiles fall from, in the board's local space.
  vec3 Upstream() const;

  // ---- Set by templates and layouts ----
  TileGravityDirection gravityDirection = TileGravityDirection::Bottom;
  TileSpawnRule initialTileSpawnRule;
  // Restricts which of the level's rules for initial tiles the piece accepts. If empty, the piece accepts all
  // of them.
  std::vector<RuleEntry> eligibleSpawnList;
  bool cantBeTarget = false;
  bool ignoredByDiagonalFall = false;
  bool isTunnelPiece = false;
  bool autoDetermineLinks = true;
  // Templates for the piece's foreground and background visuals, and for the effect played when the piece is
  // disabled.
  Ref<SceneObject> pieceRendererTemplate;
  Ref<SceneObject> pieceBackgroundRendererTemplate;
  Ref<SceneObject> disableEffect;

  // The visuals created from these templates, as children of the piece. Null if there is no template.
  SceneObject* PieceRenderer() const { return pieceRenderer.Get(); }
  SceneObject* PieceBackgroundRenderer() const { return pieceBackgroundRenderer.Get(); }

  // A reshuffle only uses a spawner's colours on pieces that are linked to the spawner and have the same
  // number. See BoardColorIslandsSeparator.
  int colorIsland = 0;

 private:
  struct InitialCachedData {
    bool isEmpty;
    bool isBlocked;
    bool allowTileFalling;
  };

  bool IsBlockedByTile() const;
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

// Returns the existing neighbours above, right, below and left on the screen.
std::vector<Match3BoardPiece*> OrthogonalNeighbors(const AbstractBoardPiece* piece);

// The classes below add no behaviour to Match3BoardPiece. They let other code distinguish different kinds of
// pieces.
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
// A cell under a character. Effects that hit the cell also reach the character.
class CharacterEmptyBoardPiece : public EmptyBoardPiece {
 public:
  static void Describe(ClassDescription& is);
};
// An exit for tiles that have to be brought down.
class DropGoalBoardPiece : public Match3BoardPiece {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
