/*
 * Turns a list of points into a flat ribbon mesh. Points and normals arrive in world space and are
 * stored in the object's local space, so moving the object later moves the whole ribbon. Edits to
 * the list don't show until UpdateMesh builds the corners and triangles again. Init must come
 * first, because it adds the renderer that owns the mesh.
 */
#include "map/nodes/CustomLineRender2.h"

#include <algorithm>

#include "platform/describe/Describe.h"
#include "platform/draw/MeshRenderer.h"

namespace qv {

void CustomLineRender2::Describe(ClassDescription& is) { is.Named("CustomLineRender2"); }

void CustomLineRender2::Init(MaterialLink material, float newWidth, float newAlpha) {
  meshRenderer = Object().Add<MeshRenderer>();
  meshRenderer->material = std::move(material);
  meshRenderer->OwnMaterial();
  width = newWidth;
  alpha = newAlpha;
}

CustomLineRender2::Point CustomLineRender2::ToLocal(vec3 point, vec3 normal) const {
  // A normal is a direction, so only the rotation is undone, not the position or scale.
  return {Place().ToLocal(point), glm::inverse(Place().Rotation()) * normal};
}

void CustomLineRender2::AddPoint(vec3 point, vec3 normal, int index) {
  points.insert(Has(index) ? points.begin() + index : points.end(), ToLocal(point, normal));
}

void CustomLineRender2::ChangePoint(vec3 point, vec3 normal, int index) {
  if (Has(index)) points[index] = ToLocal(point, normal);
}

void CustomLineRender2::RemovePoint(int index) {
  if (Has(index)) points.erase(points.begin() + index);
}

vec3 CustomLineRender2::GetVertex(int n) const { return Has(n) ? Place().ToWorld(points[n].place) : vec3(0); }
vec3 CustomLineRender2::GetNormal(int n) const {
  return Has(n) ? Place().Rotation() * points[n].normal : vec3(0);
}

void CustomLineRender2::UpdateMesh(float shownAlpha) {
  if (points.empty()) return;
  Mesh& mesh = meshRenderer->OwnMesh();
  mesh.corners.clear();
  mesh.parts.assign(1, {});
  const Color color(1, 1, 1, shownAlpha);
  float along = 0;
  for (std::size_t i = 0; i < points.size(); ++i) {
    const auto& [here, normal] = points[i];
    // At either end the missing neighbour is replaced by the point itself.
    const vec3 before = points[i > 0 ? i - 1 : 0].place;
    const vec3 after = points[std::min(i + 1, points.size() - 1)].place;
    const vec3 across = glm::cross(after - before, normal);
    // The cross product is zero for a single point or a normal along the path. Normalizing it
    // would give NaN, so both corners then coincide.
    const vec3 side = across == vec3(0) ? across : glm::normalize(across) * (width / 2);
    // Counts in ribbon widths: 6 units of path at width 2 advance the texture by 3.
    along += glm::length(here - before) / width;
    mesh.corners.push_back({here - side, {0, along}, color});
    mesh.corners.push_back({here + side, {1, along}, color});
    if (i + 1 == points.size()) break;
    // Segment 0 uses corners 0, 1, 3 and 0, 3, 2; segment 1 uses the same pattern shifted by 2.
    for (const std::size_t corner : {0, 1, 3, 0, 3, 2})
      mesh.parts[0].push_back(static_cast<std::uint16_t>(2 * i + corner));
  }
  // These two vertices belong to no triangle. They extend the mesh's bounds, which would otherwise be flat
  // for a short line.
  for (const float far : {-10.0f, 10.0f}) mesh.corners.push_back({vec3(far), {0, 0}, Color(0)});
  mesh.UpdateBounds();
}

// Recolours the existing corners without a rebuild. The alpha field stays unchanged, so
// UpdateMesh() without an argument returns to it.
void CustomLineRender2::SetAlpha(float shownAlpha) {
  for (Mesh::Corner& corner : meshRenderer->OwnMesh().corners) corner.color.a = shownAlpha;
}

}  // namespace qv
