#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"
#include "scene/layout/SceneTemplate.h"

namespace qv {

class Animator;

// The spot of a layout on which an actor stands. It fetches the actor, who may come before or after the level
// has loaded, or not at all.
class ActorLoader : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The actor is there: first for those who wait for this one, then for those who hear of all.
  Event<SceneObject&> OnLoadedActor;
  inline static Event<SceneObject&, ActorLoader&> OnLoadedActorStatic;

  void WhenStarted() override { Start(Load()); }

  bool Loaded() const { return !actorInstance.IsUnset(); }
  SceneObject* ActorInstance() const { return actorInstance.Get(); }
  // Of the actor's animators the one that it drives by itself. Null until the actor is there.
  Animator* ActorAnimator() const;

  // Hands a trigger to that animator; a layout's calls cannot name the actor itself.
  void Trigger(const std::string& trigger);

  std::string actor;           // the name of its template, in templates/actors or in the bundle
  std::string bundle;          // empty for one that is built in
  bool overwriteScale = true;  // it is as large, and looks the same way, as this object
  bool overwriteLayer = true;  // it is drawn on this object's layer
  std::vector<std::string> actorConfiguration;  // each kind of actor reads its own meaning into it

 private:
  Routine Load();
  void PutInPlace(SceneObject& instance) const;

  SceneTemplate source;
  Ref<SceneObject> actorInstance;
};

}  // namespace qv
