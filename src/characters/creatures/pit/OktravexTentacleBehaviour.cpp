/*
 * Swaps a caught tile for a copy, fades the copy and the tentacle, and reports back to the
 * creature. CatchTile starts Grab, which leads to StartSinking; from then on, EachFrame advances
 * the fade until StopSinking raises the event and destroys the object.
 */
#include "characters/creatures/pit/OktravexTentacleBehaviour.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "characters/creatures/CreatureTools.h"
#include "characters/flights/GraphicFakeTiles.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"

namespace qv {

void OktravexTentacleBehaviour::Describe(ClassDescription& is) {
  using Tentacle = OktravexTentacleBehaviour;
  is.Named("OktravexTentacleBehaviour");
  is.Field("myAnimator", &Tentacle::myAnimator, ClassDescription::FROM_OBJECT);
  is.Field("myRenderer", &Tentacle::myRenderer, ClassDescription::FROM_OBJECT);
  is.Field("tentacleAlphaFallOff", &Tentacle::tentacleAlphaFallOff);
  is.Field("tileAlphaFallOff", &Tentacle::tileAlphaFallOff);
  is.Field("alphaFallOffTime", &Tentacle::alphaFallOffTime);
  is.Method("StartSinking", &Tentacle::StartSinking);
}

void OktravexTentacleBehaviour::CatchTile(AbstractBaseBehaviour& creature, AbstractTile& tileToCatch) {
  myOktravex = creature;
  Place().SetPosition(tileToCatch.Place().Position());
  Place().SetLocalScale(tileToCatch.Place().LocalScale());
  // The copy, the piece and the lock are all obtained before RemoveAtOnce: the first two need the
  // tile in place, and the lock keeps the emptied cell from being filled.
  if (SceneObject* look = CopyLookOf(tileToCatch)) {
    fakeTile = look->Add<OktravexGraphicFakeTile>();
    copy = look->Find<SpriteRenderer>();
    look->SetParent(&Object());
    look->layer = Object().layer;
  }
  Start(Grab());
  currentBoardPiece = PieceOf(&tileToCatch);
  closedCell = Hold(currentBoardPiece->fallLocks, this);
  tileToCatch.RemoveAtOnce();
}

Routine OktravexTentacleBehaviour::Grab() {
  if (myAnimator) myAnimator->Trigger("Catch");
  const bool hasGripped = co_await ClipEvent(myAnimator, "StartSinking");
  // If the clip event doesn't come, sinking starts anyway; otherwise the creature would wait for
  // this tentacle forever.
  if (!hasGripped) StartSinking();
}

void OktravexTentacleBehaviour::EachFrame() {
  if (!isSinking) return;
  time += Object().FrameTime();
  // Tested before the division, so a fall-off time of 0 ends at once. With 2 seconds, the curves
  // are read at 0.25 after half a second.
  if (time >= alphaFallOffTime) return StopSinking();
  if (copy) copy->SetAlpha(tileAlphaFallOff.At(time / alphaFallOffTime));
  if (myRenderer) myRenderer->SetAlpha(tentacleAlphaFallOff.At(time / alphaFallOffTime));
}

void OktravexTentacleBehaviour::StopSinking() {
  isSinking = false;
  if (fakeTile) fakeTile->SetAsEndedScale();
  // A listener may put a tile into the cell, so this must precede the release of the lock.
  if (myOktravex) OnTentacleEnded(*myOktravex, *this);
  Object().Destroy();
  closedCell.Release();
}

}  // namespace qv
