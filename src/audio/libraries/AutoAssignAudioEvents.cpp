/*
 * Fills gaps in a tile's sound events from a table of defaults per tile type.
 */
#include "audio/libraries/AutoAssignAudioEvents.h"

#include "platform/describe/Describe.h"

namespace qv {

void BasicTileAudioHack::Describe(ClassDescription& is) {
  is.Field("tileType", &BasicTileAudioHack::tileType);
  DescribeTileAudioEvents<BasicTileAudioHack>(is);
}

void AutoAssignAudioEvents::Describe(ClassDescription& is) {
  is.Named("AutoAssignAudioEvents");
  is.Field("specialTilesAudioEvents", &AutoAssignAudioEvents::specialTilesAudioEvents);
}

void AutoAssignAudioEvents::FillIn(int tileType, TileAudioEvents& events) const {
  using Events = TileAudioEvents;
  for (const BasicTileAudioHack& record : specialTilesAudioEvents) {
    if (record.tileType != tileType) continue;
    // Only empty events are set, so with two records for one type the first non-empty default
    // wins. The matched and falling events are left alone.
    for (auto event : {&Events::created, &Events::activated, &Events::destroyed, &Events::freeFallCreated,
                       &Events::freeFallActivated, &Events::freeFallDestroyed})
      if ((events.*event).empty()) events.*event = record.*event;
  }
}

}  // namespace qv
