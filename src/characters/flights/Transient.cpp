/*
 * Spawns an effect with its template's own rotation and passes on fxPool, so a Match3Manager
 * instance must exist.
 */
#include "characters/flights/Transient.h"

#include "engine/flow/Match3Manager.h"
#include "platform/object/World.h"

namespace qv {

SceneObject& SpawnAmongEffects(const SceneObject& model, vec3 place) {
  return World::Current().Instantiate(model, place, model.Place().Rotation(),
                                      Match3Manager::Instance()->fxPool.Get());
}

}  // namespace qv
