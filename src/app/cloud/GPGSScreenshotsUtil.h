#pragma once

#include <memory>

#include "platform/object/Component.h"

namespace qv {

class Picture;

// Takes a screenshot every few seconds while the player is signed in. The latest one is used as the cover
// image of the cloud copy.
class GPGSScreenshotsUtil : public Component {
 public:
  static void Describe(ClassDescription& is);

  static constexpr float MIN_TIME_BETWEEN_SCREENSHOTS = 5;
  static constexpr int WIDTH = 540, HEIGHT = 960;

  // Null if there is no window or no screenshot has been taken yet.
  inline static std::shared_ptr<const Picture> screenShot;

  // Crops the centre of a screenshot to the cover's aspect ratio, and scales it to the cover's size.
  static Picture CoverOf(const Picture& screen);

  void WhenStarted() override { Start(Watch()); }
  void WhenDestroyed() override { screenShot.reset(); }

 private:
  Routine Watch();
};

}  // namespace qv
