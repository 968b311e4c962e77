/*
 * Keeps an object's visibility equal to that of a tile's model by comparing the two once per frame
 * in a routine that runs on the tile.
 */
#include "effects/tags/ImitateTileModelTransformActivity.h"

#include "board/AbstractTile.h"
#include "platform/describe/Describe.h"

namespace qv {

void ImitateTileModelTransformActivity::Describe(ClassDescription& is) {
  is.Named("ImitateTileModelTransformActivity");
  is.Field("objectToImitate", &ImitateTileModelTransformActivity::objectToImitate);
}

void ImitateTileModelTransformActivity::InitComponent() {
  auto* tile = Object().Parent() ? Object().Parent()->FindInTree<AbstractTile>(Search::ALL) : nullptr;
  if (!objectToImitate && tile) objectToImitate = tile->Model();
  // The coroutines of a hidden object don't run, so start this one on the tile.
  Component& host = tile ? static_cast<Component&>(*tile) : *this;
  // InitComponent can be called repeatedly, but a second routine isn't started while one is
  // running.
  if (objectToImitate && !imitation.IsRunning() && host.MayRunRoutines())
    imitation = host.Start(Imitate(Object(), objectToImitate));
}

Routine ImitateTileModelTransformActivity::Imitate(Ref<SceneObject> own, Ref<SceneObject> model) {
  // Uses nothing but its two Refs, so it doesn't depend on the component. It ends when either
  // object is gone, and calls SetActive just when the model's state changes.
  for (bool wasShown = own->IsActiveItself(); own && model;) {
    if (model->IsActiveItself() != wasShown) own->SetActive(wasShown = !wasShown);
    co_await NextFrame();
  }
}

}  // namespace qv
