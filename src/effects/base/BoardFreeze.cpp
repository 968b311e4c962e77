#include "effects/base/BoardFreeze.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "platform/animate/Tweens.h"
#include "platform/object/World.h"

namespace qv {

void BoardFreeze::Close(Match3BoardPiece& piece) {
  Hold& closed = pieces[piece];
  if (!closed.IsHolding()) closed = Hold(piece.closures, &holder);
}

void BoardFreeze::Lock(AbstractTile& tile, std::initializer_list<TileAbility> abilities) {
  tiles[tile] = TileLock(tile, abilities, &holder);
}

void BoardFreeze::Release(AbstractTile& tile) { tiles.erase(tile); }

void BoardFreeze::Tremble(AbstractTile& tile, float stepSeconds, float radius, float delay) {
  SceneObject* model = tile.Model();
  if (!model || trembling.contains(tile)) return;
  const vec3 rest = model->Place().LocalPosition();
  TweenSequence steps(*model);
  for (int i = 0; i < 4; ++i)
    steps.Append(MoveLocalTo(*model, rest + tile.GetWorld().looks.InSphere() * radius, stepSeconds));
  steps.Delay(delay).Loop();
  trembling.emplace(tile, steps);
}

void BoardFreeze::Calm(AbstractTile& tile) {
  auto known = trembling.find(tile);
  if (known == trembling.end()) return;
  known->second.Rewind();
  known->second.Kill();
  trembling.erase(known);
}

void BoardFreeze::GiveBack() {
  pieces.clear();
  tiles.clear();
  for (auto& [tile, steps] : trembling) {
    steps.Rewind();
    steps.Kill();
  }
  trembling.clear();
}

}  // namespace qv
