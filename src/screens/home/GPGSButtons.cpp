/*
 * Drives the games service button and the badges in the list of achievements. A press blocks
 * further presses and then signs in, shows the achievements or signs out, depending on the sign-in
 * state and the button's location. These paths lead to Finish, which redraws the button and
 * accepts presses again. A sign-in can also replace the save, and the game then moves to the main
 * scene unless it is already there. Each badge asks the service about its own achievement when it
 * is enabled.
 */
#include "screens/home/GPGSButtons.h"

#include "app/QVManager.h"
#include "app/cloud/CloudManager.h"
#include "app/cloud/QVGPGS.h"
#include "app/scenes/LoadingScreen.h"
#include "core/texts/LetterCase.h"
#include "core/texts/Localization.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "platform/services/GamesService.h"
#include "ui/manager/WindowManager.h"

namespace qv {

// The unnamed parameter only selects the overload for this enum. Its value isn't used.
const EnumNames& NamesOf(GPGSButtonLocation) {
  static const EnumNames names{"Home", "Settings"};
  return names;
}

void GPGSButtons::Describe(ClassDescription& is) {
  is.Named("GPGSButtons");
  is.Field("buttonLocation", &GPGSButtons::buttonLocation);
  is.Field("gpgsControllerIconImage", &GPGSButtons::gpgsControllerIconImage);
  is.Field("selector", &GPGSButtons::selector);
  is.Method("GoogleGamesServices", &GPGSButtons::GoogleGamesServices);
}

void GPGSButtons::WhenEnabled() {
  const std::string& scene = GetWorld().ActiveScene().name;
  if (scene != GameNames::MAIN_SCENE && scene != GameNames::BRIVOBAY_SCENE) Object().SetActive(false);
}

void GPGSButtons::WhenStarted() {
  Refresh();
  // The button in the options can change the sign-in state, so redraw this one when the home
  // screen returns to the foreground.
  WindowManager::Instance()->OnVisibilityChanged.Subscribe(
      this, [this](Window& window, Window::WindowVisibility visibility) {
        if (window.Id() == WindowId::HomeMain && visibility == Window::WindowVisibility::Foreground)
          Refresh();
      });
}

void GPGSButtons::Refresh() {
  const bool isSignedIn = QVGPGS::IsAuthenticated();
  gpgsControllerIconImage->color = isSignedIn ? QVGPGS::authenticatedColor : WHITE;
  if (!selector) return;
  const bool isAtHome = buttonLocation == GPGSButtonLocation::Home;
  // These cases have to agree with the branches of GoogleGamesServices, because the text announces
  // what the next press will do.
  const char* next = !isSignedIn ? "login" : isAtHome ? "achievements_title" : "logout";
  selector->text = ToUpper(Localization::Get(next));
}

void GPGSButtons::GoogleGamesServices() {
  // The exchange returns the old value: the first press gets false and continues, and later ones
  // get true and return until Finish clears the flag.
  if (std::exchange(gpgsWorking, true)) return;
  if (!QVGPGS::IsAuthenticated()) {
    Start(SignIn());
  } else if (buttonLocation == GPGSButtonLocation::Home) {
    // The button may be destroyed before the callback runs, so the callback holds a Ref and checks
    // it instead of using this.
    QVGPGS::ShowAchievementsUI([self = Ref<GPGSButtons>(this)] {
      if (self) self->Finish();
    });
  } else {
    QVGPGS::SignOut();
    Finish();
  }
}

Routine GPGSButtons::SignIn() {
  WindowManager::Instance()->NavigateTo(WindowId::LoadingPopup);
  // Gives the loading popup a frame to open before the sign-in starts.
  co_await NextFrame();
  QVGPGS::LoginAndLoadSavedGameAndAchievements([self = Ref<GPGSButtons>(this)](bool isSignedIn) {
    // The window manager and the button may both be gone by now, so each is checked. The handling
    // of a new save doesn't depend on the button and runs in either case.
    if (WindowManager* windows = WindowManager::Current()) windows->ClosePopup(WindowId::LoadingPopup);
    // If the cloud copy has replaced the save, leave the current scene, because it was built from the old
    // one.
    const bool isSaveNew = isSignedIn && QVManager::Instance()->cloudManager->TookCloudCopy();
    if (isSaveNew && World::Current().ActiveScene().name != GameNames::MAIN_SCENE)
      LoadingScreen::Instance()->LoadScene(GameNames::MAIN_SCENE);
    if (self) self->Finish();
  });
}

void GPGSButtons::Finish() {
  Refresh();
  gpgsWorking = false;
}

void AchievementBadge::Describe(ClassDescription& is) {
  is.Named("AchievementBadge");
  is.Field("achievement", &AchievementBadge::achievement);
  is.Field("picture", &AchievementBadge::picture);
  is.Field("lockedColor", &AchievementBadge::lockedColor);
  is.Field("earned", &AchievementBadge::earned);
}

void AchievementBadge::WhenEnabled() {
  // Start out locked, since the answer arrives through a callback. Until then, the badge must not
  // look earned.
  Show(false);
  GetWorld().Get<GamesService>().IsUnlocked(this, AchievementController::IdOf(achievement),
                                            [this](bool isUnlocked) { Show(isUnlocked); });
}

void AchievementBadge::Show(bool isUnlocked) {
  picture->color = isUnlocked ? WHITE : lockedColor;
  earned->SetActive(isUnlocked);
}

}  // namespace qv
