/*
 * Chooses the renderer template of a mission tile on creation, from the tile's renderer name and
 * the current chapter. If no template is found, tileRendererPrefab keeps the value it had after
 * the base class ran.
 */
#include "rendering/collecting/MissionTileGraphicController.h"

#include "core/bundles/BundleAssets.h"
#include "data/config/DataConf.h"
#include "data/levels/Level.h"
#include "levelflow/CurrentChapter.h"
#include "levelflow/missions/MissionTile.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"

namespace qv {

void MissionTileGraphicController::Describe(ClassDescription& is) {
  is.Extends<QVTileGraphicController>();
  is.Named("MissionTileGraphicController");
}

void MissionTileGraphicController::WhenCreated() {
  QVTileGraphicController::WhenCreated();
  const std::string name = MissionTile::RENDERER_PREFIX + Object().Find<MissionTile>()->rendererName;
  const std::string chapter = ToLower(CurrentChapter());
  // Both names become part of a path or bundle key, so a name that fails the check leaves the
  // default in place.
  if (!Level::IsFileName(name) || !Level::IsFileName(chapter)) return;
  const std::string bundle = Format(MissionTile::MISSION_KEY, chapter);
  const Template* drawing = DataConf::active.assetBundles.IsPrefabsExcluded(bundle)
                                ? Resources::All().Find<Template>("templates/tiles/findings/" + name)
                                : BundleAssets::GetAssetFromBundleSync<Template>(bundle, name);
  if (drawing) tileRendererPrefab = drawing->Root();
}

}  // namespace qv
