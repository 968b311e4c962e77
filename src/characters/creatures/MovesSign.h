#pragma once

#include <optional>

#include "platform/object/Component.h"

namespace qv {

class TextRenderer;
class TurnActionController;

// The countdown on a creature: in how many moves it acts, for those whose counter shows their life. In the
// scenery it says when the board loses its next line. From the last move on it throbs.
class MovesSign : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> bubble;
  Ref<TextRenderer> number;

  void WhenStarted() override;
  void EachFrame() override;

 private:
  std::optional<int> MovesLeft() const;  // none while nothing is ahead, or while it acts

  Ref<TurnActionController> trigger;  // null in the scenery
  std::optional<int> shown;
};

}  // namespace qv
