#include "support/FallTest.h"

namespace qv {

namespace {

using SpawnerTest = FallTest;

}  // namespace

TEST_F(SpawnerTest, FillsItsColumn) {
  Show("_s / _ / _");
  EXPECT_EQ(Settled(), Picture("1s / 1 / 1"));
}

}  // namespace qv
