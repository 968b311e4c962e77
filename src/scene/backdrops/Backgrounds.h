#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Renderer;

// Continuously scrolls the repeating texture of a backdrop.
class BackgroundDisplacement : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;

  Ref<Renderer> backgroundRenderer;
  std::string firstTextureChannel = "_MainTex";
  bool hasSecondChannel = false;
  std::string secondTextureChannel = "_SecondTex";
  vec2 speed{0, 0};  // in texture sizes per second

 private:
  vec2 currentOffset{0, 0};
};

// Shows the textures "Game/BG_001", "Game/BG_002" and so on in turn, a different one each time the scene is
// loaded.
class BackgroundLoader : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Returns the most recently created instance, or null.
  static BackgroundLoader* Instance() { return instance.Get(); }
  inline static int levelBgIdx = 1;              // number of the next texture
  inline static bool defaultLevelLoaded = true;  // if false, the same texture is used again

  void WhenCreated() override { instance = this; }
  void WhenStarted() override;

  int maxBackgrounds = 8;

 private:
  inline static Ref<BackgroundLoader> instance;
};

// Repeatedly moves an object across the view, for example a cloud.
class BackgroundObjectsMover : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;

  void SetToOrigin();

  Ref<SceneObject> movingObject;
  Ref<SceneObject> originPos;
  vec3 direction{1, 0, 0};  // in the moving object's local space
  float speed = 1;
  bool limitedDistance = true;  // return to the origin after maxDistance
  float maxDistance = 0;
  float currentDistance = 0;  // distance from the origin
};

}  // namespace qv
