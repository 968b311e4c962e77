#pragma once

#include <memory>

#include "platform/base/Event.h"
#include "platform/draw/Texture.h"
#include "platform/object/Component.h"

namespace qv {

class Image;

// Copies a camera's render texture into an image. Raises an event afterwards, so that objects that were
// hidden for the picture can be shown again.
class ScreenShotForBlur : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnBlurScreenshotTaken;

  // Copies the texture at the end of this frame, then releases it.
  void TakeScreenshot(std::unique_ptr<Texture> renderTexture) { Start(Copy(std::move(renderTexture))); }

  Ref<Image> uiTexture;  // defaults to the image on the same object

 private:
  Routine Copy(std::unique_ptr<Texture> renderTexture);

  std::unique_ptr<Texture> copy;
};

}  // namespace qv
