/*
 * Loads the listed actors in order within one routine, and places each under its scene parent.
 * After each actor, whether loaded or not, the listeners are told, so that the proxy can connect
 * to it. When the list is done, a flag and a final event tell SceneDirector that the scene can
 * start.
 */
#include "map/cinematics/CinematicActorsLoader.h"

#include "core/bundles/BundleAssets.h"
#include "core/log/Debug.h"
#include "core/objects/Hierarchy.h"
#include "core/quality/DisableRenderByCameraDistance.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "map/cinematics/CinematicActor.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void CinematicActorsLoader::ActorLoadInfo::Describe(ClassDescription& is) {
  is.Field("bundle", &ActorLoadInfo::bundle);
  is.Field("prefabName", &ActorLoadInfo::prefabName);
  is.Field("sceneParent", &ActorLoadInfo::sceneParent);
  is.Field("proxy", &ActorLoadInfo::proxy);
}

void CinematicActorsLoader::Describe(ClassDescription& is) {
  is.Named("CinematicActorsLoader");
  is.Field("actorLoadInfo", &CinematicActorsLoader::actorLoadInfo);
}

Routine CinematicActorsLoader::LoadActors() {
  for (const ActorLoadInfo& info : actorLoadInfo) {
    Debug::Log("<color=white>LOADING " + info.prefabName + "</color>");
    const Template* found = nullptr;
    // Only bundles are searched by the lower-case name: "HeroA" becomes "heroa" there, but stays
    // "templates/HeroA" for the game's own templates.
    const std::string asset = ToLower(info.prefabName);
    // Writes to the local variable found, which lives as long as the routine and so is still valid
    // after the wait.
    const std::function<void(const Template*)> take = [&found](const Template* arrived) { found = arrived; };
    // Only the last of the three sources makes the routine wait. The other two return the template
    // at once.
    if (DataConf::active.assetBundles.IsCharacterExcluded(info.bundle))
      found = Resources::All().Find<Template>("templates/" + info.prefabName);
    else if (BlackBoard::Instance()->isRestart)
      found = TobrinAssetBundleManager::Instance()->LoadAsset<Template>(info.bundle, asset);
    else
      co_await BundleAssets::WaitGetAssetFromBundleAsync<Template>(info.bundle, asset, take);

    SceneObject* actor = found ? &CreateActor(found->Root(), info) : nullptr;
    OnActorLoaded(info.proxy.Get(), actor);
    onActorLoaded(info.proxy.Get(), actor);
  }
  // Must be set before the event is raised: SceneDirector::TryExecuteActions checks
  // AllActorsLoaded when it receives the event, and would otherwise return without starting the
  // scene.
  allActorsLoaded = true;
  OnAllActorsLoaded();
}

SceneObject& CinematicActorsLoader::CreateActor(const SceneObject& original, const ActorLoadInfo& info) {
  SceneObject& actor = GetWorld().Instantiate(original, Place().Position(), Place().Rotation(), &Object());
  actor.name = original.name;
  if (info.sceneParent) {
    SetParentOf(actor, *info.sceneParent);
    SetLayerRecursively(actor, info.sceneParent->layer);
    // Set after the change of parent, so that the actor's size follows from its new parent alone.
    actor.Place().SetLocalScale(vec3(1));
  } else {
    Debug::LogWarning(
        Format("[MapActorsLoader {}]: Not defined SceneParent for actor {}", Object().name, info.prefabName));
  }
  // The search goes through the parents, so it has to come after the actor has been moved to
  // sceneParent.
  if (auto* farSwitch = actor.FindInParents<DisableRenderByCameraDistance>())
    farSwitch->HandleOnActorLoaded(actor);
  return actor;
}

}  // namespace qv
