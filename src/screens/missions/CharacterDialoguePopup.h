#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Animator;
class CharacterStand;
class Label;

// A character asks for something new. Opened with a MissionActivationInfo.
class CharacterDialogueWindowConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  // What the guide has to add.
  const std::string& M7vzMessage() const { return m7vzMessage; }
  bool HasM7VZDialog() const { return !m7vzMessage.empty(); }
  void SetMessageDialog(std::string text);
  // As soon as the bubble has left the one who spoke before.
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

  // The first press gives the word to the guide, if it has something to say; the next one leaves.
  void ExitButton() override;
  Routine ChangeToM7VZDialog();
  Routine WaitAndExit();

  Ref<CharacterDialogueWindowConfigurator> view;
  Ref<CharacterStand> characterReference;
  Ref<Animator> m7vZAnimator;
  float waitTime = 1.6f;  // for all to leave

 private:
  bool executedM7VZMessage = false;
  bool isLeaving = false;
};

}  // namespace qv
