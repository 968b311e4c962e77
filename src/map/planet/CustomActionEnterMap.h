#pragma once

#include <string>
#include <vector>

#include "platform/interface/NamedCall.h"

namespace qv {

class EnumNames;

// When a programmed event of a map is due. Levels count from 1.
struct MapEventData {
  enum class RangeType { None, OnlyOne, Ranged };
  enum class OccurrenceType { None, Once, AnyTime, AfterWinLastLevel, CompletedWorld };
  enum class TriggerType { None, AfterWin, AfterUnlock, IsUnlocked };

  static void Describe(ClassDescription& is);
  bool operator==(const MapEventData&) const = default;

  RangeType range = RangeType::None;
  int startLevelNumber = 0;
  int endLevelNumber = 0;
  OccurrenceType ocurrence =
      OccurrenceType::None;                     // the last two hold at a chapter's end, whatever the range
  TriggerType trigger = TriggerType::AfterWin;  // AfterUnlock waits for the gate of the start level
  bool blockMapFlow = false;                    // it is played by the flow, which waits for its end
};

const EnumNames& NamesOf(MapEventData::RangeType);
const EnumNames& NamesOf(MapEventData::OccurrenceType);
const EnumNames& NamesOf(MapEventData::TriggerType);

// A programmed event of a map: the calls that begin a little scene, which reports its key when it is over.
struct CustomActionEnterMap {
  static void Describe(ClassDescription& is);
  bool operator==(const CustomActionEnterMap&) const = default;

  // Makes the calls.
  void Invoke() const;

  std::string custom_action_key;
  MapEventData progresionValidation;
  std::vector<NamedCall> glentEvent;
};

}  // namespace qv
