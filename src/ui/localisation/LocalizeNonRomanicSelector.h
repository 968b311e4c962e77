#pragma once

#include "platform/interface/Label.h"
#include "platform/text/TextRenderer.h"

namespace qv {

// Holds two texts, for designs that style Latin script differently from other scripts. Shows the one that
// fits the current language, and hides the other.
template <class Element>
class ScriptSelector : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string Text() const;
  void SetText(const std::string& text);
  Color GetColor() const;
  void SetColor(const Color& color);

  Ref<Element> romanic;
  Ref<Element> nonRomanic;

 private:
  Element* ElementForScript() const;
  Element* ShowElementForScript();
};

using LocalizeNonRomanicSelector = ScriptSelector<Label>;
using LocalizeNonRomanicSelector3D = ScriptSelector<TextRenderer>;

}  // namespace qv
