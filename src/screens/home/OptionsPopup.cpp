/*
 * Chooses the panel of the options popup and operates its switches. A toggle reads the present
 * state from the sound or voice manager and stores the opposite there, while the quality is set
 * directly from the button's number. UpdateUI then redraws the switches from the managers.
 * SettingSwitches keeps no copy of the settings, so the managers remain the single source for what
 * is shown. The window logic only leads on to two further popups.
 */
#include "screens/home/OptionsPopup.h"

#include "audio/MasterSoundManager.h"
#include "audio/guide/M7VZAudiosManager.h"
#include "core/quality/QualityConfig.h"
#include "platform/describe/Describe.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Shows one object and hides its counterpart. Either may be null, which allows a switch with a
// single picture.
void DrawSwitch(const Ref<SceneObject>& on, const Ref<SceneObject>& off, bool isOn) {
  if (on) on->SetActive(isOn);
  if (off) off->SetActive(!isOn);
}

}  // namespace

void OptionsWindowConfigurator::Describe(ClassDescription& is) {
  is.Named("OptionsWindowConfigurator");
  is.Field("defaultPanel", &OptionsWindowConfigurator::defaultPanel);
  is.Field("androidPanel", &OptionsWindowConfigurator::androidPanel);
}

void OptionsWindowConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  // Any context other than UI_Android gets defaultPanel.
  DrawSwitch(androidPanel, defaultPanel, configuration.Context == WindowContext::UI_Android);
}

// A Panel gets no name of its own, unlike the components here. It is reached through the
// panelsForPlatforms field.
void SettingSwitches::Panel::Describe(ClassDescription& is) {
  is.Field("panelPlatform", &Panel::panelPlatform);
  is.Field("fxOff", &Panel::fxOff);
  is.Field("fxOn", &Panel::fxOn);
  is.Field("musicOff", &Panel::musicOff);
  is.Field("musicOn", &Panel::musicOn);
  is.Field("voOff", &Panel::voOff);
  is.Field("voOn", &Panel::voOn);
  is.Field("qualityLow", &Panel::qualityLow);
  is.Field("qualityMedium", &Panel::qualityMedium);
  is.Field("qualityHigh", &Panel::qualityHigh);
}

void SettingSwitches::Describe(ClassDescription& is) {
  is.Named("SettingSwitches");
  is.Field("panelsForPlatforms", &SettingSwitches::panelsForPlatforms);
  is.Method("ToggleMusic", &SettingSwitches::ToggleMusic);
  is.Method("ToggleFX", &SettingSwitches::ToggleFX);
  // Registered with this spelling, so a caller that looks the method up by name has to use exactly
  // "ToogleVO".
  is.Method("ToogleVO", &SettingSwitches::ToogleVO);
  is.Method("ToggleQuality", &SettingSwitches::ToggleQuality);
}

void SettingSwitches::UpdateUI() {
  // Takes the first panel for the running platform, so a second entry for the same platform would
  // have no effect. Without a match, an error is logged and no switch is redrawn.
  const auto panel = std::ranges::find(panelsForPlatforms, GetPlatform(), &Panel::panelPlatform);
  if (panel == panelsForPlatforms.end())
    return LogError("[OptionsWindowLogic] NOT FOUND PANEL FOR PLATFORM {}", GetPlatform());
  // The managers report muting while the pictures show sound, hence the negation: if IsSFXMute()
  // is false, fxOn is visible and fxOff hidden.
  DrawSwitch(panel->fxOn, panel->fxOff, !MasterSoundManager::Instance()->IsSFXMute());
  DrawSwitch(panel->musicOn, panel->musicOff, !MasterSoundManager::Instance()->IsMusicMute());
  DrawSwitch(panel->voOn, panel->voOff, !M7VZAudiosManager::Instance()->IsVOMuted());
  const QualityConfig::DeviceLevel quality = QualityConfig::GetDeviceLevel();
  // The quality has three levels rather than on and off, so each picture is switched alone, with
  // an empty counterpart. At Medium, qualityMedium is shown and the other two are hidden.
  DrawSwitch(panel->qualityLow, {}, quality == QualityConfig::Low);
  DrawSwitch(panel->qualityMedium, {}, quality == QualityConfig::Medium);
  DrawSwitch(panel->qualityHigh, {}, quality == QualityConfig::High);
}

void SettingSwitches::ToggleMusic() {
  MasterSoundManager& sounds = *MasterSoundManager::Instance();
  // Negates the manager's own flag rather than what the panel shows, so the toggle is right even
  // if the setting was changed elsewhere after the last redraw.
  sounds.SetMusicMute(!sounds.IsMusicMute());
  UpdateUI();
}

void SettingSwitches::ToggleFX() {
  MasterSoundManager& sounds = *MasterSoundManager::Instance();
  sounds.SetSFXMute(!sounds.IsSFXMute());
  UpdateUI();
}

void SettingSwitches::ToogleVO() {
  M7VZAudiosManager& voice = *M7VZAudiosManager::Instance();
  voice.SetVOMuted(!voice.IsVOMuted());
  UpdateUI();
}

void SettingSwitches::ToggleQuality(int qualityLevel) {
  using enum QualityConfig::DeviceLevel;
  // Here 3 means High and 2 means Medium. Any other number gives Low, so 1, 0 and 7 all have the
  // same effect. The numbers belong to the buttons and needn't equal the values of DeviceLevel.
  QualityConfig::SetCustomDeviceLevel(qualityLevel == 3 ? High : qualityLevel == 2 ? Medium : Low);
  UpdateUI();
}

void OptionsWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("OptionsWindowLogic");
  is.Method("HowToPlay", &OptionsWindowLogic::HowToPlay);
  is.Method("OpenAboutPopup", &OptionsWindowLogic::OpenAboutPopup);
}

void OptionsWindowLogic::HowToPlay() {
  WindowManager::Instance()->NavigateTo(WindowId::HowToPlayPopup, std::nullopt, ExecuteIfReady);
}

void OptionsWindowLogic::OpenAboutPopup() {
  WindowManager::Instance()->NavigateTo(WindowId::AboutPopup, std::nullopt, ExecuteIfReady);
}

}  // namespace qv
