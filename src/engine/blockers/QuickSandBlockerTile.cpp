/*
 * Creates the buried blocker together with the sand and keeps it out of play in `trapped`. Each
 * destroy request tests the layer count, and once no layer is left, the blocker takes over the
 * sand's piece before the event is raised and the base class continues.
 */
#include "engine/blockers/QuickSandBlockerTile.h"

#include "board/Match3BoardRenderer.h"
#include "core/log/Debug.h"
#include "platform/describe/Describe.h"

namespace qv {

void QuickSandBlockerTile::Describe(ClassDescription& is) {
  is.Extends<BlockerTile>();
  is.Named("QuickSandBlockerTile");
  is.Field("cagedBlockerTile", &QuickSandBlockerTile::cagedBlockerTile);
  is.Field("cagedBlockerLayers", &QuickSandBlockerTile::cagedBlockerLayers);
}

void QuickSandBlockerTile::InitComponent() {
  BlockerTile::InitComponent();
  SpawnAndLockTrappedTile();
}

void QuickSandBlockerTile::SpawnAndLockTrappedTile() {
  const auto* kind = cagedBlockerTile ? cagedBlockerTile->Find<BlockerTile>() : nullptr;
  if (!kind) return Debug::Log("The QuickSand doesn't have the blocker to cover asigned", Object().name);
  Match3BoardRenderer& builder = *Object().FindInParents<Match3BoardRenderer>();
  // Layouts only list the sand's template, so add the template of the buried blocker.
  if (!builder.TemplateOf(kind->tileType)) builder.tileTemplates.push_back(cagedBlockerTile);
  auto* blocker = dynamic_cast<BlockerTile*>(builder.SpawnSpecificTile(kind->tileType, kind->tileColor));
  if (!blocker) return;
  blocker->ForceChangeLayer(cagedBlockerLayers);
  trapped.MakeImmune(*blocker, *this);
}

void QuickSandBlockerTile::TileDestroy(DestroyOptions options) {
  // The release has to come before the base call, since it needs the sand's piece. On a repeated
  // request it returns null, so InitAfterAttachedToBoard runs only once.
  if (NumLayers() < 1)
    if (AbstractTile* freed = trapped.BecomeNonImmuneAndAttachToBoard(*this))
      freed->InitAfterAttachedToBoard();
  OnQuickSandTileDestroyed(*this);
  BlockerTile::TileDestroy(options);
}

}  // namespace qv
