#pragma once

#include <memory>
#include <string>

#include "platform/draw/Texture.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;
class MeshRenderer;

// Gives the picture of the camera on its object the light of a planet. The camera draws into a texture, and a
// second one brings that to the screen through the shader. Without a lookup texture it is not in the way at
// all.
class Orlen_LookupFilter : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;
  void EachLateFrame() override;
  void WhenDisabled() override { StepAside(); }

  std::string shader;
  const Texture* lookupTexture = nullptr;
  const Texture* SunTexture = nullptr;
  const Texture* MascaraFiltro = nullptr;  // where on the screen there is fog
  const Texture* FogTexture = nullptr;
  float amount = 1;
  float Bloom_intensity = 0.42f;
  float Bloom_threshold = 0.09f;
  float DepthFog = 1;
  Color fogColor{1, 1, 1, 0};

  Ref<MeshRenderer> screen;  // shows the picture while the filter is in use

 private:
  void StepIn();
  void StepAside();

  Ref<Camera> camera;
  std::unique_ptr<Texture> picture;
};

}  // namespace qv
