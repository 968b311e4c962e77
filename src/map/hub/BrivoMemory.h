#pragma once

#include <string>
#include <vector>

#include "platform/draw/Material.h"
#include "platform/object/Component.h"

namespace qv {

class Brivo;
class PathInfo;
class Sprite;

// The data of a chapter in the hub. In the story, each chapter is a planet and one of the robots' memories,
// hence the names.
struct BrivoMemoryData {
  static void Describe(ClassDescription& is);

  // Returns whether the chapter has only been announced, or the player has not reached it yet. If the save
  // doesn't contain the chapter, it is added there as locked.
  bool Locked() const;
  bool IsComingSoon() const;

  std::string memoryName;             // also the name of its map's scene
  std::string memoryLocalizationKey;  // localisation key of the title
  std::string memoryDescription;      // a localisation key, or the text itself
  const Sprite* picture = nullptr;    // shown on the page about the planet

  Ref<SceneObject> memoryPlanet;
  MaterialLink unlockedMaterial;
  MaterialLink lockedMaterial;
  Ref<PathInfo> cameraPath;  // a template

  std::string brivoName;  // name of the robot's object
  std::string brivoPowerUp;
  Ref<Brivo> memoryBrivo;  // the robot with that name

  std::string musicAudioEvent;
  std::vector<std::string> soundsNeededInMap;
  std::vector<std::string> soundsNeededInGame;
};

// One chapter in the hub. Its object is the parent of its planet while another planet is on the table.
class BrivoMemory : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  BrivoMemoryData brivoMemoryData;
};

}  // namespace qv
