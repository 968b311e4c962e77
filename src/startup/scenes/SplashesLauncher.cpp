#include "startup/scenes/SplashesLauncher.h"

#include "app/QVManager.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/touch/Touch.h"
#include "save/QVMemoryCard.h"
#include "startup/scenes/MenuScenes.h"
#include "tutorials/ftue/ProgressionFTUE.h"

namespace qv {

void Splash::Describe(ClassDescription& is) {
  is.Field("spriteRenderer", &Splash::spriteRenderer);
  is.Field("backgroundColor", &Splash::backgroundColor);
  is.Field("customAlphaTransitionTime", &Splash::customAlphaTransitionTime);
  is.Field("customDelayAfterAlpha", &Splash::customDelayAfterAlpha);
}

void SplashesLauncher::Describe(ClassDescription& is) {
  is.Named("SplashesLauncher");
  is.Field("splashes", &SplashesLauncher::splashes);
  is.Field("isPossibleToSkipSplashes", &SplashesLauncher::isPossibleToSkipSplashes);
  is.Field("isCustomForEachSplash", &SplashesLauncher::isCustomForEachSplash);
  is.Field("alphaTransitionTime", &SplashesLauncher::alphaTransitionTime);
  is.Field("delayAfterAlpha", &SplashesLauncher::delayAfterAlpha);
  is.Field("nextLevelName", &SplashesLauncher::nextLevelName);
  is.Field("alternativeScene", &SplashesLauncher::alternativeScene);
  is.Field("bundleName", &SplashesLauncher::bundleName);
}

void SplashesLauncher::WhenCreated() {
  for (const Splash& splash : splashes)
    if (splash.spriteRenderer) splash.spriteRenderer->SetAlpha(0);
  ProgressionFTUE::OnSplashRedirected.Subscribe(this,
                                                [this](const std::string& scene, const std::string& bundle) {
                                                  nextLevelName = alternativeScene = scene;
                                                  bundleName = bundle;
                                                });
  // Open the first window now, because the start-up may need to show a popup on top of it.
  if (!WindowManager::Current()) OpenFirstWindow(WindowId::Splash);
}

void SplashesLauncher::WhenStarted() {
  // If the disk was full, the error message has disappeared with the previous scene. Initialise again to show
  // it here.
  if (QVManager::Current() && !QVManager::IsReady()) QVManager::Current()->InitQVManager();
  // After reading the message, the player may have freed some disk space, so try again.
  WindowManager::Current()->OnWindowHidden.Subscribe(this, [](Window&) {
    if (!QVManager::IsReady()) QVManager::Instance()->InitQVManager();
  });
  Start(ChooseNextScene());
  Start(ShowSplashes());
  GetWorld().Get<Touch>().onDown.Subscribe(this, [this](auto&) {
    if (isPossibleToSkipSplashes) Start(LoadNextScene());
  });
}

Routine SplashesLauncher::ChooseNextScene() {
  co_await Until(QVManager::IsReady);
  if (QVManager::Instance()->memoryCard->user.GetAge() < 1) nextLevelName = alternativeScene;
  OnStartSplashes();
}

Routine SplashesLauncher::ShowSplashes() {
  Ref<SpriteRenderer> before;
  for (const Splash& splash : splashes) {
    if (before) before->Object().SetActive(false);
    before = splash.spriteRenderer;
    co_await Show(splash);
  }
  OnFinishSplashes();
  co_await LoadNextScene();
}

Routine SplashesLauncher::Show(Splash splash) {
  const float fade = isCustomForEachSplash ? splash.customAlphaTransitionTime : alphaTransitionTime;
  const float delay = isCustomForEachSplash ? splash.customDelayAfterAlpha : delayAfterAlpha;
  if (Camera* camera = Camera::Main()) camera->clearColor = splash.backgroundColor;
  for (float alpha = 0; alpha < 1;) {
    co_await NextFrame();
    alpha = fade > 0 ? std::min(1.0f, alpha + GetWorld().clock.frameTime / fade) : 1;
    if (splash.spriteRenderer) splash.spriteRenderer->SetAlpha(alpha);
  }
  // The configured delay applies to a fade of one second. A longer fade also makes the delay longer.
  co_await Seconds(delay + fade - 1);
}

Routine SplashesLauncher::LoadNextScene() {
  if (std::exchange(isLeaving, true)) co_return;
  co_await Until(QVManager::IsReady);
  co_await Seconds(0.1f);
  GetWorld().LoadScene(nextLevelName);
}

}  // namespace qv
