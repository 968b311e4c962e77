/*
 * Holds what all renderers share: their described fields, their entry in the world's Drawing list
 * while active, and their materials. Private material copies are made on demand and stored through
 * the virtual SetMaterialAt, so subclasses with several materials work too.
 */
#include "platform/draw/Renderer.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Drawing.h"

namespace qv {

void Renderer::Describe(ClassDescription& is) {
  is.Field("sortingLayer", &Renderer::sortingLayer);
  is.Field("order", &Renderer::order);
  is.Field("material", &Renderer::material);
  is.Field("visible", &Renderer::visible);
}

void Renderer::ActivationChanged() {
  Drawing& drawing = GetWorld().Get<Drawing>();
  if (IsActiveAndEnabled())
    drawing.Add(*this);
  else
    drawing.Remove(*this);
}

void Renderer::SetSortingLayer(std::string_view name) {
  int number = LayerNames::Sorting().Number(name);
  // An unknown name leaves the present layer unchanged.
  if (number >= 0)
    sortingLayer = number;
  else
    LogWarning("Unknown sorting layer \"{}\"", name);
}

const std::string& Renderer::SortingLayerName() const { return LayerNames::Sorting().Name(sortingLayer); }

void Renderer::SetMaterialAt(int place, MaterialLink chosen) {
  // Other places are ignored here, because the base class has only one material.
  if (place == 0) material = std::move(chosen);
}

Material& Renderer::OwnMaterial(int place) {
  MaterialLink present = MaterialAt(place);
  // If another material was assigned since the last call, it isn't in the list, and a fresh copy
  // of it is made.
  if (present && std::count(ownMaterials.begin(), ownMaterials.end(), present)) return present->Shared();
  auto copy = present ? std::make_shared<Material>(*present) : std::make_shared<Material>();
  ownMaterials.push_back(copy.get());
  SetMaterialAt(place, MaterialLink(copy));
  return *copy;
}

}  // namespace qv
