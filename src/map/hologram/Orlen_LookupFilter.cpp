/*
 * Redirects a camera's image into picture and draws that on a quad with the filter's shader.
 * EachLateFrame controls it all: it sets up the quad and its camera if needed, fits picture to the
 * screen and copies the fields to the material, or takes the setup down when the lookup texture is
 * missing or the camera is inactive. A non-null screen marks the filter as set up, so EnableFilter
 * and DisableFilter must keep it in step.
 */
#include "map/hologram/Orlen_LookupFilter.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Shader.h"
#include "platform/object/World.h"
#include "platform/screen/Screen.h"

namespace qv {

void Orlen_LookupFilter::Describe(ClassDescription& is) {
  using Own = Orlen_LookupFilter;
  is.Named("Orlen_LookupFilter");
  is.Field("shader", &Own::shader);
  is.Field("lookupTexture", &Own::lookupTexture);
  is.Field("SunTexture", &Own::SunTexture);
  is.Field("MascaraFiltro", &Own::MascaraFiltro);
  is.Field("FogTexture", &Own::FogTexture);
  is.Field("amount", &Own::amount);
  is.Field("Bloom_intensity", &Own::Bloom_intensity);
  is.Field("Bloom_threshold", &Own::Bloom_threshold);
  is.Field("DepthFog", &Own::DepthFog);
  is.Field("fogColor", &Own::fogColor);
}

void Orlen_LookupFilter::WhenStarted() {
  camera = Object().Find<Camera>();
  if (!camera || !Shader::Named(shader) || !Screen::Main().IsOpen()) SetEnabled(false);
}

void Orlen_LookupFilter::EnableFilter() {
  SceneObject& object = GetWorld().NewObject("Filter", &Object());
  auto& viewer = object.Add<Camera>();
  viewer.orthographic = true;
  // Together with the aspect of 1, this makes the view match the quad, which goes from -0.5 to 0.5
  // both ways.
  viewer.size = 0.5f;
  viewer.fixedAspect = 1;
  viewer.nearest = -1;
  viewer.farthest = 1;
  // Keeps the scene's layers out of this view. The quad is tied to the camera through its viewer
  // instead.
  viewer.layers = 0;
  viewer.clears = false;
  // This is the next float above the other camera's depth, so no third depth fits between the two.
  viewer.depth = std::nextafter(camera->depth, camera->depth + 1);

  screen = object.Add<MeshRenderer>();
  screen->viewer = viewer;
  screen->OwnMesh() = Mesh::Quad({{-0.5f, -0.5f}, {1, 1}});
  screen->OwnMaterial().SetShader(shader);
}

void Orlen_LookupFilter::DisableFilter() {
  if (!screen) return;
  screen->Object().SetActive(false);
  screen->Object().Destroy();
  screen = nullptr;
  // target points to picture, so it is cleared before picture is freed.
  if (camera) camera->target = nullptr;
  picture.reset();
}

void Orlen_LookupFilter::EachLateFrame() {
  if (!lookupTexture || !camera->IsActiveAndEnabled()) return DisableFilter();
  if (!screen) EnableFilter();
  const ivec2 size = Screen::Main().Size();
  if (!picture || ivec2(picture->width, picture->height) != size)
    picture = Texture::MakeRenderTarget(size.x, size.y);
  // Set in each frame, because a new screen size replaces picture and target would still point to
  // the old one.
  camera->target = picture.get();

  constexpr float SHOWN_WHOLE = 0.625f;  // amount from which the image is opaque
  Material& material = screen->OwnMaterial();
  material.SetTexture("_MainTex", picture.get());
  material.SetTexture("_LookupTex", lookupTexture);
  material.SetTexture("_SunTex", SunTexture);
  material.SetTexture("_MaskFog", MascaraFiltro);
  material.SetTexture("_FogTexture", FogTexture);
  material.SetNumber("_Amount", amount);
  material.SetNumber("_Solid", amount >= SHOWN_WHOLE);
  material.SetNumber("_DepthFogMultiplier", DepthFog);
  material.SetNumber("_High", std::max(camera->narrowest / camera->Aspect(), 1.0f));
  material.SetColor("_fogColor", fogColor);
  material.SetVector("_Parameter", {0.475f, 0, Bloom_threshold, Bloom_intensity});
}

}  // namespace qv
