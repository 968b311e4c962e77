/*
 * Writes the translation of a key to the text component on the same object, and repeats this when
 * the language changes. ShowWith and TranslateKey set the key and translate at once, while a
 * language change goes through Begin, which may hide the object instead. Translate runs only once
 * unless forced. SpecialLocalize decorates the translated text with a prefix, suffix, capitals or
 * colour.
 */
#include "ui/localisation/Localize.h"

#include "core/texts/LetterCase.h"
#include "core/texts/Localization.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "platform/text/TextRenderer.h"
#include "ui/localisation/LocalizeNonRomanicSelector.h"

namespace qv {

void Localize::Describe(ClassDescription& is) {
  is.Named("Localize");
  is.Field("key", &Localize::key);
  is.Field("values", &Localize::values);
  is.Field("isNonRomanic", &Localize::isNonRomanic);
  is.Method("TranslateKey", &Localize::TranslateKey);
}

void Localize::ShowWith(const Ref<Label>& label, const std::string& key, std::vector<std::string> values) {
  if (!label) return;
  Localize* localize = label->Object().Find<Localize>();
  if (!localize) localize = &label->Object().Add<Localize>();
  localize->key = key;
  localize->values = std::move(values);
  // Translate writes nothing for an empty key, so the previous text would remain visible.
  if (key.empty()) label->text.clear();
  localize->Translate(true);
}

void Localize::WhenCreated() {
  Localization::OnLanguageSetted.Subscribe(this, [this](const std::string&) {
    // An object that was hidden before its first translation isn't marked as translated. Without
    // the second condition, it would never reappear.
    if (isTranslated || hasHiddenItself) Begin(true);
  });
  // The text may have been set while the object was inactive. Update it, because the language may have
  // changed since.
  if (isTranslated) Translate(true);
}

void Localize::Begin(bool force) {
  const bool hides = isNonRomanic && Localization::Current().IsRomanic();
  // Stores the new state and compares it with the old one, so the object is only switched on a
  // change. Otherwise, each call would override an active state set by other code.
  if (std::exchange(hasHiddenItself, hides) != hides) Object().SetActive(!hides);
  if (!hides) Translate(force);
}

void Localize::Translate(bool force) {
  if (isTranslated && !force) return;
  if (!key.empty()) Write(GetTranslation(key));
  // Set even if the key is empty, so later calls also need `force` to write anything.
  isTranslated = true;
}

void Localize::TranslateKey(const std::string& newKey) {
  if (newKey.empty()) return;
  key = newKey;
  Translate(true);
}

std::string Localize::GetTranslation(const std::string& ofKey) const {
  // Keys are looked up in small letters, so "Play_Button" finds "play_button". If there is no such
  // key, the original spelling is formatted instead.
  const std::string small = ToLower(ofKey);
  const std::string text = Localization::GetFormattedWith(small, values);
  // Text that isn't a key keeps its capital letters.
  return small == ofKey || Localization::Current().ExistsKey(small)
             ? text
             : Localization::GetFormattedWith(ofKey, values);
}

// Only the first component found receives the text, in the order label, text renderer, selector.
// Without any of them, the text is dropped.
void Localize::Write(const std::string& text) {
  if (auto* label = Object().Find<Label>())
    label->text = text;
  else if (auto* inWorld = Object().Find<TextRenderer>())
    inWorld->text = text;
  else if (auto* selector = Object().Find<LocalizeNonRomanicSelector>())
    selector->SetText(text);
}

void SpecialLocalize::Describe(ClassDescription& is) {
  is.Extends<Localize>();
  is.Named("SpecialLocalize");
  is.Field("addPrefix", &SpecialLocalize::addPrefix);
  is.Field("prefix", &SpecialLocalize::prefix);
  is.Field("addSufix", &SpecialLocalize::addSufix);
  is.Field("sufix", &SpecialLocalize::sufix);
  is.Field("capitalize", &SpecialLocalize::capitalize);
  is.Field("changeColor", &SpecialLocalize::changeColor);
  is.Field("colorrgbaInHex", &SpecialLocalize::colorrgbaInHex);
}

std::string SpecialLocalize::GetTranslation(const std::string& ofKey) const {
  std::string text = (addPrefix ? prefix : "") + Localize::GetTranslation(ofKey) + (addSufix ? sufix : "");
  // Comes after the prefix and suffix, which are therefore capitalised too, but before the colour
  // tag is added, which must keep its small letters.
  if (capitalize) text = ToUpper(text);
  if (!changeColor) return text;
  // The colour is written as markup, so the text component has to interpret rich text. The hex
  // value must not contain the leading hash sign, which is added below.
  if (auto* look = Object().Find<TextLook>()) look->rich = true;
  return "<color=#" + colorrgbaInHex + ">" + text + "</color>";
}

}  // namespace qv
