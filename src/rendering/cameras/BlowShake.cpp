/*
 * Turns destroyed tiles into camera shake time, counting them between frames and judging the total
 * once per frame. Directional tiles bypass the count and shake at once.
 */
#include "rendering/cameras/BlowShake.h"

#include <algorithm>

#include "core/CameraShake.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"
#include "tiles/DirectionalDestroyTile.h"

namespace qv {

void BlowShake::Describe(ClassDescription& is) {
  is.Named("BlowShake");
  is.Field("cameraShake", &BlowShake::cameraShake);
  is.Field("leastTiles", &BlowShake::leastTiles);
  is.Field("secondsPerTile", &BlowShake::secondsPerTile);
  is.Field("longest", &BlowShake::longest);
  is.Field("secondsPerLine", &BlowShake::secondsPerLine);
}

void BlowShake::WhenCreated() {
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, [this](AbstractTile&) { ++tilesGone; });
  DirectionalDestroyTile::OnAnyDirectionalTileDestroyed.Subscribe(
      this, [this](DirectionalDestroyTile&) { ShakeFor(secondsPerLine); });
}

void BlowShake::EachFrame() {
  // With the default values, 7 tiles give 0.175 seconds, and from 14 tiles on the limit of 0.35
  // applies.
  if (tilesGone >= leastTiles) ShakeFor(std::min(longest, secondsPerTile * static_cast<float>(tilesGone)));
  tilesGone = 0;
}

void BlowShake::ShakeFor(float seconds) {
  // Overlapping causes don't add up: the longer time wins, and a shorter one never cuts it.
  if (cameraShake) cameraShake->shake = std::max(cameraShake->shake, seconds);
}

}  // namespace qv
