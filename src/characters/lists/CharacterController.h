#pragma once

#include "platform/object/Component.h"

namespace qv {

class Character;

// Base class for the two parts of a character that follows a list of actions: the model and the list.
class CharacterController : public Component {
 public:
  virtual void InitController(Character* owner);
  // Called when the character is destroyed.
  virtual void DestroyController() {}

  // Returns null for a model without a character.
  Character* MyCharacter();

 private:
  Ref<Character> character;
};

}  // namespace qv
