#pragma once

#include "platform/base/Hold.h"
#include "platform/object/Component.h"
#include "save/areas/Analytics.h"
#include "save/areas/Inbox.h"
#include "save/areas/Items.h"
#include "save/areas/Missions.h"
#include "save/areas/Player.h"
#include "save/areas/Progression.h"
#include "save/areas/Store.h"
#include "save/areas/Tutorials.h"
#include "save/file/SaveFile.h"

namespace qv {

// Holds all that the player has earned, for the whole run. The game changes an area in memory and then asks
// the application's root to save; nothing is saved on a timer. An area that is used before a save was loaded
// throws.
//
//   card.progression.AddOrUpdateProgression("Drennos", SaveGame::MAIN_TRACK, level, stars, score);
class QVMemoryCard : public Component {
 public:
  static void Describe(ClassDescription& is);
  QVMemoryCard();

  // ---- What it is handed before it loads ----

  void SetFolder(std::string folder) { file.folder = std::move(folder); }
  std::string applicationVersion = "1.0";
  // The one in play, unless another is given.
  SaveGame::LevelIndexSource levelIndex;

  // ---- Loading ----

  // Loads the text of the cloud copy; without one that can be read, the last good save on the disk; without
  // that, this is a first run. Throws, and has loaded nothing, if the disk does not hand out its save.
  void InitComponent(const std::string& cloudText = "");
  // Replaces the save by that of a text, and asks for the grants. False if the text is no save.
  bool ResetComponent(const std::string& cloudText);
  // Asks for the grants if this is a first run.
  void LoadInitialData();
  // Forgets the save in memory.
  void ResetData() { slot.reset(); }
  // Removes it from the disk too.
  bool DeleteSave();

  bool IsLoaded() const { return slot.has_value(); }
  bool IsFirst() const { return isFirst; }

  // ---- Saving ----

  // Stamps the save and replaces the file, whole or not at all. Answers as IsKept does: if the disk refuses,
  // the old file stands, and what is in memory goes with the next save.
  bool SaveGame(std::optional<std::string> cloudId = {});
  // The disk has all that was to be saved. Not while it refuses, nor before a deed under way is whole.
  bool IsKept() const { return !isWriteDue; }
  // Why the disk refused the last save.
  const std::error_code& Refusal() const { return refusal; }

  // Held by a deed of several changes, such as paying and receiving. What is saved meanwhile is written when
  // the last hold ends, so that the disk has all of the deed or none of it. Never held beyond a frame.
  HoldCounter writing{"writing the save"};

  // ---- For the cloud copy ----

  std::string GetSerializedString() const;
  // The text of the last good save on the disk.
  std::optional<std::string> GetLocalFileContent();
  // Only the stamps, progression and currencies of a text; nothing if it is no save.
  static std::optional<QVSlot> GetDeserializedSlotFromFileContent(const std::string& text);

  // ---- Areas ----

  SaveGame::Areas::Progression progression;
  SaveGame::Areas::Items items;
  SaveGame::Areas::Currency currency;
  SaveGame::Areas::User user;
  SaveGame::Areas::Health health;
  SaveGame::Areas::Inbox inbox;
  SaveGame::Areas::Analytics analytics;
  SaveGame::Areas::Tutorials tutorials;
  SaveGame::Areas::Store store;
  SaveGame::Areas::Missions missions;

  // ---- Events ----

  // What a player begins with is due: on a first run (true), or after the cloud copy took the save's place.
  Event<bool> OnInitialDataWanted;
  // The file was replaced, or could not be.
  Event<> OnSaved;
  Event<> OnRefused;
  Event<> OnQVMemoryCardDestroy;

  void WhenDestroyed() override { OnQVMemoryCardDestroy(); }

 private:
  template <class Record>
  std::function<Record&()> Reach(Record QVSlot::*record);
  void RequireLoaded() const;
  std::optional<QVSlot> Read(const std::string& text, const std::string& source) const;
  void WriteFile();
  void HandleOnWritingChanged(bool isHeld);

  std::optional<QVSlot> slot;
  SaveGame::SaveFile file;
  bool isFirst = false;
  bool isWriteDue = false;
  std::error_code refusal;
};

}  // namespace qv
