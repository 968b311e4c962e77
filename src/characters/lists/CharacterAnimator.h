#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "characters/lists/CharacterActions.h"

namespace qv {

class Animator;
class BoardEffect;

// The model of a character that follows a list of actions. Each kind of model offers some animations as
// methods, which an AnimationAction calls by name.
class CharacterAnimator : public CharacterController {
 public:
  static void Describe(ClassDescription& is);

  // Returns the names of the described methods that a level may call.
  virtual std::vector<std::string_view> AnimatorMethods() const { return {}; }
  // Calls the method. Returns false if the model doesn't offer it.
  bool Perform(std::string_view method);
  // Called when the animation is over. Finishes the current action.
  void RaiseManualFinish();

  // Returns the model's first animator, or null.
  Animator* MyAnimator();

  // Returns the data that the character's actions have stored under this key.
  template <class T>
  T GetTemporalData(const std::string& key, T defaultValue) {
    const CharacterActions* list = Actions();
    return list ? list->GetTemporalData(key, std::move(defaultValue)) : defaultValue;
  }
  template <class T>
  T GetTemporalData(ActionKey key, T defaultValue) {
    return GetTemporalData(AbstractAction::GetKeyString(key), std::move(defaultValue));
  }

  // Instantiates the effect with this name. The caller must position it. Returns null if there is no such
  // effect.
  static BoardEffect* InstantiateBoardEffect(const std::string& effectTemplateName, bool activated);

  Ref<SceneObject> UITransform;        // counters follow it
  Ref<SceneObject> characterTranform;  // the character's body
  Ref<SceneObject> spawnTransform;     // the origin of thrown objects
  vec2 sizeOnBoard{1, 1};              // columns and rows

 protected:
  CharacterActions* Actions();
  // Both functions do nothing if there is no animator.
  void Trigger(std::string_view parameter);
  void Switch(std::string_view parameter, bool on);

 private:
  Ref<Animator> myAnimator;
};

}  // namespace qv
