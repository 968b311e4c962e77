#pragma once

#include <unordered_map>
#include <unordered_set>

#include "board/AbstractTile.h"
#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;

// Lets each tile that comes to rest after a fall bounce a little against its gravity, and squash if its
// animator knows how. One of these serves a whole level.
class TileBounceEffect : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<AbstractTile&> OnTileBounced;

  void WhenCreated() override;

  // Nothing happens while the tile still bounces.
  void CallBounceEffect(AbstractTile& tile);
  bool IsBouncing(AbstractTile& tile) const;
  // The next CheckBounce lets the tile bounce, if it has left the piece from which it set out.
  void ArmBounce(AbstractTile& tile) { canBounce.insert(tile); }
  void CheckBounce(const AbstractBoardPiece* start, AbstractTile& tile);

 private:
  std::unordered_map<Ref<AbstractTile>, Tween> waysBack;  // of each tile's last bounce
  std::unordered_set<Ref<AbstractTile>> canBounce;
};

}  // namespace qv
