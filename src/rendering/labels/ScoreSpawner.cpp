#include "rendering/labels/ScoreSpawner.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "data/catalogues/ColorsAsset.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/object/World.h"
#include "platform/text/TextRenderer.h"
#include "rendering/labels/FloatingLabelManager.h"
#include "rendering/labels/ScoreTextControllers.h"

namespace qv {

namespace {

// Between a number and the edge of the screen.
constexpr float MARGIN = 0.25f;

// With the space that divides it from the next one of its row.
Rect AreaOf(const FloatingScoreTextController& label) {
  constexpr vec2 SPACE{0.3f, 0};
  const Transform& place = label.Place();
  const vec2 text = label.Object().FindInTree<TextRenderer>()->LocalArea().size;
  const vec2 size = text * place.LocalScale().x + SPACE;
  return {vec2(place.Position()) - size / 2.0f, size};
}

}  // namespace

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
  Number* number = score != 0 && floatingLabelManager ? NumberAt(tile, tileColor) : nullptr;
  if (!number) return;
  number->score += score;
  number->grownAt = GetWorld().clock.gameTime;
  number->places.push_back(tile.Place().Position());
  number->label->Prolong();
  SceneObject& object = number->label->Object();
  auto* text = object.FindInTree<TextRenderer>();
  text->SetText(ScoreSystem::FormatScore(number->score));
  const float size = std::min(largest, 1 + growth * static_cast<float>(number->places.size() - 1));
  object.Place().SetLocalScale(vec3(size));
  KeepOnScreen(object, size * text->LocalArea().size.x);
  KeepApart(*number);
}

// At the edge of the board a long number moves inwards.
void ScoreSpawner::KeepOnScreen(SceneObject& number, float width) {
  const Camera* camera = Camera::Main();
  if (!camera) return;
  vec3 place = number.Place().Position();
  const float inset = MARGIN + width / 2;
  const float left = camera->ViewportToWorld({0, 0, 0}).x + inset;
  const float right = camera->ViewportToWorld({1, 0, 0}).x - inset;
  if (left < right) place.x = std::clamp(place.x, left, right);
  number.Place().SetPosition(place);
}

// Side by side, two numbers would read as one: it rises above those that it meets.
void ScoreSpawner::KeepApart(const Number& number) const {
  Transform& place = number.label->Place();
  for (const Number& other : numbers) {
    if (&other == &number || other.label->IsFading()) continue;
    const Rect own = AreaOf(*number.label), theirs = AreaOf(*other.label);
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
ScoreSpawner::Number* ScoreSpawner::NumberAt(const AbstractTile& tile, int tileColor) {
  const vec3 place = tile.Place().Position();
  const double now = GetWorld().clock.gameTime;
  const bool isOfMatch = !tile.matchedWithTiles.empty();
  std::erase_if(numbers, [](const Number& number) { return !number.label || number.label->IsFading(); });
  const auto isFresh = [&](const Number& number) { return now - number.grownAt <= joinSeconds; };
  for (Number& number : numbers)
    if (!isOfMatch && !number.isOfMatch && isFresh(number) && IsBeside(number, place)) return &number;
  for (const Number& number : numbers)
    if (!isFresh(number) && glm::distance(number.places.front(), place) < joinDistance / 2)
      number.label->Dismiss();

  const FloatingLabel* shown =
      floatingLabelManager->ShowLabel("", tile.Object(), QVFloatingLabelManager::SCORE);
  auto* label = shown ? shown->Object().Find<FloatingScoreTextController>() : nullptr;
  if (!label) return nullptr;
  label->SetColorGradient(ColorsAsset::Get().GetScoreText(tileColor));
  return &numbers.emplace_back(Number{.label = label, .isOfMatch = isOfMatch});
}

}  // namespace qv
