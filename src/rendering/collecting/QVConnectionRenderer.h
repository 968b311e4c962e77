#pragma once

#include <array>

#include "engine/collecting/QVConnectionTile.h"
#include "rendering/tiles/QVNormalRenderer.h"

namespace qv {

class Animator;

// The drawing of a tile that links up with its neighbours: a link towards each of them. It knows who is at
// the other end, so that a whole group comes apart when one of its tiles moves.
class QVConnectionRenderer : public QVNormalRenderer, public IConnectionRenderer {
 public:
  static void Describe(ClassDescription& is);

  using Sense = QVConnectionTile::Sense;

  // Each may be missing.
  Ref<SceneObject> leftConn, topLeftConn, topConn, topRightConn;
  Ref<SceneObject> rightConn, bottomRightConn, bottomConn, bottomLeftConn;

  // The first renderer that was named for a sense stays, until that link is switched off.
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

// A coin glows while it is linked, and spins when it is collected.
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
