#pragma once

#include <string>
#include <vector>

#include "platform/base/Event.h"
#include "platform/object/Component.h"

namespace qv {

class CinematicActorProxy;

// Fetches the actors of a scene one by one, from the game's own templates or from a bundle. One who cannot be
// had is left out, and the show goes on.
class CinematicActorsLoader : public Component {
 public:
  struct ActorLoadInfo {
    static void Describe(ClassDescription& is);

    std::string bundle;
    std::string prefabName;  // below "templates/" if the bundle comes with the game
    Ref<SceneObject> sceneParent;
    Ref<CinematicActorProxy> proxy;
  };

  static void Describe(ClassDescription& is);

  // With the actor's stand-in, and the actor or null: of any loader, and of this one.
  inline static Event<CinematicActorProxy*, SceneObject*> OnActorLoaded;
  Event<CinematicActorProxy*, SceneObject*> onActorLoaded;
  Event<> OnAllActorsLoaded;

  void WhenStarted() override { Start(LoadActors()); }

  bool AllActorsLoaded() const { return allActorsLoaded; }

  std::vector<ActorLoadInfo> actorLoadInfo;

 private:
  Routine LoadActors();
  SceneObject& Cast(const SceneObject& original, const ActorLoadInfo& info);

  bool allActorsLoaded = false;
};

}  // namespace qv
