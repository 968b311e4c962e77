/*
 * Counts matching destroyed tiles and turns each full count into one finish of the action.
 * CheckDestroyTiles listens to the turn director and writes straight into destroyData, which also
 * feeds the counter and the search for recipes. Its two events drive the rest: one sends a tile
 * flying to the counter, the other raises timesFull. OnUpdate uses up one timesFull per finish,
 * but only after the flying tiles have landed.
 */
#include "characters/lists/actions/CollectTileAction.h"

#include "board/AbstractTile.h"
#include "data/catalogues/ColorsAsset.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/counters/FakeTile.h"
#include "levelflow/targets/BoardSearches.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "tiles/ITargetSearch.h"
#include "ui/widgets/UICounter.h"

namespace qv {

// Keeps a pointer to the entry, so the progress is visible to its owner at once. The subscription
// belongs to listening and ends with Destroy.
void CheckDestroyTiles::Init(DestroyTilesPair& entry) {
  tileData = &entry;
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(
      &listening, [this](AbstractTile& tile) { HandleOnAnyTileDestroyed(tile); });
}

void CheckDestroyTiles::IncrementCount(AbstractTile& tile) {
  tileData->current += tile.tileValue;
  OnTileDestroyed(*tileData, tile);
}

void CheckDestroyTiles::HandleOnAnyTileDestroyed(AbstractTile& tile) {
  if (tileData->Matches(tile.tileType, tile.tileColor)) IncrementCount(tile);
  // Checked after tiles that don't match, too. If one tile brings in enough for two rounds, the
  // second round is therefore reported when the next tile of whatever kind is destroyed.
  if (tileData->Pending() > 0) return;
  OnFullDestroyed(*tileData, tile);
  // Subtracts instead of resetting to 0: with number 10 and current 9, a tile worth 3 gives 12,
  // and 2 remain for the next round.
  tileData->current -= tileData->number;
}

void CollectTileActionData::Describe(ClassDescription& is) {
  is.Extends<AbstractActionData>();
  is.Named("CollectTileAction");
  is.Field("tileType", &CollectTileActionData::tileType);
  is.Field("isByColor", &CollectTileActionData::isByColor);
  is.Field("tileColor", &CollectTileActionData::tileColor);
  is.Field("number", &CollectTileActionData::number);
  is.Field("current", &CollectTileActionData::current);
  is.Field("specificTileThumbnail", &CollectTileActionData::spriteName);
  is.Field("mediumOffset", &CollectTileActionData::mediumOffset);
  is.Field("hardOffset", &CollectTileActionData::hardOffset);
}

void CollectTileAction::Describe(ClassDescription& is) { is.Named("CollectTileAction"); }

void CollectTileAction::InitComponent() {
  AbstractAction::InitComponent();
  destroyData = {data.tileType, data.isByColor, data.tileColor, {data.spriteName}, data.number, data.current};
  destroyChecker.Init(destroyData);
  destroyChecker.OnTileDestroyed.Subscribe(
      this, [this](DestroyTilesPair&, AbstractTile& tile) { FlyToCounter(tile); });
  destroyChecker.OnFullDestroyed.Subscribe(this, [this](DestroyTilesPair&, AbstractTile&) { ++timesFull; });
  if (ITargetSearch* search = ITargetSearch::Current()) search->AddLevelAISearch("Collect");
  // The list receives a pointer to the live entry, so a search sees the current progress rather
  // than a copy.
  CollectRecipeAISearch::OnRecipesWanted.Subscribe(this, [this](DestroyTilePairAISearch::Entries& recipes) {
    if (IsInitiated()) recipes.push_back(&destroyData);
  });
  ILevelInterface::OnQVUiInitialized.Subscribe(this, &CollectTileAction::CreateUIPanel);
}

void CollectTileAction::OnEnter() {
  AbstractAction::OnEnter();
  // On the first pass, the level itself shows the counter together with the tiles, so only show it on later
  // passes.
  if (hasBeenLeft || hideUi) BlockUI(false);
}

void CollectTileAction::OnUpdate() {
  if (timesFull == 0 || pendingTiles > 0) return;
  // Lowered before finishing, so that a counter update during the finish already shows the next
  // round. If two rounds are full, the second one is left for the next pass.
  --timesFull;
  RaiseOnFinishAction();
}

void CollectTileAction::DestroyComponent() {
  destroyChecker.Destroy();
  uiCounter.Remove();
  AbstractAction::DestroyComponent();
}

// Only changes the numbers. Even a full value doesn't raise timesFull here; that happens when the
// next tile is destroyed.
void CollectTileAction::SetCollectorValue(int current, int total) {
  destroyData.current = current;
  if (total != -1) destroyData.number = total;
  UpdateUICounter();
}

void CollectTileAction::BlockUI(bool isBlocked) {
  // Once set, this stays set, so OnEnter shows the counter on every later pass.
  hasBeenLeft |= isBlocked;
  uiCounter.Block(isBlocked || hideUi);
  UpdateUICounter();
}

void CollectTileAction::CreateUIPanel() {
  uiCounter.Create(ActionCounter::defaultUI, Model());
  if (!uiCounter.Get()) return;
  const ColorsAsset& colors = ColorsAsset::Get();
  // A reference, so the picture chosen by colour is also stored in destroyData.
  std::string& picture = destroyData.specificTileThumbnail.name;
  if (picture.empty() && !colors.GetName(data.tileColor).empty())
    picture = colors.GetColorType(data.tileColor).sprite;
  if (!picture.empty()) uiCounter.Get()->SetImage(Resources::All().Find<Sprite>(picture));
  UpdateUICounter();
}

void CollectTileAction::UpdateUICounter() {
  UICounter* counter = uiCounter.Get();
  if (!counter) return;
  // The counter stays full until the character has performed the action for which it collects tiles.
  const int shown = timesFull > 0 ? destroyData.number : destroyData.current;
  // If 12 of 10 tiles were collected, current is already 2, but the text reads 10/10 until
  // OnUpdate has used up the round.
  counter->SetText(Format("{}/{}", shown, destroyData.number));
  counter->SetProgress(
      destroyData.number > 0 ? static_cast<float>(shown) / static_cast<float>(destroyData.number) : 0);
}

void CollectTileAction::FlyToCounter(AbstractTile& tile) {
  const UICounter* counter = uiCounter.Get();
  if (hideUi || !counter) return;
  // Raised only when a flight really starts. Without a matching arrival, OnUpdate would wait
  // forever.
  ++pendingTiles;
  TweenMoveProperties flight;
  flight.target = AroundBoard::CHARACTERS;
  // The tile has already burst and has no sprite any more, so use the counter's picture.
  const auto launch = [&](SceneObject& copy) {
    if (auto* picture = copy.Find<SpriteRenderer>(); !picture->sprite) picture->sprite = counter->image;
  };
  // The action may be destroyed during the flight, so the callback holds a Ref and checks it.
  const auto arrive = [self = Ref<CollectTileAction>(this)](SceneObject&) {
    if (!self) return;
    --self->pendingTiles;
    self->UpdateUICounter();
  };
  FakeTile::CreateFakeTileAndMoveBetweenCameras(tile, counter->Object(), flight, launch, arrive);
}

}  // namespace qv
