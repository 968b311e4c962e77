#pragma once

#include "platform/base/Event.h"
#include "platform/object/Component.h"

namespace qv {

class LinkAndDestroyEffect;
class PowerUpEffect;
class PowerUpPopUpController;

// Adapts the lasso booster to its tutorial: the player must link a certain number of tiles, and can try again
// after a mistake. The chain is drawn above the dark overlay. The booster returns to normal when its popup
// closes.
class LinkAndDestroyTutorialHelper : public Component {
 public:
  static void Describe(ClassDescription& is);

  int minTilesToDestroy = 0;
  int maxTilesToDestroy = 0;
  // If set, these templates replace those of the booster's effect.
  Ref<SceneObject> selectedGraphicPrefab;
  Ref<SceneObject> linkGameObject;

  void WhenCreated() override;

  void ActivateTutorialHelper();
  void DeactivateTutorialHelper();
  bool IsTutorialHelping() const { return isTutorialHelping; }

 private:
  void HandleOnEffectCreated(LinkAndDestroyEffect& effect);
  void ApplyTutorialModes();

  Ref<LinkAndDestroyEffect> linkAndDestroy;
  Ref<PowerUpPopUpController> powerUpPopUpController;
  Ref<PowerUpEffect> powerUpEffect;
  bool isTutorialHelping = false;
};

}  // namespace qv
