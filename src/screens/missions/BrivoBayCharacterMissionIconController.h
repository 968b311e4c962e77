#pragma once

#include "missions/MissionRecords.h"
#include "platform/object/Component.h"

namespace qv {

class Button;
class Image;
class Label;

// One of a planet's characters at the hub's table. A tap on one of the crew shows how far it has come.
class BrivoBayCharacterMissionIconController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The hub's portraits must be loaded; without its pictures it removes itself.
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
