#pragma once

#include <memory>

#include "platform/object/Component.h"

namespace qv {

class Picture;

// Keeps a recent picture of the game, as the cover of the cloud copy. It looks only while the player is
// signed in.
class GPGSScreenshotsUtil : public Component {
 public:
  static void Describe(ClassDescription& is);

  static constexpr float MIN_TIME_BETWEEN_SCREENSHOTS = 5;
  static constexpr int WIDTH = 540, HEIGHT = 960;

  // Null until the first one is taken, and without a window.
  inline static std::shared_ptr<const Picture> screenShot;

  // The middle of the screen, as much of it as has the cover's shape.
  static Picture CoverOf(const Picture& screen);

  void WhenStarted() override { Start(Watch()); }
  void WhenDestroyed() override { screenShot.reset(); }

 private:
  Routine Watch();
};

}  // namespace qv
