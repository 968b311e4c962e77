#pragma once

#include <optional>
#include <vector>

#include "levelflow/LevelRecords.h"

namespace qv {

class GoalFrame;
class SequenceWinCondUI;
class Sprite;
class VersusGoalFrameUI;
class WinCollectTilesSequential;
struct DestroyTilesPair;

// The layout for a certain number of goal frames.
struct CollectTypeConfig {
  static void Describe(ClassDescription& is);

  int goalNum = 0;
  Ref<GoalFrame> goalFramePrefab;
  // The anchors have the same parent, which is only active while this layout is used.
  std::vector<Ref<SceneObject>> goalFrameAnchors;
};

// The part of the level's interface that shows the board's goals, with one frame for each goal. If there is
// no layout for the number of goals, none are shown.
class GoalArea : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Selects the layout. Must be called before these goals request their frames.
  void MakeRoomFor(const std::vector<AbstractWinCondition*>& goals);
  // Adds frames for the score goals, which don't request one themselves.
  void AddScoreGoals(const std::vector<AbstractWinCondition*>& goals);
  void ClearGoalFrames();

  // Sets the speeds at which tiles fly to frames that are created from now on.
  void OverrideSpecificTileToUI(const TravelToUISpeeds& speeds) { specificTileToUIOverride = speeds; }
  // Returns the parent of the current layout's anchors, or null if there is no layout.
  SceneObject* GetAppliedGoalFrameParent() const;
  // Returns the frames from left to right.
  const std::vector<Ref<GoalFrame>>& Frames() const { return frames; }

  std::vector<CollectTypeConfig> collectTypesConfig;
  Ref<SequenceWinCondUI> SequenceUIPanelPrefab;
  Ref<VersusGoalFrameUI> VersusUIPanel;  // only active on boards with a rival

 private:
  void HandleOnCreateAndInitializeGoalInfo(AbstractWinCondition& goal, const std::string& text,
                                           bool usesSendSpecific, const DestroyTilesPair* pair);
  void AddSteps(WinCollectTilesSequential& goal);
  GoalFrame* CreateAndInitializeGoalFrame(AbstractWinCondition& goal, const Sprite* picture,
                                          const std::string& text, bool usesSendSpecific,
                                          const DestroyTilesPair* pair);
  void ConfigureGoalFrame(SceneObject& frame);

  const CollectTypeConfig* layout = nullptr;
  std::vector<Ref<SceneObject>> goalFrames;  // everything that has been placed on an anchor
  std::vector<Ref<GoalFrame>> frames;
  std::optional<TravelToUISpeeds> specificTileToUIOverride;
};

}  // namespace qv
