#include "screens/missions/BrivoBayCharacterMissionIconController.h"

#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "screens/missions/CharacterLooks.h"
#include "screens/missions/MissionsViewController.h"

namespace qv {

void BrivoBayCharacterMissionIconController::Describe(ClassDescription& is) {
  using Self = BrivoBayCharacterMissionIconController;
  is.Named("BrivoBayCharacterMissionIconController");
  is.Field("unlockedIconImage", &Self::unlockedIconImage);
  is.Field("lockedIconImage", &Self::lockedIconImage);
  is.Field("unknownIconImage", &Self::unknownIconImage);
  is.Field("characterNameText", &Self::characterNameText);
  is.Field("characterInfoText", &Self::characterInfoText);
  is.Field("characterButton", &Self::characterButton, is.FROM_OBJECT);
  is.Method("ShowCharacterInfo", &Self::ShowCharacterInfo);
}

void BrivoBayCharacterMissionIconController::Configure(const CharacterMissionsInfoData& character) {
  using enum CharacterMissionsState;
  data = character;
  for (const auto& [image, picture, state] : {std::tuple(unlockedIconImage, data.iconUnlocked, UNLOCKED),
                                              std::tuple(lockedIconImage, data.iconLocked, LOCKED),
                                              std::tuple(unknownIconImage, data.iconUnknown, NONE)}) {
    ShowPortrait(image, picture);
    image->Object().SetActive(data.state == state);
    if (image->sprite) continue;
    LogError("Faltan imagenes para {}", data.nameToShow);
    return Object().Destroy();
  }
  if (data.state == NONE)
    characterNameText->text = data.nameToShow;
  else
    ShowCharacterName(characterNameText, data.characterKey);
  characterInfoText->text = data.infoText;
  characterInfoText->Object().SetActive(!data.infoText.empty());  // without it, the name is centred
  // Disable the button without dimming it, because a dimmed name would be hard to read in front of the
  // planet.
  data.state == UNLOCKED ? characterButton->SetInteractable(true) : characterButton->Rest();
}

// Lets MissionsViewController open the popup, because this icon is destroyed when the row is rebuilt behind
// the popup.
void BrivoBayCharacterMissionIconController::ShowCharacterInfo() {
  MissionsViewController* view = MissionsViewController::Current();
  if (view && data.state == CharacterMissionsState::UNLOCKED)
    view->ShowCharacterProgress(data.characterName, data.chapterName);
}

}  // namespace qv
