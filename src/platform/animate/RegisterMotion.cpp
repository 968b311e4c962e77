#include "platform/animate/RegisterMotion.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Family.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/particles/TrailRenderer.h"

namespace qv {

void RegisterMotion() { Family<Component>::All().Add<Animator>().Add<ParticleSystem>().Add<TrailRenderer>(); }

}  // namespace qv
