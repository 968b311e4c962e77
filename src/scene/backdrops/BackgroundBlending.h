#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Renderer;
class Texture;

// Lets a backdrop fade from one picture into the next, round and round. Its material has the shader "Blend".
class BackgroundBlending : public Component {
 public:
  static void Describe(ClassDescription& is);

  struct BlendingTextureState {
    static void Describe(ClassDescription& is);

    std::string name;
    const Texture* texture = nullptr;
  };

  void WhenStarted() override;
  void EachFrame() override;

  // Shows the first picture.
  void InitMaterial();
  // Begins to fade into this one.
  void SetState(int index);
  void ChangeToNextState();

  Ref<Renderer> backgroundRenderer;
  // The material's properties: the first texture shows at a blend of -1, the second at 0.
  std::string blendFactor = "_flBlendFactor";
  std::string mainTexture = "_MainTex";
  std::string secondTexture = "_SecondTex";
  float speed = 1;  // fades a second
  bool autoBlend = true;
  float timeBetweenBlends = 2;
  std::vector<BlendingTextureState> states;
  int currentStateIndex = 0;

 private:
  Routine AutoBlend();

  float currentBlend = -1;
  bool blending = false;
  bool blendToSecond = true;
};

}  // namespace qv
