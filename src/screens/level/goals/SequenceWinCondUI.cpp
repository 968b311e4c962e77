/*
 * Shows the state of a match sequence as a single localized line. The text starts as waiting, and
 * then the sequence's events switch it between the next match, a pause and completion.
 */
#include "screens/level/goals/SequenceWinCondUI.h"

#include "core/texts/Localization.h"
#include "data/catalogues/ColorsAsset.h"
#include "levelflow/goals/SequenceWinCondition.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "ui/localisation/Localize.h"

namespace qv {

void SequenceWinCondUI::Describe(ClassDescription& is) {
  is.Named("SequenceWinCondUI");
  is.Field("text", &SequenceWinCondUI::text, is.FROM_TREE);
}

void SequenceWinCondUI::WhenCreated() { Localize::Show(text, "sequence_waiting"); }

void SequenceWinCondUI::InitComponent(const SequenceWinCondition& goal) {
  SequenceWinCondition::OnNewTargetMatch.Subscribe(this, &SequenceWinCondUI::Show);
  SequenceWinCondition::OnTargetMatchFinished.Subscribe(
      this, [this](const TargetMatch&) { Localize::Show(text, "sequence_waiting_for_next"); });
  SequenceWinCondition::OnAllTargetsFinished.Subscribe(
      this, [this] { Localize::Show(text, "sequence_completed"); });
  // A target may already be set before the subscription, so it is shown directly. Without one, the
  // waiting text stays.
  if (const TargetMatch* first = goal.GetCurrentTargetMatch()) Show(*first);
}

void SequenceWinCondUI::Show(const TargetMatch& match) {
  // A color named "Red" gives the key "color_red". Without a name, the color part of the text
  // stays empty.
  const std::string color = ColorsAsset::Get().GetName(match.color);
  Localize::Show(text, "sequence_target", match.matchSize,
                 color.empty() ? "" : Localization::Get("color_" + ToLower(color)));
}

}  // namespace qv
