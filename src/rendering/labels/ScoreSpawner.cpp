#include "rendering/labels/ScoreSpawner.h"

#include "board/AbstractTile.h"
#include "engine/flow/Match3Logic.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/text/TextRenderer.h"
#include "rendering/tiles/TileColorLook.h"

namespace qv {

void ScoreSpawner::Describe(ClassDescription& is) {
  is.Named("ScoreSpawner");
  is.Field("label", &ScoreSpawner::label);
  is.Field("seconds", &ScoreSpawner::seconds);
}

void ScoreSpawner::WhenCreated() {
  Match3Logic::OnPointsObtained.Subscribe(
      this, [this](AbstractTile& tile, int points, int color) { SpawnScore(tile, points, color); });
}

void ScoreSpawner::SpawnScore(const AbstractTile& tile, int score, int tileColor) {
  if (score == 0 || !label) return;
  SceneObject& number = GetWorld().Instantiate(*label, &Object());
  number.Place().SetPosition(tile.Place().Position());
  number.FindInTree<TextRenderer>()->SetText(std::to_string(score));
  for (TileColorLook* look : number.FindAllInTree<TileColorLook>()) look->Show(tileColor);
  number.DestroyAfter(seconds);
}

}  // namespace qv
