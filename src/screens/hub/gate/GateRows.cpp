/*
 * Fills the rows that show a gate's conditions and the keys collected for it.
 * HeroicMemoryLevelUI::Configure works out once whether the gate is locked, then applies that
 * result to the counter, the achieved icon and the lock icon of the picture it creates.
 */
#include "screens/hub/gate/GateRows.h"

#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "platform/object/World.h"
#include "ui/localisation/Localize.h"

namespace qv {

void CheckBoxGoals::Describe(ClassDescription& is) {
  is.Named("CheckBoxGoals");
  is.Field("label", &CheckBoxGoals::label, is.FROM_TREE);
  is.Field("success", &CheckBoxGoals::success);
  is.Field("failure", &CheckBoxGoals::failure);
}

void CheckBoxGoals::SetText(const std::string& text) { label->text = text; }

// Sets both marks on each call, so a condition can also go back from met to unmet.
void CheckBoxGoals::CheckGoal(bool isMet) {
  success->SetActive(isMet);
  failure->SetActive(!isMet);
}

void HeroicMemoryLevelUI::Describe(ClassDescription& is) {
  is.Named("HeroicMemoryLevelUI");
  is.Field("title", &HeroicMemoryLevelUI::title);
  is.Field("counter", &HeroicMemoryLevelUI::counter);
  is.Field("achievedIcon", &HeroicMemoryLevelUI::achievedIcon);
  is.Field("imageTransform", &HeroicMemoryLevelUI::imageTransform);
}

void HeroicMemoryLevelUI::Configure(int gotKeys, int keysToUnlockThis, const std::string& levelNameKey,
                                    const SceneObject& picture) {
  // Limits the count to what the gate needs: 7 keys for a gate of 5 give 5, so it is unlocked. A
  // negative count gives 0. A gate that needs 0 keys is unlocked at once.
  const int got = std::max(std::min(gotKeys, keysToUnlockThis), 0);
  const bool isLocked = got < keysToUnlockThis;
  counter->text = Format("{}/{}", got, keysToUnlockThis);
  counter->Object().SetActive(isLocked);
  achievedIcon->SetActive(!isLocked);
  // Adds a new picture on each call, so configure a row only once.
  if (auto* icon = GetWorld().Instantiate(picture, imageTransform.Get()).Find<HeroicMemoryLevelUIIcon>())
    icon->SetLocked(isLocked);
  Localize::Show(title, levelNameKey);
}

void HeroicMemoryLevelUIIcon::Describe(ClassDescription& is) {
  is.Named("HeroicMemoryLevelUIIcon");
  is.Field("lockIcon", &HeroicMemoryLevelUIIcon::lockIcon);
  is.Field("unlockIcon", &HeroicMemoryLevelUIIcon::unlockIcon);
}

void HeroicMemoryLevelUIIcon::SetLocked(bool isLocked) {
  lockIcon->SetActive(isLocked);
  unlockIcon->SetActive(!isLocked);
}

}  // namespace qv
