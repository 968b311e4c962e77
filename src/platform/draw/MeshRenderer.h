#pragma once

#include <vector>

#include "platform/draw/Mesh.h"
#include "platform/draw/Renderer.h"

namespace qv {

struct Vertex;

// Shows a mesh at its object's place. The first part takes the renderer's material, each further part one of
// the others.
class MeshRenderer : public Renderer {
 public:
  static void Describe(ClassDescription& is);

  MeshLink mesh;
  Color color{1, 1, 1, 1};  // multiplies the colours of the mesh
  std::vector<MaterialLink> furtherMaterials;

  // A mesh for this renderer alone, to be built and changed while the game runs. Call UpdateBounds on it
  // after a change.
  Mesh& OwnMesh();

  int MaterialCount() const override { return 1 + static_cast<int>(furtherMaterials.size()); }
  MaterialLink MaterialAt(int place) const override;
  void SetMaterialAt(int place, MaterialLink chosen) override;

  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;

 protected:
  // Where the mesh's corners stand in the world.
  virtual void PlaceCorners(std::vector<Vertex>& vertices) const;

 private:
  const Mesh* ownMesh = nullptr;
};

// A mesh whose corners are carried by other objects, its bones, as the limbs of a character.
class SkinnedMeshRenderer : public MeshRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<SceneObject>> bones;

  Bounds WorldBounds() const override;

 protected:
  void PlaceCorners(std::vector<Vertex>& vertices) const override;

 private:
  // From the mesh to each bone's own space, as they stood when it was first drawn.
  mutable std::vector<mat4> rests;
};

}  // namespace qv
