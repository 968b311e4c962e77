#include "rendering/labels/ScoreSpawner.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/object/World.h"
#include "platform/text/TextRenderer.h"
#include "rendering/tiles/TileColorLook.h"

namespace qv {

namespace {

// Between a number and the edge of the screen.
constexpr float MARGIN = 0.25f;

}  // namespace

void ScoreSpawner::Describe(ClassDescription& is) {
  is.Named("ScoreSpawner");
  is.Field("label", &ScoreSpawner::label);
  is.Field("seconds", &ScoreSpawner::seconds);
  is.Field("fadeSeconds", &ScoreSpawner::fadeSeconds);
  is.Field("joinSeconds", &ScoreSpawner::joinSeconds);
  is.Field("joinDistance", &ScoreSpawner::joinDistance);
  is.Field("growth", &ScoreSpawner::growth);
  is.Field("largest", &ScoreSpawner::largest);
}

void ScoreSpawner::WhenCreated() {
  Match3Logic::OnPointsObtained.Subscribe(
      this, [this](AbstractTile& tile, int points, int color) { SpawnScore(tile, points, color); });
}

void ScoreSpawner::EachFrame() {
  std::erase_if(numbers, [this](const Number& number) {
    const bool isOver = GetWorld().clock.gameTime - number.grownAt >= seconds;
    if (isOver) Leave(number);
    return isOver;
  });
}

void ScoreSpawner::SpawnScore(const AbstractTile& tile, int score, int tileColor) {
  if (score == 0 || !label) return;
  const vec3 place = tile.Place().Position();
  Number& number = NumberAt(place, tileColor);
  number.score += score;
  number.grownAt = GetWorld().clock.gameTime;
  number.places.push_back(place);
  if (!number.object) return;
  auto* text = number.object->FindInTree<TextRenderer>();
  text->SetText(ScoreSystem::FormatScore(number.score));
  const float size = std::min(largest, 1 + growth * static_cast<float>(number.places.size() - 1));
  number.object->Place().SetLocalScale(vec3(size));
  KeepOnScreen(*number.object, size * text->LocalArea().size.x);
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

bool ScoreSpawner::IsBeside(const Number& number, vec3 place) const {
  return std::ranges::any_of(number.places,
                             [&](vec3 other) { return glm::distance(other, place) <= joinDistance; });
}

// The number that these points belong to. An older one makes room for a new one.
ScoreSpawner::Number& ScoreSpawner::NumberAt(vec3 place, int tileColor) {
  for (Number& number : numbers)
    if (IsBeside(number, place) && GetWorld().clock.gameTime - number.grownAt <= joinSeconds) return number;
  std::erase_if(numbers, [&](const Number& number) {
    const bool isInTheWay = glm::distance(number.places.front(), place) < joinDistance / 2;
    if (isInTheWay) Leave(number);
    return isInTheWay;
  });
  SceneObject& object = GetWorld().Instantiate(*label, &Object());
  object.Place().SetPosition(place);
  for (TileColorLook* look : object.FindAllInTree<TileColorLook>()) look->Show(tileColor);
  return numbers.emplace_back(Number{.object = object});
}

void ScoreSpawner::Leave(const Number& number) const {
  if (!number.object) return;
  FadeTo(*number.object->FindInTree<TextRenderer>(), 0, fadeSeconds);
  number.object->DestroyAfter(fadeSeconds);
}

}  // namespace qv
