#pragma once

#include "platform/interface/Label.h"
#include "platform/text/TextRenderer.h"

namespace qv {

// Two texts behind one face, for a design that sets Latin letters otherwise than other scripts: whatever is
// written goes to the one that fits the language, and the other hides. Elsewhere one text serves all scripts.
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
  Element* Fitting() const;
  Element* ShowFitting();
};

using LocalizeNonRomanicSelector = ScriptSelector<Label>;
using LocalizeNonRomanicSelector3D = ScriptSelector<TextRenderer>;

}  // namespace qv
