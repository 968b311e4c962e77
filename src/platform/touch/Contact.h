#pragma once

#include "platform/object/Ref.h"

namespace qv {

class Box;
class SceneObject;

// What a component is told when a trigger volume meets a box: the other side of the meeting.
struct Contact {
  SceneObject& object;  // the other object
  Box& box;             // its box
  Box& own;             // the box on this side
};

}  // namespace qv
