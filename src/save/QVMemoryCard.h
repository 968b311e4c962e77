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

// Keeps the player's save in memory for the whole run. The game changes it through the areas below and then
// calls QVManager::SaveGame; there is no automatic saving. Using an area before a save has been loaded
// throws.
//
//   card.progression.AddOrUpdateProgression("Drennos", SaveGame::MAIN_TRACK, level, stars, score);
class QVMemoryCard : public Component {
 public:
  static void Describe(ClassDescription& is);
  QVMemoryCard();

  // ---- Settings, which must be set before loading ----

  void SetFolder(std::string folder) { file.folder = std::move(folder); }
  std::string applicationVersion = "1.0";
  // Where the levels index comes from. By default, this is the active index.
  SaveGame::LevelIndexSource levelIndex;

  // ---- Loading ----

  // Loads the given cloud copy. If it is missing or invalid, loads the last valid save on disk. If there is
  // none, this is a first run. If the save on disk exists but cannot be read, throws and loads nothing.
  void InitComponent(const std::string& cloudText = "");
  // Replaces the save in memory with a cloud copy and raises OnInitialDataWanted. Returns false if the text
  // is not a valid save.
  bool ResetComponent(const std::string& cloudText);
  // Raises OnInitialDataWanted if this is a first run.
  void LoadInitialData();
  // Clears the save in memory.
  void ResetData() { slot.reset(); }
  // Clears the save in memory and deletes it from disk.
  bool DeleteSave();

  bool IsLoaded() const { return slot.has_value(); }
  bool IsFirst() const { return isFirst; }

  // ---- Saving ----

  // Updates the save's version, ids and date, and replaces the file atomically. Returns IsSaved(). If writing
  // fails, the old file is unchanged and the data is written with the next save.
  bool SaveGame(std::optional<std::string> cloudId = {});
  // Whether all saved changes have been written to disk. False after a failed write and while a transaction
  // is open.
  bool IsSaved() const { return !isWriteDue; }
  // The error of the last attempt to write the file. Empty if it was successful.
  const std::error_code& WriteError() const { return writeError; }

  // Hold this during a transaction of several changes, such as a payment and the delivery. The file is only
  // written when the last hold is released, so it contains either all of the changes or none. Release the
  // hold within the same frame.
  HoldCounter writing{"writing the save"};

  // ---- Cloud copy ----

  std::string GetSerializedString() const;
  // Returns the contents of the last valid save on disk, or nothing if there is none.
  std::optional<std::string> GetLocalFileContent();
  // Reads only the ids, date, progression and currencies of a save. Returns nothing if the text is not a
  // valid save.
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

  // Raised when the player has to receive the initial items and currencies. The argument is true on a first
  // run, and false after a cloud copy has replaced the save.
  Event<bool> OnInitialDataWanted;
  // OnSaved is raised when the file has been written, and OnSaveFailed when that has failed.
  Event<> OnSaved;
  Event<> OnSaveFailed;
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
  std::error_code writeError;
};

}  // namespace qv
