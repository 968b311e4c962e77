#pragma once

#include <vector>

#include "platform/draw/Mesh.h"
#include "platform/draw/Renderer.h"

namespace qv {

struct Vertex;

// Draws a mesh at its object's position. The first part uses the renderer's material, and each further part
// one of furtherMaterials.
class MeshRenderer : public Renderer {
 public:
  static void Describe(ClassDescription& is);

  MeshLink mesh;
  Color color{1, 1, 1, 1};  // multiplied with the mesh's colours
  std::vector<MaterialLink> furtherMaterials;

  // Returns a mesh that only this renderer uses, so that it can be built and changed at run time. Call
  // UpdateBounds on it after a change.
  Mesh& OwnMesh();

  int MaterialCount() const override { return 1 + static_cast<int>(furtherMaterials.size()); }
  MaterialLink MaterialAt(int place) const override;
  void SetMaterialAt(int place, MaterialLink chosen) override;

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;

 protected:
  // Appends the mesh's vertices in world space.
  virtual void PlaceCorners(std::vector<Vertex>& vertices) const;

 private:
  const Mesh* ownMesh = nullptr;
};

// A mesh whose vertices follow other objects, its bones. Used for the limbs of characters.
class SkinnedMeshRenderer : public MeshRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<SceneObject>> bones;

  Bounds WorldBounds() const override;

 protected:
  void PlaceCorners(std::vector<Vertex>& vertices) const override;

 private:
  // The bind pose: the matrices from the mesh's space to that of each bone, taken when the mesh was first
  // drawn.
  mutable std::vector<mat4> rests;
};

}  // namespace qv
