#pragma once

#include "platform/animate/Gradient.h"
#include "platform/object/Component.h"

namespace qv {

class Renderer;

// Lets the lamps of J6W3 wander through their colours.
class J6W3LightController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Color lightColor{1, 1, 1, 1};
  Ref<Renderer> j6Renderer;
  int materialIndex = 1;
  Gradient colorGradient;
  float gradientTime = 0;
  float gradientChangeSpeed = 1;  // rounds a second

  void WhenStarted() override;
  void EachFrame() override;

  // Holds until the next frame.
  void SetColor(Color color);

 private:
  bool HasLamp() const;
};

}  // namespace qv
