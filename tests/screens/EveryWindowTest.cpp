#include "platform/content/ContentFolder.h"
#include "platform/interface/Pointers.h"
#include "support/WindowTest.h"

namespace qv {

namespace {

std::vector<std::string> WindowsOfTheGame() {
  std::vector<std::string> names;
  for (const std::string& file : ListContent("data/windows"))
    names.push_back(std::filesystem::path(file).stem());
  std::erase(names, "CharacterProgressPopup");  // closes at once without a character to show
  return names;
}

// Opens each window in data/windows without a configuration, level or map. The test fails if any of them logs
// an error.
class EveryWindowTest : public WindowTest, public ::testing::WithParamInterface<std::string> {
 protected:
  // Opens the window in a new world, so that no press depends on the previous one. Returns the buttons of the
  // window.
  std::vector<Button*> Reopen() {
    Restart();
    const WindowData& record = *Resources::All().Find<WindowData>("data/windows/" + GetParam());
    EXPECT_EQ(NameOf(record.windowId), GetParam()) << "a window's record must be named after its id";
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

TEST_P(EveryWindowTest, OpensAndHandlesAllButtons) {
  for (std::size_t i = 0, count = Reopen().size(); i < count; ++i) {
    const Button& button = *Reopen().at(i);
    SCOPED_TRACE(button.Object().name);
    EXPECT_TRUE(button.calls.empty()) << "buttons of windows must use InputGlentAction";
    Tap(button);
    Settle();
    EXPECT_TRUE(world.Get<Pointers>().IsEnabled());
  }
  Reopen();
  SavePictures(GetParam());
  PressEscape();
}

INSTANTIATE_TEST_SUITE_P(Database, EveryWindowTest, ::testing::ValuesIn(WindowsOfTheGame()),
                         [](const auto& each) { return each.param; });

}  // namespace

}  // namespace qv
