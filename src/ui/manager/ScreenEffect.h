#pragma once

#include <memory>

#include "platform/draw/Renderer.h"
#include "platform/draw/Texture.h"

namespace qv {

// A picture of the screen as it stands, this many times smaller, after the effect of this template has worked
// on it. Null, with an error in the log, if the template is no effect.
std::unique_ptr<Texture> TakeScreenToTexture(const std::string& effectPath, int downsampleFactor);

// Blurs and tints a picture by letting the camera beside it draw it smaller and smaller, and larger again.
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
