#pragma once

#include <vector>

#include "tiles/QVNormalTile.h"

namespace qv {

class IConnectionRenderer;
class Match3BoardPiece;

// A tile that links up with its like beside it, as coins do. QVConnectionSpawner collects the groups that are
// large enough.
class QVConnectionTile : public QVNormalTile {
 public:
  static void Describe(ClassDescription& is);

  enum class Sense { Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom, BottomLeft, Count };
  using Group = std::vector<Ref<QVConnectionTile>>;

  inline static Event<QVConnectionTile&> OnCreated;
  inline static Event<QVConnectionTile&> OnDestroyed;
  // It has found its first neighbour, or has lost the last.
  Event<> OnConnected;
  Event<> OnDisconnected;

  void InitComponent() override;
  void WhenDestroyed() override;

  // The list, then this tile and all that hang together with it. Their links are brought up to date on the
  // way.
  Group GetNearConnectionTiles(bool allowDiagonals, Group currentList = {});
  // The piece on this side, as the gravity sees it; null if there is none to link across.
  Match3BoardPiece* GetNearBoardPiece(Sense sense, bool allowDiagonals) const;
  // Whether it can link with that tile.
  virtual bool IsValid(const AbstractTile* tile) const;
  bool IsConnected() const { return connected; }
  // Column and row.
  vec2 LogicPos() const { return {Position().col, Position().row}; }

  // Null for a tile that plays unseen.
  IConnectionRenderer* Renderer() const { return Object().FindInTree<IConnectionRenderer>(); }
  // Clears the links that are drawn for it and its group.
  void ResetConnections() const;

  // Its group is being collected: it belongs to no other one.
  bool isBeingCollected = false;

 protected:
  virtual void RaiseOnConnected();
  virtual void RaiseOnDisconnected();

 private:
  void JoinGroup(bool allowDiagonals, Group& group);

  bool connected = false;
};

// A coin does not link in a cage, or with one in a cage.
class CoinTile : public QVConnectionTile {
 public:
  static void Describe(ClassDescription& is);

  bool IsValid(const AbstractTile* tile) const override;
};

// What a connection tile asks of its drawing. Its senses are those of the screen.
class IConnectionRenderer {
 public:
  virtual void EnableConnection(QVConnectionTile::Sense sense, IConnectionRenderer* other, bool enabled) = 0;
  virtual void ResetConnections() = 0;
  virtual void DoConnectAnim() {}
  virtual void DoDisconnectAnim() {}
  // Its group has been found, and it is this tile's turn to leave.
  virtual void DoEffectBeforeExitAnim() {}
  virtual void DoEffectOnExitAnim() {}

 protected:
  ~IConnectionRenderer() = default;
};

}  // namespace qv
