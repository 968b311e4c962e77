#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Renderer;

// Pulses a glow, either gently or at full power. Used for lamps and for the engines of ships.
class GlowLooper : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override;
  void WhenDisabled() override { StopRoutines(); }

  void InitComponent() { startAtFullPower ? FullPower() : RegularPower(); }
  void FullPower();
  void RegularPower();

  Ref<Renderer> _renderer;
  std::string colorProperty = "_Color";  // the material's colour whose alpha value is animated
  bool AutoInitComponent = false;
  bool startAtFullPower = false;
  float minRegularValue = 0.1f, maxRegularValue = 0.5f, speedRegularValue = 0.5f;
  float minFullValue = 0.5f, maxFullValue = 0.8f, speedFullValue = 1;

 private:
  Routine Loop(float least, float most, float speed);
};

}  // namespace qv
