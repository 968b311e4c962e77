#include "platform/content/ContentFolder.h"
#include "platform/interface/Pointers.h"
#include "support/WindowTest.h"

namespace qv {

namespace {

std::vector<std::string> WindowsOfTheGame() {
  std::vector<std::string> names;
  for (const std::string& file : ListContent("data/windows"))
    names.push_back(std::filesystem::path(file).stem());
  std::erase(names, "CharacterProgressPopup");  // it closes at once if it isn't told whom to show
  return names;
}

// Each window of the database, with no configuration, level or map: whatever it logs as an error fails.
class EveryWindow : public WindowTest, public ::testing::WithParamInterface<std::string> {
 protected:
  // In a new world, so that no press depends on the one before. Returns its buttons.
  std::vector<Button*> OpenAnew() {
    Restart();
    const WindowData& record = *Resources::All().Find<WindowData>("data/windows/" + GetParam());
    EXPECT_EQ(NameOf(record.windowId), GetParam()) << "a record is called like its window";
    const bool isPopup = record.windowType == WindowType::Popup;
    const WindowId host = record.allowedWindows.empty() ? WindowId::Empty : record.allowedWindows.front();
    WindowManager::Instance()->Init(isPopup ? host : record.windowId);
    Settle();
    if (isPopup) Open(record.windowId);
    Window* window = Manager().GetActiveWindow(record.windowId);
    EXPECT_TRUE(window && window->IsActive());
    return window ? window->Instance()->FindAllInTree<Button>() : std::vector<Button*>();
  }
};

TEST_P(EveryWindow, OpensAndSurvivesEachOfItsButtons) {
  for (std::size_t i = 0, count = OpenAnew().size(); i < count; ++i) {
    const Button& button = *OpenAnew().at(i);
    SCOPED_TRACE(button.Object().name);
    EXPECT_TRUE(button.calls.empty()) << "a window's button acts through InputGlentAction";
    Tap(button);
    Settle();
    EXPECT_TRUE(world.Get<Pointers>().IsEnabled());
  }
  OpenAnew();
  SavePictures(GetParam());
  PressEscape();
}

INSTANTIATE_TEST_SUITE_P(Database, EveryWindow, ::testing::ValuesIn(WindowsOfTheGame()),
                         [](const auto& each) { return each.param; });

}  // namespace

}  // namespace qv
