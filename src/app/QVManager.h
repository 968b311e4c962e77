#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/GameNames.h"
#include "core/Singleton.h"
#include "platform/describe/Json.h"

namespace qv {

class AchievementController;
class AnalyticsWrapperController;
class AtlasLoader;
class CloudManager;
class ColorsAsset;
class CurrencyController;
class DataConf;
class EventsController;
class ExternalDataController;
class FTUEController;
class GatesController;
class HealthController;
class ItemController;
class LocalNotificationsManager;
class M7VZAudiosManager;
class MissionsManager;
class PaymentsManager;
class PromotionsController;
class QVMemoryCard;
class RewardController;
class SceneManager;
class Sprite;
class TileTypeAsset;
class TipsController;
class TutorialsItemsGenerator;
class TutorialsManager;

// Brings the controllers up in their order and pins them on the board. A component of the root's object.
class IStartUp {
 public:
  virtual ~IStartUp() = default;
  virtual Routine InitAsyncQVManager() = 0;
};

// The root of the running game, and its notice board: it says where the controllers that live for the whole
// run are, whether they are ready, and it saves. It knows them only by name; whoever uses one includes its
// header.
class QVManager : public PersistentSingleton<QVManager>, public GameNames {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenEnabled() override;

  // The root, or null where a level or a window stands by itself. Unlike Instance it never makes one.
  static QVManager* Current() { return IsInstanceValid() ? Instance() : nullptr; }

  // The game's version, such as "1.2.0".
  static std::string Version();

  // ---- Getting ready ----

  // Begins the start-up, once; not while the disk is too full for a save, which the player is told.
  void InitQVManager();

  // Once true it stays so.
  static bool IsReady() { return static_cast<bool>(ready); }
  inline static Event<> OnQVManagerReady;

  // How the controller of a scene begins: now if the root is ready, and else when it is. Makes the root if
  // there is none.
  static void WhenReady(Owner* listener, std::function<void()> begin);

  // Looks once a frame until the content is in place, and then declares the game ready.
  Routine CheckReady();
  // For tests that bring up only what they need.
  void DeclareReady();

  // ---- Saving ----

  // Writes the save; in the splash and home scenes only if forced. The handler hears how the cloud took it.
  void SaveGame(bool force = false, std::function<void(bool)> onSaveGame = {});

  // For the cloud copy, which is due whenever the memory card has saved: who wants to hear of its next
  // upload, and under which name the player is known there.
  Event<const std::function<void(bool)>&> OnSaveHandlerGiven;
  std::function<std::optional<std::string>()> cloudId;

  // ---- Data ----

  // Either may be replaced while the game runs: ask whenever it is needed.
  static DataConf& Configuration();
  static const Json& GameLevels();
  static const ColorsAsset& ColorTypes();
  static const TileTypeAsset& TileTypes();

  // Lets the game's clock follow the device's if the configuration trusts the player.
  void CheckTimeAntiCheating();

  static std::string DecompilePath(const std::string& path, const std::string& key, const std::string& type) {
    return path + key + type;
  }

  // ---- Pictures ----

  // Makes the atlas loader, with the sprites that come with the game.
  void LoadAtlas();
  // Gives it those of the chapter that the player is in.
  void UpdateAtlas();
  // Makes that chapter's picture the loading screen's, or the one that fits all.
  void UpdateLoadingImageBackgroud(bool forceGeneric);

  Ref<AtlasLoader> atlasLoader;
  const Sprite* loadingSprite = nullptr;
  std::string currentLoadingSpriteName;
  std::string currentBundleLoadingSprite;
  std::string currentBundleCustomAtlas;  // empty while a chapter's bundle is missing

  // ---- The controllers ----

  // These stand on the root from the beginning; each of the others is null until the start-up has pinned it.
  Ref<ExternalDataController> externalDataController;
  Ref<QVMemoryCard> memoryCard;

  Ref<CloudManager> cloudManager;
  Ref<M7VZAudiosManager> m7VZAudiosManager;
  Ref<RewardController> rewardController;
  Ref<ItemController> itemController;
  Ref<HealthController> healthController;
  Ref<CurrencyController> currencyController;
  Ref<TutorialsManager> tutorialsManager;
  Ref<TipsController> tipsController;
  Ref<TutorialsItemsGenerator> tutorialsItemsGenerator;
  Ref<GatesController> gatesController;
  Ref<PromotionsController> promotionsController;
  Ref<EventsController> eventsController;
  Ref<AnalyticsWrapperController> analyticsController;
  Ref<PaymentsManager> paymentsManager;
  Ref<qv::FTUEController> FTUEController;
  Ref<MissionsManager> missionsManager;
  Ref<SceneManager> sceneManager;
  Ref<AchievementController> achievementController;
  Ref<LocalNotificationsManager> localNotificationsManager;

 private:
  bool IsSystemReady() const;

  static inline Ref<QVManager> ready;
  bool isInitializating = false;
};

}  // namespace qv
