#pragma once

#include <memory>
#include <vector>

#include "app/cloud/IFileDownloader.h"
#include "app/cloud/QVCloudConflictSolver.h"
#include "platform/object/Component.h"

namespace qv {

class InternetChecker;
class QVManager;

// Keeps a copy of the player's save in the cloud. The copy is downloaded at start-up and after signing in,
// and updated after each save. This class never writes to the local save file. This component is on the root
// object.
class CloudManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  static constexpr const char* FILE_NAME_SAVEGAME_CLOUD = "SaveGame.dat";
  static constexpr const char* PLAYER_PREFS_PARAM_SAVEGAME_CLOUD_ID = "SAVEGAME_CLOUD_ID";
  static constexpr float TIMEOUT_VALUE = 60;  // in seconds of real time

  using LoadHandler = std::function<void(std::optional<std::string>)>;
  using StoreHandler = std::function<void(bool)>;

  // Call this once, before any other function.
  void InitComponent();
  // Replaces the connection to the cloud with a simulated one, which finds nothing and stores nothing.
  void GenerateCloudDownloaderGlentEditor();

  // Loads the save from the cloud and resolves any conflict with the local one. The callback is called once,
  // with the text of the save to continue with. It receives nothing if the cloud cannot be read, if another
  // load is running or if there is no save at all.
  Routine LoadSaveGame(LoadHandler onResult);
  void LoadSaveGameOnDemand(LoadHandler onResult) { Start(LoadSaveGame(std::move(onResult))); }
  // Uploads a save. The callback is called once, with true if the save has been stored. It receives false if
  // the upload has failed or another one is running.
  Routine StoreSaveGame(std::string fileContent, StoreHandler onResult);
  void DeleteSaveGame() { cloudDownloader->DeleteFile(FILE_NAME_SAVEGAME_CLOUD); }

  // Returns the id that is stored in all saves of this installation. It is empty until the cloud has been
  // read for the first time.
  static std::string GetSaveGameCloudId();
  // Whether the player is signed in, so that saves can be uploaded.
  bool IsSynchronized() const;
  bool IsDownloaderWorking() const;
  // Whether a save is being uploaded.
  bool IsUploading() const { return uploading.IsRunning(); }
  // Whether the last load chose the cloud copy instead of the local save.
  bool TookCloudCopy() const { return tookCloudCopy; }

  // Whether the cloud copy may be overwritten. True once the copy has been compared with the local save, or
  // if there is no copy.
  inline static bool synchronized = false;

  std::unique_ptr<QVCloudConflictSolver> conflictResolver;
  Ref<InternetChecker> internetChecker;

 private:
  struct Fetched {
    bool success = false;
    std::string text;
    LoadErrorType error = LoadErrorType::UNKNOWN;
  };

  Routine CheckInternet(bool* isOnline);
  Routine WithTimeout(Routine transfer, const char* what);
  Routine Choose(std::optional<std::string>* chosen);
  Routine LoadFromCloudProcess(Fetched* fetched);
  bool IsSave(const std::string& text) const;
  void GenerateSaveGameCloudId() const;

  void HandleOnSaved();
  void BeginUpload();
  Routine Upload();

  Ref<QVManager> root;
  std::unique_ptr<IFileDownloader> cloudDownloader;
  bool loadingSaveGame = false;
  bool savingSaveGame = false;
  bool tookCloudCopy = false;

  RoutineRef uploading;
  std::optional<std::string> dueText;  // the latest save that is waiting to be uploaded
  std::vector<StoreHandler> dueHandlers;
};

}  // namespace qv
