#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/object/Component.h"
#include "platform/services/RemoteResources.h"

namespace qv {

struct PelmarPromotion;

// The remote configuration: turns what the marketing service has for this player into changes of the running
// game, from one value to a whole section or a sale, and writes the result to the player's folder, so that
// the next start begins from it.
class PelmarResourcesController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent(std::string contentRoot) { url = std::move(contentRoot); }

  // Asked for while it runs, it runs once more afterwards.
  Routine UpdatePelmarData();

  bool isDownloading = false;
  bool wasPelmarUpdated = false;  // at least once in this run

  // All sales that are on now; the configuration has the same list.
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
