#include "core/texts/Localization.h"
#include "support/WindowTest.h"

namespace qv {

namespace {

using DialogsTest = WindowTest;
using Configuration = WindowViewConfiguration;

TEST_F(DialogsTest, OneMessageFollowsAnotherWhileTheGameStandsStill) {
  world.clock.timeScale = 0;
  Open(WindowId::DialogOkPopup, Configuration::With("SHOP INFO", "Shop Error!"));
  EXPECT_TRUE(Shows("SHOP INFO") && Shows("Shop Error!"));
  Manager().Back();
  Open(WindowId::DialogOkPopup, Configuration::In(WindowContext::DialogOk_PowerUpBought));
  EXPECT_TRUE(Shows("It's yours!"));
  Press("OK");
  EXPECT_EQ(Top(), WindowId::Empty);
}

TEST_F(DialogsTest, AnOpenWindowFollowsTheLanguage) {
  Open(WindowId::DialogOkPopup, Configuration::With("yes", "no"));
  Localization::Current().ForceLanguage(ForceLanguagesEnum::Japanese);
  EXPECT_TRUE(Shows("はい") && Shows("いいえ"));
  Localization::Current().ForceLanguage(ForceLanguagesEnum::SpanishCastilian);
  EXPECT_TRUE(Shows("Sí") && Shows("Vale"));
  PressEscape();
  EXPECT_EQ(Top(), WindowId::Empty);
}

}  // namespace

}  // namespace qv
