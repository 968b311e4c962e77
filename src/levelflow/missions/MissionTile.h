#pragma once

#include <string>

#include "tiles/SpecialTile.h"

namespace qv {

// Something that a character is looking for. A match beside it takes it, and so does whatever destroys it.
class MissionTile : public SpecialTile {
 public:
  static constexpr const char* RENDERER_PREFIX = "QVTileRenderer_";
  static constexpr const char* MISSION_KEY = "tiles/{}/mission";
  static void Describe(ClassDescription& is);

  inline static Event<MissionTile&> OnCreated;
  inline static Event<MissionTile&> OnWillDestroy;

  void InitComponent() override;

  std::string rendererName;  // its picture, which the mission names

 protected:
  void TileDestroy(DestroyOptions options) override;

 private:
  bool isTaken = false;
};

}  // namespace qv
