#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Renderer;

// Makes an actor appear and disappear as a hologram, by interpolating one property of its materials.
class HoloFxController : public Component {
 public:
  struct FxState {
    static void Describe(ClassDescription& is);

    std::string name;
    std::string parameterName1;
    float parameterValue1 = 0;
    float blendTime = 1;
    bool initialState = false;
  };

  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Show and hide the actor, starting from its current state. postAction is called at the end of the effect.
  void PlayAppearEffect(std::function<void()> postAction = {});
  void PlayDisappearEffect(std::function<void()> postAction = {});

  std::vector<Ref<Renderer>> myRenderers;  // defaults to all renderers on and below the object
  // The hidden state, followed by the visible one.
  std::vector<FxState> states{{"NoVisible", "_Offset_Y", -10, 1, true},
                              {"Visible", "_Offset_Y", -5, 1, false}};
  bool playAppearParticle = true;
  Ref<SceneObject> appearParticlePrefab;
  vec3 particleOffset{0, 0, 0};

 private:
  void Set(const std::string& parameter, float value);
  Routine BlendTo(FxState state, std::function<void()> postAction);
};

// Copies its fields to the materials of a hologram in each frame, so that an animation clip can change them.
class ShaderGlicthController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;

  Ref<Renderer> skinnedMeshRenderer;
  float multiplicador = 90;  // density of the lines
  float velocity = 1;        // speed of the lines
  float fresnel = 3.2f;      // amount of the projector's colour
  float distance = 85;
  float fadeDistance = 177;
  float fallOff = 2.9f;  // sharpness of the lines
};

}  // namespace qv
