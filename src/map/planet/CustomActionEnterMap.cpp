/*
 * Lists the configurable fields of a map's programmed events, gives the names of their condition
 * values, and starts an event's calls. The conditions sit in progresionValidation, which
 * CustomActionEnterMapListener reads to decide when an event runs.
 */
#include "map/planet/CustomActionEnterMap.h"

#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"

namespace qv {

const EnumNames& NamesOf(MapEventData::RangeType) {
  // The names stand in the order of the enumerators, here and in the two lists below, so keep both
  // in step.
  static const EnumNames names{"None", "OnlyOne", "Ranged"};
  return names;
}

const EnumNames& NamesOf(MapEventData::OccurrenceType) {
  static const EnumNames names{"None", "Once", "AnyTime", "AfterWinLastLevel", "CompletedWorld"};
  return names;
}

const EnumNames& NamesOf(MapEventData::TriggerType) {
  static const EnumNames names{"None", "AfterWin", "AfterUnlock", "IsUnlocked"};
  return names;
}

void MapEventData::Describe(ClassDescription& is) {
  is.Field("range", &MapEventData::range);
  is.Field("startLevelNumber", &MapEventData::startLevelNumber);
  is.Field("endLevelNumber", &MapEventData::endLevelNumber);
  is.Field("ocurrence", &MapEventData::ocurrence);
  is.Field("trigger", &MapEventData::trigger);
  is.Field("blockMapFlow", &MapEventData::blockMapFlow);
}

void CustomActionEnterMap::Describe(ClassDescription& is) {
  is.Field("custom_action_key", &CustomActionEnterMap::custom_action_key);
  is.Field("progresionValidation", &CustomActionEnterMap::progresionValidation);
  is.Field("glentEvent", &CustomActionEnterMap::glentEvent);
}

// Does nothing if no map is current. Make gets the map's object together with the calls.
void CustomActionEnterMap::Invoke() const {
  if (MapController* map = MapController::Current()) Make(glentEvent, map->Object());
}

}  // namespace qv
