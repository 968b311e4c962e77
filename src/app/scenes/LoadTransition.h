#pragma once

#include <string>

#include "platform/draw/Material.h"
#include "platform/object/Component.h"

namespace qv {

class Graphic;

// One of the animations with which the loading screen can close.
struct LoadTransition {
  static void Describe(ClassDescription& is);

  std::string description;  // a note for designers; not used by the game
  std::string trigger;      // the trigger that starts the animation in the loading screen's animator
  const Texture* alphaMask = nullptr;
};

// Wipes an image with a moving mask. The image is invisible where the mask is transparent. An animation clip
// changes the mask's offset.
class AlphaMask : public Component {
 public:
  static void Describe(ClassDescription& is);
  static constexpr const char* MASK = "_Mask";

  void WhenCreated() override;
  void EachLateFrame() override { alphaMaterial->SetOffset(MASK, {offsetX, offsetY}); }

  // Returns the image's own copy of its material.
  qv::Material& Material() { return *alphaMaterial; }
  void SetTextureScale(qv::Material& material, const std::string& parameter, vec2 values) const;
  void SetTextureOffset(qv::Material& material, const std::string& parameter, vec2 values);

  Ref<Graphic> myRenderer;
  float offsetX = 1;
  float offsetY = -1;

 private:
  std::shared_ptr<qv::Material> alphaMaterial;
};

// Starts an object's animation only after the loading screen has closed.
class TriggerOnLoadedScreen : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;
  void DoTrigger();

  std::string trigger;
  float waitTimeOut = 1;  // delay in seconds if there is no loading screen

 private:
  Routine TriggerLater();
};

}  // namespace qv
