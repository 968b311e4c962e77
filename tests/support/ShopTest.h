/*
 * Starts the economy on top of the window fixture and waits until the app store is ready, so that
 * a test can begin with a purchase. The constructor prepares the global configuration before
 * StartGame loads the player's initial data, and the destructor resets it for the next test.
 * EnterShop and AwaitTop then run frames until a window is on top and ready.
 */
#pragma once

#include <gmock/gmock.h>

#include "app/PlayerSave.h"
#include "data/config/DataConf.h"
#include "economy/StartEconomy.h"
#include "economy/belongings/CurrencyController.h"
#include "economy/belongings/HealthController.h"
#include "economy/belongings/ItemController.h"
#include "economy/payments/PaymentsManager.h"
#include "economy/payments/PaymentsPopUpsManager.h"
#include "platform/content/Template.h"
#include "platform/storage/Preferences.h"
#include "support/WindowTest.h"

namespace qv {

// Test fixture for the game's own store, with a new player and an empty window.
class ShopTest : public WindowTest {
 protected:
  explicit ShopTest(std::string appStore = "Combo") : appStore(std::move(appStore)) {
    frameTime = 1 / 10.0f;
    DataConf::LoadBuiltIn()->UpdateConfiguration();
    DataConf::active.initial.softCoins = 500;
    StartGame();
  }
  ~ShopTest() override { DataConf::active = {}; }

  // The order matters: the payments manager is looked up after StartEconomy, and it gets its app
  // store template before InitComponent runs.
  void StartGame() {
    QVManager& root = *QVManager::Instance();
    Card().InitComponent();
    StartEconomy(root);
    Card().LoadInitialData();
    root.DeclareReady();
    root.paymentsManager = root.Object().Find<PaymentsManager>();
    Payments().appStoreTemplate = FindTemplate<IAppStoreManager>("templates/store/app_stores/" + appStore);
    Payments().InitComponent();
    Manager();
    StepUntil([] { return Payments().IsAppStoreReady(); });
    Step(3);
  }

  // Opens the shop without the notice that is shown on the first visit.
  void EnterShop() {
    // The preference has to be set before the shop is requested.
    Preferences::All().SetInt("PaymentsInAppShowed", 1);
    Payments().ShowMainStorePopUp();
    AwaitTop(WindowId::ShopPopup);
  }
  void AwaitTop(WindowId id) {
    // A window that does not appear within StepUntil's default 30 seconds fails the test.
    StepUntil([id] { return Top() == id && Manager().IsReady(); });
    Step();
  }

  static QVMemoryCard& Card() { return PlayerSave::Card(); }
  static PaymentsManager& Payments() { return *PaymentsManager::Current(); }
  static HealthController& Health() { return *QVManager::Instance()->healthController; }
  static int Gems() { return Card().currency.GetHardCoins(); }
  static int Discs() { return Card().currency.GetSoftCoins(); }
  // Returns the store's offers, which tests may change.
  static StoreDeviceConfig& Offers() {
    // Writes go to the global configuration, whose reset in the destructor keeps them out of other
    // tests.
    return const_cast<StoreDeviceConfig&>(DataConf::active.store.DeviceConfig());
  }
  Billing& AppStore() { return world.Get<Billing>(); }
  // Reads the receipts from the player's data folder, not from the running store.
  static std::vector<Billing::Receipt> Receipts() { return Billing::ReceiptsIn(Files::Data()).value(); }

  std::string appStore;
  Owner listener;
};

}  // namespace qv
