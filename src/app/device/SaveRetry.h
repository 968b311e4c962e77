#pragma once

#include "platform/object/Component.h"

namespace qv {

class QVManager;

// Handles errors when the game cannot be saved. The player is informed and can continue, since all data is
// still in memory. The game tries to save every few seconds, and informs the player once this has succeeded.
class SaveRetry : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Await this before showing the player what they have won. If the game has not been saved yet, this reminds
  // the player first.
  static Routine BeforeSuccess();

 private:
  Routine TryUntilSaved();
  // Shows a message with the reason: the disk is full, or there is another problem.
  Routine ShowSaveError();
  Routine Tell(std::string title, std::string text);

  Ref<QVManager> root;
  RoutineRef trying;
  RoutineRef showingError;
};

}  // namespace qv
