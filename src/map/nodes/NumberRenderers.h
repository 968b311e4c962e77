#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Sprite;
class SpriteRenderer;

// Base class for numbers that consist of one sprite per digit. They stay sharp at any distance and are fast
// to draw.
class DigitsRenderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { Draw(); }

  void SetValue(std::string value);
  void Activate() { Object().SetActive(true); }
  void Deactivate() { Object().SetActive(false); }

  std::vector<const Sprite*> levelNumbers;  // the digits from 0 to 9
  std::string m_value;

 protected:
  virtual void Draw() = 0;

  // Shows one digit in each place, and hides the places after the last digit.
  void Show(std::string_view digits, std::initializer_list<Ref<SpriteRenderer>> places) const;
};

// Shows a number with up to three digits. Longer numbers are ignored.
class NumberRenderer : public DigitsRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SpriteRenderer> levelSingleDecimal;
  Ref<SpriteRenderer> levelDoubleFirstDecimal, levelDoubleSecondDecimal;
  Ref<SpriteRenderer> levelTripleFirstDecimal, levelTripleSecondDecimal, levelTripleThirdDecimal;

 protected:
  void Draw() override;
};

// Shows progress, such as "3/20".
class NumberProgressRenderer : public DigitsRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SpriteRenderer> levelProgressFirstDecimal, levelProgressSecondDecimal;
  Ref<SpriteRenderer> levelSeparator;
  Ref<SpriteRenderer> levelTargetFirstDecimal, levelTargetSecondDecimal;

 protected:
  void Draw() override;
};

}  // namespace qv
