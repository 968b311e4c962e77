#pragma once

#include <memory>

#include "platform/draw/Texture.h"
#include "platform/interface/CanvasGroup.h"

namespace qv {

class PopupWindow;

// Keeps the screen dark from one popup to the next, which often opens only when the first has gone: a copy of
// what lies behind a popup fades more slowly than the popup does, and waits if another one opens.
class LastingBackdrop {
 public:
  void Leave(const PopupWindow& closing);
  // Another popup opens: it stays until that one has covered it.
  void Hold();
  void Drop();
  bool IsThere() const { return copy.Get(); }

  // No other popup's background has it in its picture.
  void SetInSight(bool isInSight);

 private:
  Ref<CanvasGroup> copy;
  std::shared_ptr<const Texture> picture;
};

}  // namespace qv
