#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Renderer;

// Lets an actor come and go as a hologram, by blending one number of its materials.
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

  // Each takes over from where the last one is; the call comes when the blend is over.
  void PlayAppearEffect(std::function<void()> postAction = {});
  void PlayDisappearEffect(std::function<void()> postAction = {});

  std::vector<Ref<Renderer>> myRenderers;  // all below it, if content names none
  // First the hidden one, then the visible one.
  std::vector<FxState> states{{"NoVisible", "_Offset_Y", -10, 1, true},
                              {"Visible", "_Offset_Y", -5, 1, false}};
  bool playAppearParticle = true;
  Ref<SceneObject> appearParticlePrefab;
  vec3 particleOffset{0, 0, 0};

 private:
  void Set(const std::string& parameter, float value);
  Routine BlendTo(FxState state, std::function<void()> postAction);
};

// Keeps the numbers of a hologram's materials as its fields say, so that a clip can move them.
class ShaderGlicthController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;

  Ref<Renderer> skinnedMeshRenderer;
  float multiplicador = 90;  // how close its lines lie,
  float velocity = 1;        // and how fast they run
  float fresnel = 3.2f;      // how much of its colour is the projector's
  float distance = 85;
  float fadeDistance = 177;
  float fallOff = 2.9f;  // how sharp the lines are
};

}  // namespace qv
