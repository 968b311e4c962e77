#pragma once

#include <string>
#include <vector>

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Label;

// Writes the translation of its key into the text of its object, and again whenever the language changes.
class Localize : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Lets a label show this key from now on, with these values for its {0}, {1}. What is no key shows as it
  // is. Harmless without a label.
  template <class... Values>
  static void Show(const Ref<Label>& label, const std::string& key, const Values&... values) {
    ShowWith(label, key, {ToText(values)...});
  }

  void WhenCreated() override;
  void WhenStarted() override { Begin(false); }

  // Writes only the first time, unless it is forced.
  void Translate(bool force);
  // Shows another key from now on; an empty one changes nothing.
  void TranslateKey(const std::string& newKey);
  // Keys are looked up in small letters.
  virtual std::string GetTranslation(const std::string& ofKey) const;

  std::string key;
  std::vector<std::string> values;
  bool isNonRomanic = false;  // its object is only there for scripts other than the Latin one

 private:
  static void ShowWith(const Ref<Label>& label, const std::string& key, std::vector<std::string> values);
  void Begin(bool force);
  void Write(const std::string& text);

  bool isTranslated = false;
  bool hasHiddenItself = false;
};

// The same with something before and behind the text, in capitals or in a colour.
class SpecialLocalize : public Localize {
 public:
  static void Describe(ClassDescription& is);

  std::string GetTranslation(const std::string& ofKey) const override;

  bool addPrefix = false;
  std::string prefix;
  bool addSufix = false;
  std::string sufix;
  bool capitalize = false;
  bool changeColor = false;
  std::string colorrgbaInHex;  // "ffb51fff"
};

}  // namespace qv
