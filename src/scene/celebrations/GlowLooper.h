#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Renderer;

// Lets a light swell and sink, as an engine's does: gently, or at full power.
class GlowLooper : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override;
  void WhenDisabled() override { StopRoutines(); }

  void InitComponent();
  // Both go on from the present brightness.
  void FullPower() { Glow(minFullValue, maxFullValue, speedFullValue); }
  void RegularPower() { Glow(minRegularValue, maxRegularValue, speedRegularValue); }

  Ref<Renderer> _renderer;
  std::string colorProperty = "_Color";  // whose alpha it changes
  bool AutoInitComponent = false;
  bool startAtFullPower = false;
  // Between which values, and by how much a second.
  float minRegularValue = 0.1f, maxRegularValue = 0.5f, speedRegularValue = 0.5f;
  float minFullValue = 0.5f, maxFullValue = 0.8f, speedFullValue = 1;

 private:
  void Glow(float least, float most, float speed);
  Routine Swell(float least, float most, float speed);

  RoutineRef colorUpdate;
};

}  // namespace qv
