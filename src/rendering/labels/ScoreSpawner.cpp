#include "rendering/labels/ScoreSpawner.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "data/catalogues/ColorsAsset.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "rendering/labels/FloatingLabelManager.h"
#include "rendering/labels/ScoreTextControllers.h"

namespace qv {

void ScoreSpawner::Describe(ClassDescription& is) {
  is.Named("ScoreSpawner");
  is.Field("floatingLabelManager", &ScoreSpawner::floatingLabelManager, ClassDescription::FROM_OBJECT);
  is.Field("joinSeconds", &ScoreSpawner::joinSeconds);
  is.Field("joinDistance", &ScoreSpawner::joinDistance);
  is.Field("growth", &ScoreSpawner::growth);
  is.Field("largest", &ScoreSpawner::largest);
}

void ScoreSpawner::WhenCreated() {
  Match3Logic::OnPointsObtained.Subscribe(
      this, [this](AbstractTile& tile, int points, int color) { SpawnScore(tile, points, color); });
}

void ScoreSpawner::SpawnScore(const AbstractTile& tile, int score, int tileColor) {
  constexpr float MARGIN = 0.25f;  // between a number and the edge of the screen
  Number* number = score != 0 && floatingLabelManager ? NumberAt(tile, score, tileColor) : nullptr;
  if (!number) return;
  number->score += score;
  number->grownAt = GetWorld().clock.gameTime;
  number->places.push_back(tile.Place().Position());
  number->life->Prolong();
  FloatingLabel& label = *number->label;
  label.SetText(label.Text() ? ScoreSystem::FormatScore(number->score) : ToText(number->score));
  label.Place().SetLocalScale(
      vec3(std::min(largest, 1 + growth * static_cast<float>(number->places.size() - 1))));
  label.KeepOnScreen(MARGIN);
  KeepApart(*number);
}

// Side by side, two numbers would read as one: it rises above those that it meets.
void ScoreSpawner::KeepApart(const Number& number) const {
  constexpr float SPACE = 0.15f;
  Transform& place = number.label->Place();
  for (const Number& other : numbers) {
    if (&other == &number || other.life->IsFading()) continue;
    const Rect own = number.label->Area(SPACE), theirs = other.label->Area(SPACE);
    const bool meets = glm::all(glm::lessThan(own.corner, theirs.End())) &&
                       glm::all(glm::lessThan(theirs.corner, own.End()));
    if (meets) place.SetPosition(place.Position() + vec3(0, theirs.End().y - own.corner.y, 0));
  }
}

bool ScoreSpawner::IsBeside(const Number& number, vec3 place) const {
  return std::ranges::any_of(number.places,
                             [&](vec3 other) { return glm::distance(other, place) <= joinDistance; });
}

// The number that these points belong to. An older one makes room for a new one.
ScoreSpawner::Number* ScoreSpawner::NumberAt(const AbstractTile& tile, int score, int tileColor) {
  const vec3 place = tile.Place().Position();
  const double now = GetWorld().clock.gameTime;
  const bool isOfMatch = !tile.matchedWithTiles.empty();
  std::erase_if(numbers, [](const Number& number) { return !number.life || number.life->IsFading(); });
  const auto isFresh = [&](const Number& number) { return now - number.grownAt <= joinSeconds; };
  for (Number& number : numbers)
    if (!isOfMatch && !number.isOfMatch && isFresh(number) && IsBeside(number, place)) return &number;
  for (const Number& number : numbers)
    if (!isFresh(number) && glm::distance(number.places.front(), place) < joinDistance / 2)
      number.life->Dismiss();

  FloatingLabel* label =
      floatingLabelManager->ShowLabel(ToText(score), tile.Object(), QVFloatingLabelManager::SCORE);
  auto* life = label ? label->Object().Find<FloatingScoreTextController>() : nullptr;
  if (!life) return nullptr;
  life->SetColorGradient(ColorsAsset::Get().GetScoreText(tileColor));
  return &numbers.emplace_back(Number{.label = label, .life = life, .isOfMatch = isOfMatch});
}

}  // namespace qv
