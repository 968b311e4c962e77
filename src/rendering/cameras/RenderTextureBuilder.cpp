/*
 * Redirects a list of cameras into one render target and hands that texture to an Image or a
 * Renderer. Switching on, resizing the window and adding a camera all lead to RemakeTexture, which
 * saves each camera's target and clear flag before replacing them. ResetCameras puts the saved
 * values back, and must run before the texture they point to is released.
 */
#include "rendering/cameras/RenderTextureBuilder.h"

#include <cmath>

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Renderer.h"
#include "platform/draw/Texture.h"
#include "platform/interface/Image.h"
#include "platform/screen/Screen.h"
#include "rendering/cameras/OrientationListener.h"

namespace qv {

void RenderTextureBuilder::Describe(ClassDescription& is) {
  is.Named("RenderTextureBuilder");
  is.Field("sourceCameras", &RenderTextureBuilder::sourceCameras);
  is.Field("fixedResolution", &RenderTextureBuilder::fixedResolution);
  is.Field("isUi", &RenderTextureBuilder::isUi);
  is.Field("MainTexProperty", &RenderTextureBuilder::MainTexProperty);
  is.Field("quad", &RenderTextureBuilder::quad);
}

// Defined here because the unique_ptr member needs the complete Texture type, which the header
// only declares.
RenderTextureBuilder::RenderTextureBuilder() = default;
RenderTextureBuilder::~RenderTextureBuilder() = default;

void RenderTextureBuilder::WhenCreated() {
  OrientationListener::Instance();
  OrientationListener::OnOrientationChanged.Subscribe(this, [this](ScreenOrientation) {
    if (isRenderingToTexture) RemakeTexture();
  });
  SetRenderingToTexture(true);
}

// The cameras hold plain pointers to the texture, which is destroyed along with this component.
void RenderTextureBuilder::WhenDestroyed() { ResetCameras(); }

void RenderTextureBuilder::AddCamera(Camera& camera) {
  sourceCameras.push_back(camera);
  if (isRenderingToTexture) RemakeTexture();
}

void RenderTextureBuilder::SetRenderingToTexture(bool on) {
  if (on == isRenderingToTexture) return;
  isRenderingToTexture = on;
  if (on) return RemakeTexture();
  ResetCameras();
  texture.reset();
  ShowTexture();
}

Renderer* RenderTextureBuilder::QuadRenderer() const { return isUi ? nullptr : Object().Find<Renderer>(); }

void RenderTextureBuilder::ShowTexture() {
  if (auto* image = isUi ? Object().Find<Image>() : nullptr) {
    image->texture = texture.get();
    image->SetEnabled(texture != nullptr);
  } else if (Renderer* renderer = QuadRenderer()) {
    renderer->OwnMaterial().SetTexture(MainTexProperty, texture.get());
    renderer->visible = texture != nullptr;
  }
}

void RenderTextureBuilder::RemakeTexture() {
  const bool isFixed = fixedResolution != vec2(0);
  const ivec2 size = isFixed ? ivec2(glm::round(fixedResolution)) : Screen::Main().Size();
  // Without this reset, the old texture would be saved below as the cameras' original target.
  ResetCameras();
  texture = Texture::MakeRenderTarget(size.x, size.y);
  ShowTexture();
  for (const Ref<Camera>& camera : sourceCameras) {
    // Skipped cameras add no source, so the first valid camera is the one that clears.
    if (!camera) continue;
    // The first camera clears the texture, and the others draw on top.
    const bool isFirst = sources.empty();
    sources.push_back({camera, camera->target, camera->clears});
    camera->target = texture.get();
    camera->clears = isFirst;
  }
  Transform& shown = quad ? quad->Place() : Place();
  const vec3 scale = shown.LocalScale();
  // The width is derived from the height, so repeated calls don't accumulate: a height of 10 at an
  // aspect of 1.5 gives a width of 15.
  if (!isFixed && !isUi) shown.SetLocalScale({scale.y * Screen::Main().Aspect(), scale.y, scale.z});
}

void RenderTextureBuilder::ResetCameras() {
  for (const Source& source : sources) {
    if (!source.camera) continue;
    source.camera->target = source.originalTarget;
    source.camera->clears = source.originalClears;
  }
  sources.clear();
}

}  // namespace qv
