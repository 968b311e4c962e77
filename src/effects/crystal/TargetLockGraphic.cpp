/*
 * Fills in the marker on a crystal bomb's target, switching its flag on only when there is a goal
 * picture to show.
 */
#include "effects/crystal/TargetLockGraphic.h"

#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"

namespace qv {

void TargetLockGraphic::Describe(ClassDescription& is) {
  is.Named("TargetLockGraphic");
  is.Field("flag", &TargetLockGraphic::flag);
  is.Field("goalPicture", &TargetLockGraphic::goalPicture);
}

void TargetLockGraphic::ShowGoal(const Sprite* picture) {
  // Both references are used without a check, so the template has to set them.
  flag->SetActive(picture != nullptr);
  goalPicture->sprite = picture;
}

}  // namespace qv
