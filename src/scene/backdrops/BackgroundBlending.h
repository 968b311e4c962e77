#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Renderer;
class Texture;

// Cross-fades a backdrop between several textures in an endless loop. The backdrop's material needs the
// shader "Blend".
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

  // Shows the first texture.
  void InitMaterial();
  // Starts to fade to the texture with this index.
  void SetState(int index);
  void ChangeToNextState();

  Ref<Renderer> backgroundRenderer;
  // The material's properties. A blend factor of -1 shows the main texture, 0 the second one.
  std::string blendFactor = "_flBlendFactor";
  std::string mainTexture = "_MainTex";
  std::string secondTexture = "_SecondTex";
  float speed = 1;  // fades per second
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
