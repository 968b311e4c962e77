#include "rendering/cameras/BlowShake.h"

#include <algorithm>

#include "core/CameraShake.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"

namespace qv {

void BlowShake::Describe(ClassDescription& is) {
  is.Named("BlowShake");
  is.Field("cameraShake", &BlowShake::cameraShake);
  is.Field("leastTiles", &BlowShake::leastTiles);
  is.Field("secondsPerTile", &BlowShake::secondsPerTile);
  is.Field("longest", &BlowShake::longest);
}

void BlowShake::WhenCreated() {
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(this, [this](AbstractTile&) { ++tilesGone; });
}

void BlowShake::EachFrame() {
  if (tilesGone >= leastTiles && cameraShake)
    cameraShake->shake =
        std::max(cameraShake->shake, std::min(longest, secondsPerTile * static_cast<float>(tilesGone)));
  tilesGone = 0;
}

}  // namespace qv
