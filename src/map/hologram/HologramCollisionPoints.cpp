/*
 * Gives each touching object a beam whose far edge follows the region where the two boxes overlap.
 * WhileTouching gets the beam from BeamFor, which prefers the one already assigned, then a free
 * one, then a new one from MakeBeam; WhenSeparated gives it back. The first poolHologramSize
 * entries of holoArray are the permanent beams, so their positions in it matter.
 */
#include "map/hologram/HologramCollisionPoints.h"

#include "core/objects/Hierarchy.h"
#include "platform/describe/Describe.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/object/World.h"
#include "platform/touch/Box.h"
#include "platform/touch/Contact.h"

namespace qv {

namespace {

// Returns the corners of an upright rectangle through the centre of the volume in which the two boxes
// overlap. The last point repeats the first one.
std::array<vec3, 5> PointsOf(const Contact& contact) {
  const Bounds own = contact.own.WorldBounds(), other = contact.box.WorldBounds();
  // If the boxes cover 0 to 4 and 3 to 6 on the x axis, the overlap goes from 3 to 4.
  const vec3 low = glm::max(own.low, other.low), high = glm::min(own.high, other.high);
  const float z = (low.z + high.z) / 2;
  return {
      vec3(low.x, low.y, z), {low.x, high.y, z}, {high.x, high.y, z}, {high.x, low.y, z}, {low.x, low.y, z}};
}

}  // namespace

void HologramStyle::Describe(ClassDescription& is) { is.Named("HologramStyle"); }

Material& HologramStyle::OwnMaterial() {
  Material& material = Object().Find<MeshRenderer>()->OwnMaterial();
  // The colour must be read before the first change to the material. WhenCreated hides the beam,
  // so a later read would find the transparent colour.
  if (!color) color = material.GetColor("_Color");
  return material;
}

void HologramStyle::EnableHolo() {
  // This call comes first because it fills color.
  Material& material = OwnMaterial();
  material.SetColor("_Color", *color);
}

void HologramStyle::DisableHolo() { OwnMaterial().SetColor("_Color", Color(0)); }

void HologramCollisionPoints::Describe(ClassDescription& is) {
  using Own = HologramCollisionPoints;
  is.Named("HologramCollisionPoints");
  is.Field("projector", &Own::projector);
  is.Field("holoMaterial", &Own::holoMaterial);
  is.Field("mesh", &Own::mesh);
  is.Field("layerName", &Own::layerName);
  is.Field("contacts", &Own::contacts);
  is.Field("poolHologramSize", &Own::poolHologramSize);
}

void HologramCollisionPoints::WhenCreated() {
  for (int i = 0; i < poolHologramSize; ++i) MakeBeam();
}

HologramCollisionPoints::Beam& HologramCollisionPoints::MakeBeam() {
  constexpr int IN_FRONT = 10;
  SceneObject& object =
      GetWorld().NewObject(Format("Holo {0} - {1}", Object().name, holoArray.size()), projector.Get());
  SetLayerRecursively(object, layerName);
  auto& renderer = object.Add<MeshRenderer>();
  renderer.order = IN_FRONT;
  renderer.material = holoMaterial;
  renderer.mesh = mesh;
  Mesh& fan = renderer.OwnMesh();
  if (!mesh) {
    // The light fades out towards the end of the fan, so that it has no hard edge.
    fan.corners.resize(static_cast<std::size_t>(contacts) + 1);
    for (Mesh::Corner& corner : fan.corners) corner.color.a = 0;
    fan.corners.front().color.a = 1;
    auto& triangles = fan.parts.emplace_back();
    // With 16 contacts, this makes five triangles from corners 0 to 6; the remaining corners
    // belong to no triangle.
    for (int first = 1; first <= (contacts - 1) / 3; ++first)
      for (const int corner : {0, first, first + 1}) triangles.push_back(static_cast<std::uint16_t>(corner));
  }
  // The style is added last because it reads its colour from the renderer's material. The returned
  // reference is valid only until holoArray grows or shrinks.
  return holoArray.emplace_back(Beam{object.Add<HologramStyle>(), nullptr});
}

HologramCollisionPoints::Beam& HologramCollisionPoints::BeamFor(SceneObject& touching) {
  auto found = std::ranges::find_if(holoArray, [&](const Beam& beam) { return beam.target == &touching; });
  if (found != holoArray.end()) return *found;
  found = std::ranges::find_if(holoArray, [](const Beam& beam) { return !beam.target; });
  Beam& beam = found != holoArray.end() ? *found : MakeBeam();
  beam.target = touching;
  beam.style->EnableHolo();
  return beam;
}

void HologramCollisionPoints::WhileTouching(const Contact& contact) {
  const SceneObject& beam = BeamFor(contact.object).style->Object();
  const auto points = PointsOf(contact);
  Mesh& fan = beam.Find<MeshRenderer>()->OwnMesh();
  // Corner 0 is left alone, as the tip. Corners 1 to 6 get the points 0, 1, 1, 2, 2 and 3, so in
  // the default fan every second triangle has no area, and the others span the left, top and right
  // edges. From corner 10 on there is no point left, and the corner goes to the beam's origin.
  for (std::size_t corner = 1; corner + 1 < fan.corners.size(); ++corner)
    fan.corners[corner].place =
        corner / 2 < points.size() ? beam.Place().ToLocal(points[corner / 2]) : vec3(0);
  fan.UpdateBounds();
}

void HologramCollisionPoints::WhenSeparated(const Contact& contact) {
  const auto beam =
      std::ranges::find_if(holoArray, [&](const Beam& each) { return each.target == &contact.object; });
  if (beam == holoArray.end()) return;
  // With a pool of 3, entries 0 to 2 are hidden for reuse and further ones are destroyed. Erasing
  // shifts only the entries behind the erased one, so the permanent beams keep their places.
  if (beam - holoArray.begin() >= poolHologramSize) {
    beam->style->Object().Destroy();
    holoArray.erase(beam);
  } else {
    beam->target = nullptr;
    beam->style->DisableHolo();
  }
}

}  // namespace qv
