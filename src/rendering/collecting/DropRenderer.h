#pragma once

#include <string>
#include <vector>

#include "rendering/tiles/TileSpriteRenderer.h"

namespace qv {

class Sprite;

// Two effects that are shown together.
struct DoubleParticles {
  static void Describe(ClassDescription& is);

  Ref<SceneObject> partGlow;
  Ref<SceneObject> effectShine;

  void SetActive(bool on) const;
};

// Draws a drop tile with a random sprite and the effects that belong to this sprite.
class DropRenderer : public TileSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> spriteOptions;
  std::vector<DoubleParticles> effectOptions;

  void WhenCreated() override;

 protected:
  void ExecuteAppearEffect() override;
  // Called once the tile is visible.
  virtual void ShowEffects();

 private:
  std::size_t randomIndex = 0;
};

// Draws a drop tile with sprites from the current atlas and effects from the current planet.
class QVDropRenderer : public DropRenderer {
 public:
  static void Describe(ClassDescription& is);

  static constexpr const char* DROPPER_KEY = "tiles/{0}/dropper";

  std::vector<std::string> particles;  // template names

  void WhenCreated() override;

 protected:
  void ShowEffects() override;

 private:
  void UpdateSprites();
  Routine UpdateParticles();
  void AddParticle(const SceneObject* model);

  std::vector<Ref<SceneObject>> particleArray;
};

}  // namespace qv
