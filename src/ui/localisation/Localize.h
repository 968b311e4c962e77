#pragma once

#include <string>
#include <vector>

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Label;

// Shows the translation of its key in the text on the same object, and updates it when the language changes.
class Localize : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Makes a label show the translation of this key, with these values for {0}, {1} and so on. Text that isn't
  // a key is shown unchanged. Does nothing if the label is null.
  template <class... Values>
  static void Show(const Ref<Label>& label, const std::string& key, const Values&... values) {
    ShowWith(label, key, {ToText(values)...});
  }

  void WhenCreated() override;
  void WhenStarted() override { Begin(false); }

  // Does nothing if the text has already been written, unless `force` is true.
  void Translate(bool force);
  // Replaces the key and updates the text. An empty key is ignored.
  void TranslateKey(const std::string& newKey);
  // Looks up keys in lower case.
  virtual std::string GetTranslation(const std::string& ofKey) const;

  std::string key;
  std::vector<std::string> values;
  bool isNonRomanic = false;  // hide the object in languages that use Latin script

 private:
  static void ShowWith(const Ref<Label>& label, const std::string& key, std::vector<std::string> values);
  void Begin(bool force);
  void Write(const std::string& text);

  bool isTranslated = false;
  bool hasHiddenItself = false;
};

// A Localize that can also add a prefix and a suffix, use capital letters, and colour the text.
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
  std::string colorrgbaInHex;  // RRGGBBAA, e.g. "ffb51fff"
};

}  // namespace qv
