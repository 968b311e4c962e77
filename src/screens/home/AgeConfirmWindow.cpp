/*
 * Collects the age as text in the display label, which is the only place where the digits are
 * kept. The keypad and the keyboard share EnterNumber, Erase and Enter, and changes to the text go
 * through Type, which keeps the confirm button in step with it. Enter converts the text, saves the
 * age and loads the main scene. AcceptTerms works independently, but its form blocks the keyboard
 * while it is active.
 */
#include "screens/home/AgeConfirmWindow.h"

#include "app/QVManager.h"
#include "app/scenes/LoadingScreen.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "platform/interface/Toggle.h"
#include "platform/storage/Preferences.h"
#include "platform/touch/Touch.h"
#include "save/QVMemoryCard.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void AgeConfirmWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("AgeConfirmWindowLogic");
  is.Field("display", &AgeConfirmWindowLogic::display);
  is.Field("introButton", &AgeConfirmWindowLogic::introButton);
  is.Method("EnterNumber", &AgeConfirmWindowLogic::EnterNumber);
  is.Method("Erase", &AgeConfirmWindowLogic::Erase);
  is.Method("Enter", &AgeConfirmWindowLogic::Enter);
}

void AgeConfirmWindowLogic::WindowPreShow(Window& window, bool forward) {
  QuorvaneWindowLogic::WindowPreShow(window, forward);
  Type("");
}

void AgeConfirmWindowLogic::WindowShown(Window& window) {
  QuorvaneWindowLogic::WindowShown(window);
  // The base class manages the buttons while the window opens, so the same text is typed again to
  // disable the confirm button if the display is empty.
  Type(display->text);
}

void AgeConfirmWindowLogic::EachFrame() {
  // Ignore the keyboard while the loading screen or the terms of use cover the keypad.
  const auto* terms = Object().FindInTree<AcceptTerms>();
  if (LoadingScreen::isInstanced() || (terms && terms->legalForm->IsActive())) return;
  const Touch& keys = GetWorld().Get<Touch>();
  // Handles at most one key per frame, with digits first, then backspace, then return. Subtracting
  // '0' turns the character into its value, so '7' gives 7.
  for (char digit = '0'; digit <= '9'; ++digit)
    if (keys.WasPressed(digit)) return EnterNumber(digit - '0');
  if (keys.WasPressed('\b')) return Erase();
  if (keys.WasPressed('\r')) Enter();
}

void AgeConfirmWindowLogic::EnterNumber(int digit) {
  // Leading zeros count as digits: "007" fills the display, and Enter reads it as 7.
  if (display->text.size() < 3) Type(display->text + ToText(digit));
}

void AgeConfirmWindowLogic::Erase() {
  if (!display->text.empty()) Type(display->text.substr(0, display->text.size() - 1));
}

void AgeConfirmWindowLogic::Type(std::string digits) {
  // Has to come before the move, which leaves digits in an unspecified state.
  introButton->SetInteractable(!digits.empty());
  display->text = std::move(digits);
}

void AgeConfirmWindowLogic::Enter() {
  // The return key gets here even with an empty display. The conversion then gives 0, which the
  // range check rejects.
  const int age = std::atoi(display->text.c_str());
  if (age < 1 || age > 100) return;
  QVManager& root = *QVManager::Instance();
  root.memoryCard->user.SetAge(age);
  // Save before the scene changes, so that the age is already stored when the main scene loads.
  root.SaveGame();
  WindowManager::Instance()->Back(true, ExecuteIfReady);
  LoadingScreen::Instance()->LoadScene(GameNames::MAIN_SCENE);
}

void AcceptTerms::Describe(ClassDescription& is) {
  is.Named("AcceptTerms");
  is.Field("legalForm", &AcceptTerms::legalForm);
}

void AcceptTerms::WhenStarted() {
  legalForm->FindInTree<Toggle>(Search::ALL)->onChanged.Subscribe(this, &AcceptTerms::OnToggleValueChanged);
  legalForm->SetActive(Preferences::All().GetInt(ACCEPTED_KEY) != 1);
}

void AcceptTerms::OnToggleValueChanged(bool value) {
  // The value is stored as 1 or 0, and WhenStarted compares it with 1, so only an acceptance keeps
  // the form hidden at the next start.
  Preferences::All().SetInt(ACCEPTED_KEY, value);
  Preferences::All().Save();
  if (value) legalForm->SetActive(false);
}

}  // namespace qv
