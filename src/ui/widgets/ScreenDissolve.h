#pragma once

#include <functional>
#include <memory>

#include "platform/draw/Texture.h"
#include "platform/object/Component.h"

namespace qv {

// Cross-fades between two screens: a picture of the previous one is shown on top of the new one and fades
// out. Needs an image on the same object that fills the window.
class ScreenDissolve : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Captures the screen once the current frame has been drawn, then calls `change` and cross-fades. If
  // nothing is being drawn, only calls `change`.
  void RunWithCrossFade(std::function<void()> change);

  float seconds = 0.35f;

 private:
  Routine Dissolve(std::function<void()> change);
  void Forget();

  std::unique_ptr<Texture> previousScreen;
};

}  // namespace qv
