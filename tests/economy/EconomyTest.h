#pragma once

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "app/PlayerSave.h"
#include "data/config/DataConf.h"
#include "economy/StartEconomy.h"
#include "economy/belongings/CurrencyController.h"
#include "economy/belongings/HealthController.h"
#include "economy/belongings/ItemController.h"
#include "economy/promotions/PromotionsController.h"
#include "economy/rewards/RewardController.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "startup/RegisterGame.h"
#include "support/TestWorld.h"

namespace qv {

using namespace std::chrono_literals;

// The fixture of tests for the rules of the economy, without windows. A new player starts with the game's own
// configuration, but with three Blasters and 500 discs.
class EconomyTest : public TestWorld {
 protected:
  EconomyTest() {
    RegisterGame();
    DataConf::LoadBuiltIn()->UpdateConfiguration();
    DataConf::active.initial.powerUps = {{"Blaster", 3}};
    DataConf::active.initial.softCoins = 500;
    StartGame();
  }
  ~EconomyTest() override { DataConf::active = {}; }

  void StartGame() {
    Card().InitComponent();
    StartEconomy(Root());
    Card().LoadInitialData();
    Root().DeclareReady();
  }

  // Closes the game, and starts it again after this time.
  void RestartAfter(UtcTime::duration time) {
    Restart();
    Pass(time);
    StartGame();
  }
  void Pass(UtcTime::duration time) { world.Get<Calendar>().SimulateTime(SaveGame::Now() + time); }

  static QVManager& Root() { return *QVManager::Instance(); }
  static QVMemoryCard& Card() { return PlayerSave::Card(); }
  static CurrencyController& Currencies() { return *Root().currencyController; }
  static HealthController& Health() { return *Root().healthController; }
  static ItemController& Items() { return *Root().itemController; }
  static RewardController& Rewards() { return *Root().rewardController; }
  static PromotionsController& Promotions() { return *Root().promotionsController; }
  static VirtualPaymentsManager& Shop() { return VirtualPaymentsManager::Current(); }
  static Json OnDisk() { return Json::parse(*Files::Data().Read("Json/SaveGame.json")); }

  // Counts how often an event is raised from now on.
  template <class... Args>
  const int& Count(Event<Args...>& event) {
    int& count = counts.emplace_back();
    event.Subscribe(&listener, [&count](Args...) { ++count; });
    return count;
  }

  std::deque<int> counts;
  Owner listener;
};

}  // namespace qv
