#pragma once

#include <optional>
#include <string>
#include <system_error>

#include "platform/object/Component.h"

namespace qv {

class BundlesController;
class PelmarResourcesController;

// Manages access to the content server. It determines the URL of the files for this version of the game, and
// runs the first stage of the start-up.
class ExternalDataController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<BundlesController> bundlesController;
  Ref<PelmarResourcesController> pelmarResourcesController;

  std::string url;  // such as ".../qvpb/1.2.0/Linux/Production/"
  bool externalDataReady = false;

  // Finishes once the configuration, levels index and texts are ready, which takes ten seconds at most. Level
  // packs and bundles continue to download in the background.
  Routine InitComponent();
  void CompleteURL();

  // ---- Remote configuration ----

  // Requests the changes that the marketing service has assigned to the player, and applies them. This is
  // repeated whenever the game returns from the background.
  void ListenForResources();
  void ResourcesLoaded();
  bool AreControllersUpdated() const;
  // Waits a few seconds for the remote configuration, before the game starts.
  Routine WaitForData();

  void WhenPaused(bool isPaused) override;

  // ---- Files ----

  // Downloads a file. If that fails, logs the error and resets bytes.
  static Routine DownloadFile(std::string url, std::optional<std::string>* bytes);

  // Read and write text files in the player's data folder. If a file is missing, LoadDataInPath returns an
  // empty string. If a file cannot be read, it also sets error.
  static std::string LoadDataInPath(const std::string& folder, const std::string& fileName,
                                    std::error_code& error);
  static bool SaveDataInPath(const std::string& folder, const std::string& fileName, const std::string& text);

 private:
  void RequestResources();

  bool listens = false;
  bool wasAway = false;
};

// Whether a name from an external source can safely be used as part of a path or URL.
bool IsPlainName(std::string_view name);

}  // namespace qv
