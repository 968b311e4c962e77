#pragma once

#include <string>
#include <vector>

#include "platform/base/Event.h"
#include "platform/object/Component.h"

namespace qv {

class CinematicActorProxy;

// Loads the actors of a scene one by one, from the game's own templates or from a bundle. If an actor can't
// be loaded, the scene plays without it.
class CinematicActorsLoader : public Component {
 public:
  struct ActorLoadInfo {
    static void Describe(ClassDescription& is);

    std::string bundle;
    std::string prefabName;  // relative to "templates/" if the bundle is installed with the game
    Ref<SceneObject> sceneParent;
    Ref<CinematicActorProxy> proxy;
  };

  static void Describe(ClassDescription& is);

  // Raised with the actor's proxy and the actor, which is null if it can't be loaded. OnActorLoaded is raised
  // for all loaders, onActorLoaded only for this one.
  inline static Event<CinematicActorProxy*, SceneObject*> OnActorLoaded;
  Event<CinematicActorProxy*, SceneObject*> onActorLoaded;
  Event<> OnAllActorsLoaded;

  void WhenStarted() override { Start(LoadActors()); }

  bool AllActorsLoaded() const { return allActorsLoaded; }

  std::vector<ActorLoadInfo> actorLoadInfo;

 private:
  Routine LoadActors();
  SceneObject& CreateActor(const SceneObject& original, const ActorLoadInfo& info);

  bool allActorsLoaded = false;
};

}  // namespace qv
