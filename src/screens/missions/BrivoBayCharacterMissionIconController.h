#pragma once

#include "missions/MissionRecords.h"
#include "platform/object/Component.h"

namespace qv {

class Button;
class Image;
class Label;

// One of a planet's characters at the hub's table. Tapping a member of the crew shows their progress.
class BrivoBayCharacterMissionIconController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Requires the hub's portraits to be loaded. Destroys its object if a picture is missing.
  void Configure(const CharacterMissionsInfoData& character);
  void ShowCharacterInfo();

  Ref<Image> unlockedIconImage;
  Ref<Image> lockedIconImage;
  Ref<Image> unknownIconImage;
  Ref<Label> characterNameText;
  Ref<Label> characterInfoText;
  Ref<Button> characterButton;

 private:
  CharacterMissionsInfoData data;
};

}  // namespace qv
