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

// The parameter of the missions popup: the missions to list, and the ids of those that don't start their
// entry animation automatically.
struct MissionsPopupConfiguration {
  std::vector<MissionRecord> missionsData;
  std::vector<std::string> entryAnimDisabledMissionIds;
};

// The parts of the hub's window that concern missions and the album: the button that opens the missions on a
// map, the numbers on the badges, and the row of the planet's characters at the hub's table.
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

  // Opens the popup with the given missions, or with all active ones if no ids are given. Does nothing
  // outside a map or if there is no mission to show.
  void ShowMissionsPopup(bool isDelayed, Ids missionsIdToShow = {}, Ids missionsIdToDisableEntryAnim = {});
  void CloseMissionsPopup(bool hideMissionsButtonAfterClose);
  // True from the request to open the popup until the request to close it.
  bool ShowingMissionsPopup() const { return showingMissionsPopup; }

  inline static Event<> OnOpenMissionsPanel;

  // ---- The characters ----

  // Refills the row of characters, or hides it if this planet doesn't show its characters.
  void InitCharacters();
  void HideCharacterIconsData(bool clearData);
  void DisableCharacterIcons();
  void LeaveTable();
  void ReturnToTable();

  // Raised when the row of characters is empty and the planet's portraits have loaded. Listeners add the
  // icons to this object.
  inline static Event<SceneObject&> OnCharacterIconsWanted;

  Ref<Button> missionsButton;
  std::vector<Ref<SceneObject>> badges;  // show the number of missions whose reward can be collected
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
