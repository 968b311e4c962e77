/*
 * Serves several questions with one dialog. The context of the configuration picks the texts when
 * the dialog is configured, and the window logic reads the same context back from the view once a
 * button is pressed, to decide what the answer does. Answers about a level start a level function,
 * open the lose popup or raise an event. A link to open is only noted at first and runs when the
 * dialog has been hidden.
 */
#include "screens/dialogs/DialogPopup.h"

#include "app/PlayerSave.h"
#include "core/utils/QuorvaneUtils.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "screens/level/popups/LevelExits.h"
#include "ui/input/RestingGroup.h"
#include "ui/localisation/Localize.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

struct DialogTexts {
  WindowContext context = WindowContext::None;
  const char* title = "";
  const char* message = "";  // null if the caller provides it
  const char* yes = "";
  const char* no = "";
};

// The columns yes and no hold labels, not outcomes: Dialog_QuitLevel shows button_play in yesText,
// although YesButtonAction quits the level. A context without a row gets the defaults of
// DialogTexts, whose message isn't null, so the caller's parameter is then ignored.
constexpr DialogTexts DIALOGS[] = {
    {WindowContext::Dialog_ExitApp, "dialog_exit_app_title", "dialog_exit_app_text", "yes", "no"},
    {WindowContext::Dialog_QuitLevel, "dialog_quit_game_title", nullptr, "button_play", "dialog_button_end"},
    {WindowContext::Dialog_NoPossibleMatchedFound, "dialog_no_possible_matches_title",
     "dialog_no_possible_matches", "button_play", "dialog_button_end"},
    {WindowContext::Dialog_QuitApp, "dialog_quit_app_title", "dialog_quit_app_text", "yes", "no"},
    {WindowContext::Dialog_RetryLevel, "dialog_retry_level_title", nullptr, "button_play", "retry"}};

// The names have to match the ids sent as the first parameter of Dialog_ExitApp.
// AboutPanelWindowLogic uses these four.
constexpr std::pair<std::string_view, void (*)()> LINKS[] = {{"halvix_website", OpenHalvixWebsite},
                                                             {"halvix_terms", OpenHalvixTermsOfUse},
                                                             {"halvix_privacy", OpenHalvixPrivacyPolicy},
                                                             {"halvix_support", OpenHalvixCostumerSupport}};

// Once the level has taken a life, leaving it leads to the lose popup instead of OnLeaveLevel.
// Saying yes to Dialog_QuitLevel and no to Dialog_NoPossibleMatchedFound both end here.
void QuitLevel() {
  HasLevelTakenLife() ? ShowLosePopup(WindowContext::Lose_QuitLevel) : DialogPanelWindowLogic::OnLeaveLevel();
}

}  // namespace

void DialogViewConfigurator::Describe(ClassDescription& is) {
  is.Named("DialogViewConfigurator");
  is.Field("dialogUpperText", &DialogViewConfigurator::dialogUpperText);
  is.Field("dialogText", &DialogViewConfigurator::dialogText);
  is.Field("yesText", &DialogViewConfigurator::yesText);
  is.Field("noText", &DialogViewConfigurator::noText);
  is.Field("OnEnter", &DialogViewConfigurator::OnEnter);
}

// The template needs a RestingGroup among the parents of noText.
void DialogViewConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto known = std::ranges::find(DIALOGS, configuration.Context, &DialogTexts::context);
  DialogTexts texts = known == std::end(DIALOGS) ? DialogTexts() : *known;
  if (!texts.message) {
    const std::string* given = configuration.Get<std::string>(0);
    // This points into the configuration's string, so it must not be kept after the call.
    texts.message = given ? given->c_str() : "";
  }
  // IsLoaded has to come first, so that Card() is only asked once a save has been loaded.
  if (configuration.Context == WindowContext::Dialog_QuitApp && PlayerSave::IsLoaded() &&
      !PlayerSave::Card().IsSaved())
    texts.message = "dialog_quit_app_unsaved";
  Localize::Show(dialogUpperText, texts.title);
  Localize::Show(dialogText, texts.message);
  Localize::Show(yesText, texts.yes);
  Localize::Show(noText, texts.no);
  // In dialogs about a level, the button with noText ends or restarts the level, so a RestingGroup protects
  // it from accidental clicks. In the other dialogs, it just closes the dialog and needs no protection.
  noText->Object().FindInParents<RestingGroup>()->SetEnabled(
      configuration.Context != WindowContext::Dialog_QuitApp &&
      configuration.Context != WindowContext::Dialog_ExitApp);
  Make(OnEnter, Object());
}

void DialogPanelWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("DialogPanelWindowLogic");
  is.Method("YesButtonAction", &DialogPanelWindowLogic::YesButtonAction);
  is.Method("NoButtonAction", &DialogPanelWindowLogic::NoButtonAction);
}

// A window without a view yields None, which matches no question. Both answers then just close the
// dialog and raise their event.
WindowContext DialogPanelWindowLogic::Question() const {
  return GetWindow()->View() ? GetWindow()->View()->Context() : WindowContext::None;
}

// Closes the dialog first, because a popup opened by the answer would prevent it from closing. NoButtonAction
// does the same.
void DialogPanelWindowLogic::YesButtonAction() {
  using enum WindowContext;
  const WindowContext question = Question();
  // This has to precede Back, because WindowHidden would find no pending action if the window were
  // hidden first.
  if (question == Dialog_ExitApp) RememberLink();
  WindowManager::Instance()->Back(true, ExecuteIfReady);
  if (question == Dialog_QuitLevel) QuitLevel();
  if (question == Dialog_NoPossibleMatchedFound) ResumeEngine();
  if (question == Dialog_QuitApp) GetWorld().Quit();
  if (question == Dialog_RetryLevel) OnRetryLevel();
  OnYesButtonClicked(GetWindow()->Id());
}

void DialogPanelWindowLogic::NoButtonAction() {
  using enum WindowContext;
  const WindowContext question = Question();
  WindowManager::Instance()->Back(true, ExecuteIfReady);
  if (question == Dialog_QuitLevel || question == Dialog_RetryLevel) ResumeLevel();
  if (question == Dialog_NoPossibleMatchedFound) QuitLevel();
  OnNoButtonClicked(GetWindow()->Id());
}

// Dialog_NoPossibleMatchedFound is the one question where no ends the level, so closing it counts
// as yes and resumes the engine.
void DialogPanelWindowLogic::ExitButton() {
  Question() == WindowContext::Dialog_NoPossibleMatchedFound ? YesButtonAction() : NoButtonAction();
}

// Needs a view. YesButtonAction guarantees one, since Question() only returns Dialog_ExitApp if
// there is a view. An id that isn't in LINKS leaves pendingAction unchanged.
void DialogPanelWindowLogic::RememberLink() {
  const std::string* id = GetWindow()->View()->Configuration()->Find<std::string>(0);
  for (const auto& [name, open] : LINKS)
    if (id && name == *id) pendingAction = open;
}

void DialogPanelWindowLogic::WindowHidden(Window&) {
  // The exchange empties pendingAction before the call, so hiding the window again doesn't open
  // the link twice. After a no, there is nothing to run.
  if (const auto action = std::exchange(pendingAction, nullptr)) action();
}

}  // namespace qv
