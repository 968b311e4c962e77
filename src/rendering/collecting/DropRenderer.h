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

// The drawing of a drop tile: one of its sprites, with the effects that belong to that one.
class DropRenderer : public TileSpriteRenderer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> spriteOptions;
  std::vector<DoubleParticles> effectOptions;

  void WhenCreated() override;

 protected:
  void ExecuteAppearEffect() override;
  // Once it can be seen.
  virtual void ShowEffects();

 private:
  std::size_t randomIndex = 0;
};

// The game's own takes its sprites from the atlas in play, and its effects from the planet.
class QVDropRenderer : public DropRenderer {
 public:
  static void Describe(ClassDescription& is);

  static constexpr const char* DROPPER_KEY = "tiles/{0}/dropper";

  std::vector<std::string> particles;  // the names of templates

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
