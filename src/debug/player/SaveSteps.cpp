/*
 * Compares counts from the player's save with numbers given in a script. SAVED_COUNTS maps a word
 * to a function that reads the current count. ReadSaved turns the script's words into pairs of
 * function and expected number, and the attempt it returns calls these functions anew whenever it
 * runs. DescribeSavedCounts prints the same table as a report, with the count before the word, as
 * the step expects it.
 */
#include "debug/player/SaveSteps.h"

#include "app/PlayerSave.h"
#include "data/BlackBoard.h"
#include "economy/belongings/CurrencyController.h"
#include "economy/belongings/HealthController.h"
#include "platform/program/PlayerSteps.h"

namespace qv {

namespace {

int StarsOfChosenLevel() {
  const BlackBoard& chosen = *BlackBoard::Instance();
  // Levels are numbered from 1 on the blackboard but looked up from 0, so level 5 is looked up as
  // 4.
  const auto* result = PlayerSave::Card().progression.GetLevelInfo(chosen.chapterName, SaveGame::MAIN_TRACK,
                                                                   chosen.levelNumber - 1);
  return result ? result->stars : 0;
}

// The farthest level is counted from 0, so a farthest level of 4 means that 5 levels are won.
int LevelsWonOnFirstPlanet() {
  return PlayerSave::Card().progression.FarthestLevelFinished(SaveGame::FIRST_PLANET, SaveGame::MAIN_TRACK) +
         1;
}

int RewardsInInbox() {
  const auto* waiting =
      PlayerSave::Card().inbox.GetRewardsFromLocation(PlayerSave::Card().user.GetCurrentMap());
  return waiting ? static_cast<int>(waiting->size()) : 0;
}

const std::map<std::string, int (*)()> SAVED_COUNTS{
    {"lives", [] { return QVManager::Instance()->healthController->GetLivesLeft(); }},
    {"gems", [] { return QVManager::Instance()->currencyController->HardCoins(); }},
    {"discs", [] { return QVManager::Instance()->currencyController->SoftCoins(); }},
    {"tier", [] { return static_cast<int>(BlackBoard::Instance()->difficulty) + 1; }},
    {"stars", StarsOfChosenLevel},
    {"levels", LevelsWonOnFirstPlanet},
    {"rewards", RewardsInInbox}};

PlayerSteps::Attempt ReadSaved(std::istream& words) {
  std::vector<std::pair<int (*)(), int>> expected;
  int count = 0;
  // "3 lives 20 gems" gives two pairs. An unknown word, or no pair at all, makes the line invalid,
  // which is reported by returning nullptr.
  for (std::string thing; words >> count >> thing;) {
    if (!SAVED_COUNTS.contains(thing)) return nullptr;
    expected.emplace_back(SAVED_COUNTS.at(thing), count);
  }
  if (expected.empty()) return nullptr;
  return [expected](TouchScript&) {
    // The save must be loaded before the functions may read it. The counts must match in the same
    // attempt.
    return PlayerSave::IsLoaded() &&
           std::ranges::all_of(expected, [](const auto& each) { return each.first() == each.second; });
  };
}

std::string DescribeSavedCounts() {
  std::string text;
  if (PlayerSave::IsLoaded())
    for (const auto& [thing, count] : SAVED_COUNTS) text += Format("{} {} ", count(), thing);
  return text;
}

}  // namespace

void RegisterSaveSteps() {
  PlayerSteps::All().Add("saved", ReadSaved);
  PlayerSteps::All().reports["The save contains"] = DescribeSavedCounts;
}

}  // namespace qv
