#pragma once

#include "levelflow/ILevelServices.h"
#include "platform/object/Component.h"

namespace qv {

// Implements ILevelServices for the running game: levels cost lives, and their results and rewards are stored
// in the player's save. Attached to the application's root.
class PlayerLevelServices : public Component, public ILevelServices {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenDestroyed() override;

  bool IsReady() const override;
  void MakeReady() override;
  bool IsLoadingScreenShown() const override;

  void ConsumeLife() override;
  void RecoverLife() override;

  std::optional<LevelResult> ResultOf(const std::string& chapter, int level) const override;
  void RecordResult(const std::string& chapter, int level, LevelResult result) override;
  void AddWin() override;
  void UnlockChapter(const std::string& chapter) override;
  std::optional<MissionTiles> MissionTilesGained() const override;
  std::optional<MissionTiles> MissionTilesAtStake() const override { return MissionTilesGained(); }
  void SendRewardToInbox(const Reward& reward) override;
  void SaveGame() override;
};

}  // namespace qv
