/*
 * Provides the tutorial steps around characters that speak: one passes a character and its lines
 * to a popup, one waits for a certain line, and one waits for a level-up sequence. The waiting
 * steps combine several endings through FinishOn and FinishAfter, and whichever comes first ends
 * them.
 */
#include "tutorials/items/CharacterItems.h"

#include "missions/MissionsManager.h"
#include "platform/describe/Describe.h"
#include "tutorials/map/TutorialMapController.h"
#include "tutorials/popups/CharacterTutorialPopup.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void UICharacterTutorialItem::Describe(ClassDescription& is) {
  is.Extends<UITutorialItem>();
  is.Named("UICharacterTutorialItem");
  is.Field("characterBundle", &UICharacterTutorialItem::characterBundle);
  is.Field("characterTemplateName", &UICharacterTutorialItem::characterTemplateName);
  is.Field("characterDialog", &UICharacterTutorialItem::characterDialog);
}

WindowViewConfiguration UICharacterTutorialItem::PopupParameters() {
  return WindowViewConfiguration::With(CharacterTutorialViewConfiguration{
      GeneratePopupInfo(), characterBundle, characterTemplateName, characterDialog});
}

void WaitForCharacterChangeDialogTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("WaitForCharacterChangeDialogTutorialItem");
  is.Field("dialogIndex", &WaitForCharacterChangeDialogTutorialItem::dialogIndex);
}

void WaitForCharacterChangeDialogTutorialItem::Begin() {
  const auto* open = dynamic_cast<CharacterTutorialWindowLogic*>(TutorialPanelWindowLogic::FindTopmost());
  if (open && open->DialogIndex() >= dialogIndex) return;
  FinishOn(CharacterTutorialWindowLogic::OnChangeDialog, [this](int shown) { return shown == dialogIndex; });
  FinishOn(QuorvaneWindowLogic::OnExitAnimationEnded,
           [](WindowId id) { return id == WindowId::CharacterTutorialPopup; });
  // Without a popup, the timeout limits the wait until a window enters. Stopping it then leaves
  // the player any amount of time to read.
  if (!open) {
    QuorvaneWindowLogic::OnEnter.Subscribe(
        &whilePlaying,
        [timeout = StartTimeout("timed out waiting for the dialogue")](WindowId) mutable { timeout.Stop(); });
  }
}

void WaitingForCharacterLevelUpTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("WaitingForCharacterLevelUpTutorialItem");
  is.Field("characterName", &WaitingForCharacterLevelUpTutorialItem::characterName);
}

// Also ends after some time without a popup, because the player may close the missions without collecting
// one.
Routine WaitingForCharacterLevelUpTutorialItem::Wait() {
  constexpr float SECONDS_BETWEEN_POPUPS = 2;
  FinishOn(MissionsManager::OnCharacterLevelUpCompleteSequence,
           [this](const std::string& name) { return name == characterName; });
  TutorialMapController::Instance()->UnlockInputUI();
  // An open popup resets the count, so only an unbroken 2 seconds without one end the loop. If a
  // popup opens after 1.5 seconds, the count restarts at 0.
  for (float idle = 0; idle < SECONDS_BETWEEN_POPUPS; co_await NextFrame())
    idle = WindowManager::Instance()->CurrentPopup() ? 0 : idle + Object().FrameTime();
}

}  // namespace qv
