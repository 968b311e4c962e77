#pragma once

#include "platform/object/Component.h"

namespace qv {

class TextRenderer;
class TurnActionController;

// The countdown on a creature: in how many moves it acts, for those whose counter shows their life. In the
// scenery it says when the board loses its next line. Before the last move it throbs.
class MovesSign : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> bubble;
  Ref<TextRenderer> number;

  void WhenStarted() override;
  void EachFrame() override;

 private:
  int MovesLeft() const;

  Ref<TurnActionController> trigger;  // null in the scenery
  int shown = -1;
};

}  // namespace qv
