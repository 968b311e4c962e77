#pragma once

#include "platform/base/Event.h"
#include "platform/object/Component.h"

namespace qv {

class LinkAndDestroyEffect;
class PowerUpEffect;
class PowerUpPopUpController;

// Makes the linking booster fit for its lesson: the chain must have the taught length, is drawn above the
// shade, and begins again when it was wrong. All is as usual once the booster's plate has closed.
class LinkAndDestroyTutorialHelper : public Component {
 public:
  static void Describe(ClassDescription& is);

  int minTilesToDestroy = 0;
  int maxTilesToDestroy = 0;
  // In place of the effect's own, if set.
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
