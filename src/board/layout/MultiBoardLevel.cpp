/*
 * Describes MultiBoardLevel by its class name and its one field, the boards.
 */
#include "board/layout/MultiBoardLevel.h"

#include "board/Board.h"
#include "platform/describe/Describe.h"

namespace qv {

void MultiBoardLevel::Describe(ClassDescription& is) {
  is.Named("MultiBoardLevel");
  is.Field("boards", &MultiBoardLevel::boards);
}

}  // namespace qv
