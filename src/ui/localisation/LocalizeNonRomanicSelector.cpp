/*
 * Picks one of two elements by the script of the current language and passes text and colour on to
 * it. The choice is worked out anew on each call and not stored. Writing also switches the two
 * objects on or off, while reading leaves them as they are.
 */
#include "ui/localisation/LocalizeNonRomanicSelector.h"

#include "core/texts/Localization.h"
#include "platform/describe/Describe.h"

namespace qv {

template <class Element>
void ScriptSelector<Element>::Describe(ClassDescription& is) {
  is.Named(std::is_same_v<Element, Label> ? "LocalizeNonRomanicSelector" : "LocalizeNonRomanicSelector3D");
  is.Field("romanic", &ScriptSelector::romanic);
  is.Field("nonRomanic", &ScriptSelector::nonRomanic);
}

template <class Element>
Element* ScriptSelector<Element>::ElementForScript() const {
  return (Localization::Current().IsRomanic() ? romanic : nonRomanic).Get();
}

template <class Element>
Element* ScriptSelector<Element>::ShowElementForScript() {
  Element* shown = ElementForScript();
  // If the fitting element is missing, the other one is still hidden, so nothing is shown.
  for (Element* each : {romanic.Get(), nonRomanic.Get()})
    if (each) each->Object().SetActive(each == shown);
  return shown;
}

template <class Element>
std::string ScriptSelector<Element>::Text() const {
  return ElementForScript() ? ElementForScript()->text : "";
}

template <class Element>
void ScriptSelector<Element>::SetText(const std::string& text) {
  // The hidden element keeps its old text, so set the text again after a change of language.
  if (Element* shown = ShowElementForScript()) shown->text = text;
}

template <class Element>
Color ScriptSelector<Element>::GetColor() const {
  return ElementForScript() ? ElementForScript()->color : WHITE;
}

template <class Element>
void ScriptSelector<Element>::SetColor(const Color& color) {
  if (Element* shown = ShowElementForScript()) shown->color = color;
}

template class ScriptSelector<Label>;
template class ScriptSelector<TextRenderer>;

}  // namespace qv
