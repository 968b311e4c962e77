/*
 * Connects a level to the running game. While the component exists, it registers itself as the
 * current ILevelServices, forwards the game's startup events to the level, and passes calls on to
 * the managers and the player's save card. Saving is a separate step: the functions that change
 * the card don't call SaveGame themselves.
 */
#include "levelflow/PlayerLevelServices.h"

#include "app/PlayerSave.h"
#include "app/scenes/LoadingScreen.h"
#include "economy/belongings/HealthController.h"
#include "economy/rewards/RewardController.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/missions/MissionSpawnerController.h"
#include "platform/describe/Describe.h"

namespace qv {

void PlayerLevelServices::Describe(ClassDescription& is) { is.Named("PlayerLevelServices"); }

void PlayerLevelServices::WhenCreated() {
  current = this;
  // Levels listen to the events of ILevelServices, so the game's own events are raised again
  // there.
  QVManager::OnQVManagerReady.Subscribe(this, [] { OnReady(); });
  LoadingScreen::OnEndedLoadingScreen.Subscribe(this, [] { OnLoadingScreenEnded(); });
  Match3Logic::OnLevelPreLoaded.Subscribe(this, MissionSpawnerController::SetUpForChosenLevel);
}

void PlayerLevelServices::WhenDestroyed() {
  // If another instance has registered since, it stays current.
  if (current == this) current = nullptr;
}

bool PlayerLevelServices::IsReady() const { return QVManager::IsReady(); }
void PlayerLevelServices::MakeReady() { QVManager::Instance()->InitQVManager(); }
bool PlayerLevelServices::IsLoadingScreenShown() const { return LoadingScreen::isInstanced(); }

void PlayerLevelServices::ConsumeLife() { QVManager::Instance()->healthController->ConsumeLife(); }
void PlayerLevelServices::RecoverLife() { QVManager::Instance()->healthController->RecoverLife(); }

auto PlayerLevelServices::ResultOf(const std::string& chapter, int level) const
    -> std::optional<LevelResult> {
  // Results are read from and written to the same main track, so RecordResult and ResultOf agree
  // on the level. A level without an entry gives nullopt, which differs from a result with 0
  // stars.
  const auto* saved = PlayerSave::Card().progression.GetLevelInfo(chapter, SaveGame::MAIN_TRACK, level);
  return saved ? std::optional(LevelResult{saved->stars, saved->score}) : std::nullopt;
}

void PlayerLevelServices::RecordResult(const std::string& chapter, int level, LevelResult result) {
  PlayerSave::Card().progression.AddOrUpdateProgression(chapter, SaveGame::MAIN_TRACK, level, result.stars,
                                                        result.score);
}

void PlayerLevelServices::AddWin() { PlayerSave::Card().user.AddWin(); }

void PlayerLevelServices::UnlockChapter(const std::string& chapter) {
  // The last argument is the new lock state, so false unlocks the planet.
  PlayerSave::Card().progression.LockProgression(chapter, SaveGame::MAIN_TRACK, false);
}

auto PlayerLevelServices::MissionTilesGained() const -> std::optional<MissionTiles> {
  const MissionsManager* missions = MissionsManager::Current();
  // Without a manager, the mission is null as well, so the next line returns before it uses the
  // manager.
  const CollectMissionRecord mission = missions ? missions->GetCurrentCollectMission() : nullptr;
  if (!mission || missions->GetCurrentCollectedTilesNotSaved() == 0) return std::nullopt;
  // The first tile type provides the icon for the whole count, so the mission must list at least
  // one type.
  return MissionTiles{mission->tileTypesToCollect.front().icon, missions->GetCurrentCollectedTilesNotSaved()};
}

void PlayerLevelServices::SendRewardToInbox(const Reward& reward) {
  // The reward is copied because its planet is overwritten with the player's current one, whatever
  // the caller had entered.
  Reward earned = reward;
  earned.chapterName = PlayerSave::Card().user.GetCurrentMap();
  QVManager::Instance()->rewardController->SendRewardToInbox(earned, earned.chapterName);
}

void PlayerLevelServices::SaveGame() { PlayerSave::Save(); }

}  // namespace qv
