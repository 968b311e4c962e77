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

// Initialises the controllers in the right order and stores references to them in QVManager. Implemented by a
// component of the root object.
class IStartUp {
 public:
  virtual ~IStartUp() = default;
  virtual Routine InitAsyncQVManager() = 0;
};

// The root object of the running game. It holds references to all controllers that live for the whole run,
// reports when they are ready, and saves the game. The controllers are only forward-declared here, so include
// their headers to use them.
class QVManager : public PersistentSingleton<QVManager>, public GameNames {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenEnabled() override;

  // Returns the instance, or null if a level or window runs without one. Unlike Instance, this function never
  // creates one.
  static QVManager* Current() { return IsInstanceValid() ? Instance() : nullptr; }

  // Returns the game's version, such as "1.2.0".
  static std::string Version();

  // ---- Start-up ----

  // Starts the initialisation, unless it has already been started. If the disk is too full to save the game,
  // shows a message instead.
  void InitQVManager();

  // Whether the initialisation has finished. Never changes back to false.
  static bool IsReady() { return static_cast<bool>(ready); }
  inline static Event<> OnQVManagerReady;

  // Calls a function once QVManager is ready, or immediately if it already is. Creates QVManager if there is
  // none. The controllers in a scene use this function to wait for it.
  static void WhenReady(Owner* listener, std::function<void()> begin);

  // Checks every frame whether the content is available. Once it is, calls DeclareReady.
  Routine CheckReady();
  // Marks the game as ready. Tests that only initialise what they need can call this directly.
  void DeclareReady();

  // ---- Saving ----

  // Saves the game. In the splash and home scenes, does nothing unless force is set. The callback receives
  // true if the cloud copy has been updated.
  void SaveGame(bool force = false, std::function<void(bool)> onSaveGame = {});

  // Hooks for CloudManager, which updates the cloud copy after each save. OnSaveHandlerGiven passes on
  // SaveGame's callback, which is called after the next upload. cloudId returns the id of this installation,
  // which is stored in each save.
  Event<const std::function<void(bool)>&> OnSaveHandlerGiven;
  std::function<std::optional<std::string>()> cloudId;

  // ---- Data ----

  // The configuration and the levels index may be replaced while the game is running, so don't keep
  // references to them.
  static DataConf& Configuration();
  static const Json& GameLevels();
  static const ColorsAsset& ColorTypes();
  static const TileTypeAsset& TileTypes();

  // Makes the game's clock follow the device's clock, unless the configuration enables the protection against
  // clock changes.
  void CheckTimeAntiCheating();

  static std::string DecompilePath(const std::string& path, const std::string& key, const std::string& type) {
    return path + key + type;
  }

  // ---- Images ----

  // Creates the atlas loader, which contains the built-in sprites.
  void LoadAtlas();
  // Loads the sprites of the player's current planet into the atlas loader. Uses the built-in ones if the
  // planet's bundle is missing.
  void UpdateAtlas();
  // Selects the image for the loading screen: that of the current planet, or the generic one if there is none
  // or forceGeneric is set.
  void UpdateLoadingImageBackgroud(bool forceGeneric);

  Ref<AtlasLoader> atlasLoader;
  const Sprite* loadingSprite = nullptr;
  std::string currentLoadingSpriteName;
  std::string currentBundleLoadingSprite;
  std::string currentBundleCustomAtlas;  // empty if the planet's bundle is missing

  // ---- Controllers ----

  // externalDataController and memoryCard are part of QVManager's template. The other controllers are null
  // until the start-up sets them.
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
