/*
 * Keeps an effect's locks and shaking tweens in maps by piece or tile, so that each can be undone
 * singly or all at once.
 */
#include "effects/base/BoardFreeze.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "platform/animate/Tweens.h"
#include "platform/object/World.h"

namespace qv {

void BoardFreeze::Close(Match3BoardPiece& piece) {
  Hold& closed = pieces[piece];
  if (!closed.IsHolding()) closed = Hold(piece.fallLocks, &holder);
}

void BoardFreeze::Lock(AbstractTile& tile, std::initializer_list<TileAbility> abilities) {
  tiles[tile] = TileLock(tile, abilities, &holder);
}

void BoardFreeze::Release(AbstractTile& tile) { tiles.erase(tile); }

void BoardFreeze::StartShaking(AbstractTile& tile, float stepSeconds, float radius, float delay) {
  SceneObject* model = tile.Model();
  // A second shake would take the displaced position as the rest position, so the model would not
  // return to its place.
  if (!model || shaking.contains(tile)) return;
  const vec3 rest = model->Place().LocalPosition();
  TweenSequence steps(*model);
  for (int i = 0; i < 4; ++i)
    steps.Append(MoveLocalTo(*model, rest + tile.GetWorld().looks.InSphere() * radius, stepSeconds));
  steps.Delay(delay).Loop();
  shaking.emplace(tile, steps);
}

void BoardFreeze::StopShaking(AbstractTile& tile) {
  auto known = shaking.find(tile);
  if (known == shaking.end()) return;
  // Rewinds before killing, because the rewind puts the model back to where it rested.
  known->second.Rewind();
  known->second.Kill();
  shaking.erase(known);
}

void BoardFreeze::ReleaseAll() {
  pieces.clear();
  tiles.clear();
  for (auto& [tile, steps] : shaking) {
    steps.Rewind();
    steps.Kill();
  }
  shaking.clear();
}

}  // namespace qv
