#pragma once

#include <string>
#include <vector>

#include "core/quality/QualityConfig.h"
#include "platform/object/Component.h"

namespace qv {

// Leaves out on weak devices what the game can do without. It acts once, when it is made.
class DisableOnDevices : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class DisableBehaviour {
    None,  // like the next one, with a warning that nobody has chosen
    DeActivateGameObject,
    DestroyGameObject,
    DisableComponents,
    DestroyComponents,
    SendAutoMessage  // the only one that acts where the device is good enough
  };

  DisableBehaviour behaviour = DisableBehaviour::None;
  std::vector<Ref<Component>> componentsToDisable;
  std::string message;  // the method that SendAutoMessage calls
  QualityConfig::DeviceLevel minDeviceLevelAvailable = QualityConfig::Low;
  bool enableOnDevices = false;   // turns it round: only for devices below the level
  bool deleteGameObject = false;  // None destroys the object as well

  // The device is good enough.
  bool AccomplishCondition() const;

  void WhenCreated() override;
};
const EnumNames& NamesOf(DisableOnDevices::DisableBehaviour);

}  // namespace qv
