/*
 * Switches between two objects in the scene, depending on whether the missions of a character are
 * active in a chapter. The choice is made once, when the component is created.
 */
#include "screens/missions/Acquaintance.h"

#include "missions/MissionsManager.h"
#include "platform/describe/Describe.h"

namespace qv {

void Acquaintance::Describe(ClassDescription& is) {
  is.Named("Acquaintance");
  is.Needs({"onceMet", "untilThen"});
  is.Field("character", &Acquaintance::character);
  is.Field("chapter", &Acquaintance::chapter);
  is.Field("onceMet", &Acquaintance::onceMet);
  is.Field("untilThen", &Acquaintance::untilThen);
}

void Acquaintance::WhenCreated() {
  const MissionsManager* missions = MissionsManager::Current();
  const bool isKnown = missions && missions->Data().IsActiveCharacterMissions(character, chapter);
  // Exactly one of the two is active; without a missions manager it is untilThen.
  onceMet->SetActive(isKnown);
  untilThen->SetActive(!isKnown);
}

}  // namespace qv
