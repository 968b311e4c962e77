#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "characters/lists/CharacterActions.h"

namespace qv {

class Animator;
class BoardEffect;

// The model of a character that follows a list: it shows what the actions do. Each kind offers some moves,
// which an AnimationAction asks for by name.
class CharacterAnimator : public CharacterController {
 public:
  static void Describe(ClassDescription& is);

  // Those of its described methods that a level may ask for.
  virtual std::vector<std::string_view> AnimatorMethods() const { return {}; }
  // False if it offers no such move.
  bool Perform(std::string_view method);
  // The move is over: the running action finishes.
  void RaiseManualFinish();

  // The first animator of the model, or null.
  Animator* MyAnimator();

  // What the character's actions have noted.
  template <class T>
  T GetTemporalData(const std::string& key, T defaultValue) {
    const CharacterActions* list = Actions();
    return list ? list->GetTemporalData(key, std::move(defaultValue)) : defaultValue;
  }
  template <class T>
  T GetTemporalData(ActionKey key, T defaultValue) {
    return GetTemporalData(AbstractAction::GetKeyString(key), std::move(defaultValue));
  }

  // A copy of the effect of this name, not yet placed; null if there is none.
  static BoardEffect* InstantiateBoardEffect(const std::string& effectTemplateName, bool activated);

  Ref<SceneObject> UITransform;        // counters follow it
  Ref<SceneObject> characterTranform;  // its body
  Ref<SceneObject> spawnTransform;     // where what it throws sets out
  vec2 sizeOnBoard{1, 1};              // columns and rows

 protected:
  CharacterActions* Actions();
  // Both are harmless without an animator.
  void Trigger(std::string_view parameter);
  void Switch(std::string_view parameter, bool on);

 private:
  Ref<Animator> myAnimator;
};

}  // namespace qv
