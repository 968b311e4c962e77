/*
 * Decides once, on creation, whether the device meets the configured condition, and applies the
 * chosen behaviour. WhenCreated gets the answer from AccomplishCondition and passes it through a
 * switch. Most behaviours act only if the condition fails, whereas SendAutoMessage calls its
 * method only if it is met.
 */
#include "core/quality/DisableOnDevices.h"

#include "core/log/Debug.h"
#include "platform/describe/Describe.h"

namespace qv {

const EnumNames& NamesOf(QualityConfig::DeviceLevel) {
  // The values are given explicitly because the levels are not numbered consecutively from zero.
  static const EnumNames names{{"NotSet", 5},  {"VeryLow", 10}, {"Low", 20},
                               {"Medium", 30}, {"High", 40},    {"VeryHigh", 50}};
  return names;
}

const EnumNames& NamesOf(DisableOnDevices::DisableBehaviour) {
  static const EnumNames names{
      "None",           "DeActivateGameObject", "DestroyGameObject", "DisableComponents", "DestroyComponents",
      "SendAutoMessage"};
  return names;
}

void DisableOnDevices::Describe(ClassDescription& is) {
  is.Named("DisableOnDevices");
  is.Field("behaviour", &DisableOnDevices::behaviour);
  is.Field("componentsToDisable", &DisableOnDevices::componentsToDisable);
  is.Field("message", &DisableOnDevices::message);
  is.Field("minDeviceLevelAvailable", &DisableOnDevices::minDeviceLevelAvailable);
  is.Field("enableOnDevices", &DisableOnDevices::enableOnDevices);
  is.Field("delete", &DisableOnDevices::deleteGameObject);
}

bool DisableOnDevices::AccomplishCondition() const {
  // The comparison with != inverts the result if enableOnDevices is set. With a minimum of Low
  // (20), a Medium device (30) gives true, or false when inverted.
  return (QualityConfig::GetDeviceLevel() >= minDeviceLevelAvailable) != enableOnDevices;
}

void DisableOnDevices::WhenCreated() {
  bool isGoodEnough = AccomplishCondition();
  switch (behaviour) {
    case DisableBehaviour::None:
      Debug::LogWarning(
          Format("DisableOnDevices in [{}] still using DisableBehaviour.None. Configure with one of "
                 "the others ",
                 Object().name));
      // deleteGameObject matters only in this case; the other behaviours ignore it.
      if (deleteGameObject && !isGoodEnough) Object().Destroy();
      [[fallthrough]];
    case DisableBehaviour::DeActivateGameObject:
      // This also activates the object if the condition is met, rather than leaving its state
      // alone.
      return Object().SetActive(isGoodEnough);
    case DisableBehaviour::DestroyGameObject:
      if (!isGoodEnough) Object().Destroy();
      return;
    case DisableBehaviour::DisableComponents:
      // Entries may be null, for example if a component has been destroyed, and are skipped.
      for (Ref<Component>& component : componentsToDisable)
        if (component && !isGoodEnough) component->SetEnabled(false);
      return;
    case DisableBehaviour::DestroyComponents:
      for (Ref<Component>& component : componentsToDisable)
        if (component && !isGoodEnough) component->Destroy();
      return;
    case DisableBehaviour::SendAutoMessage:
      if (isGoodEnough)
        Object().Call(message);
      else
        Debug::Log("[DisableOnDevices] NOT SENT MESSAGE " + message);
  }
}

}  // namespace qv
