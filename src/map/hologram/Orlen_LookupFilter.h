#pragma once

#include <memory>
#include <string>

#include "platform/draw/Texture.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;
class MeshRenderer;

// A post-processing effect that gives the image of the camera on the same object the lighting of a planet.
// The camera renders to a texture, which a second camera draws to the screen with `shader`. Without a lookup
// texture the effect is bypassed and costs nothing.
class Orlen_LookupFilter : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;
  void EachLateFrame() override;
  void WhenDisabled() override { DisableFilter(); }

  std::string shader;
  const Texture* lookupTexture = nullptr;
  const Texture* SunTexture = nullptr;
  const Texture* MascaraFiltro = nullptr;  // mask for the fog on the screen
  const Texture* FogTexture = nullptr;
  float amount = 1;
  float Bloom_intensity = 0.42f;
  float Bloom_threshold = 0.09f;
  float DepthFog = 1;
  Color fogColor{1, 1, 1, 0};

  Ref<MeshRenderer> screen;  // draws the texture to the screen while the filter is active

 private:
  void EnableFilter();
  void DisableFilter();

  Ref<Camera> camera;
  std::unique_ptr<Texture> picture;
};

}  // namespace qv
