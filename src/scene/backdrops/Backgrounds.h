#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Renderer;

// Scrolls a backdrop's repeating texture for ever.
class BackgroundDisplacement : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;

  Ref<Renderer> backgroundRenderer;
  std::string firstTextureChannel = "_MainTex";
  bool hasSecondChannel = false;
  std::string secondTextureChannel = "_SecondTex";
  vec2 speed{0, 0};  // in sizes of the texture a second

 private:
  vec2 currentOffset{0, 0};
};

// Gives the backdrop on its object the next of the pictures "Game/BG_001", "Game/BG_002" and so on, so that
// it is another one each time.
class BackgroundLoader : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The newest, or null.
  static BackgroundLoader* Instance() { return instance.Get(); }
  inline static int levelBgIdx = 1;              // the picture that comes next
  inline static bool defaultLevelLoaded = true;  // without it the picture stays the same

  void WhenCreated() override { instance = this; }
  void WhenStarted() override;

  int maxBackgrounds = 8;

 private:
  inline static Ref<BackgroundLoader> instance;
};

// Lets something drift by again and again, as a cloud does.
class BackgroundObjectsMover : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachFrame() override;

  void SetToOrigin();

  Ref<SceneObject> movingObject;
  Ref<SceneObject> originPos;
  vec3 direction{1, 0, 0};  // along the moving object's own axes
  float speed = 1;
  bool limitedDistance = true;  // it goes back to the origin after maxDistance
  float maxDistance = 0;
  float currentDistance = 0;  // since it was there
};

}  // namespace qv
