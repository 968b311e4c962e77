#include <gtest/gtest.h>

#include "data/config/DataConf.h"
#include "data/levels/LevelDataController.h"
#include "platform/object/World.h"
#include "startup/RegisterGame.h"
#include "support/Damager.h"

namespace qv {

namespace {

// Calls everything that calculates with values of the configuration.
void AskConfiguration(const DataConf& conf) {
  conf.settings.GetCostPerMinute(100000);
  conf.settings.GetIconFromKeyAndQuantity("Gems", 5);
  for (const std::string& chapter : conf.progression.GetChapters()) {
    conf.progression.GetNodeNumberToStart(chapter);
    if (conf.progression.GetNodeCount(chapter) > 0) conf.progression.GetNodePosition(chapter, 999);
    for (const std::string& character : conf.missionConf.GetCharacterNamesForChapter(chapter))
      for (const Mission* mission : conf.missionConf.GetAllCharacterMissions(character, chapter))
        conf.missionConf.GetMissionOrderId(mission->id);
  }
  for (const PaymentPopUpConfig& popup : conf.store.DeviceConfig().virtualPopUpsConfig)
    conf.store.DeviceConfig().GetVirtualPaymentsConfigFromPopUp(popup.popUpId);
  for (const PelmarPromotion& promotion : conf.pelmarPromotions)
    for (const StoreDeviceConfig& device : promotion.devicesConfig) conf.store.ApplyConfig(device);
}

}  // namespace

// The configuration can also come from the network, whole or value by value. Whatever is wrong with it, the
// levels must stay readable. The test only has to reach its end.
TEST(DamagedConfiguration, DoesNotCrashGame) {
  RegisterGame();
  World world(1);
  const std::string own = DataConf::LoadBuiltIn()->Write();
  const Json names = Json::parse(own).flatten();
  const Json levels = LevelDataController::GetChaptersObject();
  RepeatWithDamager([&](Damager& damager, std::size_t round) {
    const auto damaged = DataConf::Read(damager.Damage(own), "a damaged text");
    if (!damaged) return;
    damaged->UpdateConfiguration();
    std::string path = std::next(names.begin(), static_cast<std::ptrdiff_t>(round % names.size())).key();
    std::replace(path.begin(), path.end(), '/', '.');
    DataConf::active.UpdateValues({{path.substr(1), EXTREME_VALUES[round % EXTREME_VALUES.size()]}});
    AskConfiguration(DataConf::active);
    LevelDataController::GetChapterList(levels);
  });
  DataConf::active = {};
}

}  // namespace qv
