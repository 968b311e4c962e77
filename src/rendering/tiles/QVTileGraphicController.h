#pragma once

#include <string>

#include "board/ITileGlow.h"
#include "rendering/tiles/TileGraphicController.h"

namespace qv {

// Draws a tile in the style of the current planet. Finds the templates by name in the planet's folder
// templates/tiles/<planet>, which may have been downloaded. Falls back to templates/tiles if the planet has
// no template of its own.
class QVTileGraphicController : public TileGraphicController, public ITileGlow {
 public:
  static void Describe(ClassDescription& is);

  std::string namePrefab;  // template name of the tile renderer; if empty, tileRendererPrefab is used
  // Template name of the particle burst. If empty, tileDestroyRendererPrefab is used.
  std::string destroyPrefab;
  bool haveVariant = false;  // append SpecialTile::variant to both names
  bool allowGlow = true;

  void WhenCreated() override;

  // Both functions do nothing if allowGlow is false or the tile has no QVGlowEffectsController.
  void ActivateGlow(QVGlowEffectType type, QVGlowEffectDirection direction) override;
  void DeactivateGlow() override;

  // Returns the template with this name for the current planet, or else the one in templates/tiles. Logs an
  // error and returns null if there is neither.
  static SceneObject* FindForPlanet(const std::string& name);
  // Like FindForPlanet, but without the fallback to templates/tiles. Doesn't log an error.
  static SceneObject* FindPlanetVariant(const std::string& name);
};

}  // namespace qv
