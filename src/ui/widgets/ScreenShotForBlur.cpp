/*
 * Gives the image a copy of the render texture, so that the original can be released within the
 * same routine.
 */
#include "ui/widgets/ScreenShotForBlur.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Picture.h"
#include "platform/interface/Image.h"

namespace qv {

void ScreenShotForBlur::Describe(ClassDescription& is) {
  is.Named("ScreenShotForBlur");
  is.Field("uiTexture", &ScreenShotForBlur::uiTexture);
}

Routine ScreenShotForBlur::Copy(std::unique_ptr<Texture> renderTexture) {
  co_await EndOfFrame();
  const Picture pixels = renderTexture->Read();
  // If nothing could be read, the image still gets a texture of the same size.
  copy =
      pixels.IsEmpty() ? Texture::Make(renderTexture->width, renderTexture->height) : Texture::Make(pixels);
  if (!uiTexture) uiTexture = Object().Find<Image>();
  uiTexture->sprite = nullptr;
  uiTexture->texture = copy.get();
  // Cameras that still draw into the texture must let go of it before it is destroyed.
  for (Camera* camera : Camera::All())
    if (camera->target == renderTexture.get()) camera->target = nullptr;
  renderTexture.reset();
  OnBlurScreenshotTaken();
}

}  // namespace qv
