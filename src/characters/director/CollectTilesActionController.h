#pragma once

#include <vector>

#include "characters/director/AbstractActionController.h"

namespace qv {

class AbstractTile;
class SendSpecificTileToUI;

// Lets a character act each time that enough tiles of one colour or kind have flown to its counter. From
// then until the character is done the level cannot be lost.
class CollectTilesActionController : public AbstractActionController {
 public:
  static void Describe(ClassDescription& is);

  // The oldest first.
  inline static std::vector<Ref<CollectTilesActionController>> allCollectTilesActionController;

  // Set by its template, or by the level for a character that cannot die.
  DestroyTilesPair tilePair;

  void WhenCreated() override;
  void WhenDestroyed() override;

  // Ignored for more than it needs.
  void SetCurrentDestroyTiles(int destroyTilesNumber);

  std::optional<DestroyTilesPair> GetTilePairIfExists() const override { return tilePair; }
  void ResetCounterData() override;
  void CancelBookings() override;

 protected:
  void ManageAction() override;
  void WhenTriggerEnabled() override;
  void WhenTriggerDisabled() override;
  void HandleOnCharacterDone() override;

 private:
  SendSpecificTileToUI* Sender() const;
  void HandleOnSpecificTileReachedUI(SendSpecificTileToUI& sender, AbstractTile& tile);
  Routine ManageActionOnUIStable(float delay);

  Owner counting;
  RoutineRef asking;
  Hold noLosing;
  int internalDirectCounter = 0;  // destroyed while it was switched off, when nothing flies to it
  bool isDoingAction = false;
};

}  // namespace qv
