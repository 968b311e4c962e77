/*
 * Sorts the objects that a trigger volume touches by their components and passes them to the
 * callbacks of the effect. On entry, a reported tile ends the search, whereas a piece, a cage and
 * a detector on the same object can all be reported. The detector found on entry is kept for the
 * later stay and exit events.
 */
#include "effects/base/TilesTriggerListener.h"

#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "effects/base/DestroyEffectDetector.h"
#include "engine/cages/CagePanel.h"
#include "platform/describe/Describe.h"
#include "platform/touch/Contact.h"

namespace qv {

namespace {

// Calls the listener if the object has a component of type T. Returns true if the listener was called.
template <class T>
bool Notify(const SceneObject& object, const std::function<void(T&)>& listener) {
  // An unset callback counts as not called. Without OnTileEntered, a tile's object therefore still
  // goes through the piece, cage and detector checks.
  T* found = listener ? object.Find<T>() : nullptr;
  if (found) listener(*found);
  return found;
}

}  // namespace

void TilesTriggerListener::Describe(ClassDescription& is) {
  is.Named("TilesTriggerListener");
  is.Field("checkForPanels", &TilesTriggerListener::checkForPanels);
}

void TilesTriggerListener::WhenTouched(const Contact& contact) {
  if (!IsEnabled() || Notify(contact.object, OnTileEntered)) return;
  Notify(contact.object, OnBoardPieceEntered);
  if (checkForPanels) Notify(contact.object, OnCagePanelEntered);
  currentDetector = contact.object.Find<DestroyEffectDetector>();
  if (currentDetector) OnDetectorEnter(*currentDetector);
}

void TilesTriggerListener::WhileTouching(const Contact&) {
  if (currentDetector) OnDetectorStay(*currentDetector);
}

void TilesTriggerListener::WhenSeparated(const Contact& contact) {
  if (!IsEnabled()) return;
  // Unlike on entry, a tile doesn't end the checks here.
  Notify(contact.object, OnTileExit);
  Notify(contact.object, OnBoardPieceExit);
  if (checkForPanels) Notify(contact.object, OnCagePanelExit);
  if (currentDetector) OnDetectorExit(*currentDetector);
  currentDetector = nullptr;
}

}  // namespace qv
