#pragma once

#include <string>

#include "platform/draw/Material.h"
#include "platform/object/Component.h"

namespace qv {

class Graphic;

// One way in which the loading screen leaves.
struct LoadTransition {
  static void Describe(ClassDescription& is);

  std::string description;  // for designers
  std::string trigger;      // of the loading screen's animator
  const Texture* alphaMask = nullptr;
};

// Slides a mask over a picture: where the mask is clear, the picture is gone. A clip moves the offset.
class AlphaMask : public Component {
 public:
  static void Describe(ClassDescription& is);
  static constexpr const char* MASK = "_Mask";

  void WhenCreated() override;
  void EachLateFrame() override { alphaMaterial->SetOffset(MASK, {offsetX, offsetY}); }

  // The picture's own copy.
  qv::Material& Material() { return *alphaMaterial; }
  void SetTextureScale(qv::Material& material, const std::string& parameter, vec2 values) const;
  void SetTextureOffset(qv::Material& material, const std::string& parameter, vec2 values);

  Ref<Graphic> myRenderer;
  float offsetX = 1;
  float offsetY = -1;

 private:
  std::shared_ptr<qv::Material> alphaMaterial;
};

// Keeps the animation of its object for the moment at which the player can see it.
class TriggerOnLoadedScreen : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;
  void DoTrigger();

  std::string trigger;
  float waitTimeOut = 1;  // seconds, in a scene that came without a loading screen

 private:
  Routine TriggerLater();
};

}  // namespace qv
