#pragma once

#include <string>

#include "platform/object/Ref.h"

namespace qv {

class CharacterAnimator;
class UICounter;

// The counter of one action. It follows the character's model, and is missing in a level without interface.
class ActionCounter {
 public:
  static constexpr const char* defaultUI = "UICounter";

  // Makes it, faded out, from the template of this name or else from the usual one.
  void Create(const std::string& templateName, CharacterAnimator& model);
  // Hides it and keeps what it shows, or shows and frees it.
  void Block(bool isBlocked);
  void Remove();

  UICounter* Get() const { return counter.Get(); }

 private:
  Ref<UICounter> counter;
};

}  // namespace qv
