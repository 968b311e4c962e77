/*
 * Adds the component classes of the mission, character dialogue, character progress and album
 * screens to the shared registry for Component. It is a single function made of two chains of Add
 * calls, with no conditions and no state of its own. Each call names its class as a template
 * argument, so the header that declares the class has to be included above.
 */
#include "screens/missions/RegisterMissionScreens.h"

#include "platform/describe/ClassRegistry.h"
#include "screens/album/AlbumCharacterItem.h"
#include "screens/album/AlbumDetailItem.h"
#include "screens/album/AlbumPopup.h"
#include "screens/album/CharacterDetailPopup.h"
#include "screens/missions/Acquaintance.h"
#include "screens/missions/BrivoBayCharacterMissionIconController.h"
#include "screens/missions/CharacterDialoguePopup.h"
#include "screens/missions/CharacterLooks.h"
#include "screens/missions/CharacterProgressPopup.h"
#include "screens/missions/CollectTilesReward.h"
#include "screens/missions/MapAboveList.h"
#include "screens/missions/MissionButtonController.h"
#include "screens/missions/MissionsPopup.h"
#include "screens/missions/MissionsViewController.h"

namespace qv {

void RegisterMissionScreens() {
  // Add hands back something that accepts the next Add, which lets the whole list run as one
  // statement. A new component for these screens needs its own entry here, because nothing in this
  // function finds classes by itself.
  ClassRegistry<Component>::All()
      .Add<Acquaintance>()
      .Add<MissionsViewController>()
      .Add<MissionsPopupConfigurator>()
      .Add<MissionsPopupWindowLogic>()
      .Add<MapAboveList>()
      .Add<MissionButtonController>()
      .Add<CollectTilesReward>()
      .Add<BrivoBayCharacterMissionIconController>()
      .Add<CharacterStand>()
      .Add<CharacterDialogueController>()
      .Add<CharacterDialogueWindowConfigurator>()
      .Add<CharacterDialoguePopupWindowLogic>()
      .Add<CharacterProgressWindowConfigurator>()
      .Add<CharacterProgressPopupWindowLogic>()
      .Add<ChangeCurrentLevelTextFromAnimation>()
      .Add<AlbumPopupWindowLogic>()
      .Add<AlbumPopupWindowConfigurator>()
      .Add<AlbumCharacterItem>()
      .Add<AlbumCharacterItemStateConfigurator>()
      .Add<AlbumDetailItem>()
      .Add<AlbumDetailCharacterItem>()
      .Add<CharacterDetailWindowConfigurator>()
      .Add<CharacterDetailPopupWindowLogic>();

  // Not used by the game yet.
  ClassRegistry<Component>::All().Add<AlbumPopupWindowView>().Add<AlbumChapterItem>();
}

}  // namespace qv
