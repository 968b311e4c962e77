#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// The events of a tile's life; the second five are for the free fall at the end of a won level.
struct TileAudioEvents {
  std::string created, activated, destroyed, matched, falling;
  std::string freeFallCreated, freeFallActivated, freeFallDestroyed, freeFallMatched, freeFallFalling;
};

// The events of one type of tile, for the templates that name none of their own.
struct BasicTileAudioHack : TileAudioEvents {
  static void Describe(ClassDescription& is);

  int tileType = 0;
};

// The table of them, on the master sound manager's object.
class AutoAssignAudioEvents : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<BasicTileAudioHack> specialTilesAudioEvents;

  // Gives a tile of this type the events of its creation, activation and destruction that it lacks.
  void FillIn(int tileType, TileAudioEvents& events) const;
};

// Describes the ten events as fields of a class that has them.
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
