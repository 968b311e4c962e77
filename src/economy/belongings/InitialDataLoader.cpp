/*
 * Waits for the save card to request initial data, then fills it within one transaction. It works
 * through the controllers stored in the root, so StartEconomy must have stored them before the
 * request is raised.
 */
#include "economy/belongings/InitialDataLoader.h"

#include "app/PlayerSave.h"
#include "data/config/DataConf.h"
#include "economy/belongings/HealthController.h"
#include "economy/belongings/ItemController.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "platform/describe/Describe.h"

namespace qv {

void InitialDataLoader::Describe(ClassDescription& is) { is.Named("InitialDataLoader"); }

void InitialDataLoader::WhenCreated() {
  Object().Find<QVMemoryCard>()->OnInitialDataWanted.Subscribe(this, &InitialDataLoader::ReadInitialData);
}

void InitialDataLoader::ReadInitialData(bool isFirstRun) {
  constexpr int AGE_THAT_LETS_PLAY_BEGIN = 99;
  const QVManager& root = *QVManager::Instance();
  QVMemoryCard& card = PlayerSave::Card();
  // Calls below may save on their own. The transaction keeps a partly filled inventory out of the
  // save file.
  const Hold transaction = PlayerSave::BeginTransaction(this);

  // Doesn't save by itself; the save at the end of this method covers it.
  root.healthController->FullRefill();
  VirtualPaymentsManager::Current().GiftSoftCoins(DataConf::active.initial.softCoins);
  // The default end time of unlimited lives is yesterday. Clear it, or setting the clock back would activate
  // them.
  if (isFirstRun) card.health.SetTimeToEndOfInfiniteLives({});
  // NewPowerUp skips names that already exist, so a repeated request doesn't reset their amounts.
  for (const InitialPowerUp& powerUp : DataConf::active.initial.powerUps)
    root.itemController->NewPowerUp(powerUp.name, powerUp.initialAmmount);
  for (const std::string& chapter : DataConf::active.progression.GetFirstChapter()) {
    card.progression.AddProgression(chapter, SaveGame::MAIN_TRACK);
    card.progression.LockProgression(chapter, SaveGame::MAIN_TRACK, false);
  }
  card.user.SetAge(AGE_THAT_LETS_PLAY_BEGIN);
  PlayerSave::Save();
}

}  // namespace qv
