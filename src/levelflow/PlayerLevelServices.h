#pragma once

#include "levelflow/ILevelServices.h"
#include "platform/object/Component.h"

namespace qv {

// Stands on the application's root and makes levels count: it takes their lives, and keeps their results and
// rewards in the player's save.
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
