/*
 * Polls the number of remaining moves every frame and redraws the sign only when it changes. The
 * number comes from the host character's turn trigger, or from the active board's shrinking
 * controller if there is no trigger. An empty result hides the bubble.
 */
#include "characters/creatures/MovesSign.h"

#include "board/AbstractBoardController.h"
#include "board/Board.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/director/TurnActionController.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/shrinking/DynamicBoardController.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/text/TextRenderer.h"

namespace qv {

void MovesSign::Describe(ClassDescription& is) {
  is.Named("MovesSign");
  is.Field("bubble", &MovesSign::bubble);
  is.Field("number", &MovesSign::number);
}

void MovesSign::WhenStarted() {
  if (const auto* host = Object().FindInParents<CharacterBehaviour>())
    trigger = host->Object().FindInTree<TurnActionController>();
}

std::optional<int> MovesSign::MovesLeft() const {
  if (trigger) {
    if (!trigger->IsTriggerEnabled() || trigger->IsDone()) return {};
    // A turn that is already scheduled shows 0, and a negative count is raised to 0.
    return trigger->HasScheduledTurn() ? 0 : std::max(trigger->CountUntilNextMove(), 0);
  }
  const Board* board = Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->ActiveBoard() : nullptr;
  if (!board) return {};
  for (const Ref<AbstractBoardController>& each : board->Controllers())
    if (const auto* shrinking = dynamic_cast<const DynamicBoardController*>(each.Get()))
      return shrinking->MovesUntilNextLine();
  return {};
}

void MovesSign::EachFrame() {
  const std::optional<int> moves = MovesLeft();
  // Stores the new value and compares the old one in a single step, so the punch plays once per
  // change.
  if (std::exchange(shown, moves) != moves) {
    bubble->SetActive(moves.has_value());
    number->text = ToText(moves.value_or(0));
    PunchScale(bubble, vec3(0.3f), 0.3f);
  }
  const float throb = std::abs(std::sin(5 * static_cast<float>(GetWorld().clock.gameTime)));
  // The pulse scales the sign itself while the punch scales the bubble, so the two don't overwrite
  // each other. The throb runs from 0 to 1, giving scales from 1 to 1.12. An empty count gives 1.
  Place().SetLocalScale(vec3(moves && *moves <= 1 ? 1 + 0.12f * throb : 1));
}

}  // namespace qv
