#pragma once

#include <string>

#include "board/ITileGlow.h"
#include "rendering/tiles/TileGraphicController.h"

namespace qv {

// Draws a tile as its planet has it. The templates are found by name in the planet's own folder,
// templates/tiles/<planet>, or in templates/tiles where the planet has none of its own; a planet's folder may
// have been downloaded.
class QVTileGraphicController : public TileGraphicController, public ITileGlow {
 public:
  static void Describe(ClassDescription& is);

  std::string namePrefab;     // the tile's drawing; empty to keep the template that is set
  std::string destroyPrefab;  // its burst
  bool haveVariant = false;   // both names end with the number of the special tile's variant
  bool allowGlow = true;

  void WhenCreated() override;

  // Both do nothing for a tile that may not glow, or whose drawing cannot.
  void ActivateGlow(QVGlowEffectType type, QVGlowEffectDirection direction) override;
  void DeactivateGlow() override;

  // The template of this name for the present planet, or null with a line in the log.
  static SceneObject* FindForMap(const std::string& name);
  // Only what the planet has of its own; null if it has nothing of this name.
  static SceneObject* FindOwnOfMap(const std::string& name);
};

}  // namespace qv
