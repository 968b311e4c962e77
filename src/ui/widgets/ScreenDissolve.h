#pragma once

#include <functional>
#include <memory>

#include "platform/draw/Texture.h"
#include "platform/object/Component.h"

namespace qv {

// Spares the eye a hard cut: what the screen showed last lies over what has come instead, and fades away. It
// stands beside an image that fills the window.
class ScreenDissolve : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Makes the change as soon as this frame has been painted, or at once if nobody would see it.
  void Over(std::function<void()> change);

  float seconds = 0.35f;

 private:
  Routine Dissolve(std::function<void()> change);
  void Forget();

  std::unique_ptr<Texture> lastLook;
};

}  // namespace qv
