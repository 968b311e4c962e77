/*
 * Shows and hides the links between a tile and its neighbours, and remembers the renderer at the
 * other end of each link. Connecting changes only this renderer, so the other end has to be
 * enabled by its own call. Disconnecting resets the remembered renderer as well, and so spreads
 * from tile to tile. The coin variant adds animations and a glow.
 */
#include "rendering/collecting/QVConnectionRenderer.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void QVConnectionRenderer::Describe(ClassDescription& is) {
  is.Extends<QVNormalRenderer>();
  is.Named("QVConnectionRenderer");
  is.Field("leftConn", &QVConnectionRenderer::leftConn);
  is.Field("topLeftConn", &QVConnectionRenderer::topLeftConn);
  is.Field("topConn", &QVConnectionRenderer::topConn);
  is.Field("topRightConn", &QVConnectionRenderer::topRightConn);
  is.Field("rightConn", &QVConnectionRenderer::rightConn);
  is.Field("bottomRightConn", &QVConnectionRenderer::bottomRightConn);
  is.Field("bottomConn", &QVConnectionRenderer::bottomConn);
  is.Field("bottomLeftConn", &QVConnectionRenderer::bottomLeftConn);
}

SceneObject* QVConnectionRenderer::GetConnection(Sense sense) const {
  // The sense is used as the index, so this order has to follow the order of the enum values.
  const std::array links{leftConn,  topLeftConn,     topConn,    topRightConn,
                         rightConn, bottomRightConn, bottomConn, bottomLeftConn};
  return sense < Sense::Count ? links[static_cast<std::size_t>(sense)].Get() : nullptr;
}

QVConnectionRenderer::Sense QVConnectionRenderer::GetOppositeSense(Sense sense) {
  // Half a turn is half the number of directions: with eight of them, index 1 gives (1 + 4) % 8 =
  // 5, and 6 gives 2.
  return sense < Sense::Count ? static_cast<Sense>((static_cast<std::size_t>(sense) + SENSES / 2) % SENSES)
                              : Sense::Count;
}

bool QVConnectionRenderer::IsLinked(Sense sense) const {
  const SceneObject* link = GetConnection(sense);
  return link && link->IsActiveItself();
}

int QVConnectionRenderer::GetNumConnections() const {
  int links = 0;
  for (std::size_t sense = 0; sense < SENSES; ++sense) links += IsLinked(static_cast<Sense>(sense));
  return links;
}

void QVConnectionRenderer::EnableConnection(Sense sense, IConnectionRenderer* other, bool enabled) {
  if (sense >= Sense::Count) return;
  if (SceneObject* link = GetConnection(sense)) link->SetActive(enabled);
  Ref<QVConnectionRenderer>& known = connectedTiles[static_cast<std::size_t>(sense)];
  if (enabled) {
    // A renderer of another type becomes null here. Its link is shown, but nothing is reset
    // through it later.
    if (!known) known = dynamic_cast<QVConnectionRenderer*>(other);
  } else if (const auto parted = std::exchange(known, nullptr)) {
    // The reference is cleared before the call, because the other renderer may disable its link
    // back to this one meanwhile.
    parted->ResetConnections();
  }
}

// EnableConnection hides each link before it resets the renderer at the other end. This ends the recursion.
void QVConnectionRenderer::ResetConnections() {
  for (std::size_t sense = 0; sense < SENSES; ++sense)
    if (IsLinked(static_cast<Sense>(sense))) EnableConnection(static_cast<Sense>(sense), nullptr, false);
}

void QVCoinRenderer::Describe(ClassDescription& is) {
  is.Extends<QVConnectionRenderer>();
  is.Named("QVCoinRenderer");
  is.Field("glowEffect", &QVCoinRenderer::glowEffect);
}

void QVCoinRenderer::Init(AbstractTile& tile) {
  QVConnectionRenderer::Init(tile);
  myAnim = Object().FindInTree<Animator>();
  if (glowEffect) glowEffect->SetActive(false);
}

void QVCoinRenderer::Show(const char* trigger, bool glows) {
  // Without an animator the glow isn't changed either.
  if (!myAnim) return;
  myAnim->Trigger(trigger);
  if (glowEffect) glowEffect->SetActive(glows);
}

}  // namespace qv
