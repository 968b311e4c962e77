/*
 * Stores the character that this part belongs to, or searches the parents for it while none is
 * known.
 */
#include "characters/lists/CharacterController.h"

#include "characters/lists/Character.h"

namespace qv {

void CharacterController::InitController(Character* owner) {
  if (owner) character = owner;
}

Character* CharacterController::MyCharacter() {
  if (!character) character = Object().FindInParents<Character>();
  return character.Get();
}

}  // namespace qv
