#pragma once

#include <string>
#include <vector>

#include "missions/MissionRecords.h"
#include "platform/base/Event.h"
#include "platform/object/Component.h"
#include "ui/windows/WindowId.h"

namespace qv {

class Animator;
class Button;

// The parameter of the missions' popup: which ones it lists, and which of them wait to be shown by others.
struct MissionsPopupConfiguration {
  std::vector<MissionRecord> missionsData;
  std::vector<std::string> entryAnimDisabledMissionIds;
};

// What the hub's window shows of missions and the album: the button that opens the missions over a map, the
// numbers on the badges, and at the table a row of the planet's characters.
class HubMissions : public Component {
 public:
  using Ids = std::vector<std::string>;

  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // ---- Badges and button ----

  void UpdateMissionsInfo();
  void UpdateAlbumNotification();

  void ShowMissionsButton();
  void HideMissionsButton();
  bool ShowingMissionButton() const;

  // ---- The popup; the button is hidden while it is open ----

  // Only over a map, and only if there is a mission to show: all that are active, or those that are named.
  void ShowMissionsPopup(bool isDelayed, Ids missionsIdToShow = {}, Ids missionsIdToDisableEntryAnim = {});
  void CloseMissionsPopup(bool hideMissionsButtonAfterClose);
  // From the wish to open it until the wish to close it.
  bool ShowingMissionsPopup() const { return showingMissionsPopup; }

  inline static Event<> OnOpenMissionsPanel;

  // ---- The characters ----

  // Has the row filled anew, unless this planet shows none.
  void InitCharacters();
  void HideCharacterIconsData(bool clearData);
  void DisableCharacterIcons();
  void LeaveTable();
  void ReturnToTable();

  // The row is empty and the planet's portraits are loaded: the icons go below this object.
  inline static Event<SceneObject&> OnCharacterIconsWanted;

  Ref<Button> missionsButton;
  std::vector<Ref<SceneObject>> badges;  // of the missions that can be collected
  Ref<SceneObject> albumNotification;
  float timeToOpenMissionPopup = 0.5f;

  Ref<SceneObject> characterIconInfoContent;
  Ref<Animator> missionAnimator;
  std::vector<std::string> worldsToHideCharacterPortraits;

 private:
  void MissionsButton() { ShowMissionsPopup(false); }
  Routine OpenMissionsPopup(float delay, Ids toShow, Ids withoutEntry);
  static std::vector<MissionRecord> SelectCurrentMissions(const Ids& wanted);
  void HandleOnWindowClosed(WindowId id);
  Routine UpdateCharacter();
  void UpdateCharactersMissions();

  RoutineRef opening;
  RoutineRef fillingRow;
  bool showingMissionsPopup = false;
  bool hidesButtonAfterClose = false;
  bool disableCharacterIcons = false;
};

}  // namespace qv
