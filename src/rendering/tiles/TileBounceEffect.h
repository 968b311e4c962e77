#pragma once

#include <unordered_map>
#include <unordered_set>

#include "board/AbstractTile.h"
#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;

// Makes tiles bounce against the direction of gravity when they land, and squash if their animator supports
// it. One instance handles all tiles of a level.
class TileBounceEffect : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<AbstractTile&> OnTileBounced;

  void WhenCreated() override;

  // Does nothing if the tile is still bouncing.
  void CallBounceEffect(AbstractTile& tile);
  bool IsBouncing(AbstractTile& tile) const;
  // Makes the next CheckBounce start a bounce, if the tile has left its start cell by then.
  void ArmBounce(AbstractTile& tile) { canBounce.insert(tile); }
  void CheckBounce(const AbstractBoardPiece* start, AbstractTile& tile);

 private:
  // The return movement of each tile's last bounce.
  std::unordered_map<Ref<AbstractTile>, Tween> returnTweens;
  std::unordered_set<Ref<AbstractTile>> canBounce;
};

}  // namespace qv
