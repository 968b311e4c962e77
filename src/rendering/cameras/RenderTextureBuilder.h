#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;
class Renderer;
class Texture;

// Renders several cameras into one screen-sized texture and shows it with the renderer on its own object.
// This way, the whole board can be faded or moved as one picture. As the extra texture costs performance, the
// cameras draw directly to the screen whenever the picture would be shown unchanged.
class RenderTextureBuilder : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<Camera>> sourceCameras;
  // Texture size in pixels, or 0 to use the size of the screen. If set, the object isn't resized.
  vec2 fixedResolution{0, 0};
  bool isUi = false;                         // show the texture in a UI Image instead of a Renderer
  std::string MainTexProperty = "_MainTex";  // texture property of the renderer's material
  Ref<SceneObject> quad;  // the object to scale to the screen's aspect ratio; this object by default

  RenderTextureBuilder();
  ~RenderTextureBuilder() override;

  void WhenCreated() override;
  void WhenDestroyed() override;

  void AddCamera(Camera& camera);

  // Redirects the cameras to the texture, or back to their original targets.
  void SetRenderingToTexture(bool on);
  // Restores the cameras' original targets until the texture is next recreated.
  void ResetCameras();
  bool IsRenderingToTexture() const { return isRenderingToTexture; }

  // Returns null while the cameras draw directly to the screen.
  const Texture* RenderTexture() const { return texture.get(); }
  // Returns null if the texture is shown in a UI Image, or if the object has no renderer.
  Renderer* QuadRenderer() const;

 private:
  struct Source {
    Ref<Camera> camera;
    const Texture* originalTarget;
    bool originalClears;
  };

  void ShowTexture();
  void RemakeTexture();

  std::vector<Source> sources;  // the cameras that currently draw into the texture
  std::unique_ptr<Texture> texture;
  bool isRenderingToTexture = false;
};

}  // namespace qv
