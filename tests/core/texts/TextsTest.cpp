/*
 * Tests the translation table, language choice, upper-casing, and the texts for times and numbers.
 * SetLanguage simulates a device locale and loads a table from a string, after which the static
 * Localization calls answer for that language. Faulty tables are also read directly through
 * TranslationTable, where the collected problems can be compared. Keys without a usable
 * translation show up as themselves.
 */
#include <gmock/gmock.h>

#include "core/texts/LetterCase.h"
#include "core/texts/Localization.h"
#include "core/texts/TimeTexts.h"
#include "platform/describe/Reading.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

class TextsTest : public TestWorld {
 protected:
  void SetLanguage(const char* locale, const std::string& table = "") {
    world.Get<Device>().simulatedLocale = locale;
    // Reset comes first, so the language is chosen anew from the simulated locale and settings
    // from an earlier call are gone.
    Localization::Current().Reset();
    Localization::Current().SetLoadedText(table);
  }
};

TEST_F(TextsTest, ParsesQuotesAndLineBreaks) {
  // The rows cover special cases: "hello" occurs twice and the first one wins, "bye" lacks
  // Spanish, "short" has too few cells, and "said" contains commas, doubled quotes, a written \n
  // and a real line break.
  const std::string table =
      "KEY,Source,English,Spanish\r\n\r\n"
      "hello,Hello,Hello,Hola\n"
      "bye,Good bye,Good bye,\n"
      "hello,,Twice,Twice\n"
      "short,ignored\n"
      "said,,\"\"\"Go, go\"\" {0}!\",\"¡Va\\nya\n{0}!\"\n";
  SetLanguage("es_MX", table);
  EXPECT_EQ(Localization::Get("hello"), "Hola");
  // A gap in Spanish is filled with the English text, marked "NT: ". The row "short" has no
  // English either, so its key is shown.
  EXPECT_EQ(Localization::Get("bye"), "NT: Good bye");
  EXPECT_EQ(Localization::Get("Hello"), "Hello");
  EXPECT_EQ(Localization::Get("short"), "short");
  // Parameters are themselves looked up as keys, so "hello" is inserted as "Hola". Both kinds of
  // line break come out alike.
  EXPECT_EQ(Localization::GetFormattedWithParamsLocalization("said", "hello"), "¡Va\nya\nHola!");
  Localization::Current().forceLanguage = ForceLanguagesEnum::English;
  EXPECT_EQ(Localization::GetFormatted("said", 3), "\"Go, go\" 3!");
  Localization::Current().isDebug = true;
  // Debug mode masks the translated text but still shows the parameters.
  EXPECT_EQ(Localization::GetFormatted("said", 3), "#### 3");
}

TEST_F(TextsTest, AcceptsSpreadsheetExportsAndReportsProblems) {
  using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;
  TranslationTable table;
  const auto problemsOf = [&](std::string_view text) {
    Reading reading("it");
    reading.isSilent = true;
    table.Read(text, reading);
    return reading.Problems();
  };
  // A byte order mark, quoted cells, mixed line ends, blank rows and a line break inside quotes
  // are all accepted without complaint.
  EXPECT_THAT(problemsOf("\uFEFF\"KEY\",\"Source\",\"English\",\"German\"\r\n,,,\r\n"
                         "\"bye\",\"\",\"Good\nbye, all\",\"Tschüss\"\r\n,,,"),
              IsEmpty());
  // The KEY and Source columns do not count as languages, so index 0 below is English.
  EXPECT_THAT(table.Languages(), ElementsAre("English", "German"));
  EXPECT_THAT(table.Keys(), ElementsAre("bye"));
  EXPECT_EQ(*table.Find("bye", 0), "Good\nbye, all");
  EXPECT_THAT(problemsOf("KEY;Source;English\nbye;;Good bye\n"),
              ElementsAre(HasSubstr("separated by commas")));
  EXPECT_THAT(problemsOf("KEY,,English\nbye,,1\nbye,,2"), ElementsAre(HasSubstr("duplicate key \"bye\"")));
}

// Each row is padded to the width of the header, so a wide header could use up all memory.
TEST_F(TextsTest, RejectsTableWithThousandsOfLanguages) {
  std::string header = "KEY,";
  for (int i = 0; i < 10'000; ++i) header += ",x";
  EXPECT_FALSE(TranslationTable().Read(header + "\nbye,,Good bye\n"));
}

TEST_F(TextsTest, ConvertsAllAlphabetsToUpperCase) {
  // Capitals are not at one fixed distance: subtracting 0x20 would turn ÿ into ß and ÷ into ×. ß
  // stays as it is.
  EXPECT_EQ(ToUpper("cœur, l'haÿ, señal, größe, ação, ёж 3÷1"), "CŒUR, L'HAŸ, SEÑAL, GRÖßE, AÇÃO, ЁЖ 3÷1");
}

TEST_F(TextsTest, ChoosesDeviceLanguage) {
  struct Case {
    const char* locale;
    const char* language;
    bool isRomanic;
  };
  const std::string table =
      "KEY,,English,Spanish,SpanishCastilian,CHINESEtraditional,CHINESEsimple\nx,,1,2,3,4,5\n";
  // Spain has its own column while other Spanish locales share the general one, and Chinese is
  // split by script or region. Italian, unknown and empty locales end at English.
  for (Case each : {Case{"es_ES", "SpanishCastilian", true},
                    {"es_AR", "Spanish", true},
                    {"zh_Hant_TW", "CHINESEtraditional", false},
                    {"zh_CN", "CHINESEsimple", false},
                    {"it_IT", "English", true},
                    {"xx", "English", true},
                    {"", "English", true}}) {
    SetLanguage(each.locale, table);
    Localization::Get("x");
    EXPECT_EQ(Localization::Current().Language(), each.language) << each.locale;
    EXPECT_EQ(Localization::Current().IsRomanic(), each.isRomanic) << each.locale;
  }
}

TEST_F(TextsTest, ShowsKeysWithoutTable) {
  ExpectError("El archivo de traducciones no es válido.");
  SetLanguage("en_US", "nothing");
  EXPECT_EQ(Localization::Get("hello"), "hello");
}

TEST_F(TextsTest, FormatsTimesAndNumbersForEachLanguage) {
  constexpr int DAY = 86400;
  struct Case {
    const char* locale;
    std::string countdown, twoDays, offer, period, number;
  };
  for (const Case& each : {Case{"en_US", "1 day", "2 days", "1 day 01:01:01", "2 days 1 h 30", "12,000"},
                           Case{"es_ES", "1 día", "2 días", "1 día 01:01:01", "2 días 1 h 30", "12.000"}}) {
    SetLanguage(each.locale);
    EXPECT_EQ(GetStringFromSeconds(-5), "00:00:00");
    EXPECT_EQ(GetStringFromSeconds(3661), "01:01:01");
    // Days are padded to two digits here, giving "01 day", but not in the period text further
    // down.
    EXPECT_EQ(GetStringFromSeconds(DAY), "0" + each.countdown);
    EXPECT_EQ(GetStringFromSeconds(2 * DAY), "0" + each.twoDays);
    EXPECT_EQ(GetPromotionStringFromSeconds(DAY + 3661), "0" + each.offer);
    // 2970 minutes are 2 x 1440 for the days plus 90, which is 1 h 30.
    EXPECT_EQ(GetPeriodStringFromMinutes(2970), each.period);
    EXPECT_EQ(GetPeriodStringFromMinutes(90), "1 h 30");
    EXPECT_EQ(GetPeriodStringFromMinutes(0), "");
    EXPECT_EQ(Localization::GetNumberFormatted(12000), each.number);
  }
  UtcTime now = world.Get<Calendar>().Now();
  // A moment in the past counts as 0 seconds left, never as a negative number.
  EXPECT_EQ(GetSeconds(now - std::chrono::hours(1)), 0);
  EXPECT_EQ(GetStringFromTime(now + std::chrono::seconds(90)), "00:01:30");
  // A hundred years would be 3,153,600,000 seconds, too many for a 32-bit int; such a distant time
  // is answered with 1800 instead.
  EXPECT_EQ(GetSeconds(now + std::chrono::hours(24 * 365 * 100)), 1800);
}

}  // namespace
}  // namespace qv
