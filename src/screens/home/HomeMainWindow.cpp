/*
 * Runs the title screen. The music lasts as long as the window object, the logo is set once the
 * manager is ready, and the buttons open popups or load the hub. Escape and the play button first
 * check that nothing else is going on, such as a loading screen or an open popup. CalmHomePace
 * uses similar checks to tell when the screen is at rest.
 */
#include "screens/home/HomeMainWindow.h"

#include "app/QVManager.h"
#include "app/scenes/LoadingScreen.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/log/LogLevel.h"
#include "core/texts/Localization.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Image.h"
#include "platform/storage/Preferences.h"
#include "platform/touch/Touch.h"
#include "save/QVMemoryCard.h"
#include "ui/input/InputManager.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void HomeMainWindow::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("HomeMainWindow");
  is.Field("musicAudioEvent", &HomeMainWindow::musicAudioEvent);
  is.Field("spriteLogo", &HomeMainWindow::spriteLogo);
  is.Method("PlayButton", &HomeMainWindow::PlayButton);
  is.Method("OptionsButton", &HomeMainWindow::OptionsButton);
  is.Method("FacebookButton", &HomeMainWindow::FacebookButton);
  is.Method("BackButton", &HomeMainWindow::BackButton);
  is.Method("ResetAndShutDown", &HomeMainWindow::ResetAndShutDown);
}

void HomeMainWindow::WhenCreated() {
  AudioEventsBroadcaster::SendMusicEvent(musicAudioEvent, EventOption::SWITCH);
  QVManager::WhenReady(this, [this] { InitLogo(); });
}

void HomeMainWindow::WhenDestroyed() {
  // The name must be the same as in WhenCreated, or this would stop a different event.
  AudioEventsBroadcaster::SendMusicEvent(musicAudioEvent, EventOption::STOP);
}

void HomeMainWindow::InitLogo() {
  // If the language is called "German", this looks for "home/QVPB_Logo_German". Without such a
  // sprite, the logo from the template stays.
  const std::string name = LOGO_NAME_PREFIX + Localization::Current().SystemLanguage();
  if (const Sprite* logo = Resources::All().Find<Sprite>("home/" + name)) spriteLogo->sprite = logo;
}

// Opens the quit dialog on Escape. While the dialog is open, its close button handles the key.
void HomeMainWindow::EachFrame() {
  if (!GetWorld().Get<Touch>().WasPressed(Touch::ESCAPE)) return;
  WindowManager* windows = WindowManager::Current();
  // TakeBackKey comes last because it claims the key. If an earlier condition fails, the key
  // remains available to others.
  if (windows && windows->IsReady() && !windows->CurrentPopup() && InputManager::Instance()->TakeBackKey())
    windows->NavigateTo(WindowId::DialogPopup, WindowViewConfiguration::In(WindowContext::Dialog_QuitApp));
}

void HomeMainWindow::PlayButton() {
  // A second press during loading must neither load the scene again nor raise OnPlayButton twice.
  if (LoadingScreen::isInstanced()) return;
  LoadingScreen::Instance()->LoadScene(GameNames::BRIVOBAY_SCENE);
  OnPlayButton();
}

void HomeMainWindow::OptionsButton() {
  // The context makes OptionsWindowConfigurator show androidPanel instead of defaultPanel.
  WindowManager::Instance()->NavigateTo(
      WindowId::OptionsPopup, WindowViewConfiguration::In(WindowContext::UI_Android), ExecuteIfReady);
}

void HomeMainWindow::FacebookButton() {
  WindowManager::Instance()->NavigateTo(WindowId::FacebookLogin, std::nullopt, ExecuteIfReady);
}

void HomeMainWindow::BackButton() { WindowManager::Instance()->Back(false, ExecuteIfReady); }

void HomeMainWindow::ResetAndShutDown() {
  if (!IS_DEVELOPMENT_BUILD) return;
  // Reset the data in memory first, or it would be saved again on exit.
  QVManager::Instance()->memoryCard->ResetData();
  // This also removes the stored acceptance of the terms, so AcceptTerms shows its form again at
  // the next start.
  Preferences::All().DeleteAll();
  Preferences::All().Save();
  for (const std::string& file : Files::Data().List()) Files::Data().Remove(file);
  GetWorld().Quit();
}

void CalmHomePace::Describe(ClassDescription& is) { is.Named("CalmHomePace"); }

// A missing or busy window manager, a loading screen or anything else under way counts as
// activity, and the frame rate then isn't lowered.
bool CalmHomePace::IsWaiting() const {
  const WindowManager* windows = WindowManager::Current();
  return windows && windows->IsReady() && !LoadingScreen::isInstanced() && !IsSomethingUnderWay();
}

void HowToPlayPanelWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("HowToPlayPanelWindowLogic");
}

}  // namespace qv
