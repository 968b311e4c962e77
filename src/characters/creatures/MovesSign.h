#pragma once

#include <optional>

#include "platform/object/Component.h"

namespace qv {

class TextRenderer;
class TurnActionController;

// A sign that shows the number of moves until a creature acts. Used for creatures whose counter already shows
// their life. A sign in the scenery instead shows the moves until the board loses its next row or column. The
// sign pulses when at most one move is left.
class MovesSign : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> bubble;
  Ref<TextRenderer> number;

  void WhenStarted() override;
  void EachFrame() override;

 private:
  std::optional<int> MovesLeft() const;  // empty during an action, and after the last one

  Ref<TurnActionController> trigger;  // null for a sign in the scenery
  std::optional<int> shown;
};

}  // namespace qv
