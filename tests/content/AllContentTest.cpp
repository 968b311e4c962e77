#include <gtest/gtest.h>

#include "RegisterGame.h"
#include "platform/content/Resources.h"
#include "support/TestWorld.h"

namespace qv {

// Every file of content/ names only classes, fields, methods, pictures and sounds that exist. Each mistake is an
// error in the log with its file and place, which fails the test.
TEST_F(TestWorld, AllContentIsSound) {
  RegisterGame();
  EXPECT_GT(Resources::All().LoadEverything(), 0);
}

}  // namespace qv
