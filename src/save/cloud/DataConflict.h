#pragma once

#include "platform/base/Event.h"
#include "platform/system/Calendar.h"

namespace qv {

// What the player is shown of two saves that disagree: the device's and the cloud's.
struct DataConflictPopupInfo {
  bool operator==(const DataConflictPopupInfo&) const = default;

  int localHardCoins = 0;
  int localLastLevel = 0;
  UtcTime localDate;
  int cloudHardCoins = 0;
  int cloudLastLevel = 0;
  UtcTime cloudDate;
};

enum class SelectConflictType { NONE, LOCAL, CLOUD };

struct DataConflict {
  // The player has chosen which one to keep.
  inline static Event<SelectConflictType> OnSelectedData;
};

}  // namespace qv
