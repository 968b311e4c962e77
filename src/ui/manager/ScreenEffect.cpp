#include "ui/manager/ScreenEffect.h"

#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Drawing.h"
#include "platform/draw/Surface.h"
#include "platform/object/World.h"
#include "platform/screen/Screen.h"

namespace qv {

std::unique_ptr<Texture> TakeScreenToTexture(const std::string& effectPath, int downsampleFactor) {
  const ScreenEffect* original = FindTemplate<ScreenEffect>(effectPath);
  if (!original || !original->camera) {
    LogError("\"{}\" is not a screen effect with a camera", effectPath);
    return nullptr;
  }
  const ivec2 size = glm::max(Screen::Main().Size() / downsampleFactor, ivec2(1));
  std::unique_ptr<Texture> picture = Texture::MakeRenderTarget(size.x, size.y);
  if (!Screen::Main().IsOpen()) return picture;  // without a screen, there is nothing to capture
  for (Camera* camera : Camera::All()) {
    // A camera with a target draws a texture that other cameras show. If the current frame isn't painted,
    // that texture is outdated, so draw it now.
    if (camera->target && !World::Current().Get<Drawing>().IsPainting()) camera->DrawNow();
    if (camera->target) continue;
    camera->target = picture.get();
    camera->DrawNow();
    camera->target = nullptr;
  }
  ScreenEffect& effect = World::Current().Instantiate(*original);
  picture = effect.Apply(std::move(picture));
  effect.Object().DestroyNow();
  return picture;
}

void ScreenEffect::Describe(ClassDescription& is) {
  is.Named("ScreenEffect");
  is.Field("halvings", &ScreenEffect::halvings);
  is.Field("tint", &ScreenEffect::tint);
  is.Field("camera", &ScreenEffect::camera, ClassDescription::FROM_OBJECT);
}

std::unique_ptr<Texture> ScreenEffect::Apply(std::unique_ptr<Texture> picture) {
  viewer = camera;
  const ivec2 whole(picture->width, picture->height), shown = Screen::Main().Size() / 2;
  if (halvings < 1) return Redraw(*picture, whole, tint);
  for (int step = 1; step <= halvings; ++step) picture = Redraw(*picture, whole >> step, WHITE);
  for (const float side : {0.5f, -0.5f}) picture = Redraw(*picture, whole >> halvings, WHITE, vec2(side));
  // Enlarge the picture in steps. Single pixels would be visible if it were enlarged all at once.
  while (2 * picture->width < shown.x)
    picture = Redraw(*picture, 2 * ivec2(picture->width, picture->height), WHITE);
  return Redraw(*picture, shown, tint);
}

// Draws the picture into a new one of this size. With an offset of half a pixel, each pixel becomes the
// average of four.
std::unique_ptr<Texture> ScreenEffect::Redraw(const Texture& picture, ivec2 size, Color color, vec2 aside) {
  std::unique_ptr<Texture> drawn = Texture::MakeRenderTarget(std::max(1, size.x), std::max(1, size.y));
  source = &picture;
  sourceColor = color;
  sourceCorner = aside / vec2(picture.width, picture.height);
  camera->target = drawn.get();
  camera->DrawNow();
  camera->target = source = nullptr;
  return drawn;
}

Bounds ScreenEffect::WorldBounds() const {
  if (!camera) return {};
  return {camera->ViewportToWorld({0, 0, 1}), camera->ViewportToWorld({1, 1, 1})};
}

void ScreenEffect::Draw(Painter& painter) const {
  if (!source) return;
  const Bounds view = WorldBounds();
  Surface quad;
  quad.Add({vec2(view.low), vec2(view.Size())}, {sourceCorner, sourceCorner + 1.0f}, sourceColor);
  for (Vertex& corner : quad.vertices) corner.position.z = view.low.z;
  painter.Draw(source, nullptr, quad.vertices, quad.indices);
}

}  // namespace qv
