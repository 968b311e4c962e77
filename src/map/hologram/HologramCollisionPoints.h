#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/draw/Material.h"
#include "platform/draw/Mesh.h"
#include "platform/object/Component.h"

namespace qv {

class MeshRenderer;

// One beam of light, which is hidden by making it clear.
class HologramStyle : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { DisableHolo(); }

  void EnableHolo();
  void DisableHolo();

 private:
  Material& OwnMaterial();

  std::optional<Color> color;  // as the material came
};

// Throws a fan of light from a projector onto everything that is within its object's box.
class HologramCollisionPoints : public Component {
 public:
  struct Beam {
    Ref<HologramStyle> style;
    Ref<SceneObject> serves;  // unset while it is free
  };

  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhileTouching(const Contact& contact) override;
  void WhenParted(const Contact& contact) override;

  Ref<SceneObject> projector;
  MaterialLink holoMaterial;
  MeshLink mesh;  // in place of the usual fan
  std::string layerName = "Background";
  int contacts = 16;         // the usual fan has one corner more
  int poolHologramSize = 3;  // so many beams are kept; further ones come and go

  std::vector<Beam> holoArray;

 private:
  Beam& MakeBeam();
  Beam& BeamFor(SceneObject& touching);
};

}  // namespace qv
