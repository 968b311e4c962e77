#pragma once

#include <string>
#include <vector>

#include "platform/interface/NamedCall.h"

namespace qv {

class EnumNames;

// The conditions for a programmed event of a map. Level numbers start at 1.
struct MapEventData {
  enum class RangeType { None, OnlyOne, Ranged };
  enum class OccurrenceType { None, Once, AnyTime, AfterWinLastLevel, CompletedWorld };
  enum class TriggerType { None, AfterWin, AfterUnlock, IsUnlocked };

  static void Describe(ClassDescription& is);
  bool operator==(const MapEventData&) const = default;

  RangeType range = RangeType::None;
  int startLevelNumber = 0;
  int endLevelNumber = 0;
  // AfterWinLastLevel and CompletedWorld apply at the end of a chapter, regardless of the range.
  OccurrenceType ocurrence = OccurrenceType::None;
  TriggerType trigger = TriggerType::AfterWin;  // AfterUnlock waits until the gate at startLevelNumber opens
  bool blockMapFlow = false;  // the event is played as part of the map's flow, which waits until it is over
};

const EnumNames& NamesOf(MapEventData::RangeType);
const EnumNames& NamesOf(MapEventData::OccurrenceType);
const EnumNames& NamesOf(MapEventData::TriggerType);

// A programmed event of a map: a list of calls that start a short scene. The scene reports custom_action_key
// when it is over.
struct CustomActionEnterMap {
  static void Describe(ClassDescription& is);
  bool operator==(const CustomActionEnterMap&) const = default;

  void Invoke() const;

  std::string custom_action_key;
  MapEventData progresionValidation;
  std::vector<NamedCall> glentEvent;
};

}  // namespace qv
