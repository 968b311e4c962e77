/*
 * Checks the texts of the game from three sides: the table files must agree with each other, the
 * keys used in content and code must have a text, and damaged tables must not stop formatting or
 * drawing. The searches for used keys all end in ExpectKey, which asks the table that the fixture
 * has read. Content is searched through its object trees and code through a pattern, so a key that
 * is put together at run time is not found in code. The damage test works on
 * Localization::Current() instead of the fixture's table.
 */
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "core/texts/LetterCase.h"
#include "core/texts/Localization.h"
#include "data/levels/WinConditionSerializers.h"
#include "platform/base/ToLower.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/SceneFile.h"
#include "platform/content/Template.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Reading.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Label.h"
#include "startup/RegisterGame.h"
#include "support/Damager.h"
#include "support/TestWorld.h"
#include "ui/localisation/Localize.h"

namespace qv {

namespace {

class TranslationsTest : public TestWorld {
 protected:
  TranslationsTest() {
    RegisterGame();
    table.Read(Localization::BuiltInText());
  }

  // An empty key is accepted, as it asks for no text.
  void ExpectKey(const std::string& key, const std::string& user) {
    EXPECT_TRUE(key.empty() || table.Contains(key))
        << user << " uses the key \"" << key << "\", which has no text";
  }

  void ExpectKeysOf(const SceneObject* tree, const std::string& file) {
    // A listed file without a tree has no keys to check.
    if (!tree) return;
    // The key is converted first, so content may write it in capitals while the table has it in
    // lower case.
    for (const Localize* text : tree->FindAllInTree<Localize>(Search::ALL))
      ExpectKey(ToLower(text->key), file);
  }

  // Takes three characters from each opening brace: "{0} of {1}" gives "{0}" and "{1}". As the
  // result is a set, a translation may reorder or repeat placeholders.
  static std::set<std::string> Placeholders(const std::string& text) {
    std::set<std::string> placeholders;
    for (std::size_t at = 0; (at = text.find('{', at)) != text.npos; ++at)
      placeholders.insert(text.substr(at, 3));
    return placeholders;
  }

  TranslationTable table;
};

TEST_F(TranslationsTest, EveryKeyIsUniqueAndFullyTranslated) {
  for (const std::string& language : table.Languages())
    EXPECT_TRUE(EnumNamed<ForceLanguagesEnum>(language)) << language << " is not a supported language";
  // Collects the keys of all the files, so a key that occurs in two files is found as well.
  std::set<std::string> keys;
  for (const std::string& file : ListContent("Localization")) {
    if (!file.ends_with(".csv")) continue;
    Reading reading(file);
    TranslationTable own;
    own.Read(ReadContent(file).value(), reading);
    // Texts are looked up by column, so the files need the same languages in the same order.
    EXPECT_EQ(own.Languages(), table.Languages())
        << file << " and the previous files have different languages";
    for (const std::string& key : own.Keys()) {
      EXPECT_TRUE(keys.insert(key).second) << file << ": duplicate key " << key;
      for (int column = 0; column < static_cast<int>(own.Languages().size()); ++column) {
        const std::string& text = *own.Find(key, column);
        EXPECT_FALSE(text.starts_with("NT: ")) << file << ": " << key;
        // The first language is the measure. A placeholder that is missing or added in another
        // language fails.
        EXPECT_EQ(Placeholders(text), Placeholders(*own.Find(key, 0))) << file << ": " << key;
      }
    }
  }
}

TEST_F(TranslationsTest, TableContainsEveryKeyUsedInContent) {
  for (const std::string& file : ListContent("templates"))
    ExpectKeysOf(FindTemplate(Resources::All().PathOf(file)), file);
  for (const std::string& file : ListContent("scenes"))
    ExpectKeysOf(ReadSceneFile(Resources::All().PathOf(file)).get(), file);
  // These titles are set in code, so an object of each registered goal class is created to ask for
  // its key.
  const auto& goals = ClassRegistry<AbstractWinConditionSerializer>::All();
  for (const std::string& name : goals.Names()) ExpectKey(goals.Create(name)->GetData().title, name);
}

TEST_F(TranslationsTest, TableContainsEveryKeyUsedInCode) {
  // The Localization folder beside the programs is a symbolic link to the one in the project.
  const auto sources = std::filesystem::canonical(ContentFile("Localization")) / "../../src";
  // Accepts a key only if it is a whole literal: Localize::Show(label, "level", 7) gives level,
  // but a literal followed by + does not match, because a comma or a closing parenthesis must come
  // next.
  const std::regex use(
      R"re(^(?:Localization::Get\w*\(|TranslateKey\(|Localize::Show\([^;,]+,)\s*"(\w+)"\s*[,)])re");
  // Counts the matches, so that a wrong folder or an outdated pattern cannot pass by finding
  // nothing.
  int uses = 0;
  for (const auto& file : std::filesystem::recursive_directory_iterator(sources)) {
    if (file.path().extension() != ".cpp") continue;
    const std::string code = (std::ostringstream() << std::ifstream(file.path()).rdbuf()).str();
    for (const char* call : {"Localization::Get", "TranslateKey(", "Localize::Show("}) {
      for (std::size_t at = 0; (at = code.find(call, at)) != code.npos; ++at) {
        // Starts at the call, where the pattern is anchored. The 200 characters leave room for a
        // call that continues on the next line.
        const std::string text = code.substr(at, 200);
        if (std::smatch found; std::regex_search(text, found, use)) {
          ExpectKey(found[1], file.path().filename());
          ++uses;
        }
      }
    }
  }
  EXPECT_GT(uses, 0);
}

// A downloaded table can contain anything, so formatting and drawing its texts must always be safe.
TEST_F(TranslationsTest, DamagedTableDoesNotCrash) {
  ExpectError("El archivo de traducciones no es válido.");
  Label& label = world.NewObject("Text", &world.NewObject("Canvas").Add<Canvas>().Object()).Add<Label>();
  label.Object().MakeRect();
  label.rich = true;
  const std::string whole = ReadContent("Localization/general.csv").value();
  RepeatWithDamager([&](Damager& damager, std::size_t round) {
    Localization& texts = Localization::Current();
    texts.Reset();
    // Round 0 uses a lone quotation mark, which opens a field and does not close it, so at least
    // one table is certainly malformed and the expected error can occur.
    texts.SetLoadedText(round == 0 ? "\"" : damager.DamageCharacters(whole));
    // Rounds 0 to 11 force the values 0 to 11, and round 12 starts again at 0.
    texts.ForceLanguage(static_cast<ForceLanguagesEnum>(round % 12));
    for (const char* key : {"level", "remaining_days", "splash_waiting"}) {
      Localize::Show(label, key, 7);
      // Changing the case sends the damaged characters through one more conversion before the step
      // draws them.
      label.text = ToUpper(label.text);
      Step();
    }
    EXPECT_EQ(Localization::Get("no such key"), "no such key");
  });
}

}  // namespace

}  // namespace qv
