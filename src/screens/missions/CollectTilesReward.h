#pragma once

#include <string>

#include "platform/animate/Easing.h"
#include "platform/animate/Path.h"
#include "platform/object/Component.h"

namespace qv {

class EnumNames;

// Flies a mission's tile from the node of a level to the mission, and removes itself.
class CollectTilesReward : public Component {
 public:
  enum class ObjectType { PARTICLE, SPRITE };
  enum class MovementMode { GO_TO_MISSIONS_BUTTON, GO_TO_MISSION };
  static void Describe(ClassDescription& is);

  // It has arrived, or cannot fly.
  inline static Event<> OnFinishedMovement;

  // A level below 1 is the one that was played last.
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
