/*
 * Registers the component under its name, without any fields or methods.
 */
#include "scene/props/AssetToBePickedUpByController.h"

#include "platform/describe/Describe.h"

namespace qv {

void AssetToBePickedUpByController::Describe(ClassDescription& is) {
  is.Named("AssetToBePickedUpByController");
}

}  // namespace qv
