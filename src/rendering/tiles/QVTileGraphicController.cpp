/*
 * Turns template names into templates when the tile is created, and passes glow requests on to the
 * spawned renderer. WhenCreated fills the prefab fields of the base class, which spawns from them
 * later, so it has to run before the first UpdateGraphics. The glow controller is looked up on
 * each call, because the renderer can be replaced or released in the meantime.
 */
#include "rendering/tiles/QVTileGraphicController.h"

#include <cctype>

#include "data/BlackBoard.h"
#include "levelflow/CurrentChapter.h"
#include "levelflow/QVGame.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "rendering/tiles/QVGlowEffectsController.h"
#include "tiles/SpecialTile.h"

namespace qv {

void QVTileGraphicController::Describe(ClassDescription& is) {
  is.Extends<TileGraphicController>();
  is.Named("QVTileGraphicController");
  is.Field("namePrefab", &QVTileGraphicController::namePrefab);
  is.Field("destroyPrefab", &QVTileGraphicController::destroyPrefab);
  is.Field("haveVariant", &QVTileGraphicController::haveVariant);
  is.Field("allowGlow", &QVTileGraphicController::allowGlow);
}

void QVTileGraphicController::WhenCreated() {
  const auto* special = haveVariant ? Object().Find<SpecialTile>() : nullptr;
  // For example, the name "gem" with variant 2 becomes "gem2". Without a SpecialTile the name
  // stays as it is.
  const std::string variant = special ? std::to_string(special->variant) : "";
  if (special && QVGame::IsInstanceValid())
    QVGame::Instance()->AddVariant(special->tileType, special->variant);
  // A failed search stores null over the template set before, and the base class then spawns no
  // renderer.
  if (!namePrefab.empty()) tileRendererPrefab = FindForPlanet(namePrefab + variant);
  if (!destroyPrefab.empty()) tileDestroyRendererPrefab = FindForPlanet(destroyPrefab + variant);
}

void QVTileGraphicController::ActivateGlow(QVGlowEffectType type, QVGlowEffectDirection direction) {
  auto* glow = allowGlow && TileRenderer() ? TileRenderer()->Find<QVGlowEffectsController>() : nullptr;
  if (glow) glow->ActivateGlow(type, direction);
}

void QVTileGraphicController::DeactivateGlow() {
  auto* glow = allowGlow && TileRenderer() ? TileRenderer()->Find<QVGlowEffectsController>() : nullptr;
  if (glow) glow->DeactivateGlow();
}

SceneObject* QVTileGraphicController::FindPlanetVariant(const std::string& name) {
  const std::string planet = BlackBoard::IsReady() ? ToLower(CurrentChapter()) : "";
  // An empty planet name would give the path "templates/tiles//name", so it counts as not found
  // and FindForPlanet goes on to the shared folder.
  return planet.empty() ? nullptr : FindTemplate("templates/tiles/" + planet + "/" + name);
}

SceneObject* QVTileGraphicController::FindForPlanet(const std::string& name) {
  SceneObject* found = FindPlanetVariant(name);
  if (!found) found = FindTemplate("templates/tiles/" + name);
  if (!found) LogError("Tile template \"{}\" not found", name);
  return found;
}

}  // namespace qv
