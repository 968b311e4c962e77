#pragma once

#include <array>

#include "engine/collecting/QVConnectionTile.h"
#include "rendering/tiles/QVNormalRenderer.h"

namespace qv {

class Animator;

// Draws a tile that connects to its neighbours, with a link in the direction of each connected tile. Keeps
// track of the connected renderers, so that the whole group is disconnected when one of its tiles moves.
class QVConnectionRenderer : public QVNormalRenderer, public IConnectionRenderer {
 public:
  static void Describe(ClassDescription& is);

  using Sense = QVConnectionTile::Sense;

  // The link objects. Each of them can be null.
  Ref<SceneObject> leftConn, topLeftConn, topConn, topRightConn;
  Ref<SceneObject> rightConn, bottomRightConn, bottomConn, bottomLeftConn;

  // Shows or hides the link in one direction. `other` is ignored if a renderer is already connected in this
  // direction.
  void EnableConnection(Sense sense, IConnectionRenderer* other, bool enabled) override;
  void ResetConnections() override;

  SceneObject* GetConnection(Sense sense) const;
  int GetNumConnections() const;
  static Sense GetOppositeSense(Sense sense);

 private:
  static constexpr std::size_t SENSES = static_cast<std::size_t>(Sense::Count);

  bool IsLinked(Sense sense) const;

  std::array<Ref<QVConnectionRenderer>, SENSES> connectedTiles;
};

// Draws a coin, which glows while it is connected and spins when it is collected.
class QVCoinRenderer : public QVConnectionRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> glowEffect;

  void Init(AbstractTile& tile) override;
  void DoConnectAnim() override { Show("Connected", true); }
  void DoDisconnectAnim() override { Show("Disconnect", false); }
  void DoEffectOnExitAnim() override { Show("Traveling", true); }

 private:
  void Show(const char* trigger, bool glows);

  Ref<Animator> myAnim;
};

}  // namespace qv
