#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/draw/Material.h"
#include "platform/draw/Mesh.h"
#include "platform/object/Component.h"

namespace qv {

class MeshRenderer;

// One beam of light. It is hidden by making its colour transparent.
class HologramStyle : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { DisableHolo(); }

  void EnableHolo();
  void DisableHolo();

 private:
  Material& OwnMaterial();

  std::optional<Color> color;  // the original colour of the material
};

// Draws a fan of light from a projector to each object that touches this object's collider.
class HologramCollisionPoints : public Component {
 public:
  struct Beam {
    Ref<HologramStyle> style;
    Ref<SceneObject> target;  // the object that the beam points at; null while the beam is not in use
  };

  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhileTouching(const Contact& contact) override;
  void WhenSeparated(const Contact& contact) override;

  Ref<SceneObject> projector;
  MaterialLink holoMaterial;
  MeshLink mesh;  // replaces the default fan
  std::string layerName = "Background";
  int contacts = 16;         // number of vertices of the default fan, minus 1
  int poolHologramSize = 3;  // number of beams to keep; further ones are created and destroyed as needed

  std::vector<Beam> holoArray;

 private:
  Beam& MakeBeam();
  Beam& BeamFor(SceneObject& touching);
};

}  // namespace qv
