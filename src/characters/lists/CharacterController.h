#pragma once

#include "platform/object/Component.h"

namespace qv {

class Character;

// A part of a character that follows a list of actions: its model, or its list.
class CharacterController : public Component {
 public:
  virtual void InitController(Character* owner);
  // The character goes.
  virtual void DestroyController() {}

  // Null for a model that stands alone.
  Character* MyCharacter();

 private:
  Ref<Character> character;
};

}  // namespace qv
