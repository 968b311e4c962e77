#include <gtest/gtest.h>

#include <sstream>

#include "core/texts/TranslationTable.h"
#include "data/levels/WinConditionSerializers.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/Resources.h"
#include "platform/describe/Family.h"
#include "startup/RegisterGame.h"
#include "support/TestWorld.h"

namespace qv {

// Every file of content/ names only classes, fields, methods, pictures and sounds that exist. Each mistake is
// an error in the log with its file and place, which fails the test.
TEST_F(TestWorld, AllContentIsSound) {
  RegisterGame();
  const std::string note = "/bundle.json";
  std::vector<std::string> bundles;
  for (const std::string& file : ListContent("bundles"))
    if (file.ends_with(note)) bundles.push_back(ContentFile(file.substr(0, file.size() - note.size())));
  for (const std::string& folder : bundles) AddContentFolder(folder);
  EXPECT_GT(Resources::All().LoadEverything(), 0);
  for (const std::string& folder : bundles) RemoveContentFolder(folder);
}

// Nobody reads a key, or a text in another language than the rest.
TEST_F(TestWorld, AllTextsAreTranslated) {
  RegisterGame();
  const std::string text = ReadContent("Localization/translations.csv").value();
  TranslationTable table;
  ASSERT_TRUE(table.Read(text));
  for (int column = 0; column < static_cast<int>(table.Languages().size()); ++column) {
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
      const std::string* translated = table.Find(line.substr(0, line.find(',')), column);
      EXPECT_FALSE(translated && translated->starts_with("NT: ")) << line;
    }
  }
  const auto& goals = Family<AbstractWinConditionSerializer>::All();
  for (const std::string& name : goals.Names()) {
    const std::string title = goals.Create(name)->GetData().title;
    EXPECT_TRUE(title.empty() || table.Contains(title)) << title;
  }
}

}  // namespace qv
