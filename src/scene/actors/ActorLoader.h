#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"
#include "scene/layout/SceneTemplate.h"

namespace qv {

class Animator;

// Marks the position of an actor in a layout and loads the actor. Loading can finish before or after the
// level has loaded, or fail.
class ActorLoader : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Raised when an actor has been loaded: first the event of this loader, then the static one for all
  // loaders.
  Event<SceneObject&> OnLoadedActor;
  inline static Event<SceneObject&, ActorLoader&> OnLoadedActorStatic;

  void WhenStarted() override { Start(Load()); }

  bool Loaded() const { return !actorInstance.IsUnset(); }
  SceneObject* ActorInstance() const { return actorInstance.Get(); }
  // Returns the animator that the actor's controller uses, or the first one in the actor. Null until the
  // actor has been loaded.
  Animator* ActorAnimator() const;

  // Fires a trigger of the actor's animator. Method calls in a layout's template use this function, because
  // they can't refer to the actor itself.
  void Trigger(const std::string& trigger);

  std::string actor;           // name of the template, in templates/actors or in the bundle
  std::string bundle;          // empty if the actor is built in
  bool overwriteScale = true;  // use this object's scale, including mirroring, instead of the actor's own
  bool overwriteLayer = true;  // use this object's render layer instead of the actor's own
  std::vector<std::string> actorConfiguration;  // passed to the actor's Configure method

 private:
  Routine Load();
  void PutInPlace(SceneObject& instance) const;

  SceneTemplate source;
  Ref<SceneObject> actorInstance;
};

}  // namespace qv
