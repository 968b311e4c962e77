#pragma once

#include <string>
#include <vector>

#include "platform/draw/Material.h"
#include "platform/object/Component.h"

namespace qv {

class Brivo;
class PathInfo;
class Sprite;

// A chapter as the hub presents it: a planet, which is one of the robots' memories.
struct BrivoMemoryData {
  static void Describe(ClassDescription& is);

  // It is only announced, or the player has not got there yet. A chapter that the save does not know is
  // entered there as locked.
  bool Locked() const;
  bool IsComingSoon() const;

  std::string memoryName;             // also that of its map's scene
  std::string memoryLocalizationKey;  // of its title
  std::string memoryDescription;      // a key of the texts, or a text
  const Sprite* picture = nullptr;    // of the page that tells of it

  Ref<SceneObject> memoryPlanet;
  MaterialLink unlockedMaterial;
  MaterialLink lockedMaterial;
  Ref<PathInfo> cameraPath;  // a template

  std::string brivoName;  // of the object of its robot
  std::string brivoPowerUp;
  Ref<Brivo> memoryBrivo;  // found by that name

  std::string musicAudioEvent;
  std::vector<std::string> soundsNeededInMap;
  std::vector<std::string> soundsNeededInGame;
};

// One chapter of the hub. Its planet rests on this object while another one is on the table.
class BrivoMemory : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  BrivoMemoryData brivoMemoryData;
};

}  // namespace qv
