/*
 * Makes scenery figures shrink away while a guest with the same tag stands in for them. When
 * enabled, BoardGuest finds the figures and registers itself with the absence of each one's
 * AbsentFigure, which it adds if needed. AbsentFigure reacts to changes of that absence by scaling
 * its object down or back up.
 */
#include "scene/actors/BoardGuest.h"

#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "scene/actors/ActorLoader.h"

namespace qv {

void BoardGuest::Describe(ClassDescription& is) { is.Named("BoardGuest"); }

void BoardGuest::WhenEnabled() {
  for (SceneObject* figure : GetWorld().FindTagged(Object().tag)) {
    // Guests carry the tag too, so this keeps a guest from hiding itself or another guest.
    if (figure->Find<BoardGuest>()) continue;
    // Hide the loader, because it also contains the figure's shadow.
    const auto* spot = figure->FindInParents<ActorLoader>();
    SceneObject& leaving = spot ? spot->Object() : *figure;
    auto* known = leaving.Find<AbsentFigure>();
    // An existing AbsentFigure is reused, so that several guests share one absence per figure.
    absences.emplace_back((known ? *known : leaving.Add<AbsentFigure>()).absence, this);
  }
}

void AbsentFigure::Describe(ClassDescription& is) { is.Named("AbsentFigure"); }

void AbsentFigure::WhenCreated() {
  absence.onChanged.Subscribe(this, [this](bool isAway) { isAway ? Leave() : Return(); });
}

void AbsentFigure::Leave() {
  // Must be checked before Kill. If a figure leaves again while it has grown back to 0.4 of a
  // usual 1, storing the scale now would make 0.4 its usual size.
  if (!resizing.IsPlaying()) usualScale = Place().LocalScale();
  resizing.Kill();
  resizing = ScaleTo(*this, 0, 0.12f).Ease(IN_QUAD);
}

void AbsentFigure::Return() {
  // Stops a shrinking that is still running, so that two animations don't compete for the scale.
  resizing.Kill();
  resizing = ScaleTo(*this, usualScale, 0.3f).Ease(OUT_BACK);
}

}  // namespace qv
