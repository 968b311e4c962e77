#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Animator;
class CharacterStand;
class Label;

// Shows a character who presents a new mission. The popup's parameter is a MissionActivationInfo.
class CharacterDialogueWindowConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  // Returns the text that the guide adds to the character's message. May be empty.
  const std::string& M7vzMessage() const { return m7vzMessage; }
  bool HasM7VZDialog() const { return !m7vzMessage.empty(); }
  void SetMessageDialog(std::string text);
  // Shows the guide's message once the speech bubble has left the character who spoke first.
  Routine ShowM7VZMessage();

  void QuitBackground();
  void SetHologramProgressOpen() { TriggerHolograms("Open"); }
  void SetHologramProgressClose() { TriggerHolograms("Close"); }

  Ref<Label> messageText;
  Ref<Animator> backgroundAnimator;
  std::vector<Ref<Animator>> hologramProgress;

 private:
  void TriggerHolograms(const char* trigger);

  std::string m7vzMessage;
  std::string m7vzAudioVO;
};

class CharacterDialoguePopupWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void InstantiateCharacter(const std::string& bundle, const std::string& prefabName);

  // The first press shows the guide's message, if there is one. The next press closes the popup.
  void ExitButton() override;
  Routine ChangeToM7VZDialog();
  Routine WaitAndExit();

  Ref<CharacterDialogueWindowConfigurator> view;
  Ref<CharacterStand> characterReference;
  Ref<Animator> m7vZAnimator;
  float waitTime = 1.6f;  // seconds for the exit animations

 private:
  bool executedM7VZMessage = false;
  bool isLeaving = false;
};

}  // namespace qv
