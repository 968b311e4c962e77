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

// Where so many frames stand, and what they look like.
struct CollectTypeConfig {
  static void Describe(ClassDescription& is);

  int goalNum = 0;
  Ref<GoalFrame> goalFramePrefab;
  std::vector<Ref<SceneObject>> goalFrameAnchors;  // all below one parent, which is shown for them
};

// The part of the level's interface that shows the board's goals: it gives a frame to each that asks for one.
// A board with more of them than any layout has room for shows none.
class GoalArea : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Chooses the layout, before these goals ask for their frames.
  void MakeRoomFor(const std::vector<AbstractWinCondition*>& goals);
  // A score to be reached does not ask.
  void AddScoreGoals(const std::vector<AbstractWinCondition*>& goals);
  void ClearGoalFrames();

  // Tiles fly like this to all frames that are made from now on.
  void OverrideSpecificTileToUI(const TravelToUISpeeds& speeds) { specificTileToUIOverride = speeds; }
  // What holds the anchors of the chosen layout; null without one.
  SceneObject* GetAppliedGoalFrameParent() const;
  // From the left.
  const std::vector<Ref<GoalFrame>>& Frames() const { return frames; }

  std::vector<CollectTypeConfig> collectTypesConfig;
  Ref<SequenceWinCondUI> SequenceUIPanelPrefab;
  Ref<VersusGoalFrameUI> VersusUIPanel;  // inactive until a board has a rival

 private:
  void HandleOnCreateAndInitializeGoalInfo(AbstractWinCondition& goal, const std::string& text,
                                           bool usesSendSpecific, const DestroyTilesPair* pair);
  void AddSteps(WinCollectTilesSequential& goal);
  GoalFrame* CreateAndInitializeGoalFrame(AbstractWinCondition& goal, const Sprite* picture,
                                          const std::string& text, bool usesSendSpecific,
                                          const DestroyTilesPair* pair);
  void ConfigureGoalFrame(SceneObject& frame);

  const CollectTypeConfig* layout = nullptr;
  std::vector<Ref<SceneObject>> goalFrames;  // all that stands on an anchor
  std::vector<Ref<GoalFrame>> frames;
  std::optional<TravelToUISpeeds> specificTileToUIOverride;
};

}  // namespace qv
