#pragma once

#include <functional>
#include <string>

#include "platform/object/Component.h"

namespace qv {

class CharacterActions;
class CharacterAnimator;
struct CharacterTemplate;

// A character whose behaviour is defined in the level as a list of actions. It has two parts on child
// objects: the model, which is visible, and the list, which runs the actions.
class Character : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Returns the template with this name, for a model, a counter or an effect. Logs a warning and returns null
  // if there is none.
  static SceneObject* TemplateNamed(const std::string& name);

  // Builds the character. Only the first call has an effect.
  void InitComponent(const CharacterTemplate& record);
  void InitComponent(const std::string& modelName, const std::string& actionsJson);
  void WhenDestroyed() override;
  void ForceDestruction() { Object().Destroy(); }

  // Both functions may return null. The list is destroyed when the level is won or lost.
  CharacterAnimator* Animator();
  CharacterActions* Actions();

  // Calls the callback once the model is in this state, or at once if the model has no such state.
  void DoWhenAnimatorState(std::string state, std::function<void()> callback);

  std::string characterName;       // other characters refer to it by this name
  std::string animatorPrefabName;  // prefix for the names of its child objects

 private:
  void MakeModel(const std::string& modelName);
  bool MakeList(const std::string& actionsJson);
  Routine WaitForAnimatorState(std::string state, std::function<void()> callback);

  Ref<CharacterAnimator> animController;
  Ref<CharacterActions> actionsController;
  bool inited = false;
};

}  // namespace qv
