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

// All texts that the player reads, in the player's language: that of the device, unless another is forced. A
// key without a text stands for itself.
//
//   label->text = Localization::Get("play");
//   label->text = Localization::GetFormatted("remaining_days", 3);
class Localization : public WorldPart {
 public:
  explicit Localization(World& world) : world(world) {}

  static Localization& Current() { return World::Current().Get<Localization>(); }

  static std::string Get(const std::string& key) { return Current().Find(key); }
  // The same where data may leave the key out: no key, no text.
  static std::string GetOptional(const std::string& key) { return key.empty() ? "" : Get(key); }

  // Fills the text's {0}, {1} and so on.
  template <class... Values>
  static std::string GetFormatted(const std::string& key, const Values&... values) {
    return Current().Fill(key, {ToText(values)...});
  }
  static std::string GetFormattedWith(const std::string& key, const std::vector<std::string>& values) {
    return Current().Fill(key, values);
  }
  // The same with values that are keys themselves.
  template <class... Keys>
  static std::string GetFormattedWithParamsLocalization(const std::string& key, const Keys&... keys) {
    return Current().Fill(key, {Get(ToText(keys))...});
  }

  // A whole number as the player's people write it: 12,000 or 12.000.
  static std::string GetNumberFormatted(int number);

  // False before the first text was looked up.
  bool ExistsKey(const std::string& key) const { return column >= 0 && table.Contains(key); }

  // The language is written in Latin letters.
  bool IsRomanic();

  // The name of the language that the device or the forced choice asks for.
  std::string SystemLanguage();
  // The language of the texts, by its name in the table; the nearest that the table has.
  const std::string& Language();
  void SetLanguage(const std::string& name);

  // The language was chosen anew.
  inline static Event<const std::string&> OnLanguageSetted;

  // Holds whatever the device says, from the next text on.
  std::optional<ForceLanguagesEnum> forceLanguage;
  // The same at once: texts on the screen follow. Nothing gives the choice back to the device.
  void ForceLanguage(std::optional<ForceLanguagesEnum> chosen);
  // Shows "####" for every text, so that those that come from elsewhere stand out.
  bool isDebug = false;

  // The game's own table: all files of content/Localization, one after the other.
  static std::string BuiltInText();
  // The table that is read: the game's own unless another was handed in.
  const std::string& LoadedText();
  // Takes the texts from this table instead of the game's own, from the next Reset on. What it lacks still
  // comes from the game's own.
  void SetLoadedText(std::string text) { loadedText = std::move(text); }
  // Reads the table and chooses the language anew at the next text.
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
  std::optional<ForceLanguagesEnum> wanted;  // decided from the device or forced
};

}  // namespace qv
