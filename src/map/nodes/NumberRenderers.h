#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Sprite;
class SpriteRenderer;

// A value that is laid out from pictures of digits, which stay sharp and cheap at any distance.
class DigitsRenderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { Draw(); }

  void SetValue(std::string value);
  void Activate() { Object().SetActive(true); }
  void Deactivate() { Object().SetActive(false); }

  std::vector<const Sprite*> levelNumbers;  // from 0 to 9
  std::string m_value;

 protected:
  virtual void Draw() = 0;

  // One digit a place; the places beyond the last digit are hidden.
  void Show(std::string_view digits, std::initializer_list<Ref<SpriteRenderer>> places) const;
};

// A number of up to three digits; a longer one changes nothing.
class NumberRenderer : public DigitsRenderer {
 public:
  static void Describe(ClassDescription& is);

  Ref<SpriteRenderer> levelSingleDecimal;
  Ref<SpriteRenderer> levelDoubleFirstDecimal, levelDoubleSecondDecimal;
  Ref<SpriteRenderer> levelTripleFirstDecimal, levelTripleSecondDecimal, levelTripleThirdDecimal;

 protected:
  void Draw() override;
};

// How far something has come, such as "3/20".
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
