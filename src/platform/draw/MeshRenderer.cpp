/*
 * Turns meshes into world-space triangles for the painter. Draw collects the vertices through the
 * virtual PlaceCorners and then issues one call per part, each with the material from MaterialAt.
 * The skinned renderer replaces only the placing of vertices and widens the bounds, so it shares
 * the drawing loop. Its bind matrices are taken lazily while drawing.
 */
#include "platform/draw/MeshRenderer.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Painter.h"

namespace qv {

void MeshRenderer::Describe(ClassDescription& is) {
  is.Extends<Renderer>();
  is.Named("MeshRenderer");
  is.Field("mesh", &MeshRenderer::mesh);
  is.Field("color", &MeshRenderer::color);
  is.Field("furtherMaterials", &MeshRenderer::furtherMaterials);
}

Mesh& MeshRenderer::OwnMesh() {
  // A copy is made if the field is empty or was set to another mesh since the last call. Otherwise
  // the existing copy is returned, so references to it stay usable between calls.
  if (!mesh || mesh != ownMesh) {
    auto copy = mesh ? std::make_shared<Mesh>(*mesh) : std::make_shared<Mesh>();
    ownMesh = copy.get();
    mesh = MeshLink(copy);
  }
  return const_cast<Mesh&>(*ownMesh);
}

MaterialLink MeshRenderer::MaterialAt(int place) const {
  // Place 0 is the base class's material, so place 2 is furtherMaterials[1]. Places outside the
  // range also go to the base, which returns a null link for them.
  if (place <= 0 || place >= MaterialCount()) return Renderer::MaterialAt(place);
  return furtherMaterials[static_cast<std::size_t>(place - 1)];
}

void MeshRenderer::SetMaterialAt(int place, MaterialLink chosen) {
  if (place <= 0) return Renderer::SetMaterialAt(place, std::move(chosen));
  // Setting place 3 with no further materials resizes the list to 3. Places 1 and 2 are then null,
  // which means the default material.
  if (place >= MaterialCount()) furtherMaterials.resize(static_cast<std::size_t>(place));
  furtherMaterials[static_cast<std::size_t>(place - 1)] = std::move(chosen);
}

Bounds MeshRenderer::WorldBounds() const {
  if (!mesh) return {Place().Position(), Place().Position()};
  const mat4& matrix = Place().Matrix();
  vec3 half = mesh->bounds.Size() * 0.5f;
  vec3 centre = vec3(matrix * vec4(mesh->bounds.Centre(), 1));
  vec3 reach(0);
  // Adding the absolute columns gives the smallest axis-aligned box around the turned one, without
  // transforming eight corners. Half sizes (1, 0.5, 0) turned by 90 degrees about z give a reach
  // of (0.5, 1, 0).
  for (int axis = 0; axis < 3; ++axis) reach += glm::abs(vec3(matrix[axis])) * half[axis];
  return {centre - reach, centre + reach};
}

void MeshRenderer::PlaceCorners(std::vector<Vertex>& vertices) const {
  const mat4& matrix = Place().Matrix();
  for (const Mesh::Corner& corner : mesh->corners)
    vertices.push_back({vec3(matrix * vec4(corner.place, 1)), corner.uv, corner.color * color});
}

void MeshRenderer::Draw(Painter& painter) const {
  if (!mesh || mesh->corners.empty()) return;
  // One buffer serves all mesh renderers and keeps its capacity between calls. The next Draw
  // overwrites its contents.
  static std::vector<Vertex> vertices;
  vertices.clear();
  PlaceCorners(vertices);
  for (std::size_t part = 0; part < mesh->parts.size(); ++part)
    painter.Draw(nullptr, MaterialAt(static_cast<int>(part)), vertices, mesh->parts[part]);
}

void SkinnedMeshRenderer::Describe(ClassDescription& is) {
  is.Extends<MeshRenderer>();
  is.Named("SkinnedMeshRenderer");
  is.Field("bones", &SkinnedMeshRenderer::bones);
}

Bounds SkinnedMeshRenderer::WorldBounds() const {
  Bounds bounds = MeshRenderer::WorldBounds();
  for (const Ref<SceneObject>& bone : bones)
    if (bone) bounds.Include(bone->Place().Position());
  return bounds;
}

void SkinnedMeshRenderer::PlaceCorners(std::vector<Vertex>& vertices) const {
  const mat4& matrix = Place().Matrix();
  // Only bones without a matrix are bound here, so earlier bind poses stay fixed while the bones
  // move. At the moment of binding, bone matrix times rest equals the renderer's own matrix, and
  // the mesh appears undeformed.
  while (rests.size() < bones.size()) {
    const Ref<SceneObject>& bone = bones[rests.size()];
    rests.push_back(bone ? glm::inverse(bone->Place().Matrix()) * matrix : mat4(1));
  }
  for (const Mesh::Corner& corner : mesh->corners) {
    auto place = static_cast<std::size_t>(corner.bone);
    // A corner whose bone index is out of range or whose bone is null moves with the renderer
    // itself.
    bool follows = corner.bone >= 0 && place < bones.size() && bones[place];
    mat4 carried = follows ? bones[place]->Place().Matrix() * rests[place] : matrix;
    vertices.push_back({vec3(carried * vec4(corner.place, 1)), corner.uv, corner.color * color});
  }
}

}  // namespace qv
