#pragma once

#include <vector>

#include "characters/director/AbstractActionController.h"

namespace qv {

class AbstractTile;
class SendSpecificTileToUI;

// Makes a character act each time enough tiles of one colour or type have flown to its counter. The level
// can't be lost from that moment until the character is done.
class CollectTilesActionController : public AbstractActionController {
 public:
  static void Describe(ClassDescription& is);

  // All existing instances, oldest first.
  inline static std::vector<Ref<CollectTilesActionController>> allCollectTilesActionController;

  // Set by the template, or by the level if the character can't die.
  DestroyTilesPair tilePair;

  void WhenCreated() override;
  void WhenDestroyed() override;

  // Does nothing if the number is higher than the required one.
  void SetCurrentDestroyTiles(int destroyTilesNumber);

  std::optional<DestroyTilesPair> GetTilePairIfExists() const override { return tilePair; }
  void ResetCounterData() override;
  void CancelScheduledTurns() override;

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
  // Counts the tiles that are destroyed while this trigger is disabled. They don't fly to the character's
  // counter, but are added to it when the trigger is enabled again.
  int internalDirectCounter = 0;
  bool isDoingAction = false;
};

}  // namespace qv
