#pragma once

#include <vector>

#include "tiles/QVNormalTile.h"

namespace qv {

class IConnectionRenderer;
class Match3BoardPiece;

// A tile that links with adjacent tiles of its kind, such as a coin. QVConnectionSpawner collects groups that
// are large enough.
class QVConnectionTile : public QVNormalTile {
 public:
  static void Describe(ClassDescription& is);

  enum class Sense { Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom, BottomLeft, Count };
  using Group = std::vector<Ref<QVConnectionTile>>;

  inline static Event<QVConnectionTile&> OnCreated;
  inline static Event<QVConnectionTile&> OnDestroyed;
  // Raised when the tile links with its first neighbour, and when it has lost its last link.
  Event<> OnConnected;
  Event<> OnDisconnected;

  void InitComponent() override;
  void WhenDestroyed() override;

  // Adds this tile and all tiles connected to it to currentList and returns the result. Also updates the
  // displayed links of these tiles.
  Group GetNearConnectionTiles(bool allowDiagonals, Group currentList = {});
  // Returns the adjacent piece on this side, relative to gravity, or null if there is none to link with.
  Match3BoardPiece* GetNearBoardPiece(Sense sense, bool allowDiagonals) const;
  // Whether this tile can link with the other one.
  virtual bool IsValid(const AbstractTile* tile) const;
  bool IsConnected() const { return connected; }
  // The position on the board as (column, row).
  vec2 LogicPos() const { return {Position().col, Position().row}; }

  // Null if the tile has no visuals.
  IConnectionRenderer* Renderer() const { return Object().FindInTree<IConnectionRenderer>(); }
  // Clears the displayed links of the tile and its group.
  void ResetConnections() const;

  // True while the tile's group is being collected. The tile cannot join another group during this time.
  bool isBeingCollected = false;

 protected:
  virtual void RaiseOnConnected();
  virtual void RaiseOnDisconnected();

 private:
  void JoinGroup(bool allowDiagonals, Group& group);

  bool connected = false;
};

// A coin. Coins do not link if either of them is in a cage.
class CoinTile : public QVConnectionTile {
 public:
  static void Describe(ClassDescription& is);

  bool IsValid(const AbstractTile* tile) const override;
};

// The visuals of a connection tile. All directions are relative to the screen.
class IConnectionRenderer {
 public:
  virtual void EnableConnection(QVConnectionTile::Sense sense, IConnectionRenderer* other, bool enabled) = 0;
  virtual void ResetConnections() = 0;
  virtual void DoConnectAnim() {}
  virtual void DoDisconnectAnim() {}
  // The first function is called when the group is about to be collected, the second when this tile leaves.
  virtual void DoEffectBeforeExitAnim() {}
  virtual void DoEffectOnExitAnim() {}

 protected:
  ~IConnectionRenderer() = default;
};

}  // namespace qv
