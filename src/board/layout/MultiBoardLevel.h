#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Board;

// The root of a level, with its boards in the order in which they are played.
class MultiBoardLevel : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<Board>> boards;
};

}  // namespace qv
