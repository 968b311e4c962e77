#pragma once

#include <string>

#include "tiles/SpecialTile.h"

namespace qv {

// An item that a character is looking for. It is collected by a match next to it, or by anything that
// destroys it.
class MissionTile : public SpecialTile {
 public:
  static constexpr const char* RENDERER_PREFIX = "QVTileRenderer_";
  static constexpr const char* MISSION_KEY = "tiles/{}/mission";
  static void Describe(ClassDescription& is);

  inline static Event<MissionTile&> OnCreated;
  inline static Event<MissionTile&> OnWillDestroy;

  void InitComponent() override;

  std::string rendererName;  // name of its picture, chosen by the mission

 protected:
  void TileDestroy(DestroyOptions options) override;

 private:
  bool isTaken = false;
};

}  // namespace qv
