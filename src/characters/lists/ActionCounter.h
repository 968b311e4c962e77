#pragma once

#include <string>

#include "platform/object/Ref.h"

namespace qv {

class CharacterAnimator;
class UICounter;

// The counter of one action. It follows the character's model. Levels without an interface have no counters.
class ActionCounter {
 public:
  static constexpr const char* defaultUI = "UICounter";

  // Creates the counter from the template with this name, or from defaultUI if the name is empty. It starts
  // faded out.
  void Create(const std::string& templateName, CharacterAnimator& model);
  // Hides the counter and freezes its value, or shows and unfreezes it.
  void Block(bool isBlocked);
  void Remove();

  UICounter* Get() const { return counter.Get(); }

 private:
  Ref<UICounter> counter;
};

}  // namespace qv
