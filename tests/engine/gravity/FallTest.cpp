#include "support/FallTest.h"

namespace qv {

namespace {

constexpr float CELL = 1.008f;

}  // namespace

TEST_F(FallTest, ColumnFollowsIntoAFreePiece) {
  Show("1 / 2 / 3 / _ / 4");
  EXPECT_EQ(Settled(), Picture("_ / 1 / 2 / 3 / 4"));
}

}  // namespace qv
