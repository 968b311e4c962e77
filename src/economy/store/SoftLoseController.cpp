/*
 * Reads the matching popup ids once, when the controller is created, and then steps through them
 * with an index that starts before the first.
 */
#include "economy/store/SoftLoseController.h"

#include "data/config/DataConf.h"
#include "platform/describe/Describe.h"

namespace qv {

void SoftLoseController::Describe(ClassDescription& is) {
  is.Named("SoftLoseController");
  is.Field("popUpIdRootToSearchInConfig", &SoftLoseController::popUpIdRootToSearchInConfig);
}

void SoftLoseController::WhenCreated() {
  popUpIds = DataConf::active.store.DeviceConfig().GetVirtualPopUpIdsWithRoot(popUpIdRootToSearchInConfig);
}

std::string SoftLoseController::GetNextPopUpId() {
  if (popUpIds.empty()) return "";
  // With two popups, successive calls return the entries 0, 1, 1 and so on.
  if (popUpIndex + 1 < std::ssize(popUpIds)) ++popUpIndex;
  return popUpIds[static_cast<std::size_t>(popUpIndex)];
}

}  // namespace qv
