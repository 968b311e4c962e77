#include <gtest/gtest.h>

#include "platform/content/ContentFolder.h"
#include "platform/content/Resources.h"
#include "platform/content/Template.h"
#include "rendering/tiles/TileSpriteRenderer.h"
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

// One that does would delay every level from then on.
TEST_F(TestWorld, NoTilesDrawingTakesLongToAppear) {
  RegisterGame();
  const std::string ending = ".json";
  int drawings = 0;
  for (const std::string& file : ListContent("templates/tiles")) {
    if (!file.ends_with(ending)) continue;
    const SceneObject* model = FindTemplate(file.substr(0, file.size() - ending.size()));
    for (const auto* drawing : model->FindAllInTree<TileSpriteRenderer>(Search::ALL)) {
      EXPECT_LE(drawing->appearTime, 0.3f) << file;
      ++drawings;
    }
  }
  EXPECT_GT(drawings, 0);
}

}  // namespace qv
