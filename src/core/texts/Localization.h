#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/texts/TranslationTable.h"
#include "platform/base/Event.h"
#include "platform/object/World.h"

namespace qv {

class EnumNames;

enum class ForceLanguagesEnum {
  English,
  Spanish,
  French,
  German,
  Portuguese,
  Italian,
  Russian,
  Korean,
  Japanese,
  CHINESEsimple,
  CHINESEtraditional,
  SpanishCastilian
};
const EnumNames& NamesOf(ForceLanguagesEnum);

// All texts shown to the player, in the player's language. By default this is the language of the device. If
// a key has no text, the key itself is returned.
//
//   label->text = Localization::Get("play");
//   label->text = Localization::GetFormatted("remaining_days", 3);
class Localization : public WorldSubsystem {
 public:
  explicit Localization(World& world) : world(world) {}

  static Localization& Current() { return World::Current().Get<Localization>(); }

  static std::string Get(const std::string& key) { return Current().Find(key); }
  // Like Get, but returns an empty string for an empty key. Use it for optional keys in data.
  static std::string GetOptional(const std::string& key) { return key.empty() ? "" : Get(key); }

  // Replaces the placeholders {0}, {1} and so on in the text.
  template <class... Values>
  static std::string GetFormatted(const std::string& key, const Values&... values) {
    return Current().Fill(key, {ToText(values)...});
  }
  static std::string GetFormattedWith(const std::string& key, const std::vector<std::string>& values) {
    return Current().Fill(key, values);
  }
  // Like GetFormatted, but the values are keys, which are localised first.
  template <class... Keys>
  static std::string GetFormattedWithParamsLocalization(const std::string& key, const Keys&... keys) {
    return Current().Fill(key, {Get(ToText(keys))...});
  }

  // Formats an integer with the thousands separator of the player's locale, such as 12,000 or 12.000.
  static std::string GetNumberFormatted(int number);

  // Whether there is a text for this key. Always false until the first text has been looked up.
  bool ExistsKey(const std::string& key) const { return column >= 0 && table.Contains(key); }

  // Whether the language uses the Latin alphabet.
  bool IsRomanic();

  // Returns the name of the requested language, which is the device's language or the forced one.
  std::string SystemLanguage();
  // Returns the name of the language in use. This is English if there is no translation for the requested
  // language.
  const std::string& Language();
  void SetLanguage(const std::string& name);

  // Raised when the language has been set.
  inline static Event<const std::string&> OnLanguageSetted;

  // Overrides the device's language. Takes effect at the next lookup.
  std::optional<ForceLanguagesEnum> forceLanguage;
  // Changes forceLanguage and applies it immediately, so that visible texts are updated. Pass std::nullopt to
  // return to the device's language.
  void ForceLanguage(std::optional<ForceLanguagesEnum> chosen);
  // If true, every text is displayed as "####", which makes texts that are not localised stand out.
  bool isDebug = false;

  // Returns the built-in table: all files in content/Localization, concatenated.
  static std::string BuiltInText();
  // Returns the current table as CSV text. This is the built-in table unless SetLoadedText has replaced it.
  const std::string& LoadedText();
  // Replaces the built-in table. Takes effect after the next Reset. Texts that are missing in the new table
  // are still taken from the built-in one.
  void SetLoadedText(std::string text) { loadedText = std::move(text); }
  // Forces the next lookup to reload the table and determine the language again.
  void Reset();

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  std::string Find(const std::string& key);
  std::string Fill(const std::string& key, const std::vector<std::string>& values);
  void ReadTable();
  void Decide();
  void UpdateLanguage();
  ForceLanguagesEnum DeviceLanguage() const;

  World& world;
  TranslationTable table;
  std::string loadedText;
  std::string language;
  int column = -1;
  std::optional<ForceLanguagesEnum> wanted;  // the device's language, or the forced one
};

}  // namespace qv
