#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/object/Component.h"
#include "platform/services/RemoteResources.h"

namespace qv {

struct PelmarPromotion;

// The remote configuration. Applies the resources that the marketing service has assigned to the player. They
// can change single values, replace whole sections or start a sale. The result is stored in the player's data
// folder for the next start.
class PelmarResourcesController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent(std::string contentRoot) { url = std::move(contentRoot); }

  // If an update is already running, another one is started after it.
  Routine UpdatePelmarData();

  bool isDownloading = false;
  bool wasPelmarUpdated = false;  // whether an update has finished in this run

  // Raised with all current sales. They are also stored in the configuration.
  inline static Event<const std::vector<PelmarPromotion>&> OnPromotionsLoaded;

 private:
  using UserResource = RemoteResources::UserResource;

  Routine Update();
  Routine LoadJsonResources(UserResource resource);
  Routine LoadFtueResources(UserResource resource);
  Routine LoadPromotionsResources(std::vector<UserResource> resources);
  Routine LoadPromotion(UserResource resource, std::vector<PelmarPromotion>* promotions);
  Routine Download(const char* folder, std::string uid, std::string file, std::optional<std::string>* bytes);

  std::string url;
  bool isDue = false;
};

}  // namespace qv
