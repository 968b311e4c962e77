#pragma once

#include "platform/animate/Gradient.h"
#include "platform/object/Component.h"

namespace qv {

class Renderer;

// Cycles the lamps of J6W3 through a colour gradient.
class J6W3LightController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Color lightColor{1, 1, 1, 1};
  Ref<Renderer> j6Renderer;
  int materialIndex = 1;
  Gradient colorGradient;
  float gradientTime = 0;
  float gradientChangeSpeed = 1;  // cycles per second

  void WhenStarted() override;
  void EachFrame() override;

  // Sets the colour until the next frame.
  void SetColor(Color color);

 private:
  bool HasLamp() const;
};

}  // namespace qv
