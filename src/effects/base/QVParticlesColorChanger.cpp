/*
 * Colours visuals once, when they start. One component takes its colour from the catalogue and
 * tints its whole subtree; the other uses its own list and tints only the particle systems that it
 * was given. Unless a colour comes from elsewhere, both read destroyColor from the effect above
 * them, so it must be set before they start.
 */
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
  // Each part keeps its own alpha, so translucent parts stay translucent.
  for (T* part : object.FindAllInTree<T>(Search::ALL)) part->color = Color(vec3(color), part->color.a);
}

}  // namespace

void QVParticlesColorChanger::Describe(ClassDescription& is) {
  is.Named("QVParticlesColorChanger");
  is.Field("colorKey", &QVParticlesColorChanger::colorKey);
}

void QVParticlesColorChanger::WhenStarted() {
  const auto* effect = Object().FindInParents<DestroyEffect>();
  // The component's own colour wins, even if it is 0.
  const int number = ownColor.value_or(effect ? effect->destroyColor : 0);
  const Color color = ColorsAsset::Get().GetColorType(number).GetColor(colorKey);
  Tint<ParticleSystem>(Object(), color);
  Tint<TrailRenderer>(Object(), color);
  Tint<SpriteRenderer>(Object(), color);
}

void QVSpecificParticlesColorChanger::Describe(ClassDescription& is) {
  is.Named("QVSpecificParticlesColorChanger");
  is.Field("particles", &QVSpecificParticlesColorChanger::particles);
  is.Field("colors", &QVSpecificParticlesColorChanger::colors);
  is.Field("brotherTinter", &QVSpecificParticlesColorChanger::brotherTinter);
}

void QVSpecificParticlesColorChanger::WhenStarted() {
  // The brother's value is copied once, so it must be known by now. If it is still -1, nothing is
  // tinted.
  if (brotherTinter)
    effectColor = brotherTinter->effectColor;
  else if (const auto* effect = Object().FindInParents<DestroyEffect>())
    effectColor = effect->destroyColor;
  if (effectColor == -1) return LogNote("Tint is failing");
  // Colour 1 uses entry 0. Colour 0 gives -1, which wraps to a huge index and is rejected below,
  // like a colour beyond the end of the list.
  const auto place = static_cast<std::size_t>(effectColor - 1);
  if (place >= colors.size()) return;
  for (const Ref<ParticleSystem>& system : particles)
    if (system) system->color = colors[place];
}

}  // namespace qv
