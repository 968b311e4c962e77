#pragma once

#include "platform/object/Ref.h"

namespace qv {

class Box;
class SceneObject;

// A contact between a trigger volume and a box, from the point of view of one of their objects.
struct Contact {
  SceneObject& object;  // the other object
  Box& box;             // its box
  Box& own;             // the box on this object
};

}  // namespace qv
