/*
 * Copies effect templates into the running level's pool, or to the top of the scene if there is no
 * level.
 */
#include "rendering/particles/LevelEffects.h"

#include "engine/flow/Match3Manager.h"
#include "platform/object/World.h"

namespace qv {

SceneObject* EffectsRoot() {
  return Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->fxPool.Get() : nullptr;
}

SceneObject& PlaceEffect(const SceneObject& model, vec3 place) {
  SceneObject& effect = World::Current().Instantiate(model, EffectsRoot());
  // Move first, then activate, so that nothing starts at the template's position.
  effect.Place().SetPosition(place);
  effect.SetActive(true);
  return effect;
}

}  // namespace qv
