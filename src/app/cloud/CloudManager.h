#pragma once

#include <memory>
#include <vector>

#include "app/cloud/IFileDownloader.h"
#include "app/cloud/QVCloudConflictSolver.h"
#include "platform/object/Component.h"

namespace qv {

class InternetChecker;
class QVManager;

// Keeps a copy of the save in the cloud: it is fetched at the start and after a sign-in, and renewed whenever
// the memory card has saved. It stands on the root, and never touches the save's file.
class CloudManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  static constexpr const char* FILE_NAME_SAVEGAME_CLOUD = "SaveGame.dat";
  static constexpr const char* PLAYER_PREFS_PARAM_SAVEGAME_CLOUD_ID = "SAVEGAME_CLOUD_ID";
  static constexpr float TIMEOUT_VALUE = 60;  // real seconds

  using LoadHandler = std::function<void(std::optional<std::string>)>;
  using StoreHandler = std::function<void(bool)>;

  // Once, before all else.
  void InitComponent();
  // Puts the transfer that finds and keeps nothing in the real one's place.
  void GenerateCloudDownloaderGlentEditor();

  // Answers once, with the text that the game should go on with. With none if the cloud cannot be read now,
  // another load is running, or there is no save anywhere.
  Routine LoadSaveGame(LoadHandler onResult);
  void LoadSaveGameOnDemand(LoadHandler onResult) { Start(LoadSaveGame(std::move(onResult))); }
  // Answers once; false also while another store is running.
  Routine StoreSaveGame(std::string fileContent, StoreHandler onResult);
  void DeleteSaveGame() { cloudDownloader->DeleteFile(FILE_NAME_SAVEGAME_CLOUD); }

  // The name of this installation's line of saves; empty until the cloud has first been read.
  static std::string GetSaveGameCloudId();
  // A save is worth offering to the cloud: the player is signed in.
  bool IsSynchronized() const;
  bool IsDownloaderWorking() const;
  // A save is on its way there.
  bool IsUploading() const { return uploading.IsRunning(); }
  // The last load answered with the cloud's text, not with the device's.
  bool TookCloudCopy() const { return tookCloudCopy; }

  // The cloud copy may be replaced: there is none, or it has been read and weighed against the device's.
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
  Routine InTime(Routine transfer, const char* what);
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
  std::optional<std::string> dueText;  // the newest save that has not set out yet
  std::vector<StoreHandler> dueHandlers;
};

}  // namespace qv
