#pragma once

#include <string>
#include <vector>

#include "core/quality/QualityConfig.h"
#include "platform/object/Component.h"

namespace qv {

// Disables optional objects or components on low-end devices. The device is only checked when this component
// is created.
class DisableOnDevices : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class DisableBehaviour {
    None,  // like DeActivateGameObject, but logs a warning because no behaviour has been chosen
    DeActivateGameObject,
    DestroyGameObject,
    DisableComponents,
    DestroyComponents,
    SendAutoMessage  // calls a method if the device meets the condition
  };

  DisableBehaviour behaviour = DisableBehaviour::None;
  std::vector<Ref<Component>> componentsToDisable;
  std::string message;  // the method that SendAutoMessage calls
  QualityConfig::DeviceLevel minDeviceLevelAvailable = QualityConfig::Low;
  // Inverts the condition, so that the object is only enabled below the minimum level.
  bool enableOnDevices = false;
  bool deleteGameObject = false;  // destroys the object as well if the behaviour is None

  // Whether the device's quality level meets the condition set by minDeviceLevelAvailable and
  // enableOnDevices.
  bool AccomplishCondition() const;

  void WhenCreated() override;
};
const EnumNames& NamesOf(DisableOnDevices::DisableBehaviour);

}  // namespace qv
