#pragma once

#include "platform/animate/Tween.h"
#include "platform/object/SceneObject.h"

namespace qv {

// A running tween and the object that it animates.
struct TweenAndObject {
  Tween tweener;
  Ref<SceneObject> obj;
};

}  // namespace qv
