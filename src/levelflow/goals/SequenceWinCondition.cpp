/*
 * Checks destroyed matches against an ordered list of targets, one target at a time. A fitting
 * match advances the counter and sets a waiting flag, and the next stable board clears the flag
 * and announces the next target. The counter and the flag together determine the current target.
 * The list must be complete before the first win check, because an empty list counts as won.
 */
#include "levelflow/goals/SequenceWinCondition.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Match3BoardRenderer.h"
#include "engine/blockers/MetalGemBlockerTile.h"
#include "engine/flow/Match3Logic.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void TargetMatch::Describe(ClassDescription& is) {
  is.Field("color", &TargetMatch::color);
  is.Field("matchSize", &TargetMatch::matchSize);
}

void RandomColorTargetMatch::Describe(ClassDescription& is) {
  is.Field("matchSize", &RandomColorTargetMatch::matchSize);
  is.Field("repetitions", &RandomColorTargetMatch::repetitions);
}

void SequenceWinCondition::Describe(ClassDescription& is) {
  is.Extends<AbstractWinCondition>();
  is.Named("SequenceWinCondition");
  is.Field("_isRandomColorSequence", &SequenceWinCondition::isRandomColorSequence);
  is.Field("_randomColorsSequence", &SequenceWinCondition::randomColorsSequence);
  is.Field("_sequence", &SequenceWinCondition::sequence);
}

void SequenceWinCondition::InitComponent() {
  AbstractWinCondition::InitComponent();
  Match3Logic::OnDestroyMatch.Subscribe(&listening,
                                        [this](const auto& match) { HandleOnDestroyMatch(match); });
  Match3Logic::OnStableBoard.Subscribe(&listening, [this] { HandleOnStableBoard(); });
  // Has to come before CheckWin, which would otherwise find an empty sequence and see the goal as
  // met.
  if (isRandomColorSequence) InitializeRandomColorSequence();
  CheckWin();
}

const TargetMatch* SequenceWinCondition::GetCurrentTargetMatch() const {
  if (totalMatchsDone >= TotalMatchsToDo()) return nullptr;
  // While waiting, the counter is already one ahead, so the flag is subtracted as 1. After the
  // second match the count is 2 and this returns entry 1, the target just finished. Once the board
  // is stable, it returns entry 2.
  return &sequence[static_cast<std::size_t>(totalMatchsDone - isWaitingForNextSequence)];
}

float SequenceWinCondition::CalculateObjectiveProgress() const {
  return sequence.empty() ? 1 : static_cast<float>(totalMatchsDone) / static_cast<float>(sequence.size());
}

// ---- Choosing random targets ----

void SequenceWinCondition::InitializeRandomColorSequence() {
  sequence.clear();
  // A recipe with matchSize 4 and 2 repetitions adds two targets of 4 tiles, each with its own
  // colour.
  for (const RandomColorTargetMatch& recipe : randomColorsSequence)
    for (int i = 0; i < recipe.repetitions; ++i) sequence.push_back({GetRandomColor(), recipe.matchSize});
}

// Picks a random colour from a list and removes it. An empty list is refilled with all colours except the
// last one, so that no colour is used twice in a row. If the board has only one colour, it is repeated.
int SequenceWinCondition::GetRandomColor() {
  // With three colours, the list starts as 1, 2, 3 because no colour has been used yet. The draws
  // take 1 or 2, then the other, then 3. The refill leaves out 3 and holds 1, 2.
  if (randomColorsAvailable.empty()) {
    const int colors = std::max(1, Match3BoardRenderer::Active()->maximumNumBoardColors);
    for (int color = 1; color <= colors; ++color)
      if (color != lastRandomColor || colors == 1) randomColorsAvailable.push_back(color);
  }
  // The highest colour is only chosen if no other is left.
  const int choices = std::max(1, static_cast<int>(randomColorsAvailable.size()) - 1);
  const auto drawn = randomColorsAvailable.begin() + GetWorld().random.Range(0, choices);
  // Read before the erase, which invalidates the iterator.
  lastRandomColor = *drawn;
  randomColorsAvailable.erase(drawn);
  return lastRandomColor;
}

// ---- Counting matches ----

void SequenceWinCondition::HandleOnDestroyMatch(const std::vector<Ref<AbstractTile>>& match) {
  const TargetMatch* target = GetCurrentTargetMatch();
  // Larger matches count too, since matchSize is a minimum.
  if (!target || isWaitingForNextSequence || static_cast<int>(match.size()) < target->matchSize) return;
  const auto counts = [&](const Ref<AbstractTile>& tile) {
    return tile && tile->tileColor == target->color && !dynamic_cast<MetalGemBlockerTile*>(tile.Get());
  };
  // A single tile that is gone, has another colour or is a metal gem blocker disqualifies the
  // whole match.
  if (!std::ranges::all_of(match, counts)) return;

  // With three targets, the first two matches give 1 < 3 and 2 < 3 and start a wait. The third
  // gives 3 < 3, which is false, so the sequence ends without waiting.
  isWaitingForNextSequence = ++totalMatchsDone < TotalMatchsToDo();
  if (isWaitingForNextSequence)
    OnTargetMatchFinished(*target);
  else
    OnAllTargetsFinished();
  CheckWin();
}

void SequenceWinCondition::HandleOnStableBoard() {
  // The flag is cleared before the target is fetched, so the new target is announced instead of
  // the finished one. The target can't be null here, because the flag is set only while targets
  // remain.
  if (std::exchange(isWaitingForNextSequence, false)) OnNewTargetMatch(*GetCurrentTargetMatch());
}

}  // namespace qv
