#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// The sound events of a tile. The freeFall events are used when tiles fall freely at the end of a won level.
struct TileAudioEvents {
  std::string created, activated, destroyed, matched, falling;
  std::string freeFallCreated, freeFallActivated, freeFallDestroyed, freeFallMatched, freeFallFalling;
};

// The default sound events of a tile type, for templates that don't set their own.
struct BasicTileAudioHack : TileAudioEvents {
  static void Describe(ClassDescription& is);

  int tileType = 0;
};

// The table of default sound events. It is on the same object as the MasterSoundManager.
class AutoAssignAudioEvents : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<BasicTileAudioHack> specialTilesAudioEvents;

  // Sets the events for creation, activation and destruction that are still empty to the defaults of this
  // tile type.
  void FillIn(int tileType, TileAudioEvents& events) const;
};

// Registers the events of TileAudioEvents as fields of the class.
template <class Class, class Description>
void DescribeTileAudioEvents(Description& is) {
  const auto field = [&](const char* name, std::string Class::*event) { is.Field(name, event); };
  field("created", &Class::created);
  field("activated", &Class::activated);
  field("destroyed", &Class::destroyed);
  field("matched", &Class::matched);
  field("falling", &Class::falling);
  field("freeFallCreated", &Class::freeFallCreated);
  field("freeFallActivated", &Class::freeFallActivated);
  field("freeFallDestroyed", &Class::freeFallDestroyed);
  field("freeFallMatched", &Class::freeFallMatched);
  field("freeFallFalling", &Class::freeFallFalling);
}

}  // namespace qv
