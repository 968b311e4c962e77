/*
 * Copies one animated alpha value into all materials of a renderer on each update. With
 * materialAlpha at 0.5, each material gets the main color (1, 1, 1, 0.5), so a tint set there
 * earlier is replaced by white.
 */
#include "rendering/tiles/TileRendererOktravexController.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Renderer.h"

namespace qv {

void TileRendererOktravexController::Describe(ClassDescription& is) {
  is.Named("TileRendererOktravexController");
  is.Field("myRenderer", &TileRendererOktravexController::myRenderer, ClassDescription::FROM_TREE);
  is.Field("materialAlpha", &TileRendererOktravexController::materialAlpha);
}

void TileRendererOktravexController::EachFrame() {
  for (int place = 0; place < myRenderer->MaterialCount(); ++place)
    myRenderer->OwnMaterial(place).SetColor("_MainColor", {1, 1, 1, materialAlpha});
}

}  // namespace qv
