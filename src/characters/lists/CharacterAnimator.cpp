/*
 * Connects a character's model with its actions, in both directions. Perform calls an animation
 * method by name, but only if AnimatorMethods lists it, so the base class refuses every name. When
 * the animation is over, RaiseManualFinish goes through the character to its list and finishes
 * whichever action is current at that moment. Without a character, a list or a current action, it
 * does nothing.
 */
#include "characters/lists/CharacterAnimator.h"

#include "characters/lists/Character.h"
#include "core/collections/ListExtensions.h"
#include "effects/accessories/BoardEffect.h"
#include "engine/flow/BoardSpace.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void CharacterAnimator::Describe(ClassDescription& is) {
  is.Named("CharacterAnimator");
  is.Field("UITransform", &CharacterAnimator::UITransform);
  is.Field("characterTranform", &CharacterAnimator::characterTranform);
  is.Field("spawnTransform", &CharacterAnimator::spawnTransform);
  is.Field("sizeOnBoard", &CharacterAnimator::sizeOnBoard);
}

bool CharacterAnimator::Perform(std::string_view method) {
  return Contains(AnimatorMethods(), method) && Call(method);
}

void CharacterAnimator::RaiseManualFinish() {
  if (AbstractAction* action = Actions() ? Actions()->CurrentAction() : nullptr)
    action->RaiseOnFinishAction();
}

Animator* CharacterAnimator::MyAnimator() {
  if (!myAnimator) myAnimator = Object().FindInTree<Animator>(Search::ALL);
  return myAnimator.Get();
}

BoardEffect* CharacterAnimator::InstantiateBoardEffect(const std::string& effectTemplateName,
                                                       bool activated) {
  // An empty name gives null quietly, without the warning that TemplateNamed logs for an unknown
  // one.
  const SceneObject* model =
      effectTemplateName.empty() ? nullptr : Character::TemplateNamed(effectTemplateName);
  const BoardEffect* effect = model ? model->Find<BoardEffect>() : nullptr;
  if (!effect) return nullptr;
  BoardEffect& made = World::Current().Instantiate(*effect, EffectsPool());
  // Set in both cases, so the result doesn't depend on the template's own state.
  made.Object().SetActive(activated);
  return &made;
}

CharacterActions* CharacterAnimator::Actions() { return MyCharacter() ? MyCharacter()->Actions() : nullptr; }

void CharacterAnimator::Trigger(std::string_view parameter) {
  // The call to MyAnimator also fills myAnimator, which is used right after it.
  if (MyAnimator()) myAnimator->Trigger(parameter);
}

void CharacterAnimator::Switch(std::string_view parameter, bool on) {
  if (MyAnimator()) myAnimator->Set(parameter, on);
}

}  // namespace qv
