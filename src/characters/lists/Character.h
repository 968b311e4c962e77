#pragma once

#include <functional>
#include <string>

#include "platform/object/Component.h"

namespace qv {

class CharacterActions;
class CharacterAnimator;
struct CharacterTemplate;

// Somebody whose whole conduct the level writes down as a list of actions. Below it stand its model, which
// shows what happens, and the list, which makes it happen.
class Character : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The template of a model, a counter or an effect that a list names. Null, with a warning, if there is
  // none.
  static SceneObject* TemplateNamed(const std::string& name);

  // Builds it; only the first call counts.
  void InitComponent(const CharacterTemplate& record);
  void InitComponent(const std::string& modelName, const std::string& actionsJson);
  void WhenDestroyed() override;
  void ForceDestruction() { Object().Destroy(); }

  // Either may be missing; the list goes when the level is decided.
  CharacterAnimator* Animator();
  CharacterActions* Actions();

  // Calls once, as soon as the model is in this state; at once if the model can never get there.
  void DoWhenAnimatorState(std::string state, std::function<void()> callback);

  std::string characterName;       // by which other characters know it
  std::string animatorPrefabName;  // what the names of its parts begin with

 private:
  void MakeModel(const std::string& modelName);
  bool MakeList(const std::string& actionsJson);
  Routine WaitForAnimatorState(std::string state, std::function<void()> callback);

  Ref<CharacterAnimator> animController;
  Ref<CharacterActions> actionsController;
  bool inited = false;
};

}  // namespace qv
