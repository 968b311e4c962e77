#pragma once

#include <memory>

#include "platform/draw/Renderer.h"
#include "platform/draw/Texture.h"

namespace qv {

// Captures the screen at 1 / downsampleFactor of its size, and applies the ScreenEffect of the template at
// effectPath. Logs an error and returns null if the template has none.
std::unique_ptr<Texture> TakeScreenToTexture(const std::string& effectPath, int downsampleFactor);

// Blurs and tints a picture by letting the camera on the same object redraw it smaller and smaller, then
// larger again.
class ScreenEffect : public Renderer {
 public:
  static void Describe(ClassDescription& is);

  std::unique_ptr<Texture> Apply(std::unique_ptr<Texture> picture);

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;

  int halvings = 3;  // each one doubles the blur
  Color tint{1, 1, 1, 1};
  Ref<Camera> camera;

 private:
  std::unique_ptr<Texture> Redraw(const Texture& picture, ivec2 size, Color color, vec2 aside = {0, 0});

  const Texture* source = nullptr;
  Color sourceColor{1, 1, 1, 1};
  vec2 sourceCorner{0, 0};
};

}  // namespace qv
