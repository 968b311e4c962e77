#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class SpriteRenderer;
class TextRenderer;

// A tag on a tile, such as "x3": the tile counts so many times in goals and points. After each move, once the
// board is still, it counts one less; in place of "x1" the tag falls off.
class TileIncremented : public Component {
 public:
  static void Describe(ClassDescription& is);

  static constexpr const char* TEMPLATE = "templates/tiles/TileIncrementTagGraphic";

  // Raises the tile's tag by this much, or gives it one: a copy of this template, or of the usual one.
  static TileIncremented* Raise(AbstractTile& tile, int amount, const SceneObject* model = nullptr);

  Ref<TextRenderer> counterText;
  Ref<SceneObject> centerTransform;  // has the sprite behind the text
  Ref<SceneObject> decreaseEffect;   // a template

  // Ties it to the tile below whose model it stands. A tile that is not drawn takes no tag.
  void InitComponent(int incrementAmmount, AbstractTile& tile);
  void IncrementAmmount(int incrementAmmount);
  int TileAmmountValue() const { return incrementedAmmount; }

  void EachLateFrame() override;

 private:
  void HandleOnStableBoard();
  void UpdateText();
  void SpawnDecrementEffect();

  Ref<AbstractTile> ownerTile;
  Ref<SpriteRenderer> tileRenderer;
  Ref<SpriteRenderer> circleRenderer;
  int incrementedAmmount = 0;
  int originalNumPoints = 0;
  bool needsReduction = false;
};

// Tags the tiles to which a layout has given a value. One of these serves a whole level.
class LayoutValueTags : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
};

}  // namespace qv
