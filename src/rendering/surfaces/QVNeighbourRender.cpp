#include "rendering/surfaces/QVNeighbourRender.h"

#include "board/Match3BoardPiece.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"

namespace qv {

void QVNeighbourRender::Describe(ClassDescription& is) { is.Extends<TileSpriteRenderer>(); }

void QVNeighbourRender::WhenStarted() {
  TileSpriteRenderer::WhenStarted();
  if (!OwnerTile()) return;
  const auto redrawFor = [this](AbstractTile& tile) {
    if (OwnerTile() && &tile != OwnerTile() && tile.tileType == OwnerTile()->tileType) UpdateRenderer();
  };
  Match3TurnDirector::OnTileCreated.Subscribe(this, redrawFor);
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, redrawFor);
  Start(GetMyBoardPiece());
}

Routine QVNeighbourRender::GetMyBoardPiece() {
  while (OwnerTile() && !OwnerTile()->BoardPiece()) co_await NextFrame();
  if (!OwnerTile()) co_return;
  const auto* piece = dynamic_cast<Match3BoardPiece*>(OwnerTile()->BoardPiece());
  const SceneObject* ground = piece ? piece->PieceBackgroundRenderer() : nullptr;
  myBoardPieceRenderer = ground ? ground->Find<BoardPieceRenderer>() : nullptr;
  if (!myBoardPieceRenderer) co_return;
  myBoardPieceRenderer->OnBoardPieceRendererUpdated.Subscribe(this, [this] { UpdateRenderer(); });
  UpdateRenderer();
}

bool QVNeighbourRender::IsSameOwner(BoardPieceRenderer::LinkSense sense) const {
  const Match3BoardPiece* piece = myBoardPieceRenderer->FindNearPiece(sense);
  return piece && piece->Tile() && piece->Tile()->tileType == OwnerTile()->tileType;
}

void QVNeighbourRender::UpdateRenderer() {
  if (!myBoardPieceRenderer || !OwnerTile()) return;
  const auto joins = [this](BoardPieceRenderer::LinkSense sense) { return IsSameOwner(sense); };
  for (PieceSlot slot : {TOPLEFT, TOPRIGHT, BOTTOMLEFT, BOTTOMRIGHT})
    SetSlotSprite(slot, Quarter::At(slot, joins));
}

// ---- Sprites ----

void QVTileNeighbourRenderer::Describe(ClassDescription& is) {
  is.Extends<QVNeighbourRender>();
  is.Named("QVTileNeighbourRenderer");
  is.Field("rounded", &QVTileNeighbourRenderer::rounded);
  is.Field("normalBorder", &QVTileNeighbourRenderer::normalBorder);
  is.Field("normal", &QVTileNeighbourRenderer::normal);
  is.Field("corner", &QVTileNeighbourRenderer::corner);
}

void QVTileNeighbourRenderer::WhenCreated() {
  QVNeighbourRender::WhenCreated();
  auto slot = slotsRenderer.begin();
  for (const char* name : Quarter::NAMES) {
    const SceneObject* child = Object().Child(std::string("BackgroundTile/") + name);
    *slot++ = child ? child->Find<SpriteRenderer>() : nullptr;
  }
  for (const Ref<SpriteRenderer>& picture : slotsRenderer)
    if (picture && hasAppearEffect) picture->color.a = 0;
}

void QVTileNeighbourRenderer::ExecuteAppearEffect() {
  QVNeighbourRender::ExecuteAppearEffect();
  for (const Ref<SpriteRenderer>& picture : slotsRenderer) FadeTo(picture, 1, appearTime);
}

void QVTileNeighbourRenderer::SetSlotSprite(PieceSlot slot, Quarter quarter) {
  if (slotsRenderer[slot]) quarter.ShowIn(*slotsRenderer[slot], {rounded, normalBorder, normal, corner});
}

// ---- Meshes ----

void QVMeshNeighbourRenderer::Describe(ClassDescription& is) {
  is.Extends<QVNeighbourRender>();
  is.Named("QVMeshNeighbourRenderer");
  is.Field("rounded", &QVMeshNeighbourRenderer::rounded);
  is.Field("normalBorder", &QVMeshNeighbourRenderer::normalBorder);
  is.Field("normal", &QVMeshNeighbourRenderer::normal);
  is.Field("corner", &QVMeshNeighbourRenderer::corner);
  is.Field("slotsRenderer", &QVMeshNeighbourRenderer::slotsRenderer);
  is.Field("slotsRendererbg", &QVMeshNeighbourRenderer::slotsRendererbg);
}

void QVMeshNeighbourRenderer::WhenStarted() {
  slotsRenderer.resize(initialLocalRot.size());
  slotsRendererbg.resize(initialLocalRot.size());
  for (std::size_t slot = 0; slot < initialLocalRot.size(); ++slot)
    if (slotsRenderer[slot]) initialLocalRot[slot] = slotsRenderer[slot]->Place().LocalAngles();
  QVNeighbourRender::WhenStarted();
}

void QVMeshNeighbourRenderer::SetSlotSprite(PieceSlot slot, Quarter quarter) {
  const vec3 turn = quarter.turn > 0 ? vec3(180, 180, -90) : vec3(0, 0, quarter.turn);
  for (const Ref<MeshRenderer>& holder : {slotsRenderer[slot], slotsRendererbg[slot]}) {
    if (!holder) continue;
    holder->mesh = std::array{rounded, normalBorder, normal, corner}[quarter.shape];
    Transform& place = holder->Place();
    place.SetLocalScale({quarter.flipX ? -1 : 1, quarter.flipY ? -1 : 1, place.LocalScale().z});
    place.SetAngles(initialLocalRot[slot] + turn);
  }
}

}  // namespace qv
