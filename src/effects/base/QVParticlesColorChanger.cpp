#include "effects/base/QVParticlesColorChanger.h"

#include "data/catalogues/ColorsAsset.h"
#include "effects/base/DestroyEffect.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/particles/TrailRenderer.h"

namespace qv {

namespace {

template <class T>
void Tint(SceneObject& object, Color color) {
  for (T* part : object.FindAllInTree<T>(Search::ALL)) part->color = Color(vec3(color), part->color.a);
}

}  // namespace

void QVParticlesColorChanger::Describe(ClassDescription& is) {
  is.Named("QVParticlesColorChanger");
  is.Field("colorKey", &QVParticlesColorChanger::colorKey);
}

void QVParticlesColorChanger::WhenStarted() {
  const auto* effect = Object().FindAbove<DestroyEffect>();
  const int number = ownColor.value_or(effect ? effect->destroyColor : 0);
  const Color color = ColorsAsset::Get().GetColorType(number).GetColor(colorKey);
  Tint<ParticleSystem>(Object(), color);
  Tint<TrailRenderer>(Object(), color);
  Tint<SpriteRenderer>(Object(), color);
}

}  // namespace qv
