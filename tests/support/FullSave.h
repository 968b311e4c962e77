/*
 * Gives tests a save in which the records of a player's progress, items, missions, purchases and
 * tutorials are filled, so that they can check how a full card is stored and read. It changes the
 * card in memory only and leaves saving to the caller. Boots, wins and items are added to what the
 * card already holds.
 */
#pragma once

#include "save/QVMemoryCard.h"

namespace qv {

// Fills a loaded save as if the player had finished both planets, with an entry in every record.
inline void PlayEverything(QVMemoryCard& card) {
  using SaveGame::MAIN_TRACK;
  card.user.SetAge(30);
  card.user.SetCurrentMap("Vellumor");
  card.user.AddBoot();
  card.health.SetLives(3);
  // The time depends on the current clock, so cards filled at different moments are not identical.
  card.health.SetTimeToRefill(SaveGame::Now() + std::chrono::minutes(50));
  card.currency.SetSoftCoins(1200);
  card.currency.SetHardCoins(45);
  for (const std::string chapter : {"Drennos", "Vellumor"}) {
    for (int level = 0; level < 30; ++level) {
      card.user.AddWin();
      // The last two arguments vary with the level, 1 and 20000 for level 0, 2 and 20001 for level
      // 1, so that mixed-up levels would show.
      card.progression.AddOrUpdateProgression(chapter, MAIN_TRACK, level, 1 + level % 2, 20000 + level);
      card.analytics.SetLevelPlayingTier(chapter, MAIN_TRACK, level, 1);
      card.analytics.SetLevelWinTier(chapter, MAIN_TRACK, level, 1);
      card.analytics.SetExecutedStepTiming(chapter, MAIN_TRACK, level, 1);
      card.tutorials.SetExecutedTutorialItem(Format("{}_{}", chapter, level));
    }
    card.progression.StartTimeForAGate(chapter, MAIN_TRACK, 1);
    card.items.AddKey(chapter, 2);
    card.inbox.AddReward(chapter, {"Gems", 2, "Currency", chapter});
    for (const std::string character : {"Brozzel", "Drevvik", "Ysmerai"}) {
      // Joining both names gives six different ids, such as DrennosBrozzel.
      const std::string mission = chapter + character;
      card.missions.ActivateCharacterMissions(chapter, character);
      card.missions.SaveFinishedMissionLevel(chapter, character, 100);
      card.missions.SaveDialogueShown(chapter, character, mission);
      card.missions.SaveCharacterUnlockedInAlbum(chapter, character);
      card.missions.SaveCollectedMissionId(mission);
      card.missions.SaveProcessedActiveMissionId(mission);
      card.missions.SaveProcessedCompletedMissionId(mission);
      card.missions.SaveAnimatedButtonMissionId(mission, 0.1f);
      card.missions.AddTilesCollectedToMission(mission, {{17, 0, 4}});
    }
  }
  card.missions.AddMissionTileCollected("untouched");
  card.items.powerUps.AddPowerUp("Blaster");
  card.items.AddConsumible("ExtraMoves", 5);
  // The quotes, backslash, line break and Japanese letters must survive the escaping when the card
  // is written as JSON.
  card.analytics.SetFTUELevelButtonTimes("Pin \"7\" \\ ピン\n", 1, 2);
  card.analytics.SetFTUEPlayButtonTimes("Play", 1, 1);
  card.tutorials.SetExecutedTutorialGroup("first");
  card.store.SaveProductIdActive("gems_50");
  card.store.SaveOrderGranted("17-4");
  card.store.SaveBundleIdPurchased("starter");
  card.store.SavePromotionAsShown("spring");
}

}  // namespace qv
