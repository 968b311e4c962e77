#include "tutorials/popups/CharacterTutorialPopup.h"

#include "core/bundles/TobrinAssetBundleManager.h"
#include "data/config/DataConf.h"
#include "platform/animate/Animator.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "ui/widgets/CanvasStage.h"

namespace qv {

void CharacterTutorialViewConfigurator::Describe(ClassDescription& is) {
  is.Extends<UITutorialViewConfigurator>();
  is.Named("CharacterTutorialViewConfigurator");
  is.Field("backgroundAnimator", &CharacterTutorialViewConfigurator::backgroundAnimator);
  is.Field("characterPlaceholder", &CharacterTutorialViewConfigurator::characterPlaceholder);
  is.Field("hologramProgress", &CharacterTutorialViewConfigurator::hologramProgress);
  is.Method("SetHologramProgressOpen", &CharacterTutorialViewConfigurator::SetHologramProgressOpen);
  is.Method("SetHologramProgressClose", &CharacterTutorialViewConfigurator::SetHologramProgressClose);
}

void CharacterTutorialViewConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* wanted = configuration.Find<CharacterTutorialViewConfiguration>(0);
  // A plain tutorial configuration is left to the base class, and no character is loaded.
  if (!wanted) return UITutorialViewConfigurator::DynamicConfigure(configuration);
  Configure(*wanted);
  if (!wanted->characterBundle.empty() || !wanted->characterPrefabName.empty())
    LoadCharacter(wanted->characterBundle, wanted->characterPrefabName);
  characterDialog = wanted->characterDialog;
  // Comes after Configure, so the first line replaces any text set there. Without dialogue that
  // text stays.
  if (!characterDialog.empty()) SetDialog(characterDialog.front());
}

// A bundle that is given and not excluded is the only source tried. Otherwise the folders are
// searched in order, so a name found in both gives the puppet.
void CharacterTutorialViewConfigurator::LoadCharacter(const std::string& bundle, const std::string& name) {
  const Template* model = nullptr;
  if (!bundle.empty() && !DataConf::active.assetBundles.IsCharacterExcluded(bundle)) {
    model = TobrinAssetBundleManager::Instance()->LoadAsset<Template>(bundle, name);
  } else {
    for (const char* folder : {"templates/puppets/", "templates/crew/"})
      if (!model) model = Resources::All().Find<Template>(folder + name);
  }
  if (!model)
    return LogError("[CharacterDialoguePopupWindowLogic] ERROR: Character prefab could not be loaded");
  characterInstance = characterPlaceholder->Present(model->Root());
  characterInstance->name = model->Root().name;
  // Characters from templates/crew, which other popups also use, are invisible until this trigger. Plain
  // puppets are always visible.
  if (auto* guest = characterInstance->FindInTree<Animator>(Search::ALL)) guest->Trigger("Fade In");
}

void CharacterTutorialViewConfigurator::QuitBackground() {
  if (backgroundAnimator) backgroundAnimator->Trigger("Exit");
}

void CharacterTutorialViewConfigurator::TriggerHolograms(const char* trigger) {
  for (const Ref<Animator>& hologram : hologramProgress)
    if (hologram) hologram->Trigger(trigger);
}

void CharacterTutorialWindowLogic::Describe(ClassDescription& is) {
  is.Extends<TutorialPanelWindowLogic>();
  is.Named("CharacterTutorialWindowLogic");
  is.Field("waitTime", &CharacterTutorialWindowLogic::waitTime);
  is.Method("NextDialogOrExit", &CharacterTutorialWindowLogic::NextDialogOrExit);
}

void CharacterTutorialWindowLogic::NextDialogOrExit() {
  auto* view = Object().Find<CharacterTutorialViewConfigurator>();
  if (!view) return;
  if (++dialogIndex >= std::ssize(view->Dialog())) return ExitButton();
  view->SetDialog(view->Dialog()[dialogIndex]);
  OnChangeDialog(dialogIndex);
}

void CharacterTutorialWindowLogic::ExitButton() {
  // Further presses during the exit must not trigger the animations again or restart the wait.
  if (!leaving.IsRunning()) leaving = Start(Leave());
}

// Without a view there is nothing to animate, but the popup still closes after the wait.
Routine CharacterTutorialWindowLogic::Leave() {
  if (auto* view = Object().Find<CharacterTutorialViewConfigurator>()) {
    // Plain puppets have no Disappear method, so trigger their animation directly.
    if (SceneObject* character = view->CharacterInstance(); character && !character->Call("Disappear"))
      if (auto* puppet = character->FindInTree<Animator>()) puppet->Trigger("Leave");
    view->QuitBackground();
    view->HideFillForButtons();
  }
  co_await RealSeconds(waitTime);
  // Calls the base version, because this class's ExitButton would find the routine still running
  // and do nothing, leaving the popup open.
  TutorialPanelWindowLogic::ExitButton();
}

}  // namespace qv
