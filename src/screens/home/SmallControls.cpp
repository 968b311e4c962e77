/*
 * Small controls that work independently of each other: labels for the version, the gems and an
 * item count, and a button that loads a scene. The two labels that show belongings write their
 * text once at the start and again when OnHardCoinsValueChanged fires. Both check that the save is
 * loaded before reading it. If it isn't, the coins counter keeps its old text, while
 * ItemQuantityText goes blank.
 */
#include "screens/home/SmallControls.h"

#include "app/PlayerSave.h"
#include "app/scenes/LoadingScreen.h"
#include "core/texts/Localization.h"
#include "economy/belongings/CurrencyController.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/describe/EnumNames.h"
#include "platform/interface/Label.h"

namespace qv {

void CodeVersion::Describe(ClassDescription& is) {
  is.Named("CodeVersion");
  is.Field("versionText", &CodeVersion::versionText, is.FROM_OBJECT);
}

void CodeVersion::WhenCreated() { versionText->text = QVManager::Version(); }

void BackToGalaxyButton::Describe(ClassDescription& is) {
  is.Named("BackToGalaxyButton");
  is.Field("scene", &BackToGalaxyButton::scene);
  is.Method("BackToScene", &BackToGalaxyButton::BackToScene);
}

void BackToGalaxyButton::BackToScene() {
  // std::exchange returns the old value, so only the first press sees false and loads. Nothing
  // resets the flag afterwards.
  if (!std::exchange(isLoading, true)) LoadingScreen::Instance()->LoadScene(scene);
}

void CoinsCounterController::Describe(ClassDescription& is) { is.Named("CoinsCounterController"); }

void CoinsCounterController::WhenStarted() {
  const auto write = [this] {
    if (PlayerSave::IsLoaded())
      Object().Find<Label>()->text =
          Localization::GetNumberFormatted(PlayerSave::Card().currency.GetHardCoins());
  };
  write();
  // The handler captures a copy of write, since the local one is gone once WhenStarted returns.
  CurrencyController::OnHardCoinsValueChanged.Subscribe(this, [this, write] {
    write();
    // A change during a running bump still updates the number, but starts no second bump.
    if (!bump.IsPlaying()) bump = PunchScale(Object(), vec3(0.35f), 0.35f, 1);
  });
}

const EnumNames& NamesOf(BasicItemsEnum) {
  static const EnumNames names{{"Gems", 0}, {"Lives", 1}, {"BrivoPowerUp", 2}};
  return names;
}

void ItemQuantityText::Describe(ClassDescription& is) {
  is.Named("ItemQuantityText");
  is.Field("textUI", &ItemQuantityText::textUI);
  is.Field("textToLoad", &ItemQuantityText::textToLoad);
}

void ItemQuantityText::WhenEnabled() {
  if (!textUI) textUI = Object().Find<Label>();
  Write();
  if (textToLoad == BasicItemsEnum::Gems)
    changes = CurrencyController::OnHardCoinsValueChanged.Subscribe(this, &ItemQuantityText::Write);
}

void ItemQuantityText::Write() {
  // Cleared first, so the label stays blank for BrivoPowerUp, which has no branch below.
  textUI->text = "";
  if (!PlayerSave::IsLoaded()) return;
  if (textToLoad == BasicItemsEnum::Gems) textUI->text = ToText(PlayerSave::Card().currency.GetHardCoins());
  if (textToLoad == BasicItemsEnum::Lives) textUI->text = ToText(PlayerSave::Card().health.Lives());
}

}  // namespace qv
