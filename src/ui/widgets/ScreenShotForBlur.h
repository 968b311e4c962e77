#pragma once

#include <memory>

#include "platform/base/Event.h"
#include "platform/draw/Texture.h"
#include "platform/object/Component.h"

namespace qv {

class Image;

// Keeps what a camera has drawn into a texture as the still picture of an image, and tells those who had to
// stay out of that picture.
class ScreenShotForBlur : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnBlurScreenshotTaken;

  // Copies the texture at the end of this frame, and lets go of it.
  void TakeScreenshot(std::unique_ptr<Texture> renderTexture) { Start(Copy(std::move(renderTexture))); }

  Ref<Image> uiTexture;  // that of its own object, if content names none

 private:
  Routine Copy(std::unique_ptr<Texture> renderTexture);

  std::unique_ptr<Texture> copy;
};

}  // namespace qv
