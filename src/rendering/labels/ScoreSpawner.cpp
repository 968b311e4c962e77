#include "rendering/labels/ScoreSpawner.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/Match3BoardRenderer.h"
#include "data/catalogues/ColorsAsset.h"
#include "engine/flow/Match3Logic.h"
#include "platform/describe/Describe.h"
#include "rendering/labels/FloatingLabelManager.h"
#include "rendering/labels/ScoreTextControllers.h"

namespace qv {

void ScoreSpawner::Describe(ClassDescription& is) {
  is.Named("ScoreSpawner");
  is.Field("floatingLabelManager", &ScoreSpawner::floatingLabelManager, ClassDescription::FROM_OBJECT);
}

void ScoreSpawner::WhenCreated() {
  Match3Logic::OnPointsObtained.Subscribe(
      this, [this](AbstractTile& tile, int points, int color) { SpawnScore(tile, points, color); });
}

void ScoreSpawner::SpawnScore(const AbstractTile& tile, int score, int tileColor) {
  constexpr float MARGIN = 0.25f;  // distance between a number and the edge of the screen
  if (score == 0 || !floatingLabelManager) return;
  const vec3 place = tile.Place().Position();
  MakeRoomAt(place);
  FloatingLabel* label =
      floatingLabelManager->ShowLabel(ToText(score), tile.Object(), QVFloatingLabelManager::SCORE);
  auto* life = label ? label->Object().Find<FloatingScoreTextController>() : nullptr;
  if (!life) return;
  life->SetColorGradient(ColorsAsset::Get().GetScoreText(tileColor));
  label->KeepOnScreen(MARGIN);
  KeepApart(*label);
  numbers.push_back({label, life, place});
}

// Fades out older numbers over the same cell.
void ScoreSpawner::MakeRoomAt(vec3 place) {
  const float sameCell = Match3BoardRenderer::spacing.HalfHorizTileDistance();
  std::erase_if(numbers, [&](const Number& number) {
    if (number.life && glm::distance(number.place, place) < sameCell) number.life->Dismiss();
    return !number.life || number.life->IsFading();
  });
}

// Moves the label above any numbers that it overlaps, because two numbers side by side would look like one.
// Moves it no further than necessary, so that it stays near its tile.
void ScoreSpawner::KeepApart(const FloatingLabel& label) const {
  constexpr float SPACE = 0.15f;
  const Rect own = label.Area(SPACE);
  float rise = 0;
  for (const Number& other : numbers) {
    const Rect theirs = other.label->Area(SPACE);
    const bool meets = glm::all(glm::lessThan(own.corner, theirs.End())) &&
                       glm::all(glm::lessThan(theirs.corner, own.End()));
    if (meets) rise = std::max(rise, theirs.End().y - own.corner.y);
  }
  label.Place().SetPosition(label.Place().Position() + vec3(0, rise, 0));
}

}  // namespace qv
