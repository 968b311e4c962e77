/*
 * Describes and searches the table that assigns windows to popup ids.
 */
#include "economy/store/StorePopUps.h"

#include "platform/describe/Describe.h"

namespace qv {

void WindowIdByPopUpId::Describe(ClassDescription& is) {
  is.Field("popUpId", &WindowIdByPopUpId::popUpId);
  is.Field("startsWithPopUpId", &WindowIdByPopUpId::startsWithPopUpId);
  is.Field("windowId", &WindowIdByPopUpId::windowId);
}

WindowId WindowIdByPopUpId::Find(std::span<const WindowIdByPopUpId> rows, const std::string& popUpId) {
  // The order of the rows matters: a prefix row "Shop" placed before an exact row "ShopGems" also
  // catches "ShopGems", so specific rows must come first.
  for (const WindowIdByPopUpId& row : rows)
    if (row.startsWithPopUpId ? popUpId.starts_with(row.popUpId) : popUpId == row.popUpId)
      return row.windowId;
  return WindowId::None;
}

}  // namespace qv
