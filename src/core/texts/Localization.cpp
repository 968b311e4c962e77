/*
 * Looks up texts by key in a table with one column per language. Lookups first call Decide, which
 * determines the wanted language if necessary, and SetLanguage then loads the table on first use
 * and selects the column. Two languages are tracked: wanted is the requested one and governs
 * number formats and IsRomanic, while language is the one whose texts are in use and may have
 * fallen back to English. Reset clears this state, so the next lookup goes through all the steps
 * again.
 */
#include "core/texts/Localization.h"

#include <algorithm>
#include <array>

#include "core/log/Debug.h"
#include "platform/content/ContentFolder.h"
#include "platform/describe/EnumNames.h"
#include "platform/system/Device.h"
#include "platform/system/NumberFormat.h"

namespace qv {

namespace {

struct KnownLanguage {
  const char* name;
  const char* region;  // the locale whose number format is used
  bool isRomanic;
  const char* code;  // the language code that the device reports
};

// In the order of ForceLanguagesEnum.
constexpr std::array<KnownLanguage, 12> LANGUAGES{{{"English", "en-US", true, "en"},
                                                   {"Spanish", "es-MX", true, "es"},
                                                   {"French", "fr-FR", true, "fr"},
                                                   {"German", "de-DE", true, "de"},
                                                   {"Portuguese", "pt-PT", true, "pt"},
                                                   {"Italian", "it-IT", true, "it"},
                                                   {"Russian", "ru-RU", false, "ru"},
                                                   {"Korean", "ko-KR", false, "ko"},
                                                   {"Japanese", "ja-JP", false, "ja"},
                                                   {"CHINESEsimple", "zh-CN", false, "zh"},
                                                   {"CHINESEtraditional", "zh-HK", false, ""},
                                                   {"SpanishCastilian", "es-ES", true, ""}}};

// The enum value is the index into LANGUAGES, so both must be extended together. A value outside
// the array throws.
const KnownLanguage& About(ForceLanguagesEnum language) {
  return LANGUAGES.at(static_cast<std::size_t>(language));
}

}  // namespace

const EnumNames& NamesOf(ForceLanguagesEnum) {
  static const EnumNames names = [] {
    EnumNames all{};
    for (const KnownLanguage& language : LANGUAGES) all.all.emplace_back(language.name, all.all.size());
    return all;
  }();
  return names;
}

// The files can simply be concatenated: they all start with the same header line, and duplicate keys are
// ignored when the table is read.
std::string Localization::BuiltInText() {
  // The line break added after each file keeps its last line from running into the next file's
  // header.
  std::string text;
  for (const std::string& file : ListContent("Localization"))
    if (file.ends_with(".csv")) text += ReadContent(file).value_or("") + "\n";
  return text;
}

const std::string& Localization::LoadedText() {
  if (loadedText.empty()) loadedText = BuiltInText();
  return loadedText;
}

ForceLanguagesEnum Localization::DeviceLanguage() const {
  std::string locale = world.Get<Device>().Locale();
  std::ranges::transform(locale, locale.begin(), [](unsigned char c) { return std::tolower(c); });
  // Regional variants have to be recognised before the general code is compared, since "es_es"
  // would otherwise match Spanish. Their own entries have an empty code, which the loop never
  // matches.
  if (locale == "es_es") return ForceLanguagesEnum::SpanishCastilian;
  if (locale == "zh_tw" || locale == "zh_hk" || locale.find("zh_hant") != locale.npos)
    return ForceLanguagesEnum::CHINESEtraditional;
  // For example, "pt_br" is cut to "pt" and gives Portuguese. A code that is not in the list gives
  // English.
  std::string code = locale.substr(0, locale.find('_'));
  for (std::size_t i = 0; i < LANGUAGES.size(); ++i)
    if (!code.empty() && code == LANGUAGES[i].code) return static_cast<ForceLanguagesEnum>(i);
  return ForceLanguagesEnum::English;
}

void Localization::UpdateLanguage() {
  wanted = forceLanguage ? *forceLanguage : DeviceLanguage();
  Debug::Log(Format("[Localization] Current language. languageId = {}. languageType = {}. isRomanic = {}",
                    world.Get<Device>().Locale(), About(*wanted).name, About(*wanted).isRomanic));
  SetLanguage(About(*wanted).name);
  // By now wanted is set, so a listener that looks up texts does not start another update. It gets
  // a copy of the name, which stays valid even if the listener changes the language.
  OnLanguageSetted(std::string(language));
}

void Localization::Decide() {
  // Comparing with wanted lets a value assigned directly to forceLanguage take effect here.
  if (!wanted || (forceLanguage && forceLanguage != wanted)) UpdateLanguage();
}

void Localization::ForceLanguage(std::optional<ForceLanguagesEnum> chosen) {
  forceLanguage = chosen;
  UpdateLanguage();
}

std::string Localization::SystemLanguage() {
  Decide();
  return About(*wanted).name;
}

const std::string& Localization::Language() {
  Decide();
  return language;
}

void Localization::ReadTable() {
  // Has to be determined before LoadedText is called, because that fills loadedText.
  const bool isOwn = loadedText.empty();
  if (!table.Read(LoadedText())) LogError("El archivo de traducciones no es válido.");
  if (isOwn) return;
  TranslationTable own;
  own.Read(BuiltInText());
  // Fills the gaps in a replaced table with built-in texts.
  table.AddMissing(own);
}

void Localization::SetLanguage(const std::string& name) {
  // The name alone is not enough: a valid column is needed too, or the table would not be loaded.
  if (name == language && column >= 0) return;
  if (table.IsEmpty()) ReadTable();
  language = name;
  column = table.Column(language);
  if (column >= 0) return;
  language = "English";
  column = table.Column(language);
  if (column >= 0) return;
  // Without even an English column, the name stays empty and the column negative, so ExistsKey
  // returns false.
  language.clear();
  LogError("Algo gordo ha fallado en la selección del lenguaje.");
}

// Keeps loadedText and forceLanguage, so a replaced table and a forced language are applied at the
// next lookup.
void Localization::Reset() {
  table = TranslationTable();
  language.clear();
  column = -1;
  wanted.reset();
}

std::string Localization::Find(const std::string& key) {
  if (isDebug) return "####";
  Decide();
  const std::string* text = table.Find(key, column);
  return text ? *text : key;
}

std::string Localization::Fill(const std::string& key, const std::vector<std::string>& values) {
  if (!isDebug) return FormatWith(Find(key), values);
  // The masked text has no placeholders, so the values are appended to keep them visible: a value
  // of 3 gives "#### 3".
  std::string text = "####";
  for (const std::string& value : values) text += " " + value;
  return text;
}

std::string Localization::GetNumberFormatted(int number) {
  Localization& texts = Current();
  texts.Decide();
  // Uses the requested language even if the texts have fallen back to English, so German still
  // formats numbers for de-DE.
  return FormatNumber(static_cast<long long>(number), About(*texts.wanted).region);
}

bool Localization::IsRomanic() {
  Decide();
  return About(*wanted).isRomanic;
}

}  // namespace qv
