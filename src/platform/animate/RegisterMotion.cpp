/*
 * Adds the motion components to the class registry and sets up the content folders for animator
 * graphs and clips, each with a check of the names used.
 */
#include "platform/animate/RegisterMotion.h"

#include "platform/animate/Animator.h"
#include "platform/content/Resources.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/particles/TrailRenderer.h"

namespace qv {

namespace {

template <class Kind>
void SetFolder(const std::string& folder) {
  Resources::All().SetFolder(folder, Resources::WITH_FOLDER, [](const std::string& path) {
    // A resource that can't be found fails the check too.
    const Kind* found = Resources::All().Find<Kind>(path);
    return found && found->CheckNames(path + ".json");
  });
}

}  // namespace

void RegisterMotion() {
  ClassRegistry<Component>::All().Add<Animator>().Add<ParticleSystem>().Add<TrailRenderer>();
  SetFolder<AnimatorGraph>("animators");
  SetFolder<Clip>("clips");
}

}  // namespace qv
