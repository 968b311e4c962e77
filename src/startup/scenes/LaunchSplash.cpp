/*
 * Shows a series of pictures by passing control back and forth between the animator and this
 * component. The end of the "in" animation starts StayAndLeave, which waits and then triggers
 * "out". The end of that animation calls AnimationOutEnded, which sets the next picture and
 * triggers "in" again. Meanwhile the next scene is prepared, but it may only appear once the last
 * picture has had its time.
 */
#include "startup/scenes/LaunchSplash.h"

#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Image.h"
#include "platform/touch/Touch.h"

namespace qv {

void LaunchSplash::Describe(ClassDescription& is) {
  is.Named("LaunchSplash");
  is.Field("textures", &LaunchSplash::textures);
  is.Field("splashImage", &LaunchSplash::splashImage);
  is.Field("myAnimator", &LaunchSplash::myAnimator, is.FROM_OBJECT);
  is.Field("idleTime", &LaunchSplash::idleTime);
  is.Field("tapToSkip", &LaunchSplash::tapToSkip);
  is.Field("nextSceneName", &LaunchSplash::nextSceneName);
  is.Method("AnimationInEnded", &LaunchSplash::AnimationInEnded);
  is.Method("AnimationOutEnded", &LaunchSplash::AnimationOutEnded);
}

void LaunchSplash::WhenCreated() {
  GetWorld().KeepAcrossScenes(Object());
  GetWorld().Get<Touch>().onDown.Subscribe(this, [this](auto&) { isTapped = tapToSkip; });
}

void LaunchSplash::WhenStarted() {
  async = GetWorld().PrepareScene(LevelToLoad());
  // There must be at least one picture, as at() throws if the list is empty.
  splashImage->sprite = textures.at(0);
}

Routine LaunchSplash::StayAndLeave() {
  constexpr float LAST_STAYS = 0.2f;
  // Pictures are erased once they have faded out, so with three pictures the size here is 3, 2 and
  // then 1.
  const bool isLast = textures.size() == 1;
  const Clock& clock = GetWorld().clock;
  const double end = clock.gameTime + (isLast ? LAST_STAYS : idleTime);
  // Clearing the flag here discards taps made during the fade-in.
  for (isTapped = false; !isTapped && clock.gameTime < end;) co_await NextFrame();
  if (isLast) {
    // Wait for the new scene before triggering "out", or the last picture would fade out over the
    // old one.
    async->mayActivate = true;
    co_await *async;
  }
  myAnimator->Trigger("out");
}

void LaunchSplash::AnimationOutEnded() {
  textures.erase(textures.begin());
  // The object survives scene changes, so it has to remove itself.
  if (textures.empty()) return Object().Destroy();
  splashImage->sprite = textures.front();
  myAnimator->Trigger("in");
}

}  // namespace qv
