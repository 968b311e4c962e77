/*
 * Runs a popup in which a character announces a mission and a guide may add a second message. The
 * configurator takes the texts and voice lines from the mission's record and has the window logic
 * create the character. The logic then turns each press of the button into a change of speaker, an
 * exit or nothing, and two flags keep either step from running twice. The change of speaker is
 * paced by events in the background's clip, while the exit takes a fixed time.
 */
#include "screens/missions/CharacterDialoguePopup.h"

#include "app/QVManager.h"
#include "audio/guide/M7VZAudiosManager.h"
#include "missions/MissionRecords.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "screens/missions/CharacterLooks.h"

namespace qv {

namespace {

void SpeakLine(const std::string& audioEvent, float delay) {
  const QVManager* root = QVManager::Current();
  if (root && root->m7VZAudiosManager && !audioEvent.empty())
    root->m7VZAudiosManager->PlayVO(audioEvent, delay);
}

}  // namespace

void CharacterDialogueWindowConfigurator::Describe(ClassDescription& is) {
  using Self = CharacterDialogueWindowConfigurator;
  is.Named("CharacterDialogueWindowConfigurator");
  is.Field("messageText", &Self::messageText);
  is.Field("backgroundAnimator", &Self::backgroundAnimator);
  is.Field("hologramProgress", &Self::hologramProgress);
}

void CharacterDialogueWindowConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* mission = configuration.Find<MissionActivationInfo>(0);
  if (!mission) return;
  m7vzMessage = mission->m7vzActivationText;
  m7vzAudioVO = mission->m7vzActivationAudioVO;
  Object().Find<CharacterDialoguePopupWindowLogic>()->InstantiateCharacter(
      mission->activationCharacterPrefabBundle, mission->activationCharacterPrefabName);
  SetMessageDialog(mission->activationText);
  SetHologramProgressOpen();
  // The delay of half a second applies only to this first line. The guide's line starts at once,
  // because the clip event before it has already set the moment.
  SpeakLine(mission->activationAudioVO, 0.5f);
}

void CharacterDialogueWindowConfigurator::SetMessageDialog(std::string text) {
  // Removes a single line break, so a text that ends in two keeps one of them.
  if (text.ends_with('\n')) text.pop_back();
  messageText->text = std::move(text);
}

Routine CharacterDialogueWindowConfigurator::ShowM7VZMessage() {
  if (backgroundAnimator) backgroundAnimator->Trigger("Hand On");
  co_await ClipEvent(backgroundAnimator, "Next Words");
  SetMessageDialog(m7vzMessage);
  SpeakLine(m7vzAudioVO, 0);
}

void CharacterDialogueWindowConfigurator::QuitBackground() {
  if (backgroundAnimator) backgroundAnimator->Trigger("Exit");
}

void CharacterDialogueWindowConfigurator::TriggerHolograms(const char* trigger) {
  for (const Ref<Animator>& light : hologramProgress)
    if (light) light->Trigger(trigger);
}

// ---- CharacterDialoguePopupWindowLogic ----

void CharacterDialoguePopupWindowLogic::Describe(ClassDescription& is) {
  using Self = CharacterDialoguePopupWindowLogic;
  is.Extends<QuorvaneWindowLogic>();
  is.Named("CharacterDialoguePopupWindowLogic");
  is.Field("view", &Self::view, is.FROM_OBJECT);
  is.Field("characterReference", &Self::characterReference);
  is.Field("m7vZAnimator", &Self::m7vZAnimator);
  is.Field("waitTime", &Self::waitTime);
}

void CharacterDialoguePopupWindowLogic::InstantiateCharacter(const std::string& bundle,
                                                             const std::string& prefabName) {
  characterReference->InstantiateCharacter(bundle, prefabName);
  // Both triggers can be sent straight away, because the stand stores them in this order until the
  // model has loaded.
  characterReference->Trigger("Fade In");
  characterReference->Trigger("Talk");
}

void CharacterDialoguePopupWindowLogic::ExitButton() {
  // The flag is set only if there is a guide's message. Without one it stays false, which tells
  // WaitAndExit that the first character is still the speaker. A press during the exit does
  // nothing.
  if (view->HasM7VZDialog() && !std::exchange(executedM7VZMessage, true))
    Start(ChangeToM7VZDialog());
  else if (!std::exchange(isLeaving, true))
    Start(WaitAndExit());
}

Routine CharacterDialoguePopupWindowLogic::ChangeToM7VZDialog() {
  if (!m7vZAnimator) co_return;
  characterReference->Trigger("QuickExit");
  // Runs alongside this routine instead of being awaited, so the text changes at "Next Words" and
  // the guide enters at "Next Speaker", each at its own point of the clip.
  Start(view->ShowM7VZMessage());
  co_await ClipEvent(view->backgroundAnimator, "Next Speaker");
  // The button may have started the exit during the wait, and the guide must not enter after being
  // told to leave.
  if (isLeaving) co_return;
  m7vZAnimator->Trigger("Entry");
  m7vZAnimator->Trigger("Talk");
}

Routine CharacterDialoguePopupWindowLogic::WaitAndExit() {
  const SceneObject* character = characterReference->Character();
  if (executedM7VZMessage && m7vZAnimator)
    m7vZAnimator->Trigger("Exit");
  else if (auto* puppet = character ? character->Find<CharacterDialogueController>() : nullptr)
    puppet->Disappear();
  view->QuitBackground();
  view->SetHologramProgressClose();
  co_await RealSeconds(waitTime);
  // Calls the base class by name, because this class's own override would find isLeaving set and
  // never close the window.
  QuorvaneWindowLogic::ExitButton();
}

}  // namespace qv
