#pragma once

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;

// Lets each tile that comes to rest after a fall bounce a little against its gravity, and squash if its
// animator knows how. One of these serves a whole level.
class TileBounceEffect : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<AbstractTile&> OnTileBounced;

  void WhenCreated() override;

 private:
  void CallBounceEffect(AbstractTile& tile);
};

}  // namespace qv
