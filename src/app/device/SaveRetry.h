#pragma once

#include "platform/object/Component.h"

namespace qv {

class QVManager;

// Stands by while the disk refuses the save. The player is told at once and may play on, as all of it is
// still in memory; the game tries again every few seconds, and tells them once everything is kept.
class SaveRetry : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // For whoever is about to show what the player has won: first they are reminded that it is not kept yet.
  static Routine BeforeSuccess();

 private:
  Routine TryUntilKept();
  // Whether the disk is full, or what else.
  Routine TellRefusal();
  Routine Tell(std::string title, std::string text);

  Ref<QVManager> root;
  RoutineRef trying;
  RoutineRef telling;
};

}  // namespace qv
