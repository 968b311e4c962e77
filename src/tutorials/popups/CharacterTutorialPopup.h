#pragma once

#include <vector>

#include "tutorials/popups/TutorialPanelWindowLogic.h"
#include "tutorials/popups/UITutorialViewConfigurator.h"

namespace qv {

class Animator;
class CanvasStage;

struct CharacterTutorialViewConfiguration : UITutorialViewConfiguration {
  std::string characterBundle;
  std::string characterPrefabName;
  std::vector<std::string> characterDialog;  // localisation keys, one per line of dialogue
};

// A tutorial popup in which a character speaks line by line.
class CharacterTutorialViewConfigurator : public UITutorialViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  void SetDialog(const std::string& text) { ShowText(text); }
  const std::vector<std::string>& Dialog() const { return characterDialog; }
  SceneObject* CharacterInstance() const { return characterInstance.Get(); }
  void QuitBackground();
  void SetHologramProgressOpen() { TriggerHolograms("Open"); }
  void SetHologramProgressClose() { TriggerHolograms("Close"); }

  Ref<Animator> backgroundAnimator;
  Ref<CanvasStage> characterPlaceholder;
  std::vector<Ref<Animator>> hologramProgress;

 private:
  void LoadCharacter(const std::string& bundle, const std::string& name);
  void TriggerHolograms(const char* trigger);

  std::vector<std::string> characterDialog;
  Ref<SceneObject> characterInstance;
};

// Shows the next line on each press. After the last line the character leaves, and then the popup closes.
class CharacterTutorialWindowLogic : public TutorialPanelWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<int> OnChangeDialog;  // raised with the index of the new line, from 0

  void NextDialogOrExit();
  void ExitButton() override;
  int DialogIndex() const { return dialogIndex; }

  float waitTime = 1.6f;  // seconds for the character's exit animation

 private:
  Routine Leave();

  int dialogIndex = 0;
  RoutineRef leaving;
};

}  // namespace qv
