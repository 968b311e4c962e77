/*
 * Opens two tutorial popups and checks their state after a call: whether the helper hand comes
 * back, and whether Continue reports a next step.
 */
#include "platform/storage/Preferences.h"
#include "support/WindowTest.h"
#include "tutorials/popups/TutorialPopups.h"
#include "tutorials/popups/UITutorialViewConfigurator.h"

namespace qv {

namespace {

using GuidePopupsTest = WindowTest;

TEST_F(GuidePopupsTest, HandReturnsAfterTouchUnlessHidden) {
  Open(WindowId::BoxUpTutorialPopup,
       WindowViewConfiguration::With(UITutorialViewConfiguration{.hasHoleOrHandHelper = true}));
  auto& view = *Manager().TopWindow()->GetWindowViewConfigurator<UITutorialViewConfigurator>();
  view.handStopAfterTouch = true;
  view.handAutoStartTime = 0.5f;
  // Both passes share one view, so the pass that hides the hand comes last.
  for (const bool isPutAway : {false, true}) {
    view.AutoStopHelperHand();
    EXPECT_FALSE(view.handGameObject->IsActiveItself());
    if (isPutAway) view.HideHandHelper();
    // 0.7 seconds exceed the 0.5 of handAutoStartTime, so a hand that may return is back by now.
    StepSeconds(0.7f);
    EXPECT_EQ(view.handGameObject->IsActiveItself(), !isPutAway);
  }
}

TEST_F(GuidePopupsTest, MapMessageReportsEndOnlyIfStepFollows) {
  int steps = 0;
  Owner listening;
  MapTutorialPanelWindowLogic::OnTutorialNextStep.Subscribe(&listening, [&] { ++steps; });
  // steps keeps its value between passes, so this order matters: 0 after the first, 1 after the
  // second.
  for (const int current : {0, 1}) {
    Preferences::All().SetInt(MapTutorialPanelWindowLogic::CURRENT_TUTORIAL, current);
    Open(WindowId::MapTutorialPopup, WindowViewConfiguration::With("", "A note"));
    EXPECT_TRUE(Shows("A note"));
    Manager().TopWindow()->GetWindowLogic<MapTutorialPanelWindowLogic>()->Continue();
    Settle();
    EXPECT_EQ(steps, current);
  }
}

}  // namespace

}  // namespace qv
