#pragma once

#include <optional>
#include <string>
#include <system_error>

#include "platform/object/Component.h"

namespace qv {

class BundlesController;
class PelmarResourcesController;

// The door to the content server. It knows under which address this version of the game finds its files, and
// runs the first stage of the start-up.
class ExternalDataController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<BundlesController> bundlesController;
  Ref<PelmarResourcesController> pelmarResourcesController;

  std::string url;  // such as ".../qvpb/1.2.0/Linux/Production/"
  bool externalDataReady = false;

  // Ends when the configuration, the levels index and the texts are in place, after ten seconds at most.
  // Level packs and bundles go on coming in the background.
  Routine InitComponent();
  void CompleteURL();

  // ---- Remote configuration ----

  // Asks the marketing service for this player's resources, now and whenever the game comes back from the
  // background, and has them applied.
  void ListenForResources();
  void ResourcesLoaded();
  bool AreControllersUpdated() const;
  // Gives them a moment to arrive before the game begins.
  Routine WaitForData();

  void WhenPaused(bool isPaused) override;

  // ---- Files ----

  // Leaves the bytes at this address, or nothing and a line in the log.
  static Routine DownloadFile(std::string url, std::optional<std::string>* bytes);

  // Texts in the player's folder. One that is missing is empty; so is one that the disk does not hand out at
  // this moment, and then there is an error.
  static std::string LoadDataInPath(const std::string& folder, const std::string& fileName,
                                    std::error_code& error);
  static bool SaveDataInPath(const std::string& folder, const std::string& fileName, const std::string& text);

 private:
  void AskForResources();

  bool listens = false;
  bool wasAway = false;
};

// A name from outside that is safe as one part of a path or an address.
bool IsPlainName(std::string_view name);

}  // namespace qv
