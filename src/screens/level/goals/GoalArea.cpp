/*
 * Fills the goal area with one frame for each thing the player has to reach. MakeRoomFor picks the
 * layout that fits the number of frames, and must run before the goals announce themselves,
 * because most frames are skipped without a layout. Each announcement then arrives at
 * HandleOnCreateAndInitializeGoalInfo, which chooses the kind of display. New frames take the
 * anchors of the layout in order, with the size of goalFrames as the next free place.
 * ClearGoalFrames empties the area and so starts again at the first anchor.
 */
#include "screens/level/goals/GoalArea.h"

#include <algorithm>

#include "core/collections/ListExtensions.h"
#include "levelflow/counters/SendSpecificTileToUI.h"
#include "levelflow/goals/BoardGoals.h"
#include "levelflow/goals/SequenceWinCondition.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/goals/WinScore.h"
#include "levelflow/score/ScoreSystem.h"
#include "levelflow/versus/QVBattleModeWinCondition.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/InterfaceRect.h"
#include "screens/level/goals/GoalFrame.h"
#include "screens/level/goals/GoalUIItem.h"
#include "screens/level/goals/SequenceWinCondUI.h"
#include "screens/level/goals/VersusGoalFrameUI.h"

namespace qv {

// goalNum is the number of frames that a layout is meant for, and MakeRoomFor looks it up by that
// number.
void CollectTypeConfig::Describe(ClassDescription& is) {
  is.Field("goalNum", &CollectTypeConfig::goalNum);
  is.Field("goalFramePrefab", &CollectTypeConfig::goalFramePrefab);
  is.Field("goalFrameAnchors", &CollectTypeConfig::goalFrameAnchors);
}

void GoalArea::Describe(ClassDescription& is) {
  is.Named("GoalArea");
  is.Field("collectTypesConfig", &GoalArea::collectTypesConfig);
  is.Field("SequenceUIPanelPrefab", &GoalArea::SequenceUIPanelPrefab);
  is.Field("VersusUIPanel", &GoalArea::VersusUIPanel);
}

void GoalArea::WhenCreated() {
  AbstractWinCondition::OnCreateAndInitializeGoalInfo.Subscribe(
      this, &GoalArea::HandleOnCreateAndInitializeGoalInfo);
}

// ---- The layout ----

void GoalArea::MakeRoomFor(const std::vector<AbstractWinCondition*>& goals) {
  // A goal of tiles needs a frame for each entry in destroyTiles, any other goal needs one. A goal
  // with 3 kinds of tiles and a score goal make 4.
  int count = 0;
  for (const AbstractWinCondition* goal : goals) {
    const auto* ofTiles = dynamic_cast<const TilesGoal*>(goal);
    count += ofTiles ? static_cast<int>(ofTiles->destroyTiles.size()) : 1;
  }
  // The old anchors must go off before layout changes, because GetAppliedGoalFrameParent reads
  // layout. If the same layout is picked again, its anchors are simply switched back on.
  if (SceneObject* before = GetAppliedGoalFrameParent()) before->SetActive(false);
  layout = FirstWith(collectTypesConfig, &CollectTypeConfig::goalNum, count);
  if (SceneObject* anchors = GetAppliedGoalFrameParent()) anchors->SetActive(true);
}

// Takes the parent of the first anchor for the whole layout, so the anchors of one layout should
// share a parent. Null without a layout or anchors.
SceneObject* GoalArea::GetAppliedGoalFrameParent() const {
  return layout && !layout->goalFrameAnchors.empty() ? layout->goalFrameAnchors.front()->Parent() : nullptr;
}

void GoalArea::ConfigureGoalFrame(SceneObject& frame) {
  // With 1 frame in place, the next goes to anchor 1, the second one. Once the anchors are used
  // up, a frame stays directly under this object, but it is still listed so that ClearGoalFrames
  // destroys it. Callers must have checked layout.
  if (goalFrames.size() < layout->goalFrameAnchors.size()) {
    frame.SetParent(layout->goalFrameAnchors[goalFrames.size()].Get(), false);
    frame.MakeRect().Fill();
  }
  goalFrames.push_back(frame);
}

// goalFrames also holds the sequence panels, while frames holds only the GoalFrames, so both lists
// are emptied together. The versus panel is part of the content and is hidden, not destroyed. The
// layout stays.
void GoalArea::ClearGoalFrames() {
  for (const Ref<SceneObject>& frame : goalFrames)
    if (frame) frame->Destroy();
  goalFrames.clear();
  frames.clear();
  VersusUIPanel->Object().SetActive(false);
}

// ---- The frames ----

void GoalArea::HandleOnCreateAndInitializeGoalInfo(AbstractWinCondition& goal, const std::string& text,
                                                   bool usesSendSpecific, const DestroyTilesPair* pair) {
  // A duel has its own panel and needs no layout, so it comes before the check of layout. The
  // steps do too, because AddSteps has work to do even without one.
  if (const auto* duel = dynamic_cast<const QVBattleModeWinCondition*>(&goal)) {
    VersusUIPanel->Object().SetActive(true);
    return VersusUIPanel->InitComponent({duel->player01Key, duel->player02Key},
                                        duel->GetCurrentTilesToReach());
  }
  if (auto* steps = dynamic_cast<WinCollectTilesSequential*>(&goal)) return AddSteps(*steps);
  if (!layout) return;
  if (const auto* matches = dynamic_cast<const SequenceWinCondition*>(&goal)) {
    SequenceWinCondUI& panel = GetWorld().Instantiate(*SequenceUIPanelPrefab, &Object());
    ConfigureGoalFrame(panel.Object());
    return panel.InitComponent(*matches);
  }
  // A goal with several kinds of tiles can announce itself once for each. The frames it already
  // has give the index of the picture: 0 for the first, 1 for the second. Count before the new
  // frame is added, or the index is one too high.
  const auto built =
      std::ranges::count(frames, &goal, [](const auto& frame) { return frame->WinCondition(); });
  GoalFrame* frame = CreateAndInitializeGoalFrame(goal, goal.GetThumbnail(static_cast<int>(built)), text,
                                                  usesSendSpecific, pair);
  const auto* symbols = dynamic_cast<const WinFindSymbols*>(&goal);
  if (frame && symbols) symbols->SetGoalFrame(frame->image->Object());
}

// Adds one frame for each step of the goal. Only the first one shows its count. The others show "?" until it
// is their turn.
void GoalArea::AddSteps(WinCollectTilesSequential& goal) {
  if (!layout) goal.waitUntilExternal = false;  // there is no frame that could start the next step
  GoalFrame* before = nullptr;
  for (int index = 0; const DestroyTilesPair& step : goal.destroyTiles) {
    GoalFrame* frame = CreateAndInitializeGoalFrame(goal, goal.GetThumbnail(index++),
                                                    before ? "?" : ToText(step.Pending()), true, &step);
    // Each step waits for the one before it, so with three steps the second waits for the first
    // and the third for the second.
    if (frame && before) frame->WaitFor(*before);
    before = frame;
  }
}

// Goals of other kinds in the list are passed over. The frame shows the formatted target score and
// has no pair, as no tiles are counted.
void GoalArea::AddScoreGoals(const std::vector<AbstractWinCondition*>& goals) {
  for (AbstractWinCondition* goal : goals)
    if (const auto* score = dynamic_cast<const WinScore*>(goal))
      CreateAndInitializeGoalFrame(*goal, FindPictureOf(SCORE_GOAL_PICTURE),
                                   ScoreSystem::FormatScore(score->targetScore), false, nullptr);
}

GoalFrame* GoalArea::CreateAndInitializeGoalFrame(AbstractWinCondition& goal, const Sprite* picture,
                                                  const std::string& text, bool usesSendSpecific,
                                                  const DestroyTilesPair* pair) {
  // Callers must expect null, when there is no layout or the layout has no prefab for frames.
  if (!layout || !layout->goalFramePrefab) return nullptr;
  GoalFrame& frame = GetWorld().Instantiate(*layout->goalFramePrefab, &Object());
  if (specificTileToUIOverride)
    std::ranges::fill(frame.sendSpecificTileToUI->animBulkDurations, *specificTileToUIOverride);
  // Read before ConfigureGoalFrame adds the frame, so the first frame gets 0. Sequence panels
  // count too, since they take up anchors as well.
  const int order = static_cast<int>(goalFrames.size());
  ConfigureGoalFrame(frame.Object());
  frames.push_back(frame);
  frame.InitComponent(goal, picture, text, usesSendSpecific, pair, order);
  return &frame;
}

}  // namespace qv
