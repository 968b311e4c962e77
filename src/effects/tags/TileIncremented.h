#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class SpriteRenderer;
class TextRenderer;

// A tag on a tile, such as "x3", which multiplies the tile's value for goals and points. After each move,
// once the board is stable, the factor drops by one. A tag that would drop to "x1" falls off.
class TileIncremented : public Component {
 public:
  static void Describe(ClassDescription& is);

  static constexpr const char* TEMPLATE = "templates/tiles/TileIncrementTagGraphic";

  // Increases the factor of the tile's tag by `amount`, or adds a tag if the tile has none. The tag is a copy
  // of `model`, or of TEMPLATE if that is null.
  static TileIncremented* Raise(AbstractTile& tile, int amount, const SceneObject* model = nullptr);

  Ref<TextRenderer> counterText;
  Ref<SceneObject> centerTransform;  // shows the sprite behind the text
  Ref<SceneObject> decreaseEffect;   // a template

  // Attaches the tag to the tile. The tag's object must be below the tile's model. Does nothing if the tile
  // has no sprite.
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

// Adds tags to the tiles that have a value in the layout. A level needs only one instance.
class LayoutValueTags : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
};

}  // namespace qv
