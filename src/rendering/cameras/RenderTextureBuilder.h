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

// Lets several cameras draw into one texture as large as the screen, which the renderer on its own object
// shows: so a whole board can fade or be moved as one picture. The detour costs time; while the picture would
// be shown as it is, the cameras draw straight to the screen.
class RenderTextureBuilder : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<Camera>> sourceCameras;
  vec2 fixedResolution{0, 0};  // in pixels, in place of the screen's; the object then keeps its size
  bool isUi = false;           // an Image of the interface shows it, not a renderer
  std::string MainTexProperty = "_MainTex";  // of the renderer's material
  Ref<SceneObject> quad;                     // what takes the screen's shape; its own object if none is named

  RenderTextureBuilder();
  ~RenderTextureBuilder() override;

  void WhenCreated() override;
  void WhenDestroyed() override;

  void AddCamera(Camera& camera);

  // Sends the cameras' pictures here, or back to where they drew before.
  void SetCollecting(bool on);
  // Only gives the cameras back, until the texture is made anew.
  void ResetCameras();
  bool IsCollecting() const { return isCollecting; }

  // Null as long as there is no picture.
  const Texture* RenderTexture() const { return texture.get(); }
  // Null where an image shows it, or nothing.
  Renderer* QuadRenderer() const;

 private:
  struct Source {
    Ref<Camera> camera;
    const Texture* originalTarget;
    bool originalClears;
  };

  void ShowTexture();
  void RemakeTexture();

  std::vector<Source> sources;  // the cameras that draw into the texture now
  std::unique_ptr<Texture> texture;
  bool isCollecting = false;
};

}  // namespace qv
