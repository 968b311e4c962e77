/*
 * Scales a character's visible parts up when its board becomes active and down to nothing
 * otherwise, in response to the character's enable and disable events.
 */
#include "characters/behaviours/SeenOnItsBoard.h"

#include "characters/behaviours/CharacterBehaviour.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"

namespace qv {

void SeenOnItsBoard::Describe(ClassDescription& is) {
  is.Named("SeenOnItsBoard");
  is.Field("look", &SeenOnItsBoard::look);
}

void SeenOnItsBoard::WhenCreated() {
  look->Place().SetLocalScale({0, 0, 1});
  for (auto* change : {&CharacterBehaviour::OnEnable, &CharacterBehaviour::OnDisable})
    change->Subscribe(this, [this](CharacterBehaviour& character) {
      if (&character.Object() != &Object()) return;
      // Both events share this handler, so the size comes from the board's state and not from
      // which event fired.
      const float size = character.IsOnActiveBoard() ? 1 : 0;
      ScaleTo(look, vec3(size, size, 1), 0.25f);
    });
}

}  // namespace qv
