#pragma once

#include <string>

#include "platform/animate/Easing.h"
#include "platform/animate/Path.h"
#include "platform/object/Component.h"

namespace qv {

class EnumNames;

// Lets a tile fly from a level on the map to the mission that collects it, then destroys itself.
class CollectTilesReward : public Component {
 public:
  enum class ObjectType { PARTICLE, SPRITE };
  enum class MovementMode { GO_TO_MISSIONS_BUTTON, GO_TO_MISSION };
  static void Describe(ClassDescription& is);

  // Raised when the tile has arrived, or if it can't fly.
  inline static Event<> OnFinishedMovement;

  // If the level number is below 1, the tile starts at the level that was played last.
  RoutineRef Execute(const std::string& tileTextureName, const std::string& missionId,
                     int initNodelevelNumber) {
    return Start(Fly(tileTextureName, missionId, initNodelevelNumber));
  }

  Ref<SceneObject> particlePrefab;
  Ref<SceneObject> spritePrefab;
  ObjectType objectType = ObjectType::SPRITE;
  MovementMode movementMode = MovementMode::GO_TO_MISSION;
  float timeToReach = 1;
  float timeToDestroyAfterReach = 2;
  std::string sfxWhenReach;
  PathKind pathType = PathKind::SMOOTH;
  Easing ease = IN_CUBIC;

 private:
  Routine Fly(std::string tile, std::string missionId, int level);
  vec2 Goal(const std::string& missionId) const;
};

const EnumNames& NamesOf(CollectTilesReward::ObjectType);
const EnumNames& NamesOf(CollectTilesReward::MovementMode);

}  // namespace qv
